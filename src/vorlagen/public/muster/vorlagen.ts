// Every sheet that comes with the program, painted like a print. The address may ask for one kind
// (?art=single), for sheets whose id contains a word (?id=hochzeit), for another scale (?mass=1)
// and for another event name (?event=…).
import { anlassKatalog } from '../../gemeinsam/anlassdruck.ts';
import { blattAufloesen } from '../../gemeinsam/katalog.ts';
import { neutralesPaar } from '../../gemeinsam/neutral.ts';
import { beispielFotos } from '../../seite/beispielfotos.ts';
import { beispiel, zeichnen } from '../../seite/maler.ts';
import { alleSchriftenBereit } from '../../seite/schriften.ts';

const frage = new URLSearchParams(location.search);
const massstab = Number(frage.get('mass')) || 0.25;
beispiel(frage.get('event') ?? 'Jola & Fenn');

const katalog = [...neutralesPaar('papier'), ...neutralesPaar('graphit'), ...anlassKatalog()];
const gewaehlt = katalog.filter(
  ({ id, kind }) => id.includes(frage.get('id') ?? '') && kind.includes(frage.get('art') ?? ''),
);
const blaetter = document.querySelector('#blaetter')!;
const fotos = beispielFotos();
await alleSchriftenBereit();
for (const [i, eintrag] of gewaehlt.entries()) {
  const figur = document.createElement('figure');
  const titel = document.createElement('figcaption');
  titel.textContent = eintrag.name;
  const canvas = document.createElement('canvas');
  figur.append(canvas, titel);
  blaetter.append(figur);
  const reihe = fotos.map((_, j) => fotos[(i + j) % fotos.length]!);
  await zeichnen(canvas, blattAufloesen(eintrag), reihe, massstab);
}
document.body.dataset.fertig = 'ja';
