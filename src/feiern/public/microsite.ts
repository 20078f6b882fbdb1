/** A party's own small page, for the phones of its guests. */
import { html, nothing, render } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { einstellungen } from '../../gaeste/seite/einstellungen.ts';
import { eventslug } from '../../gaeste/seite/eventseite.ts';
import { type Foto, fotosHolen, imBlick } from '../../gaeste/seite/fotos.ts';
import { haeppchen } from '../../gaeste/seite/haeppchen.ts';
import '../../gaeste/seite/uebersetzen.ts';
import { istHellerGrund, TINTE, WEISS } from '../../gemeinsam/farbe.ts';
import type { Abendauskunft } from '../../gesicht/gemeinsam/fund.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { archivHolen } from '../../seite/archiv.ts';
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { kurzGemerkt, kurzMerken } from '../../seite/gemerkt.ts';
import { Abgelehnt, grundOder, holen, senden } from '../../seite/netz.ts';
import { netzadresse } from '../../seite/netzadresse.ts';
import { icon } from '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import type { MicrositeAnsicht } from '../gemeinsam/microsite.ts';

/**
 * The answer that carries neither expired nor locked. Once zeigen has handled those two cases,
 * TypeScript narrows to this type, so the functions that draw the page can read its fields without
 * checking again.
 */
type Seite = Extract<MicrositeAnsicht, { expired?: undefined; locked?: undefined }>;

const NEU_MS = 15_000;
/** A phone at the edge of the Wi-Fi asks again rather than wait for ever. */
const GEDULD_MS = 20_000;
/**
 * Counted from the failure of an attempt, so it adds to the time that attempt has already taken.
 */
const NOCHMAL_MS = 2000;
/**
 * Each sponsor starts this much after the one before: the third has i = 2 and begins at 120 ms.
 */
const SPONSOR_MS = 60;

const slug = eventslug();
/**
 * The slug is part of the key, so the codes of two parties on one box do not overwrite each other.
 */
const MERKE = `mspw_${slug}`;
const ort = element('seite');
/** What the guest typed at the gate; some browsers keep nothing, so the page holds it. */
let code = kurzGemerkt(MERKE) ?? '';

/** What belongs to this page at the box, for whoever has its code. */
function adresse(was = '', mit = code): string {
  // Without a code this is the empty string and the address gets no query at all. With the code
  // "a&b", adresse('/fotos') ends in "/fotos?pw=a%26b". The default reads code at the moment of
  // the call, so addresses built after the gate carry what was typed there.
  const pw = mit && `?pw=${encodeURIComponent(mit)}`;
  return `/api/microsites/public/${encodeURIComponent(slug)}${was}${pw}`;
}
/**
 * Takes the code as an argument so that the gate can try one before it replaces the one in force.
 */
const fragen = (mit: string) =>
  senden<MicrositeAnsicht>(adresse('', mit), 'GET', undefined, undefined, { frist: GEDULD_MS });

function melden(titel: string, text: string): void {
  document.title = titel;
  render(html`<section class="mitte"><h1>${titel}</h1><p>${text}</p></section>`, ort);
}

// Before the guest has the code

function tor(title: string): void {
  document.title = title || 'Geschützt';
  async function ansehen(e: SubmitEvent) {
    e.preventDefault();
    const formular = e.target as HTMLFormElement;
    const getippt = String(new FormData(formular).get('code'));
    // Stands when the box answers but still says locked; a failed request replaces it below.
    let warum = 'Falsches Passwort.';
    try {
      const antwort = await fragen(getippt);
      // An expired answer counts as let in too, and zeigen then shows the farewell. The code has
      // to be set before zeigen runs, because the addresses of the photos and the archive are
      // built from it.
      if (!antwort.locked) {
        code = getippt;
        kurzMerken(MERKE, code);
        zeigen(antwort);
        return;
      }
    } catch (fehler) {
      warum = grundOder(fehler, 'Die Seite antwortet gerade nicht. Bitte nochmal versuchen.');
    }
    element('falsch').textContent = warum;
    formular.querySelector('input')?.select();
  }
  render(
    html`<form class="mitte" @submit=${ansehen}>
      ${title ? html`<h1 translate="no">${title}</h1>` : html`<h1>Geschützte Seite</h1>`}
      <p>Bitte gib das Passwort ein, um die Event-Seite zu sehen.</p>
      <input name="code" type="password" placeholder="Passwort" aria-label="Passwort" autocomplete="off" required>
      <button class="knopf">Ansehen</button>
      <p id="falsch" role="alert"></p>
    </form>`,
    ort,
  );
}

// The page

function titel(text: string) {
  // Sets the last word apart: "Anna und Ben" becomes "Anna und" and an accented "Ben". A single
  // word is accented alone, and an empty title gives an empty heading rather than "undefined".
  const worte = text.trim().split(/\s+/);
  const letztes = worte.pop();
  return html`<h1 translate="no">${worte.join(' ')} <em class="accent">${letztes}</em></h1>`;
}

