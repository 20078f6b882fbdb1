/** A worker's answer to the question of the same number. */
export type Antwort<A> = { id: number } & ({ antwort: A } | { fehler: string });

/** Asks a worker that starts with the first question. Each question gets its own answer. */
export function hintergrund<F extends object, A>(adresse: string) {
  const offen = new Map<number, (antwort: Antwort<A>) => void>();
  let arbeiter: Worker | undefined;
  let letzte = 0;

  function starten(): Worker {
    const neuer = new Worker(adresse);
    neuer.onmessage = ({ data }: MessageEvent<Antwort<A>>) => {
      offen.get(data.id)?.(data);
      offen.delete(data.id);
    };
    // It did not load, or it ended: the next question starts another.
    neuer.onerror = ({ message }) => {
      arbeiter = undefined;
      for (const [id, fertig] of offen) fertig({ id, fehler: message || 'nicht geladen' });
      offen.clear();
    };
    return neuer;
  }

  return async (frage: F, mit: Transferable[] = []): Promise<A> => {
    arbeiter ??= starten();
    const id = ++letzte;
    const antwort = await new Promise<Antwort<A>>((fertig) => {
      offen.set(id, fertig);
      arbeiter?.postMessage({ ...frage, id }, mit);
    });
    if ('fehler' in antwort) throw new Error(antwort.fehler);
    return antwort.antwort;
  };
}
