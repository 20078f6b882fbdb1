/** The whole evening, one picture after another. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import { dasselbe, type Foto, fotobestand } from '../seite/fotos.ts';
import { leitung } from '../seite/leitung.ts';
import { optikFolgen } from '../seite/optik.ts';
import { qrCode, ZUM_MITMACHEN } from '../seite/qr.ts';
import { dauerschirm, vollbildWechseln } from '../seite/schirm.ts';
import { ueberblendung } from '../seite/ueberblenden.ts';

const INTERVAL = 5500;
const PRODUKT = 'Velmaris';

const bestand = fotobestand();
const zeigenAuf = ueberblendung(element('bilder'));
const [leer, pause, qr, zaehler] = ['leer', 'pause', 'qr', 'zaehler'].map((id) => element(id)) as [
  HTMLElement,
  HTMLElement,
  HTMLElement,
  HTMLElement,
];

/** Oldest first, as the evening went. */
const folge = () => [...bestand.fotos].reverse();
let stelle = 0;
let gezeigt: Foto | undefined;
let uhr: ReturnType<typeof setTimeout>;

const anzahlZeigen = () => {
  const { length } = bestand.fotos;
  zaehler.textContent = `${length} ${length === 1 ? 'Foto' : 'Fotos'}`;
};

/** Goes so many pictures on from the one that is shown, also when others went or came meanwhile. */
function weiter(schritte: number) {
  clearTimeout(uhr);
  const fotos = folge();
  leer.hidden = fotos.length > 0;
  if (!leer.hidden) {
    // The picture may come back with its party, and must begin anew then.
    gezeigt = undefined;
    zeigenAuf();
    return anzahlZeigen();
  }
  const jetzt = fotos.findIndex(({ name }) => name === gezeigt?.name);
  // After one that was deleted, the next one stands in its place.
  const von = jetzt >= 0 ? jetzt : stelle - (schritte > 0 ? 1 : 0);
  stelle = (von + schritte + fotos.length) % fotos.length;
  const foto = fotos[stelle]!;
  gezeigt = foto;
  zaehler.textContent = `${stelle + 1} / ${fotos.length}`;
  zeigenAuf(foto);
  takt();
}
function takt() {
  clearTimeout(uhr);
  if (pause.hidden) uhr = setTimeout(() => weiter(1), INTERVAL);
}
function pausieren() {
  pause.hidden = !pause.hidden;
  takt();
}

/** Begins, or goes on when the picture on the screen was deleted; one that was made anew shows at once. */
function angleichen() {
  const jetzt = bestand.fotos.find(({ name }) => name === gezeigt?.name);
  if (!jetzt) weiter(1);
  else if (!dasselbe(jetzt, gezeigt)) weiter(0);
}

const wortmarke = element('name').innerHTML;

function benennen({ brandName, eventName }: Partial<Settings>) {
  const name = eventName || (brandName !== PRODUKT && brandName);
  if (name) element('name').textContent = name;
  else element('name').innerHTML = wortmarke;
}

const qrLesen = qrCode(qr.querySelector('img')!, 300, ZUM_MITMACHEN, (da) => {
  qr.hidden = !da;
  document.body.classList.toggle('mit-code', da);
});

leitung({
  rolle: 'slideshow',
  async lesen() {
    const [settings] = await Promise.all([
      lesen<Partial<Settings>>('/api/settings?nur=brandName,eventName,optik,optikEigen'),
      bestand.lesen(),
      qrLesen(),
    ]);
    benennen(settings);
    const erste = !gezeigt;
    angleichen();
    if (erste) anzahlZeigen();
    optikFolgen(settings);
    window.VlMarke?.neu();
  },
  hoeren: {
    photo({ photo }) {
      if (!bestand.neu(photo)) return;
      angleichen();
      anzahlZeigen();
    },
    remove({ name }) {
      bestand.entfernen(name);
      angleichen();
    },
  },
});

const TASTEN: Readonly<Record<string, () => void>> = {
  ' ': pausieren,
  ArrowRight: () => weiter(1),
  ArrowLeft: () => weiter(-1),
};
document.addEventListener('keydown', (e) => {
  const tun = TASTEN[e.key];
  // The button that has the focus takes the space bar itself.
  if (!tun || (e.key === ' ' && document.activeElement?.matches('button'))) return;
  e.preventDefault();
  tun();
});
element('bilder').addEventListener('click', pausieren);
element('vollbild').addEventListener('click', vollbildWechseln);
dauerschirm();
