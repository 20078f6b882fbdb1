/*
 * Draws the settings for what a guest can do after the photo: which buttons appear, their order
 * and wording, which one is big, and which ways lead to the picture. Switches and arrows both hand
 * a complete new list to `setzeListe`, which keeps the big button among the shown ones. Everything
 * is read from the editor state at drawing time and written back with `setzen`.
 */
import { html } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { beschriftung, felder, pfeile } from './felder.ts';
import { sagen } from './sagen.ts';
import { jetzt, setzen } from './verlauf.ts';

/**
 * For each button its name and its key in `texte`. The name is also the placeholder while no
 * wording of one's own is set.
 */
const KNOEPFE = {
  nochmal: ['Nochmal', 'ergebnis.nochmal'],
  drucken: ['Drucken', 'ergebnis.drucken'],
  teilen: ['Behalten & teilen', 'ergebnis.behalten'],
  wand: ['An die Wand', 'ergebnis.wand'],
  verwerfen: ['Verwerfen', 'ergebnis.verwerfen'],
} as const;
type Knopf = keyof typeof KNOEPFE;

/**
 * The keys are the field names in `offer`: they serve for reading the value and for building the
 * path to `setzen`.
 */
const WEGE = {
  print: 'Drucken',
  qr: 'QR-Code',
  gallery: 'Galerie-Link',
  whatsapp: 'WhatsApp',
  mail: 'E-Mail',
  sms: 'SMS',
  native: 'Teilen-Menü',
  guestUpload: 'Gäste laden hoch',
};

/** The big button is always one that shows. */
function setzeListe(liste: string[]): void {
  const { aktionen } = jetzt();
  // With `nochmal` and `drucken` shown and `nochmal` big, switching `nochmal` off leaves `drucken`
  // as the first and thus the big one. The list must not be empty, which `umschalten` ensures by
  // refusing to remove the last entry.
  const gross = liste.includes(aktionen.gross) ? aktionen.gross : liste[0]!;
  // List and big button go in together, so one step back restores both.
  setzen('aktionen', { ...aktionen, liste, gross });
}

function umschalten(id: Knopf) {
  const { liste } = jetzt().aktionen;
  // A button switched on joins at the end; the arrows move it from there.
  if (!liste.includes(id)) return setzeListe([...liste, id]);
  if (liste.length === 1) {
    return sagen('Mindestens ein Knopf muss bleiben, sonst kommt der Gast nicht weiter.', 'fehler');
  }
  setzeListe(liste.filter((k) => k !== id));
}

function reihe(id: Knopf) {
  const { aktionen, texte } = jetzt();
  // The key holds a dot but is one flat name in `texte`. `setzen` splits its path at dots, so the
  // input below replaces the whole `texte` object instead of naming the key in the path.
  const [name, schluessel] = KNOEPFE[id];
  const an = aktionen.liste.includes(id);
  return html`<li class="knopfzeile">
    <button type="button" id="knopf-${id}" class="schalter" role="switch" aria-label="${name} anzeigen"
      aria-checked=${an ? 'true' : 'false'} @click=${() => umschalten(id)}></button>
    <label for="knopf-${id}">${name}</label>
    <input type="text" maxlength="22" placeholder=${name} aria-label="Beschriftung für ${name}"
      .value=${texte[schluessel] ?? ''} @input=${(e: Event) =>
        setzen('texte', { ...texte, [schluessel]: (e.target as HTMLInputElement).value })}>
    ${pfeile(aktionen.liste, id, [`${name} nach vorn`, `${name} nach hinten`], setzeListe)}
  </li>`;
}

export function knoepfe() {
  const { liste } = jetzt().aktionen;
  const alle = Object.keys(KNOEPFE) as Knopf[];
  // Ids that `KNOEPFE` lacks are dropped here, since looking up their name would fail. The rows
  // show the switched-on buttons in their stored order, then the others in the order of `KNOEPFE`.
  const an = liste.filter((id): id is Knopf => Object.hasOwn(KNOEPFE, id));
  return html`<section class="karte">
      <h2>Knöpfe nach dem Foto</h2>
      <ol class="zeilen">${[...an, ...alle.filter((id) => !an.includes(id))].map(reihe)}</ol>
      ${felder({
        art: 'wahl',
        ort: 'aktionen.gross',
        titel: 'Der große Knopf',
        optionen: an.map((id) => [id, KNOEPFE[id][0]] as const),
        liste: true,
      })}
    </section>
    <section class="karte">
      <h2>Wege zum Bild</h2>
      ${Object.entries(WEGE).map(([id, titel]) =>
        feld({ art: 'schalter', titel }, jetzt().offer[id as keyof typeof WEGE], (neu) =>
          setzen(`offer.${id}`, neu),
        ),
      )}
    </section>
    <section class="karte">
      <h2>Texte beim Teilen</h2>
      ${beschriftung('teilen.titel', 'Überschrift', 34, 'qrScreen')}
      ${beschriftung('teilen.naechste', 'Weiter-Knopf', 16, 'qrScreen')}
    </section>`;
}
