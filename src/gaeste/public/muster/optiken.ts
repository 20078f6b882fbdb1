/*
 * Fills the element with the id muster with one sample per table entry, in table order. Each
 * sample is a copy of the template with the id optik, carrying its look as a data attribute and
 * its label as text. Both elements must already stand in the document when this runs.
 */
import { type EigeneOptik, eigeneWerte, OPTIKEN, type Optik } from '../../gemeinsam/optiken.ts';

/** Every look, and own ones: on a dark and on a light ground, and with a dark button. */
const MUSTER: readonly (readonly [Optik, string, EigeneOptik?])[] = [
  ...OPTIKEN.filter((optik) => optik !== 'eigen').map((optik) => [optik, optik] as const),
  ['eigen', 'eigen, dunkler Grund', { grund: '#0F4C3A', knopf: '#FFD9A0', schrift: 'fraunces' }],
  [
    'eigen',
    'eigen, heller Grund',
    { grund: '#FFE3EC', knopf: '#FF7BA5', schrift: 'anton', versal: true },
  ],
  ['eigen', 'eigen, dunkler Knopf', { grund: '#FFFFFF', knopf: '#14141A' }],
];

const vorlage = document.querySelector<HTMLTemplateElement>('#optik')!;
for (const [optik, name, eigen] of MUSTER) {
  const stueck = vorlage.content.cloneNode(true) as DocumentFragment;
  const feld = stueck.querySelector<HTMLElement>('.optik')!;
  feld.dataset.optik = optik;
  feld.querySelector('.name')!.textContent = name;
  // Entries without own values set nothing, as a missing result becomes an empty object.
  for (const [platz, wert] of Object.entries(eigeneWerte(eigen)?.werte ?? {})) {
    feld.style.setProperty(platz, wert);
  }
  document.querySelector('#muster')!.append(stueck);
}
