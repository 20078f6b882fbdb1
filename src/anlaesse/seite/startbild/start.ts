/*
 * Builds the sections for look, animation, texts and the call that attracts guests. Each exported
 * section is a function that reads the editor state afresh and returns a template; inputs write
 * back with `setzen`, which causes the next drawing. Nothing is stored on the box from here, apart
 * from the transfer card placed under the look. One module variable exists beside the state, for a
 * switch whose position the state cannot always tell.
 */
import { html, nothing } from 'lit-html';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { lesbarkeit } from '../../../gaeste/gemeinsam/lesbarkeit.ts';
import { BILDARTEN, fotoLesen } from '../../../seite/bilddatei.ts';
import { grundVon } from '../../../seite/netz.ts';
import { NAMEN } from '../../gemeinsam/anlass-namen.ts';
import { beschriftung, felder, hinweis, kacheln } from './felder.ts';
import { paketkarte } from './paket.ts';
import { sagen } from './sagen.ts';
import { jetzt, setzen } from './verlauf.ts';
import { lockrufZeigen } from './vorschau.ts';

/**
 * Each entry is id, title and short note. The id is what `setzen` writes into the state, so
 * renaming one affects settings already stored.
 */
const GASTSTILE = [
  ['klassisch', 'Klassisch', 'wie bisher, mit der Optik unten'],
  ['live', 'Live', 'Kamerabild über den ganzen Schirm'],
  ['neutral', 'Neutral', 'die letzten Fotos als Abzüge'],
  ['papier', 'Papier', 'warm, Name in Schreibschrift'],
] as const;
const OPTIKEN = [
  ['konfetti', NAMEN.optik.konfetti, 'bunt, Plakat'],
  ['samt', NAMEN.optik.samt, 'dunkelrot, Messing'],
  ['studio', NAMEN.optik.studio, 'Kobaltblau, klar'],
  ['nacht', NAMEN.optik.nacht, 'Schwarz mit Amber'],
  ['schlicht', NAMEN.optik.schlicht, 'Anthrazit, Weiß, ohne Schmuck'],
  ['eigen', NAMEN.optik.eigen, 'selbst gestalten'],
] as const;
/**
 * The ids are the values of `willkommen.szene`, a different setting from `optik`, although
 * 'konfetti' occurs in both.
 */
const SZENEN = [
  ['konfetti', NAMEN.szene.konfetti, 'bunt, in Bewegung'],
  ['streifen', NAMEN.szene.streifen, 'mit den Fotos des Abends'],
  ['vorhang', NAMEN.szene.vorhang, 'öffnet sich beim Tippen'],
  ['kontaktbogen', NAMEN.szene.kontaktbogen, 'ein Raster, in dem es blitzt'],
  ['ruhig', NAMEN.szene.ruhig, 'ohne Szene'],
  ['leuchtschrift', NAMEN.szene.leuchtschrift, 'Neon um den Titel'],
  ['polaroid', NAMEN.szene.polaroid, 'Sofortbilder fallen'],
  ['lichter', NAMEN.szene.lichter, 'ruhig und edel'],
  ['motiv', NAMEN.szene.motiv, 'die Motive des Anlasses'],
] as const;
export const SCHRIFTEN = [
  ['archivo', 'Archivo, serifenlos'],
  ['grotesk', 'Space Grotesk, technisch'],
  ['fraunces', 'Fraunces, mit Serifen'],
  ['anton', 'Anton, Plakat'],
] as const;

const gross = (farbe: unknown) => String(farbe).toUpperCase();
/**
 * Rounds to one place and writes a decimal comma: 4.54 becomes '4,5 zu 1'. The verdict comes from
 * the flags of `lesbarkeit`, not from this rounded text.
 */
const verhaeltnis = (zahl: number) => `${zahl.toFixed(1).replace('.', ',')} zu 1`;

/**
 * Tells callers whether the colours of one's own pass all three checks: text on the ground, text
 * on the button, and button against ground. It does not ask whether 'eigen' is the chosen look.
 */
export const eigenesLesbar = (): boolean => {
  const { grundGut, knopfGut, abstandGut } = lesbarkeit(jetzt().optikEigen);
  return grundGut && knopfGut && abstandGut;
};

