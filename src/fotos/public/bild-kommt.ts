/** Stands in for a picture that is still being stored, under the address that its print carries. */
const FRAGEN_MS = 3000;
const VERSUCHE = 20;

const merkmal = `vl-bild-kommt ${location.pathname}`;
const versuche = Number(sessionStorage.getItem(merkmal)) + 1;

setTimeout(() => {
  if (versuche > VERSUCHE) {
    sessionStorage.removeItem(merkmal);
    location.replace('/gallery.html');
    return;
  }
  sessionStorage.setItem(merkmal, String(versuche));
  location.reload();
}, FRAGEN_MS);