interface Wege {
  /** Where guests add a photo; missing where they may not. */
  mitmachen?: string;
  finder: string;
}

function kopf(seite: Seite, { finder, mitmachen }: Wege) {
  const { faceFinder, headline, laeuft, logo, subtitle, theme, title } = seite;
  return html`<header class="kopf ${theme}" id="kopf">
    ${logo ? html`<img class="logo" src=${logo} alt="">` : nothing}
    ${titel(title)}
    ${headline ? html`<p class="ueberschrift" translate="no">${headline}</p>` : nothing}
    ${subtitle ? html`<p class="neben" translate="no">${subtitle}</p>` : nothing}
    ${
      // Before and after its party, both would lead to the one that runs.
      laeuft && mitmachen
        ? html`<a class="knopf mitmachen" href=${mitmachen}>
            <img class="qr" src="/api/qr?size=320&data=${encodeURIComponent(mitmachen)}" width="320" height="320" alt="QR-Code zum Hochladen">
            <span>Mitmachen &amp; Foto hochladen</span>
          </a>`
        : nothing
    }
    ${
      laeuft && faceFinder.enabled && faceFinder.showHint !== false
        ? html`<a class="knopf" href=${finder}><span .innerHTML=${icon('selfie')}></span> Finde deine Fotos per Selfie</a>`
        : nothing
    }
  </header>`;
}

async function wege(seite: Seite): Promise<Wege> {
  const { base, title } = seite;
  // Asked side by side, since none needs the answer of another. With a base, mein-abend is not
  // asked, and finder falls to the page that is told which box to load from.
  const [hier, gilt, abend] = await Promise.all([
    base || netzadresse(),
    // Another box decides that for itself.
    ausAndererBox(seite) ? null : einstellungen('offer'),
    base ? null : holen<Abendauskunft>('/api/mein-abend'),
  ]);
  // Missing settings count as permission; an explicit false alone drops the link. Spreading that
  // false adds no key, so kopf finds mitmachen undefined.
  return {
    ...(gilt?.offer?.guestUpload !== false && { mitmachen: `${hier}/join.html` }),
    // The box searches by itself; else the phone loads all pictures and looks at each.
    finder: abend?.suche
      ? '/mein-abend.html#finden'
      : `/finder.html?${new URLSearchParams({ box: base, title })}`,
  };
}

const sponsoren = ({ base, sponsorenListe, sponsorText }: Seite) => html`<section class="sponsoren">
  ${sponsorText ? html`<h2 translate="no">${sponsorText}</h2>` : html`<h2>Mit freundlicher Unterstützung von</h2>`}
  <ul translate="no">${sponsorenListe.map(
    ({ logo, name, text }, i) => html`<li style="animation-delay:${i * SPONSOR_MS}ms">
      ${logo ? html`<img src=${base + logo} alt=${name}>` : html`<b>${name}</b>`}
      ${text ? html`<span>${text}</span>` : nothing}
    </li>`,
  )}</ul>
</section>`;

/**
 * Takes the base first and returns the function that repeat calls for each photo. A video gets its
 * address as data-src, so the browser has nothing to load until a src is set.
 */
const kachel = (base: string) => (foto: Foto) =>
  html`<div class="kachel">
  <a href="${base}/share.html?p=${encodeURIComponent(foto.name)}" aria-label="${foto.type === 'video' ? 'Video' : 'Foto'} ansehen">
    ${
      foto.type === 'video'
        ? html`<video data-src=${base + foto.url} muted loop playsinline preload="none" ${ref(imBlick)}></video>`
        : html`<img src=${base + kleinesBild(foto)} alt="" loading="lazy" decoding="async">`
    }
  </a>
</div>`;

/** Another box knows nothing of this page and tells what runs there. */
const ausAndererBox = ({ base, feier }: Seite) => base !== '' && !feier;

/**
 * Looks up its elements by id, so the page must already be rendered.
 */