function eigeneOptik() {
  const l = lesbarkeit(jetzt().optikEigen);
  const grund = l.grundGut
    ? `Darauf steht ${l.hellerText ? 'weiße' : 'dunkle'} Schrift, Kontrast ${verhaeltnis(l.aufGrund)}, gut lesbar.`
    : `Kontrast ${verhaeltnis(l.aufGrund)}. Weder weiße noch dunkle Schrift ist darauf gut lesbar, bitte heller oder dunkler wählen.`;
  // Two things can be wrong with the button colour, and one sentence is shown. Text on the button
  // is judged first, then the distance from the ground; the number quoted belongs to the check
  // that the sentence is about.
  const knopf = !l.knopfGut
    ? `Kontrast ${verhaeltnis(l.aufKnopf)}. Zu dunkel für dunkle Schrift, bitte heller wählen.`
    : !l.abstandGut
      ? `Kontrast ${verhaeltnis(l.abstand)}. Hebt sich zu wenig von der Grundfarbe ab, bitte heller wählen.`
      : `Kontrast ${verhaeltnis(l.aufKnopf)}, gut lesbar.`;
  // The first two fields are taken out by position so that each verdict stands directly under its
  // colour. The ground must stay first and the button second; fields added after them land in
  // `rest`.
  const [grundfeld, knopffeld, ...rest] = felder(
    {
      art: 'farbe',
      ort: 'optikEigen.grund',
      titel: 'Grundfarbe',
      hilfe: 'Dunkel oder hell. Die Schrift darauf passt sich an.',
      hin: gross,
    },
    {
      art: 'farbe',
      ort: 'optikEigen.knopf',
      titel: 'Knopffarbe',
      hilfe: 'Darauf steht dunkle Schrift.',
      hin: gross,
    },
    {
      art: 'wahl',
      ort: 'optikEigen.schrift',
      titel: 'Schrift der großen Zeilen',
      optionen: SCHRIFTEN,
      liste: true,
    },
    { art: 'schalter', ort: 'optikEigen.versal', titel: 'Große Zeilen in Großbuchstaben' },
  );
  // The second argument marks the hint as a problem. For the button, either failed check is
  // enough.
  return html`${grundfeld}${hinweis(grund, !l.grundGut)}
    ${knopffeld}${hinweis(knopf, !(l.knopfGut && l.abstandGut))}${rest}`;
}

// Background and Wi-Fi

/** What the switch says while there is no picture to tell it. */
let auchAuswahl = true;

/**
 * Handles one picture for two screens, the start and the selection. It is stored in `schirme` once
 * per screen, and the switch decides whether the second gets a copy or stays empty.
 */
function hintergrund() {
  const { schirme } = jetzt();
  const bild = schirme.attract.hintergrund;
  // With a picture, the state answers: the switch is on when both screens hold the same one.
  // Without one, both fields may be empty and look equal, so the remembered position is used
  // instead.
  const beide = bild ? schirme.start.hintergrund === bild : auchAuswahl;
  // Picture and switch share this one way of writing. Passing the current picture with a new
  // switch position adds it to the selection or takes it away there.
  const legen = (neu: string, mitAuswahl: boolean) => {
    auchAuswahl = mitAuswahl;
    // Both screens change in a single call, so one step back undoes them together. The spreads
    // keep whatever else the screens hold.
    setzen('schirme', {
      ...schirme,
      attract: { ...schirme.attract, hintergrund: neu },
      start: { ...schirme.start, hintergrund: mitAuswahl ? neu : '' },
    });
  };
  // Choosing a picture keeps the position of the switch. A cancelled dialog brings no file and
  // changes nothing; an unreadable one leaves the old picture and reports the reason.
  const waehlen = async (e: Event) => {
    const eingabe = e.target as HTMLInputElement;
    const [datei] = eingabe.files ?? [];
    // Emptied after the file is taken out, so that choosing the same picture again still counts as
    // a change.
    eingabe.value = '';
    if (!datei) return;
    try {
      legen(await fotoLesen(datei, 1920, 0.84), beide);
    } catch (fehler) {
      sagen(`Das Bild ließ sich nicht lesen: ${grundVon(fehler)}`, 'fehler');
    }
  };
  return html`<div class="hintergrund">
      ${bild ? html`<img src=${bild} alt="Hintergrundbild" width="120" height="68">` : html`<span>ohne</span>`}
      <label class="knopf knopf--umriss">Bild wählen
        <input type="file" accept=${BILDARTEN} @change=${waehlen}></label>
      ${
        bild
          ? html`<button type="button" class="knopf knopf--still" @click=${() => legen('', beide)}>Entfernen</button>`
          : nothing
      }
    </div>
    ${feld({ art: 'schalter', titel: 'Bild auch auf der Auswahl zeigen' }, beide, (an) =>
      legen(bild, Boolean(an)),
    )}`;
}

/**
 * The details appear once the code is switched on. Switching it off merely hides them: name and
 * password stay in the state and return with the switch.
 */
const wlan = () =>
  html`${felder({ art: 'schalter', ort: 'wlanCode.an', titel: 'WLAN-Code auf dem Startbild' })}
    ${
      jetzt().wlanCode.an
        ? html`${felder(
            { art: 'text', ort: 'wlanCode.ssid', titel: 'Netzname', laenge: 32 },
            { art: 'text', ort: 'wlanCode.passwort', titel: 'Kennwort', laenge: 63 },
            {
              art: 'wahl',
              ort: 'wlanCode.art',
              titel: 'Verschlüsselung',
              optionen: [
                ['WPA', 'WPA/WPA2'],
                ['WEP', 'WEP'],
                ['offen', 'Offen'],
              ],
            },
            {
              art: 'text',
              ort: 'wlanCode.text',
              titel: 'Überschrift',
              laenge: 30,
              beispiel: 'Ins WLAN',
            },
          )}${hinweis('Gäste scannen den Code und sind im Netz. Das Kennwort steht klein daneben.')}`
        : nothing
    }`;

