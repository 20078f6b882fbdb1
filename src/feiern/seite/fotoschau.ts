/*
 * Fetches the pictures of one party and lists them in a dialog, where they can be opened large,
 * deleted or handed on as an archive. The list and the number of tiles shown live in the closure
 * of `fotosZeigen`; whatever changes them calls `zeichnen`, which renders the whole dialog from
 * both. Deleting asks first, then removes each picture at the box before it leaves the local list,
 * so the dialog shows what the box has confirmed.
 */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { auflegen } from '../../cockpit/seite/dialog.ts';
import { imKiosk } from '../../cockpit/seite/einfenster.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { zahl, zeitpunkt } from '../../cockpit/seite/worte.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { archivLaden } from '../../seite/archiv.ts';
import { bau } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { grundVon } from '../../seite/netz.ts';
import { icon } from '../../seite/public/icons.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import type { Feierzahlen } from '../gemeinsam/antworten.ts';
import type { Projekt } from '../gemeinsam/feier.ts';
import { grossZeigen } from './fotogross.ts';
import stil from './fotoschau.css' with { type: 'text' };
import { fragen } from './fragen.ts';
import { aktion, versuchen } from './karte.ts';

/**
 * Tiles added per step, which keeps a large party from putting all its pictures into the page at
 * once.
 */
const HAEPPCHEN = 300;

function fuss(anzahl: number, gezeigt: number): string {
  if (anzahl === 0) return 'Zu dieser Feier gibt es keine Fotos (mehr).';
  if (anzahl > gezeigt) {
    return `Die neuesten ${zahl(gezeigt)} von ${zahl(anzahl)}. Alle Bilder liegen im Foto-Ordner der Box.`;
  }
  return 'Antippen öffnet das Bild groß. Wand und Galerie zeigen immer nur die laufende Feier.';
}

function kachel(
  foto: Foto,
  n: number,
  oeffnen: (foto: Foto) => void,
  loeschen: (foto: Foto) => void,
) {
  const video = foto.type === 'video';
  const name = `${video ? 'Video' : 'Foto'} ${n + 1}`;
  // The index handed to the stylesheet stops at 30, so tile 200 gets the same value as tile 30.
  return html`<div style="--n:${Math.min(n, 30)}">
    <button type="button" class="bild" title=${zeitpunkt(foto.time)} aria-label="${name} groß öffnen"
      @click=${() => oeffnen(foto)}>${
        video
          ? html`<span>Video</span>`
          : html`<img src=${kleinesBild(foto)} alt="" loading="lazy">`
      }</button>
    <button type="button" class="weg" title="Löschen" aria-label="${name} löschen" @click=${() => loeschen(foto)}
      .innerHTML=${icon('verwerfen')}></button>
  </div>`;
}

/** Everything of this party in one file, for the customer. */
function mitgeben(adresse: string, id: string, text: string) {
  const ganze = `${adresse}?feier=${encodeURIComponent(id)}`;
  // The click is taken over so that the outcome can be reported: where the file goes on success,
  // the reason on failure. The href holds the same address.
  const laden = (e: Event) => {
    e.preventDefault();
    archivLaden(ganze).then(
      () =>
        meldung(
          imKiosk()
            ? 'Wähl den USB-Stick als Ziel, dann kommen die Bilder darauf'
            : 'Die Bilder kommen in den Ordner „Downloads“ dieses Geräts',
        ),
      (fehler) => meldung(grundVon(fehler), 'fehler'),
    );
  };
  return html`<a class="knopf" href=${ganze} @click=${laden}>${text}</a>`;
}

