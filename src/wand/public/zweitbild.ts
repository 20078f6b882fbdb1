/** A second monitor beside the booth. Guests see pictures here, and nothing of the technique. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { bau, element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { lesen } from '../../seite/netz.ts';
import { sagen } from '../../seite/sagen.ts';
import { mosaikRaster } from '../gemeinsam/spalten.ts';
import { dasselbe, type Foto, fotobestand } from '../seite/fotos.ts';
import { kacheladresse, kachelbild } from '../seite/kachelbild.ts';
import { leitung } from '../seite/leitung.ts';
import { optikFolgen } from '../seite/optik.ts';
import { qrCode } from '../seite/qr.ts';
import { dauerschirm } from '../seite/schirm.ts';
import { titelEinpassen } from '../seite/titel.ts';
import { ueberblendung } from '../seite/ueberblenden.ts';

const ANSICHTEN = ['letzte', 'mosaik', 'diashow'] as const;
type Ansicht = (typeof ANSICHTEN)[number];
const INHALTE = [...ANSICHTEN, 'wechsel'] as const;
type Inhalt = (typeof INHALTE)[number];

const WECHSEL_MS = 40_000;
const DIA_MS = 7000;
const NEU_MS = 6000;
const MOSAIK_MAX = 30;
const KLEINE = 4;
const GROESSE_RUHT_MS = 200;
const PRODUKT = 'Velmaris';
/** From so many letters on a name would fill more than the screen. */
const LANGER_NAME = 32;

const bestand = fotobestand();
const istInhalt = (wert: unknown): wert is Inhalt => INHALTE.some((inhalt) => inhalt === wert);
const gewuenscht = new URLSearchParams(location.search).get('inhalt');

let inhalt: Inhalt = 'mosaik';
let aktuell: Ansicht | '' = '';
let wechsel: ReturnType<typeof setInterval>;
let dias: ReturnType<typeof setInterval> | undefined;
/** The picture of the slideshow, and where it stood among the others. */
let dia: { foto?: Foto; stelle: number } = { stelle: 0 };

const [leer, neu] = [element('leer'), element('neu')];

declare global {
  interface Window {
    __zweitbild(): { inhalt: Inhalt; aktuell: string; fotos: number; neu: boolean; leer: boolean };
  }
}
window.__zweitbild = () => ({
  inhalt,
  aktuell,
  fotos: bestand.fotos.length,
  neu: neu.classList.contains('da'),
  leer: !leer.hidden,
});

function kachel(foto: Foto, breite: number, frisch = false): HTMLElement {
  const bild = kachelbild(foto, breite);
  if (bild instanceof HTMLVideoElement) bild.autoplay = true;
  const angaben = { class: 'kachel', 'data-bild': kacheladresse(foto, breite) };
  const knoten = bau('div', angaben, bild);
  knoten.classList.toggle('frisch', frisch);
  return knoten;
}

/** Lays these pictures and no others. Tiles that stand already stay: drawn anew, each of them blinks. */
function legen(ort: Element, fotos: readonly Foto[], breite: number, frisch: boolean) {
  const adressen = fotos.map((foto) => kacheladresse(foto, breite));
  const stehend = new Map<string | undefined, HTMLElement>();
  for (const knoten of ort.querySelectorAll<HTMLElement>(':scope > .kachel')) {
    const { bild } = knoten.dataset;
    if (adressen.includes(bild!)) stehend.set(bild, knoten);
    else knoten.remove();
  }
  for (const [i, foto] of fotos.entries()) {
    const knoten = stehend.get(adressen[i]) ?? kachel(foto, breite, frisch && i === 0);
    if (ort.children[i] !== knoten) ort.insertBefore(knoten, ort.children[i] ?? null);
  }
}

// The views

const [letzte, mosaik, spalte] = [element('letzte'), element('mosaik'), element('spalte')];

function letzteZeichnen(frisch: boolean) {
  legen(letzte, bestand.fotos.slice(0, 1), innerWidth, frisch);
  legen(spalte, bestand.fotos.slice(1, 1 + KLEINE), innerWidth / 4, false);
}

function mosaikZeichnen(frisch: boolean) {
  const fotos = bestand.fotos.slice(0, MOSAIK_MAX);
  const { clientHeight, clientWidth } = mosaik;
  const spalten = mosaikRaster(Math.max(1, fotos.length), clientWidth, clientHeight);
  mosaik.style.setProperty('--spalten', String(spalten));
  legen(mosaik, fotos, clientWidth / spalten, frisch);
}

const dieDiashow = ueberblendung(element('diashow'));

