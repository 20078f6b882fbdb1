/** All pictures of the party as they come in: on the guests' phones, and on the box for its operator. */
import { html, nothing, render } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { unterlegen } from '../../gesicht/seite/unterlegen.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { archivHolen } from '../../seite/archiv.ts';
import { bau, element } from '../../seite/bau.ts';
import { blaettern } from '../../seite/blaettern.ts';
import '../../seite/doppelklick.ts';
import { horchen } from '../../seite/horchen.ts';
import { gibtEs, grundVon, senden } from '../../seite/netz.ts';
import { icon } from '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import { apfelweg } from '../seite/apfelweg.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { type Foto, filmart, fotosHolen, imBlick } from '../seite/fotos.ts';
import { haeppchen } from '../seite/haeppchen.ts';
import { nachfragen } from '../seite/nachfragen.ts';
import '../seite/uebersetzen.ts';

const AN_DER_BOX = ['localhost', '127.0.0.1'].includes(location.hostname);
/** Every phone at the party hears of a new picture at the same moment; they ask one after the other. */
const STREUUNG_MS = 1500;

const dialog = element<HTMLDialogElement>('gross');
let liste: Foto[] | null = null;
/** Nearly always: a link that came later would push the pictures from under a finger. */
let darfZip = true;

// The grid

async function loeschen({ name }: Foto) {
  if (!confirm('Dieses Bild wirklich löschen?')) return;
  await senden(`/api/photos/${encodeURIComponent(name)}`, 'DELETE').catch((fehler) =>
    alert(`Nicht gelöscht: ${grundVon(fehler)}`),
  );
  await laden();
}

const unterlegt = ({ currentTarget }: Event) =>
  unterlegen(currentTarget as HTMLImageElement | HTMLVideoElement);

const kachel = (foto: Foto) => html`
  <div class="kachel">
    <button type="button" data-film=${filmart(foto)} aria-label="${foto.type === 'video' ? 'Video' : 'Foto'} gross anzeigen"
      @click=${(e: Event) => oeffnen(foto, e.currentTarget as Element)}>
      ${
        foto.type === 'video'
          ? html`<video data-src=${foto.url} muted loop playsinline preload="none" ${ref(imBlick)}
              @loadeddata=${unterlegt}></video>`
          : html`<img src=${kleinesBild(foto)} alt="" loading="lazy" decoding="async" @load=${unterlegt}>`
      }
    </button>
    ${
      AN_DER_BOX
        ? html`<button class="weg" type="button" title="Löschen" aria-label="Löschen"
            .innerHTML=${icon('verwerfen')} @click=${() => loeschen(foto)}></button>`
        : nothing
    }
  </div>`;

const neueFrage = antwortfolge();

async function laden(): Promise<boolean> {
  const zaehlt = neueFrage();
  const neu = await fotosHolen();
  element('getrennt').hidden = (neu ?? liste) !== null;
  if (!neu) return false;
  if (!zaehlt()) return true;
  liste = neu;
  element('leer').hidden = neu.length > 0;
  element('zip').hidden = neu.length === 0 || !darfZip;
  zeichnen();
  // What a guest has left open on the box's own screen is not for those of the next party.
  if (AN_DER_BOX && !neu.some(({ name }) => name === offen?.name)) dialog.close();
  return true;
}

function zeichnen(): void {
  render(
    repeat(gezeigt.von(liste ?? []), ({ name }) => name, kachel),
    element('raster'),
  );
}
const gezeigt = haeppchen(element('ende'), zeichnen);

/** Whoever comes back from a picture, also from sharing it, finds it in the grid. */
function zurueckfinden(block: ScrollLogicalPosition): void {
  const zuletzt: unknown = history.state?.foto;
  const stelle = liste?.findIndex(({ name }) => name === zuletzt) ?? -1;
  if (stelle < 0) return;
  gezeigt.bis(stelle);
  zeichnen();
  element('raster').children[stelle]?.scrollIntoView({ block });
}

// The large view

/** What was touched, and what shows large since: it keeps its place when new pictures come in. */
let angetippt: Foto | undefined;
let offen: Foto | undefined;