/** The pictures of one party, the newest first. Afterwards `geaendert` runs if some of them went. */
export async function fotosZeigen(
  { id, name }: Pick<Projekt, 'id' | 'name'>,
  geaendert: () => void = () => {},
): Promise<void> {
  const antwort = await alsBetreiber<unknown>(`/api/photos?feier=${encodeURIComponent(id)}`);
  // An answer that is no array counts as no pictures. The order set here also numbers the tiles,
  // so the newest is "Foto 1" and the numbers move up after a deletion.
  let fotos = (Array.isArray(antwort) ? (antwort as Foto[]) : []).sort((a, b) => b.time - a.time);
  let gezeigt = HAEPPCHEN;
  stilEinmal('fotoschau-stil', stil);
  const dialog = bau('dialog', { class: 'fotoschau', 'aria-label': 'Fotos der Feier' });

  async function loeschen(titel: string, welche: readonly Foto[]) {
    const ja = await fragen({
      titel,
      text: 'Das gilt auch für Wand und Galerien der Box, und niemand kann es zurückholen. Was schon in der Cloud-Galerie liegt, bleibt dort.',
      ja: 'Löschen',
      gefahr: true,
    });
    if (!ja) return;
    // Registered before the first request, so the caller hears of it even when a run breaks off
    // halfway. Adding the same function again has no effect, so several deletions still lead to
    // one call on closing.
    dialog.addEventListener('close', geaendert, { once: true });
    try {
      // One after the other: the first failure ends the loop and leaves the rest untouched.
      // `filter` makes a new array, so the loop is not disturbed when `welche` is the list itself,
      // as it is for "Alle löschen".
      for (const foto of welche) {
        await alsBetreiber(`/api/photos/${encodeURIComponent(foto.name)}`, 'DELETE');
        fotos = fotos.filter((eines) => eines !== foto);
      }
    } finally {
      // Runs after a failure too, so pictures already deleted vanish; the error then goes on to
      // the caller and the success message is skipped.
      zeichnen();
    }
    meldung('Gelöscht');
  }
  const gross = (foto: Foto) => grossZeigen(fotos, foto);
  // A tile calls this directly, so failures are caught here; `alle` goes without, because `aktion`
  // wraps it in `versuchen` itself.
  const eins = (foto: Foto) => versuchen(() => loeschen('Dieses Bild wirklich löschen?', [foto]));
  const alle = () => loeschen(`Alle ${zahl(fotos.length)} Bilder von „${name}“ löschen?`, fotos);

  function zeichnen() {
    render(
      html`<header>
        <h2>Fotos von „${name}“ · ${zahl(fotos.length)}</h2>
        <button type="button" class="knopf knopf--still knopf--symbol" aria-label="Schließen" @click=${zu}>×</button>
      </header>
      ${
        fotos.length > 0
          ? html`<div class="bilder">${repeat(
              fotos.slice(0, gezeigt),
              (foto) => foto.name,
              (foto, n) => kachel(foto, n, gross, eins),
            )}</div>`
          : nothing
      }
      <footer>
        ${fotos.length > gezeigt ? html`<div class="knoepfe"><button type="button" class="knopf knopf--umriss" @click=${weitere}>Weitere zeigen</button></div>` : nothing}
        ${
          fotos.length > 0
            ? html`<div class="knoepfe">
                ${mitgeben('/api/usb-paket.zip', id, 'USB-Paket für den Kunden')}
                ${mitgeben('/api/photos.zip', id, 'Event exportieren')}
                ${fotos.length > 1 ? aktion('Alle löschen', alle, { art: 'umriss' }) : nothing}
              </div>`
            : nothing
        }
        <p>${fuss(fotos.length, gezeigt)}</p>
      </footer>`,
      dialog,
    );
  }
  function weitere() {
    // With 700 pictures the limit goes 300, 600, 900; at 900 `slice` simply ends with the list and
    // the button disappears.
    gezeigt += HAEPPCHEN;
    zeichnen();
  }

  // Must come before the first `zeichnen`, whose template reads `zu`; drawn earlier, the access
  // would throw.
  const zu = auflegen(dialog);
  zeichnen();
  dialog.querySelector('button')?.focus();
}

/** The pictures of the running party; on the day after, those of the last one. */
export const letzteZeigen = () =>
  versuchen(async () => {
    const { gemeint } = await alsBetreiber<Feierzahlen>('/api/feiern');
    await fotosZeigen(gemeint);
  });
