/** Lets each job begin when the one before it is over, whether or not that one succeeded. */
export function nacheinander() {
  let letzter: Promise<unknown> = Promise.resolve();
  return <T>(arbeit: () => Promise<T>): Promise<T> => {
    const dieser = letzter.then(arbeit);
    letzter = dieser.catch(() => {});
    return dieser;
  };
}