/**
 * The colour and font fields appear while 'eigen' is chosen. Choosing another look sets `optik`
 * alone, so one's own colours in `optikEigen` are kept for later.
 */
export const optik = () => html`
  <section class="karte">
    <h2>Optik</h2>
    <h3>Design der Gästeseite</h3>
    ${kacheln('Design der Gästeseite', GASTSTILE, jetzt().gaststil, (id) => setzen('gaststil', id))}
    <h3>Farben und Schrift</h3>
    ${kacheln('Optik', OPTIKEN, jetzt().optik, (id) => setzen('optik', id))}
    ${jetzt().optik === 'eigen' ? eigeneOptik() : nothing}
  </section>
  <section class="karte">
    <h2>Hintergrund und WLAN</h2>
    ${hintergrund()}${wlan()}
  </section>
  ${paketkarte()}`;

/**
 * Puts the slider's value into a word, shown as its help text. Both limits belong to the middle:
 * 0.7 is 'gemächlich', 0.8 and 1.3 are 'normal', 1.4 is 'lebhaft'.
 */
const tempo = () => {
  const { tempo: t } = jetzt().willkommen;
  return t < 0.8 ? 'gemächlich' : t > 1.3 ? 'lebhaft' : 'normal';
};

export const szene = () => html`
  <section class="karte">
    <h2>Willkommens-Animation</h2>
    ${kacheln('Willkommens-Animation', SZENEN, jetzt().willkommen.szene, (id) => setzen('willkommen.szene', id))}
  </section>
  <section class="karte">
    <h2>Verhalten</h2>
    ${felder(
      {
        art: 'schalter',
        ort: 'willkommen.kamera',
        titel: 'Kamerabild im Hintergrund',
        hilfe: 'Aus: eine ruhige Farbfläche hinter der Szene.',
      },
      {
        art: 'schalter',
        ort: 'willkommen.fotos',
        titel: 'Fotos des Abends zeigen',
        hilfe: 'Ab sechs Aufnahmen. Vorher stehen gezeichnete Figuren.',
      },
      {
        art: 'regler',
        ort: 'willkommen.tempo',
        titel: 'Tempo der Bewegung',
        min: 0.5,
        max: 2,
        schritt: 0.1,
        hilfe: tempo(),
      },
    )}
  </section>`;

/**
 * The line under the title belongs to `willkommen`, its neighbours to `attract`; `ORTE` lists it
 * for this section by its full path for that reason.
 */
export const text = () => html`
  <section class="karte">
    <h2>Text</h2>
    ${felder(
      einstellungsfeld('attract.headline', 'Große Zeile', {
        beispiel: 'Name des Events oder deines Betriebs',
        hilfe: 'Das letzte Wort wird hervorgehoben.',
      }),
      einstellungsfeld('willkommen.unterzeile', 'Zeile darunter', {
        beispiel: 'zum Beispiel: Hochzeit am 14. Juni',
      }),
      einstellungsfeld('attract.hint', 'Aufruf', { beispiel: 'BERÜHREN ZUM STARTEN' }),
    )}
    ${beschriftung('attract.galerie', 'Galerie-Knopf auf dem Startbildschirm', 16, 'attractScreen')}
  </section>`;

/**
 * Title and example for each call. The length of this table sets how many inputs appear and how
 * many texts are written.
 */
const RUFE = [
  ['Erster Zuruf', 'Komm her, mach ein Foto!'],
  ['Zweiter Zuruf', 'Trau dich, es dauert nur drei Sekunden.'],
  ['Dritter Zuruf', 'Hier gibt es dein Bild zum Mitnehmen.'],
] as const;

export function warten() {
  const { texte } = jetzt().lockruf;
  // Typing in one input writes the whole list anew, filled up with empty texts so that positions
  // hold: with 'Hallo' alone stored, typing 'Na' into the third gives 'Hallo', '', 'Na'.
  const rufe = RUFE.map(([titel, beispiel], i) =>
    feld({ art: 'text', titel, beispiel, laenge: 60 }, texte[i] ?? '', (neu) =>
      setzen(
        'lockruf.texte',
        RUFE.map((_, j) => (j === i ? String(neu) : (texte[j] ?? ''))),
      ),
    ),
  );
  return html`<section class="karte">
    <h2>Wenn niemand davorsteht</h2>
    ${felder({ art: 'schalter', ort: 'lockruf.enabled', titel: 'Lockruf an' })}
    ${rufe}
    ${felder({
      art: 'regler',
      ort: 'lockruf.pause',
      titel: 'Pause zwischen zwei Rufen',
      min: 6,
      max: 60,
      schritt: 2,
      einheit: 's',
    })}
    <button type="button" class="knopf" ?disabled=${!jetzt().lockruf.enabled} @click=${lockrufZeigen}>Jetzt zeigen</button>
  </section>`;
}
