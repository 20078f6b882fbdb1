import { type Pruefergebnis, pruefen } from '../../../gemeinsam/helfer/pruefen.ts';
import { eigeneWerte } from '../../../gemeinsam/palette.ts';
import { bildMessen } from '../bilder/masse.ts';
import type { Editor } from '../editor.ts';

/** The pictures that visitors see first, as far as they are measured. */
export function gemessen(editor: Editor) {
  const { galerie, titel } = editor.lage.webseite.bilder;
  const dateien = [titel, ...galerie].filter(Boolean);
  return Object.fromEntries(
    dateien.flatMap((datei) => {
      const masse = bildMessen(editor, datei);
      return masse ? [[datei, masse]] : [];
    }),
  );
}

/** What the page check says of the website as it stands in the editor. */
export function ergebnis(editor: Editor): Pruefergebnis {
  const { betrieb, online, pakete, webseite } = editor.lage;
  const { knopfAufGrund } = eigeneWerte(webseite.eigen).pruefung;
  return pruefen({
    w: webseite,
    betrieb,
    pakete,
    online: online ?? { an: false, adresse: '' },
    bildInfo: gemessen(editor),
    kontrast: webseite.stil === 'eigen' ? knopfAufGrund : null,
  });
}
