/** Stands in for a picture that is still being stored, under the address that its print carries. */
import { kurzGemerkt, kurzMerken } from '../../seite/gemerkt.ts';
import { gibtEs } from '../../seite/netz.ts';
import '../../gaeste/seite/uebersetzen.ts';

const FRAGEN_MS = 3000;
const VERSUCHE = 20;

const merkmal = `vl-bild-kommt ${location.pathname}`;
const versuche = Number(kurzGemerkt(merkmal)) + 1;

const galerie = gibtEs('/gallery.html');
galerie.then((da) => {
  document.getElementById('galerie')!.hidden = !da;
});

setTimeout(async () => {
  if (versuche > VERSUCHE) {
    kurzMerken(merkmal, '');
    location.replace((await galerie) ? '/gallery.html' : '/share.html');
    return;
  }
  kurzMerken(merkmal, String(versuche));
  location.reload();
}, FRAGEN_MS);
