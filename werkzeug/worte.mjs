// Writes the words that guests and customers read into the markup, which names them by their key:
//
//   <button data-i18n="join.send"></button>
//
// `data-i18n-html` stands for markup, `data-i18n-ph` for a placeholder.

import { modul } from './modul.mjs';

const GENANNT = /(<\w[^<>]*\sdata-i18n(-html|-ph)?="([^"]*)"[^<>]*)>(<\/)?/g;

/** Reads the dictionaries as they are now; answers what fills in the page of an address. */
export async function worteintrag() {
  const { alsText } = await modul('gemeinsam/markup.ts');
  const { WOERTERBUCH } = await modul('gaeste/seite/woerterbuch.ts');
  const { BUCHUNGSWORTE } = await modul('vermietung/seite/buchen/texte.ts');
  const worte = { ...WOERTERBUCH.de, ...BUCHUNGSWORTE };

  return (quelle, adresse) =>
    quelle.replace(GENANNT, (_, marke, art, schluessel, ende) => {
      if (!Object.hasOwn(worte, schluessel)) {
        throw new Error(`${adresse}: no dictionary knows the words "${schluessel}"`);
      }
      const wort = worte[schluessel];
      if (art === '-ph') return `${marke} placeholder="${alsText(wort)}">${ende ?? ''}`;
      if (!ende) throw new Error(`${adresse}: "${schluessel}" belongs to an empty element`);
      return `${marke}>${art ? wort : alsText(wort)}${ende}`;
    });
}
