/*
 * Rates what makes a page convincing, as a list of weighted rules that `pruefen` runs after the
 * mandatory ones. Each rule reads the same state and gives a point with a hint and, in some cases,
 * a one-click help. Some rules return false when their subject does not arise, which takes their
 * weight out of the total instead of counting as a failure. The picture rules share
 * `bestesTitelbild`, so hint and help depend on the same choice.
 */
import { PLATTFORM } from '../../../gemeinsam/konfiguration.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { ohneSterne } from '../vorgabe.ts';
import { bestesTitelbild, istQuer } from './bilder.ts';
import type { Regel } from './pruefen.ts';
import { aufzaehlung, mitZahl, preisZahl } from './worte.ts';

const TITELBILD_BREITE = 1600;
const FOTO_LAENGE = 1000;
const FOTOS_GENUG = 6;
const FRAGEN_GENUG = 3;
const TITEL_HOECHSTENS = 60;

const titelbild: Regel = ({ bildInfo, w: { bilder, layout } }) => {
  // The layout `ruhig` does without a picture, so an empty field is fine there.
  const ok = bilder.titel !== '' || layout === 'ruhig';
  // Unmeasured or upright gallery pictures are no candidates, so the help appears only if a
  // measured landscape picture is there.
  const kandidat = !ok && bestesTitelbild(bilder.galerie, bildInfo) !== '';
  return {
    id: 'titelbild',
    ok,
    gewicht: 8,
    titel: 'Titelbild',
    hinweis: ok
      ? 'Das erste, was Kunden sehen.'
      : kandidat
        ? 'Aus deiner Galerie passt ein Querformat gut.'
        : 'Ein Querformat von einer echten Feier wirkt am stärksten.',
    ziel: 'kAufmacher',
    hilfe: kandidat && 'titelbildWaehlen',
  };
};

const titelbildGuete: Regel = ({ bildInfo, w: { bilder } }) => {
  const bild = eintrag(bildInfo, bilder.titel);
  // Without measurements nothing can be said about quality; a missing title picture is already the
  // subject of `titelbild`.
  if (!bild) return false;
  const quer = istQuer(bild);
  const ok = quer && bild.b >= TITELBILD_BREITE;
  // The present picture stands first and therefore wins a tie. At 1200 × 800 with no other picture
  // measured, it is itself the best, and no swap is offered. An upright one is passed over, so any
  // measured landscape picture of the gallery beats it.
  const besseres = bestesTitelbild([bilder.titel, ...bilder.galerie], bildInfo);
  const tauschen = !ok && besseres !== '' && besseres !== bilder.titel;
  const hochformat = `Hochformat wird oben stark beschnitten.${tauschen ? ' Aus der Galerie passt ein Querformat besser.' : ''}`;
  return {
    id: 'titelbildGuete',
    ok,
    gewicht: 4,
    titel: 'Titelbild scharf und quer',
    hinweis: !quer
      ? hochformat
      : ok
        ? `${bild.b} × ${bild.h} Pixel.`
        : `Nur ${bild.b} Pixel breit; auf großen Bildschirmen unscharf. Besser ab ${TITELBILD_BREITE}.`,
    ziel: 'kAufmacher',
    hilfe: tauschen && 'titelbildWaehlen',
  };
};

const galerie: Regel = ({ w: { bilder } }) => {
  const { length } = bilder.galerie;
  // Used only below the threshold: two photos give ", noch 4.", an empty gallery just the full
  // stop.
  const noch = length > 0 ? `, noch ${FOTOS_GENUG - length}.` : '.';
  return {
    id: 'galerie',
    ok: length >= FOTOS_GENUG,
    gewicht: 7,
    titel: `${length > 0 ? mitZahl(length, 'Foto', 'Fotos') : 'Fotos'} in der Galerie`,
    hinweis:
      length >= FOTOS_GENUG
        ? 'Genug, um Lust auf die Feier zu machen.'
        : `Ab sechs echten Fotos wirkt die Galerie voll${noch}`,
    ziel: 'kGalerie',
  };
};

const galerieGuete: Regel = ({ bildInfo, w: { bilder } }) => {
  const kleine = bilder.galerie.filter((datei) => {
    const bild = eintrag(bildInfo, datei);
    // The longer side counts, so 900 × 600 is small and 700 × 1000 is not. Pictures without
    // measurements are left out.
    return bild && Math.max(bild.b, bild.h) < FOTO_LAENGE;
  });
  // Exists only as a flaw: with no small photo there is no point at all, and so no marks for it
  // either.
  return (
    kleine.length > 0 && {
      id: 'galerieGuete',
      ok: false,
      gewicht: 3,
      titel: `${mitZahl(kleine.length, 'Foto ist', 'Fotos sind')} sehr klein`,
      hinweis: 'Unter 1000 Pixel; sie wirken verwaschen. In der Galerie markiert.',
      ziel: 'kGalerie',
    }
  );
};

const ueberschrift: Regel = ({ w: { texte } }) => {
  // Asterisks are markup and do not count towards the length. A title of "**" is empty after this
  // and gets the help of the assistant.
  const titel = ohneSterne(texte.titel).trim();
  return {
    id: 'ueberschrift',
    ok: titel !== '' && titel.length <= TITEL_HOECHSTENS,
    gewicht: 5,
    titel: 'Überschrift auf den Punkt',
    hinweis:
      titel === ''
        ? 'Noch die Vorgabe. Der Assistent schlägt drei vor.'
        : titel.length > TITEL_HOECHSTENS
          ? `${titel.length} Zeichen; bis ${TITEL_HOECHSTENS} liest man auf einen Blick.`
          : `„${titel}“`,
    ziel: 'fTitel',
    hilfe: titel === '' && 'assistent',
  };
};