/** Goes so many pictures on, also when others came or went meanwhile. */
function diaZeigen(schritte: number) {
  const { fotos } = bestand;
  const jetzt = fotos.findIndex(({ name }) => name === dia.foto?.name);
  // After one that was deleted, the next one stands in its place.
  const stelle = (jetzt < 0 ? dia.stelle : jetzt + schritte) % fotos.length;
  const foto = fotos[stelle];
  if (!foto) return;
  if (schritte || !dasselbe(foto, dia.foto)) dieDiashow(foto);
  dia = { foto, stelle };
}

function diasStarten() {
  if (dias) return;
  dia = { stelle: 0 };
  // What was left standing may be of another party.
  dieDiashow();
  diaZeigen(0);
  dias = setInterval(diaZeigen, DIA_MS, 1);
}
function diasAnhalten() {
  clearInterval(dias);
  dias = undefined;
}

/** The photos that the view was drawn from; the same ones are not drawn again. */
let gezeichnet = '';
const bilder = () => bestand.fotos.map(kleinesBild).join();

function zeigen(ansicht: Ansicht, frisch = false) {
  if (ansicht === 'letzte') letzteZeichnen(frisch);
  if (ansicht === 'mosaik') mosaikZeichnen(frisch);
  if (ansicht === 'diashow') diasStarten();
  else diasAnhalten();
  aktuell = ansicht;
  gezeichnet = bilder();
  for (const id of ANSICHTEN) element(id).classList.toggle('da', id === ansicht);
}

function programm() {
  clearInterval(wechsel);
  leer.hidden = bestand.fotos.length > 0;
  if (!leer.hidden) {
    // Whoever was here before is none of the next party's guests. With its first photo everything begins anew.
    aktuell = '';
    diasAnhalten();
    dieDiashow();
    letzteZeichnen(false);
    mosaikZeichnen(false);
    return;
  }
  if (inhalt !== 'wechsel') {
    zeigen(inhalt);
    return;
  }
  zeigen('letzte');
  wechsel = setInterval(() => {
    const naechste = ANSICHTEN.indexOf(aktuell as Ansicht) + 1;
    zeigen(ANSICHTEN[naechste % ANSICHTEN.length]!);
  }, WECHSEL_MS);
}

/** Draws again what the pictures on the screen are drawn from. */
function nachziehen(frisch = false) {
  if (bestand.fotos.length === 0 || !aktuell) programm();
  else zeigen(aktuell, frisch);
}

/** The same, when a picture that shows may be gone or another one. */
function angleichen() {
  if (!bestand.fotos.some(({ name }) => name === neu.dataset.name)) neu.classList.remove('da');
  nachziehen();
  if (dias) diaZeigen(0);
}

// What the box tells

function anwenden({ brandName, eventName, zweitmonitor }: Partial<Settings>) {
  const name = eventName || (brandName !== PRODUKT && brandName) || '';
  element('name').textContent = name;
  const titel = leer.querySelector('h1')!;
  sagen(titel, name);
  titel.classList.toggle('lang', name.length > LANGER_NAME);
  const vorher = inhalt;
  inhalt = [gewuenscht, zweitmonitor?.inhalt].find(istInhalt) ?? 'mosaik';
  if (inhalt !== vorher || !aktuell) programm();
  else if (bilder() !== gezeichnet) angleichen();
}

function hereinkommen(foto: Foto) {
  if (!foto?.url || !bestand.neu(foto)) return;
  leer.hidden = true;
  neu.replaceChildren(kachel(foto, innerWidth));
  neu.dataset.name = foto.name;
  neu.classList.add('da');
  danach(neu, NEU_MS, () => {
    nachziehen(true);
    neu.classList.remove('da');
  });
}

const handy = element('aufsHandy');
const qrLesen = qrCode(handy.querySelector('img')!, 200, ['gallery', 'join'], (da) => {
  handy.hidden = !da;
  document.body.classList.toggle('mit-code', da);
  if (aktuell === 'mosaik') nachziehen();
});

leitung({
  rolle: 'zweitbild',
  async lesen() {
    const [settings] = await Promise.all([
      lesen<Partial<Settings>>(
        '/api/settings?nur=eventName,brandName,zweitmonitor,optik,optikEigen',
      ),
      bestand.lesen(),
      qrLesen(),
    ]);
    anwenden(settings);
    optikFolgen(settings);
    window.VlMarke?.neu();
  },
  hoeren: {
    photo: ({ photo }) => hereinkommen(photo),
    remove({ name }) {
      bestand.entfernen(name);
      angleichen();
    },
    control({ action }) {
      if (action === 'reload') location.reload();
    },
  },
});

window.addEventListener('resize', () =>
  danach(mosaik, GROESSE_RUHT_MS, () => {
    if (aktuell === 'mosaik') nachziehen();
  }),
);
titelEinpassen(leer.querySelector('h1')!);
gesichterGanzZeigen(document, { jeden: true });
dauerschirm();
