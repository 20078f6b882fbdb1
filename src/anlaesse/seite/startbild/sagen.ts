import { neuZeichnen } from './verlauf.ts';

type Ton = 'gut' | 'fehler' | '';
let satz: { text: string; ton: Ton } = { text: '', ton: '' };

/** One sentence beside the save button; the next takes its place. */
export function sagen(text: string, ton: Ton = ''): void {
  satz = { text, ton };
  neuZeichnen();
}
export const schweigen = (): void => {
  satz = { text: '', ton: '' };
};
export const gesagt = () => satz;