/** The large picture has its place before it arrives, and the small one shows in it until then. */
function grossbild(foto: Foto): HTMLImageElement {
  const bild = bau('img', { src: grossesBild(foto), alt: 'Foto', draggable: 'false' });
  if (!foto.klein) return bild;
  const klein = new Image();
  klein.onload = () => {
    bild.width = 10 * klein.naturalWidth;
    bild.height = 10 * klein.naturalHeight;
    bild.style.backgroundImage = `url("${klein.src}")`;
  };
  klein.src = kleinesBild(foto);
  return bild;
}

function zeigen(foto: Foto): void {
  offen = foto;
  const clip = { src: foto.url, controls: true, autoplay: true, loop: true, playsinline: true };
  const bild = foto.type === 'video' ? bau('video', clip) : grossbild(foto);
  if (bild instanceof HTMLVideoElement) bild.muted = true;
  element('buehne').replaceChildren(bild);
  const laden = element<HTMLAnchorElement>('laden');
  laden.href = foto.url;
  laden.download = foto.name;
  element<HTMLAnchorElement>('teilen').href = `/share.html?p=${encodeURIComponent(foto.name)}`;
  element('apfelweg').textContent = laden.hidden ? '' : apfelweg(foto.type);
  const neu = element('neu');
  neu.hidden = !AN_DER_BOX || foto.type === 'video';
  neu.onclick = () => neuBerechnen(foto);
  history.replaceState({ foto: foto.name }, '');
}

function oeffnen(foto: Foto, kachel: Element): void {
  angetippt = foto;
  zeigen(foto);
  dialog.style.setProperty('--oben', `${kachel.getBoundingClientRect().top + scrollY}px`);
  dialog.showModal();
  dialog.scrollIntoView({ block: 'nearest' });
}

/** Beyond either end, the pictures begin anew. */
function weiter(schritt: 1 | -1): void {
  const alle = liste ?? [];
  const stelle = alle.findIndex(({ name }) => name === offen?.name);
  const naechstes = alle.at((stelle + schritt) % alle.length);
  if (naechstes) zeigen(naechstes);
}

async function neuBerechnen({ name, url }: Foto): Promise<void> {
  await import('../../booth/public/neu-berechnen.ts');
  window.VLNeuBerechnen?.oeffnen({
    name,
    fertig() {
      const bild = element('buehne').querySelector('img');
      if (bild && offen?.name === name) bild.src = `${url}?v=${Date.now()}`;
      laden();
    },
  });
}

blaettern(dialog, weiter);
element('zip').onclick = archivHolen;
element('schliessen').onclick = () => dialog.close();
dialog.onclick = ({ target }) => {
  if (target === dialog) dialog.close();
};
dialog.onclose = () => {
  // A clip must not play on behind the grid.
  element('buehne').replaceChildren();
  if (offen !== angetippt) zurueckfinden('nearest');
};

// Following the box

let faellig: ReturnType<typeof setTimeout> | undefined;
function baldLaden(): void {
  if (document.hidden || faellig) return;
  faellig = setTimeout(() => {
    faellig = undefined;
    laden();
  }, Math.random() * STREUUNG_MS);
}

async function rechteLesen(): Promise<boolean> {
  const gilt = await einstellungen('gaesteRechte');
  if (!gilt) return false;
  const { einzeln, zip } = gilt.gaesteRechte ?? {};
  darfZip = AN_DER_BOX || zip !== false;
  element('zip').hidden = !liste?.length || !darfZip;
  element('laden').hidden = !AN_DER_BOX && einzeln === false;
  return true;
}

async function beginnen(): Promise<void> {
  await nachfragen(laden);
  zurueckfinden('center');
  void nachfragen(rechteLesen);
  element('start').hidden = !AN_DER_BOX || !(await gibtEs('/index.html'));
  for (const id of ['slideshow', 'mosaik']) {
    const link = element<HTMLAnchorElement>(id);
    gibtEs(link.href).then((da) => {
      link.hidden = !da;
    });
  }
  horchen('', {
    // It comes at once, and after an interruption brings what was missed.
    hello: baldLaden,
    photo: baldLaden,
    'photo-neu': baldLaden,
    remove({ name }) {
      // Whoever had it deleted wants it off the screens, and it can't be saved any more.
      if (offen?.name === name) dialog.close();
      baldLaden();
    },
    settings: baldLaden,
  });
  document.addEventListener('visibilitychange', baldLaden);
}
beginnen();
