import type { Foto } from '../fotos/gemeinsam/foto.ts';

/** Where a photo of the box is to be had; clips and GIFs have no preview. */
type Adressen = Pick<Foto, 'url' | 'klein' | 'time'>;

/** Browsers keep these for a week. A picture that was made anew has another time, so another address. */
export const kleinesBild = ({ klein, time, url }: Adressen): string =>
  klein ? `${klein}?v=${time}` : url;
/** Sharp enough for half a wall. */
export const grossesBild = ({ klein, time, url }: Adressen): string =>
  klein ? `${klein}?b=1200&v=${time}` : url;
