/** The pictures that stand in cards of other panels: logo, title, and the one beside "Über uns". */
import '../../../../marke/public/vl/logo-editor.ts';
import type { Anbauer, Editor } from '../editor.ts';
import { type Bildplatz, bildfeld } from './bildfeld.ts';
import { hochladen } from './hochladen.ts';
import { ausDatei, type Bildquelle } from './quellen.ts';

/** The logo editor frees it from its ground and crops it; what it answers is finished. */
async function logoVorbereiten(editor: Editor, datei: File): Promise<Bildquelle | null> {
  const { lage } = editor;
  if (!window.VlLogoEditor) return ausDatei(lage, datei);
  const logo = await window.VlLogoEditor.oeffnen(datei, { titel: 'Logo für deine Webseite' });
  if (!logo) {
    editor.melden('Logo nicht übernommen.');
    return null;
  }
  // The website's pictures are all made of pixels.
  return logo.svgBehalten ? ausDatei(lage, datei) : (art) => hochladen(lage, logo.dataUrl, art);
}

type Platz = Pick<Bildplatz, 'titel' | 'hilfe' | 'vorbereiten'>;

export const bilder: Anbauer = (editor) => {
  const eines = (art: 'logo' | 'titel' | 'ueber', platz: Platz) => () =>
    bildfeld(editor, {
      ...platz,
      art,
      datei: editor.lage.webseite.bilder[art],
      setzen(datei) {
        editor.lage.webseite.bilder[art] = datei;
      },
    });
  // Dropped beside its place, a file would open where the editor is.
  for (const ereignis of ['dragover', 'drop'] as const) {
    addEventListener(ereignis, (e) => {
      if (e.dataTransfer?.types.includes('Files')) e.preventDefault();
    });
  }
  return {
    zugaben: {
      kBetrieb: eines('logo', {
        titel: 'Logo',
        hilfe: 'PNG mit durchsichtigem Grund sieht am besten aus.',
        vorbereiten: (datei) => logoVorbereiten(editor, datei),
      }),
      kAufmacher: eines('titel', {
        titel: 'Titelbild',
        hilfe: 'Querformat, mindestens 1600 Pixel breit.',
      }),
      kUeber: eines('ueber', {
        titel: 'Bild für Über uns',
        hilfe: 'Ein Foto von dir oder deiner Box.',
      }),
    },
  };
};
