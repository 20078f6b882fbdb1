/** What an operator sets on a camera: how it looks, what its film is like, who sees the pictures. */
import { html, nothing } from 'lit-html';
import { ANLAESSE, finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { type Feld, feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { BILDARTEN, fotoZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { grundVon, senden } from '../../../seite/netz.ts';
import { nurImWlan } from '../../../seite/netzadresse.ts';
import { FILMSORTEN, FILMSORTEN_IDS, type Filmsorte } from '../../gemeinsam/filmsorten.ts';
import { GEHAEUSE, GEHAEUSE_IDS, type GehaeuseId } from '../../gemeinsam/gehaeuse.ts';
import {
  ABZUEGE_HOECHSTENS,
  AUSLOESER_HOECHSTENS,
  CLIP_SEKUNDEN,
  GAESTE_HOECHSTENS,
  type Kameraangaben,
} from '../../gemeinsam/kamera.ts';
import { vorschlag } from '../../gemeinsam/vorschlag.ts';
import { anwenden } from '../filmsorte.ts';
import { projekte } from './galerien.ts';
import { adresseVon, type Lage, versuchen } from './lage.ts';
import { probeszene } from './probeszene.ts';
import { muster } from './uebersicht.ts';

/** A control that shows and changes one field of the camera. */
const angabe = <K extends keyof Kameraangaben>(
  { kopie, setzen }: Lage,
  name: K,
  beschreibung: Feld,
) => feld(beschreibung, kopie[name], (wert) => setzen({ [name]: wert }));

const schalter = (lage: Lage, name: keyof Kameraangaben, titel: string, hilfe: string) =>
  angabe(lage, name, { art: 'schalter', titel, hilfe });

/**
 * The empty id stands for no occasion and comes first. The dialog for a new camera offers the same
 * list.
 */
export const ANLASSWAHL = [
  ['', 'Kein bestimmter Anlass'],
  ...ANLAESSE.map(({ id, name }) => [id, name] as const),
] as const;

// How it looks

function anlassWaehlen({ setzen }: Lage, id: string) {
  const anlass = finde(id);
  // No occasion, or an id that finde does not know: the id is stored, and housing and film stay as
  // they are.
  if (!anlass) return setzen({ anlass: id });
  const passend = vorschlag(id, anlass.optik);
  // Occasion and suggestion go into one call, so the copy is never left with the new occasion and
  // the old look between two changes.
  setzen({ anlass: id, ...passend });
  const namen = [GEHAEUSE[passend.gehaeuse].name, FILMSORTEN[passend.look].name];
  meldung(`Vorschlag für ${anlass.name}: ${namen.join(', ')}`);
}

const [PROBE_BREITE, PROBE_HOEHE] = [160, 120];
/**
 * Finished samples as data addresses. Drawing a film is work that would otherwise recur for each
 * film button at each redraw of the page.
 */
const proben = new Map<string, string>();

/** The same scene on each film. */
function probe(look: Filmsorte, stempel: boolean): string {
  // The stamp is part of the key because it changes the picture: "sommer true" and "sommer false"
  // are two samples.
  const schluessel = `${look} ${stempel}`;
  const bekannt = proben.get(schluessel);
  if (bekannt) return bekannt;
  const [bild, stift] = leinwand(PROBE_BREITE, PROBE_HOEHE, { willReadFrequently: true });
  probeszene(stift, PROBE_BREITE, PROBE_HOEHE);
  // The values for `leck` and `seite` are fixed, so the samples can be compared with each other;
  // `sommer` alone gets a leak. With the stamp off, spreading false adds no date.
  anwenden(stift, PROBE_BREITE, PROBE_HOEHE, look, {
    leck: look === 'sommer' ? 0.8 : 0,
    seite: 0.2,
    ...(stempel && { datum: new Date() }),
  });
  const adresse = bild.toDataURL('image/jpeg', 0.9);
  proben.set(schluessel, adresse);
  return adresse;
}

const TITELBILD_KANTE = 1600;

/**
 * Draws the chosen file again as a JPEG before sending it, with TITELBILD_KANTE as the size given
 * to fotoZeichnen, so the box receives that and not the original file.
 */
function titelbildSenden(lage: Lage, e: Event) {
  const eingabe = e.target as HTMLInputElement;
  const [datei] = eingabe.files ?? [];
  // Cleared so that choosing the same file again still fires a change event. The file has to be
  // taken out first, because clearing the input empties its list.
  eingabe.value = '';
  if (!datei) return;
  return versuchen(async () => {
    // A file that cannot be drawn becomes null here, and toBlob also hands over null when it
    // fails. Both end in the one message below.
    const gezeichnet = await fotoZeichnen(datei, TITELBILD_KANTE).catch(() => null);
    const bild = await new Promise<Blob | null>((fertig) =>
      gezeichnet ? gezeichnet.toBlob(fertig, 'image/jpeg', 0.86) : fertig(null),
    );
    if (!bild) throw new Error('Dieses Bild lässt sich nicht öffnen.');
    try {
      await senden(adresseVon(lage.kamera, '/titelbild'), 'POST', bild);
    } catch (fehler) {
      // The prefix is added here and not given to versuchen, because a picture that would not open
      // should be reported without it.
      throw new Error(`Nicht gespeichert: ${grundVon(fehler)}`);
    }
    // Fetches the camera again, since titelbildfeld builds the address of the preview from its
    // `titelbild`.
    await lage.laden();
    return 'Titelbild gespeichert.';
  });
}

const titelbildEntfernen = ({ kamera, laden }: Lage) =>
  versuchen(async () => {
    await senden(adresseVon(kamera, '/titelbild'), 'DELETE');
    await laden();
    return 'Titelbild entfernt.';
  });

function titelbildfeld(lage: Lage) {
  const { code, titelbild } = lage.kamera;
  // The value of `titelbild` is part of the address. When it changes, the browser sees a new
  // address and does not show the previous picture from its cache.
  const bild = `/api/einwegkamera/${code}/titel?v=${encodeURIComponent(titelbild)}`;
  return html`<div class="feld" role="group" aria-label="Titelbild für die Gäste">
    <b>Titelbild für die Gäste</b>
    <span class="bildfeld">
      ${titelbild ? html`<img src=${bild} alt="">` : html`<span class="ewk-keinbild">Kein Bild</span>`}
      <label class="knopf knopf--umriss">${titelbild ? 'Anderes Bild' : 'Bild wählen'}
        <input type="file" accept=${BILDARTEN} aria-label="Titelbild wählen"
          @change=${(e: Event) => titelbildSenden(lage, e)}></label>
      ${
        titelbild
          ? html`<button type="button" class="knopf knopf--still"
              @click=${() => titelbildEntfernen(lage)}>Bild entfernen</button>`
          : nothing
      }
    </span>
    <small>Etwa das Brautpaar. Liegt auf der Startseite hinter der Kamera.</small>
  </div>`;
}

/**
 * Choices are shown from `kopie` and changed through `setzen`, while the title picture is read
 * from `lage.kamera`, because it is sent at once by its own requests.
 */
export function aussehen(lage: Lage) {
  const { kopie, setzen } = lage;
  // Each housing is drawn with the colour from the copy, so a brand colour shows on its button as
  // soon as it is picked.
  const gehaeuseknopf = (id: GehaeuseId) => html`<button type="button"
    aria-pressed=${id === kopie.gehaeuse ? 'true' : 'false'} title=${GEHAEUSE[id].kurz}
    @click=${() => setzen({ gehaeuse: id })}>
    ${muster({ gehaeuse: id, farbe: kopie.farbe })}${GEHAEUSE[id].name}</button>`;
  // The sample follows the stamp switch. The first drawing for each setting of the stamp renders
  // the films; later ones find them in `proben`.
  const filmknopf = (id: Filmsorte) => html`<button type="button"
    aria-pressed=${id === kopie.look ? 'true' : 'false'} title=${FILMSORTEN[id].kurz}
    @click=${() => setzen({ look: id })}>
    <img src=${probe(id, kopie.stempel)} width=${PROBE_BREITE} height=${PROBE_HOEHE} alt="">
    ${FILMSORTEN[id].name}</button>`;
  // The colour field appears for the housing `eigen` alone. Without a colour it shows that
  // housing's own ground, which is not stored until the operator picks something.
  return html`
    ${angabe(lage, 'name', { art: 'text', titel: 'Name auf der Kamera', laenge: 60 })}
    ${feld(
      {
        art: 'wahl',
        titel: 'Anlass',
        liste: true,
        optionen: ANLASSWAHL,
        hilfe: 'Schlägt Gehäuse und Look vor. Beides kannst du danach ändern.',
      },
      kopie.anlass,
      (id) => anlassWaehlen(lage, String(id)),
    )}
    <div class="feld" role="group" aria-label="Gehäuse"><b>Gehäuse</b>
      <span class="k-wahl ewk-gehaeuse">${GEHAEUSE_IDS.map(gehaeuseknopf)}</span></div>
    ${
      kopie.gehaeuse === 'eigen'
        ? feld(
            { art: 'farbe', titel: 'Markenfarbe' },
            kopie.farbe || GEHAEUSE.eigen.grund,
            (farbe) => setzen({ farbe: String(farbe) }),
          )
        : nothing
    }
    <div class="feld" role="group" aria-label="Film-Look"><b>Film-Look</b>
      <span class="ewk-filme">${FILMSORTEN_IDS.map(filmknopf)}</span>
      <small>Der Look wird beim Auslösen ins Bild gerechnet: Galerie und Druck zeigen ihn genauso.</small></div>
    ${titelbildfeld(lage)}`;
}

// What the film is like

/** As a field for date and time takes it. */
function ortszeit(iso: string | null): string {
  // Null is turned into NaN on purpose: new Date(null) would be a valid moment in 1970 and fill
  // the field. The time is local, and the first five characters of "18:30:00 …" give "18:30".
  const zeit = new Date(iso ?? Number.NaN);
  return Number.isNaN(zeit.getTime()) ? '' : `${tagVon(zeit)}T${zeit.toTimeString().slice(0, 5)}`;
}

/**
 * Starts with a space because it is appended to another sentence.
 */
const IM_WLAN = ' Gäste müssen dann im WLAN der Box sein, sonst sehen sie ihre Bilder nicht.';

/**
 * Fields that depend on a choice are left out of the page, not cleared: switching from `gast` to
 * `gemeinsam` hides `maxGaeste` but keeps its value in the copy.
 */
export function film(lage: Lage) {
  const { gastadresse, kopie, setzen } = lage;
  // `video` is replaced as a whole, so a change to one half has to carry the other along.
  // Otherwise switching videos off would lose the chosen length.
  const { an, sek } = kopie.video;
  const jeGast = kopie.modus === 'gast';
  // For the time of development, the field delivers local time without a zone. Date reads it as
  // such, and toISOString stores it in UTC, the reverse of ortszeit. An emptied field is stored as
  // null, which the hint describes as the morning after.
  return html`
    ${angabe(lage, 'modus', {
      art: 'wahl',
      titel: 'Wer bekommt den Film?',
      optionen: [
        ['gast', 'Jeder Gast seinen eigenen'],
        ['gemeinsam', 'Ein Film für alle'],
      ],
    })}
    ${angabe(lage, 'ausloeser', {
      art: 'zahl',
      titel: jeGast ? 'Bilder je Gast' : 'Bilder insgesamt',
      min: 1,
      max: AUSLOESER_HOECHSTENS[kopie.modus],
    })}
    ${
      jeGast
        ? angabe(lage, 'maxGaeste', {
            art: 'zahl',
            titel: 'Höchstens Gäste',
            min: 0,
            max: GAESTE_HOECHSTENS,
            hilfe: '0 = so viele, wie kommen.',
          })
        : nothing
    }
    ${angabe(lage, 'enthuellung', {
      art: 'wahl',
      titel: 'Wann sehen die Gäste ihre Bilder?',
      optionen: [
        ['sofort', 'Sofort'],
        ['zeit', 'Zu einer Uhrzeit'],
        ['manuell', 'Wenn ich entwickle'],
      ],
    })}
    ${
      kopie.enthuellung === 'zeit'
        ? feld(
            {
              art: 'text',
              typ: 'datetime-local',
              titel: 'Entwickelt am',
              hilfe: `Leer: am Morgen danach um 10 Uhr.${nurImWlan(gastadresse) ? IM_WLAN : ''}`,
            },
            ortszeit(kopie.enthuellenAm),
            (wert) => setzen({ enthuellenAm: wert ? new Date(String(wert)).toISOString() : null }),
          )
        : nothing
    }
    ${angabe(lage, 'sucher', {
      art: 'wahl',
      titel: 'Sucher',
      optionen: [
        ['klar', 'Ganzes Bild'],
        ['echt', 'Kleines Fenster wie echt'],
      ],
    })}
    ${schalter(lage, 'spulen', 'Nach jedem Bild spulen', 'Der Gast dreht am Daumenrad, bevor er wieder auslösen kann.')}
    ${schalter(lage, 'stempel', 'Datumsstempel', 'Orangefarbenes Datum unten rechts im Bild.')}
    ${feld({ art: 'schalter', titel: 'Kurze Videos', hilfe: 'Zählen wie ein Bild.' }, an, (wert) =>
      setzen({ video: { sek, an: wert === true } }),
    )}
    ${
      an
        ? html`<span class="k-wahl" role="group" aria-label="Länge der Videos">${wahlknoepfe(
            CLIP_SEKUNDEN.map((s) => [s, `${s} s`] as const),
            sek,
            (neu) => setzen({ video: { an, sek: neu } }),
          )}</span>`
        : nothing
    }`;
}

// Who sees the pictures

type Ziel = readonly [link: string, text: string];

/**
 * Asking for the galleries starts their reading if needed and hands over `zeichnen`, so the page
 * is drawn again once they are there.
 */
function galeriewahl({ kopie: { galerieLink }, zeichnen }: Lage): Ziel[] {
  const galerien = projekte(zeichnen);
  // Until then the current link is the one choice, so the list shows what is set and cannot
  // replace it.
  if (!galerien) return [[galerieLink, galerieLink || 'Kein Knopf']];
  const ziele: Ziel[] = [
    ['', 'Kein Link'],
    ...galerien.map(({ link, titel }): Ziel => [link, `Galerie: ${titel}`]),
    ['/gallery.html', 'Event-Galerie der Box'],
  ];
  // A link that matches none of the offered targets, such as that of a deleted gallery, is added
  // with its address as text. Without this entry the list could not show the current value.
  const istEigener = !ziele.some(([link]) => link === galerieLink);
  return istEigener ? [...ziele, [galerieLink, galerieLink]] : ziele;
}

/**
 * Calling galeriewahl during the drawing is what triggers the first request for the galleries, so
 * they are not read before this part is opened.
 */
export const teilen = (lage: Lage) => html`
  ${schalter(lage, 'freigabe', 'Erst nach meiner Freigabe', 'Du siehst jede Aufnahme zuerst und gibst sie frei oder blendest sie aus.')}
  ${schalter(lage, 'wand', 'Live auf die Foto-Wall', 'Entwickelte Bilder fliegen auf die Wand.')}
  ${schalter(lage, 'nameFragen', 'Namen fragen', 'Der Film trägt den Namen des Gastes.')}
  ${schalter(lage, 'ausGalerie', 'Bilder aus der Handy-Galerie', 'Gäste dürfen Fotos nachreichen. Sie bekommen den Look und zählen zum Film.')}
  ${angabe(lage, 'abzuege', {
    art: 'zahl',
    titel: 'Abzüge je Gast an der Box',
    min: 0,
    max: ABZUEGE_HOECHSTENS,
    hilfe: '0 = kein Druck. Der Gast tippt in seinem Film auf „Drucken“, bezahlt wird nichts.',
  })}
  ${angabe(lage, 'galerieLink', {
    art: 'wahl',
    titel: 'Knopf „Alle Bilder des Abends“',
    liste: true,
    optionen: galeriewahl(lage),
    hilfe: 'Führt in eine Galerie mit Selfie-Suche oder in die Event-Galerie der Box.',
  })}`;