/**
 * A text of 1 to 29 characters leaves the point open but brings no help, as the assistant is
 * offered only for an empty line.
 */
const unter: Regel = ({ w: { texte } }) => ({
  id: 'unter',
  ok: texte.unter.trim().length >= 30,
  gewicht: 4,
  titel: 'Zeile unter der Überschrift',
  hinweis: 'Wo du unterwegs bist und für welche Feiern. Das lesen Kunden und Google.',
  ziel: 'fUnter',
  hilfe: texte.unter.trim() === '' && 'assistent',
});

const preise: Regel = ({ pakete }) => {
  // "auf Anfrage" and an empty price both count as no price. With no packages the rule stays
  // silent, since the mandatory list reports that.
  const ohne = pakete.filter(({ price }) => preisZahl(price) === null).map(({ name }) => name);
  return (
    pakete.length > 0 && {
      id: 'preise',
      ok: ohne.length === 0,
      gewicht: 6,
      titel: 'Preise an allen Paketen',
      hinweis:
        ohne.length > 0
          ? `Ohne Preis: ${aufzaehlung(ohne)}. Seiten mit Preisen bekommen passendere Anfragen.`
          : 'Kunden sehen sofort, was es kostet.',
      ziel: 'kPakete',
    }
  );
};

const fragen: Regel = ({ w }) => {
  // Entries without a question are ignored. Marks depend on the answers, the help on the questions
  // asked: with three asked and one answered, two wait and no further questions are suggested.
  const gestellt = w.fragen.filter(({ f }) => f.trim() !== '');
  const beantwortet = gestellt.filter(({ a }) => a.trim() !== '').length;
  const offen = gestellt.length - beantwortet;
  const ok = beantwortet >= FRAGEN_GENUG;
  return {
    id: 'fragen',
    ok,
    gewicht: 5,
    titel: mitZahl(beantwortet, 'beantwortete Frage', 'beantwortete Fragen'),
    hinweis:
      offen > 0
        ? `${mitZahl(offen, 'Frage wartet', 'Fragen warten')} auf deine Antwort.`
        : ok
          ? 'Spart dir Anrufe.'
          : 'Drei Antworten auf typische Fragen sparen dir Anrufe.',
    ziel: 'kFragen',
    hilfe: gestellt.length < FRAGEN_GENUG && 'fragenVorschlagen',
  };
};

const ueber: Regel = ({ w: { texte } }) => ({
  id: 'ueber',
  ok: texte.ueberText.trim().length >= 150,
  gewicht: 4,
  titel: 'Ein paar Sätze über dich',
  hinweis: 'Kunden buchen bei Menschen. Wer du bist und seit wann du das machst.',
  ziel: 'fUeberText',
});

const handy: Regel = ({ w: { kontakt } }) => ({
  id: 'handy',
  ok: Boolean(kontakt.telefon || kontakt.whatsapp),
  gewicht: 3,
  titel: 'Anrufen oder WhatsApp am Handy',
  hinweis: 'Am Handy steht unten eine Leiste mit Anrufen und WhatsApp, wenn eine Nummer da ist.',
  ziel: 'fTelefon',
});

const lesbar: Regel = ({ kontrast, w: { stil } }) => {
  // Contrast matters only where the operator picked the colours; a missing or null value gives no
  // point.
  if (stil !== 'eigen' || typeof kontrast !== 'number') return false;
  const ok = kontrast >= 3;
  // Only the display is rounded, with a decimal comma: 2.46 reads "2,5". The comparison above uses
  // the exact value.
  const wert = kontrast.toFixed(1).replace('.', ',');
  return {
    id: 'lesbar',
    ok,
    gewicht: 4,
    titel: 'Knöpfe heben sich ab',
    hinweis: `Kontrast Knopf zu Grund ${wert} zu 1${ok ? '.' : '; ab 3 sieht man sie sofort.'}`,
    ziel: 'kStil',
  };
};

const ablaufOnline: Regel = ({ online, w }) => {
  // Looks for "link" in the heading and text of each step, in upper or lower case, as part of a
  // word too.
  const verspricht = w.ablauf.some(({ s, t }) => /link/i.test(t + s));
  // While the page is offline this promise does not matter, so only `online` reports the state.
  return (
    online.an && {
      id: 'ablaufOnline',
      ok: !verspricht,
      gewicht: 3,
      titel: `„So läuft es“ passt zu ${PLATTFORM}`,
      hinweis: verspricht
        ? 'Dort bekommen Kunden den persönlichen Link nicht sofort, sondern erst mit deiner Antwort.'
        : 'Verspricht nichts, was die Seite nicht hält.',
      ziel: 'kAblauf',
      hilfe: verspricht && 'ablaufAnpassen',
    }
  );
};

const online: Regel = ({ online: { adresse, an } }) => ({
  id: 'online',
  ok: an,
  gewicht: 6,
  titel: 'Im Internet erreichbar',
  hinweis: an ? adresse : 'Bisher nur in deinem WLAN. Unter „Im Internet“ veröffentlichen.',
  ziel: 'kOnline',
});

/** What makes visitors stay and ask. */
export const WIRKUNG: readonly Regel[] = [
  titelbild,
  titelbildGuete,
  galerie,
  galerieGuete,
  ueberschrift,
  unter,
  preise,
  fragen,
  ueber,
  handy,
  lesbar,
  ablaufOnline,
  online,
];