function galerie(seite: Seite): void {
  const { base, theme } = seite;
  /** Null until the box has told which there are. */
  let fotos: readonly Foto[] | null = null;
  let darfZip = true;
  // Stands behind the grid and not in it, because lit manages what the grid contains.
  const ende = bau('i');
  element('galerie').append(ende);

  function zeichnen() {
    // Keyed by name, so tiles already there keep their elements when the list shifts, and their
    // pictures are not built anew.
    render(
      repeat(gezeigt.von(fotos ?? []), ({ name }) => name, kachel(base)),
      element('raster'),
    );
    // Null gives undefined here and keeps the note hidden: "no pictures yet" appears for a list
    // that came and is empty, not while waiting.
    element('leer').hidden = fotos?.length !== 0;
    element('zip').hidden = !fotos?.length || !darfZip;
  }
  // This and zeichnen need each other. zeichnen reads gezeigt when it runs, so it must not be
  // called before this line is done.
  const gezeigt = haeppchen(ende, zeichnen);

  async function laden() {
    if (document.hidden) return;
    const neue = ausAndererBox(seite) ? fotosHolen(base) : holen<Foto[]>(base + adresse('/fotos'));
    // An answer of null keeps the last list, so a short dropout does not empty the gallery. The
    // notice below therefore shows only as long as no list has come at all.
    fotos = (await neue) ?? fotos;
    element('getrennt').hidden = fotos !== null;
    zeichnen();
    const [erstes] = fotos ?? [];
    if (theme !== 'photo' || !erstes || erstes.type === 'video') return;
    // JSON.stringify puts the address in quotes and escapes quotes inside it, so it cannot end the
    // url() early.
    element('kopf').style.setProperty(
      '--bild',
      `url(${JSON.stringify(base + grossesBild(erstes))})`,
    );
  }
  laden();
  setInterval(laden, NEU_MS);
  // Fires on hiding as well as on showing; the check at the start of laden lets just the showing
  // through, which spares the guest the wait for the next interval.
  document.addEventListener('visibilitychange', laden);
  // Another box decides that for itself.
  if (base) return;
  gesichterGanzZeigen(element('raster'), { jeden: true });
  einstellungen('gaesteRechte').then((gelesen) => {
    darfZip = gelesen?.gaesteRechte?.zip !== false;
    zeichnen();
  });
}

async function zeigen(seite: MicrositeAnsicht | null): Promise<void> {
  if (!seite) {
    melden('Event nicht gefunden', 'Diese Event-Seite gibt es nicht (mehr).');
  } else if (seite.expired) {
    melden(
      seite.title ? `${seite.title} – beendet` : 'Event beendet',
      'Die Galerie zu diesem Event ist nicht mehr verfügbar. Danke, dass ihr dabei wart!',
    );
  } else if (seite.locked) {
    tor(seite.title);
  } else {
    const { accent, base, gallery, sponsorenListe, title } = seite;
    document.title = title;
    // Here and not on the body, where the world of the occasion puts its own colours.
    ort.style.setProperty('--k-sonne', accent);
    ort.style.setProperty('--vl-auf-haupt', istHellerGrund(accent) ? TINTE : WEISS);
    // wege is awaited before anything is drawn, so the gate stays visible until then.
    render(
      html`${kopf(seite, await wege(seite))}
        ${
          gallery
            ? html`<section id="galerie">
                <h2 class="titel">Die schönsten <em class="accent">Momente</em></h2>
                <a class="knopf zweit" id="zip" href=${base + (ausAndererBox(seite) ? '/api/photos.zip' : adresse('/fotos.zip'))}
                  @click=${base ? nothing : archivHolen} hidden>Alle Fotos herunterladen</a>
                <p id="leer" hidden>${seite.laeuft ? 'Noch keine Bilder – macht das erste!' : 'Hier gibt es noch keine Bilder.'}</p>
                <p id="getrennt" role="status" hidden>Die Bilder kommen gerade nicht an. Die Seite versucht es weiter.</p>
                <div class="raster" id="raster"></div>
              </section>`
            : nothing
        }
        ${sponsorenListe.length > 0 ? sponsoren(seite) : nothing}`,
      ort,
    );
    if (gallery) galerie(seite);
    // Whoever comes back to it on the next day is not led to the next party.
    document.addEventListener('visibilitychange', async () => {
      // A failed question becomes null and leaves the page as it is. A reload needs a real answer,
      // such as laeuft having gone from true to false overnight.
      const neu = document.hidden ? null : await fragen(code).catch(() => null);
      if (neu && (neu.expired || neu.locked || neu.laeuft !== seite.laeuft)) location.reload();
    });
  }
}

/** Only the box itself can say that there is no such page. */
async function abwarten(): Promise<MicrositeAnsicht | null> {
  for (;;) {
    try {
      return await fragen(code);
    } catch (fehler) {
      // Only a 404 ends the loop without a page. Other refusals and network failures are tried
      // again without limit.
      if (fehler instanceof Abgelehnt && fehler.status === 404) return null;
      // Writes into the element the page was delivered with, so the container must not be emptied
      // before the loop has ended.
      ort.firstElementChild!.textContent =
        'Die Seite antwortet gerade nicht. Sie versucht es weiter.';
      await warten(NOCHMAL_MS);
    }
  }
}

/**
 * Without a slug nothing is asked, and null leads to the same message as an unknown page.
 */
const antwort = slug ? await abwarten() : null;
// lit's first render leaves what is already in the container, so the waiting text has to go first.
ort.replaceChildren();
zeigen(antwort);
