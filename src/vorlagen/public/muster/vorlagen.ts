// Every sheet that comes with the program, painted like a print. The address may ask for one kind
// (?art=single), for sheets whose id contains one of some words (?id=hochzeit,gala), for another
// scale (?mass=1), another event name (?event=…), photos of its own (?fotos=/a.jpg,/b.jpg) and for
// everything that a guest can give (?gast=ja).
import { anlassKatalog } from '../../gemeinsam/anlassdruck.ts';
import { aufloesen, blattAufloesen, type KatalogEintrag } from '../../gemeinsam/katalog.ts';
import { neutralesPaar } from '../../gemeinsam/neutral.ts';
import { beispielFotos } from '../../seite/beispielfotos.ts';
import { beispiel, beispielGast, zeichnen } from '../../seite/maler.ts';

const frage = new URLSearchParams(location.search);
const massstab = Number(frage.get('mass')) || 0.25;
beispiel(frage.get('event') ?? 'Jola & Fenn');

const bibliothek: { vorlagen: KatalogEintrag[] } = await (
  await fetch('/vorlagen-bibliothek.json')
).json();
const katalog = [
  ...neutralesPaar('papier'),
  ...neutralesPaar('graphit'),
  ...anlassKatalog(),
  ...bibliothek.vorlagen,
];
const woerter = (frage.get('id') ?? '').split(',');
const gewaehlt = katalog.filter(
  ({ id, kind }) => woerter.some((w) => id.includes(w)) && kind.includes(frage.get('art') ?? ''),
);
const blaetter = document.querySelector('#blaetter')!;
const fotos = frage.get('fotos')?.split(',') ?? beispielFotos();
for (const [i, eintrag] of gewaehlt.entries()) {
  const figur = document.createElement('figure');
  const titel = document.createElement('figcaption');
  titel.textContent = eintrag.name;
  const canvas = document.createElement('canvas');
  figur.append(canvas, titel);
  blaetter.append(figur);
  const reihe = fotos.map((_, j) => fotos[(i + j) % fotos.length]!);
  const blatt = eintrag.stil ? aufloesen(eintrag) : blattAufloesen(eintrag);
  const gast = frage.has('gast') ? beispielGast(blatt) : undefined;
  await zeichnen(canvas, blatt, reihe, massstab, gast);
}
document.body.dataset.fertig = 'ja';
