/**
 * On a slow line a later question may be answered first. Each question takes a check with it: the
 * check says whether the answer still counts, and from then on no earlier question's does.
 */
export function antwortfolge(): () => () => boolean {
  let gefragt = 0;
  let beantwortet = 0;
  return () => {
    const frage = ++gefragt;
    return () => {
      if (frage < beantwortet) return false;
      beantwortet = frage;
      return true;
    };
  };
}
