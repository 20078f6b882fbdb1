/** Where a photo of the box is to be had; clips and GIFs have no preview. */
interface Adressen {
  url: string;
  klein?: string;
}

export const kleinesBild = ({ klein, url }: Adressen): string => klein ?? url;
/** Sharp enough for half a wall. */
export const grossesBild = ({ klein, url }: Adressen): string => (klein ? `${klein}?b=1200` : url);
