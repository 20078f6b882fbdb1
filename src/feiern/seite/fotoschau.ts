import { html, nothing, render } from 'lit-html';
import { auflegen } from '../../cockpit/seite/dialog.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { zahl } from '../../cockpit/seite/worte.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { archivLaden } from '../../seite/archiv.ts';
import { bau } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { grundVon } from '../../seite/netz.ts';
import type { Projekt } from '../gemeinsam/feier.ts';

const NEUESTE = 300;

function fuss(anzahl: number): string {
  if (anzahl === 0) return 'Zu dieser Feier gibt es keine Fotos (mehr).';
  if (anzahl > NEUESTE) {
    return `Die neuesten ${NEUESTE} von ${zahl(anzahl)}. Alle Bilder liegen im Foto-Ordner der Box.`;
  }
  return 'Antippen öffnet das Bild groß. Wand und Galerie zeigen immer nur die laufende Feier.';
}

function kachel(foto: Foto, n: number) {
  const video = foto.type === 'video';
  return html`<a href=${foto.url} target="_blank" rel="noopener" style="--n:${Math.min(n, 30)}"
    aria-label="${video ? 'Video' : 'Foto'} ${n + 1} groß öffnen">${
      video ? html`<span>Video</span>` : html`<img src=${kleinesBild(foto)} alt="" loading="lazy">`
    }</a>`;
}

/** Everything of this party in one file, for the customer. */
function mitgeben(adresse: string, id: string, text: string) {
  const ganze = `${adresse}?feier=${encodeURIComponent(id)}`;
  const laden = (e: Event) => {
    e.preventDefault();
    archivLaden(ganze).catch((fehler) => meldung(grundVon(fehler), 'fehler'));
  };
  return html`<a class="knopf" href=${ganze} @click=${laden}>${text}</a>`;
}

/** The pictures of one party, the newest first. */
export async function fotosZeigen({ id, name }: Pick<Projekt, 'id' | 'name'>): Promise<void> {
  const antwort = await alsBetreiber<unknown>(`/api/photos?feier=${encodeURIComponent(id)}`);
  const fotos = (Array.isArray(antwort) ? (antwort as Foto[]) : []).sort((a, b) => b.time - a.time);
  const dialog = bau('dialog', { class: 'fotoschau', 'aria-label': 'Fotos der Feier' });
  const zu = auflegen(dialog);
  render(
    html`<header>
        <h2>Fotos von „${name}“ · ${zahl(fotos.length)}</h2>
        <button type="button" class="knopf knopf--still knopf--symbol" aria-label="Schließen" @click=${zu}>×</button>
      </header>
      ${fotos.length > 0 ? html`<div class="bilder">${fotos.slice(0, NEUESTE).map(kachel)}</div>` : nothing}
      <footer>
        ${
          fotos.length > 0
            ? html`<div class="knoepfe">
                ${mitgeben('/api/usb-paket.zip', id, 'USB-Paket für den Kunden')}
                ${mitgeben('/api/photos.zip', id, 'Event exportieren')}
              </div>`
            : nothing
        }
        <p>${fuss(fotos.length)}</p>
      </footer>`,
    dialog,
  );
  dialog.querySelector('button')?.focus();
}
