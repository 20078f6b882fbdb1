import { eintrag as ausTabelle } from '../gemeinsam/nachschlagen.ts';
import {
  istSatz,
  jaNein,
  klemmen,
  type Pruefung,
  type Satz,
  text,
  worte,
  zahl,
  zahlAmAnfang,
} from '../gemeinsam/pruefen.ts';
import { GEHEIM, VERDECKT, WLAN_PASSWORT_ZEILE } from './geheimnisse.ts';
import type { Zeilentyp } from './gemeinsam/bereiche.ts';

/**
 * Leads from the rows of the settings screen to the places of the settings object and back. Several
 * rows may lead to one place.
 */
export type Eintrag = string | Umweg | { tex: string };

/** A place that keeps its value in another form than the screen shows it. */
interface Umweg {
  pfad: string;
  /** From the screen's value to the stored one; `undefined` leaves the place alone. */
  hin(wert: unknown, alt: unknown): unknown;
  /** From the stored value to the screen's; `zuletzt` is what the screen last sent. */
  her?(wert: unknown, zuletzt: unknown): unknown;
}

const zahlAusText = (ersatz: number) => (wert: unknown) => zahlAmAnfang(wert) || ersatz;

/** A share from 0 to 1 that the screen shows in per cent. */
const anteil = (pfad: string, ersatz: number): Umweg => ({
  pfad,
  hin: (prozent) => klemmen(Number(prozent) || 0, 0, 100) / 100,
  her: (wert) => (wert === null ? ersatz : Math.round(Number(wert) * 100)),
});

/** A choice by its words on the screen. The first one stands for everything unknown. */
function wahl(pfad: string, werte: Record<string, string>): Umweg {
  const alle = Object.entries(werte);
  const erste = alle[0];
  return {
    pfad,
    hin: (wort) => (alle.find((paar) => paar.includes(String(wort))) ?? erste)?.[1],
    her: (wert) => (alle.find(([, stand]) => stand === String(wert).toLowerCase()) ?? erste)?.[0],
  };
}
const DRUCKER = { 'Beide Drucker': '', Hauptdrucker: '1', 'Zweiter Drucker': '2' };

const WEBCAM = 'Webcam (Standard)';
/** The screen lists cameras by name; the box only tells its own from those of the camera program. */
const KAMERA: Umweg = {
  pfad: 'kamera.quelle',
  hin: (name) => (name === WEBCAM || name === 'webcam' ? 'webcam' : name ? 'dslr' : undefined),
  her: (quelle, zuletzt) =>
    quelle === 'webcam' ? WEBCAM : zuletzt && zuletzt !== WEBCAM ? zuletzt : quelle,
};

const MOSAIK: Umweg = {
  pfad: 'mosaicMode',
  hin: (an, alt) => (an ? 'photomosaic' : alt === 'photomosaic' ? 'grid' : alt),
  her: (modus) => modus === 'photomosaic',
};

/** Holds a design or a picture, which no word can replace: the screen's word is only remembered. */
const gemerkt = (pfad: string): Umweg => ({
  pfad,
  hin: () => undefined,
  her: (wert, zuletzt) =>
    wert ?? (typeof zuletzt === 'string' && !zuletzt.startsWith('data:') ? zuletzt : null),
});

// biome-ignore format: reads as a table
export const TABELLE: Readonly<Record<string, Eintrag>> = {
  'kamera.geraet.aktive-kamera':                     KAMERA,
  'kamera.geraet.blitz-ausloesen':                   'kamera.blitz',
  'kamera.geraet.ringlicht':                         'kamera.ringlicht',
  'kamera.bild.vorschau-spiegeln':                   'vorschau.spiegeln',
  'kamera.bild.vorschau-drehen':                     { pfad: 'vorschau.drehen', hin: zahlAusText(0), her: (grad) => `${Number(grad) || 0} Grad` },
  'kamera.bild.auf-vorlagen-ausschnitt-zuschneiden': 'kamera.zuschneiden',
  'kamera.bild.webcam-qualitaet':                    'kamera.qualitaet',
  'kamera.bild.weisser-blitz-bildschirm':            'kamera.blitzBildschirm',
  'kamera.bild.iso':                                 'kamera.profil.foto.iso',
  'kamera.bild.blende':                              'kamera.profil.foto.blende',
  'kamera.bild.belichtungszeit':                     'kamera.profil.foto.zeit',
  'kamera.anbindung.direkte-anbindung-tethering':    'kamera.tethering',
  'kamera.anbindung.hotfolder-ueberwachen':          'hotfolder.enabled',
  'kamera.anbindung.hotfolder':                      'hotfolder.pfad',
  'kamera.anbindung.webcams-zulassen':               'kamera.webcamsZulassen',
  'kamera.anbindung.ndi-quellen-zulassen':           'kamera.ndiZulassen',

  'aufnahme-ablauf.ablauf.countdown':                    'countdown',
  'aufnahme-ablauf.ablauf.bilder-pro-sitzung':           'ablauf.bilderProSitzung',
  'aufnahme-ablauf.ablauf.kamera-automatisch-ausloesen': 'ablauf.autoAusloesen',
  'aufnahme-ablauf.ablauf.abbrechen-knopf':              'ablauf.abbrechenKnopf',
  'aufnahme-ablauf.ablauf.teilen-bildschirm-bleibt':     'teilen.bleibtSekunden',
  'aufnahme-ablauf.ablauf.gast-waehlt-den-look':         wahl('ablauf.lookWahl', { 'Nach dem Foto': 'nachher', 'Vor dem Foto': 'vorher', 'Gar nicht': 'aus' }),
  'aufnahme-ablauf.ablauf.look-ab-werk':                 'ablauf.look',
  'aufnahme-ablauf.ablauf.sprachwahl-zeigen':            'ablauf.sprachwahl',
  'aufnahme-ablauf.ablauf.vollbild-taste-zeigen':        'ablauf.vollbildKnopf',
  'aufnahme-ablauf.ablauf.design-der-gaesteseite':       wahl('gaststil', { Klassisch: 'klassisch', Live: 'live', Neutral: 'neutral', Papier: 'papier' }),
  'aufnahme-ablauf.ablauf.weg-ins-menue':                wahl('betreiberZugang', { Zahnrad: 'zahnrad', 'Versteckte Geste': 'geste' }),
  'aufnahme-ablauf.ablauf.ohne-betreuer':                'ohneBetreuer.an',
  'aufnahme-ablauf.ablauf.warnen-ab-blatt':              'ohneBetreuer.papierAb',
  'aufnahme-ablauf.ablauf.warnen-ab-akku':               'ohneBetreuer.akkuAb',
  'aufnahme-ablauf.ablauf.rohbilder-behalten':           'rohBehalten',
  'aufnahme-ablauf.live-ansicht.live-ansicht-zeigen':    'ablauf.liveAnsicht',
  'aufnahme-ablauf.live-ansicht.vorschau-kacheln':       'ablauf.vorschauKacheln',
  'aufnahme-ablauf.live-ansicht.fokus-hinweis':          'ablauf.fokusHinweis',
  'aufnahme-ablauf.live-ansicht.countdown-animation':    'countdownStyle',
  'aufnahme-ablauf.live-ansicht.cheese-moment':          gemerkt('bildschirme.ergebnis'),
  'aufnahme-ablauf.bewegung.gif-tempo':                  'gif.msProBild',

  'effekte-freistellung.effekte.effekt-studio':                       'arFilters.studio',
  'effekte-freistellung.effekte.voreinstellung':                      'arFilters.voreinstellung',
  'effekte-freistellung.effekte.gast-darf-effekt-waehlen':            'arFilters.enabled',
  'effekte-freistellung.effekte.hautglaettung':                       'beauty.enabled',
  'effekte-freistellung.effekte.staerke-der-hautglaettung':           anteil('beauty.staerke', 60),
  'effekte-freistellung.freistellung.ki-hintergrund':                 'greenscreen.ki',
  'effekte-freistellung.freistellung.klassischer-greenscreen':        'greenscreen.enabled',
  'effekte-freistellung.freistellung.greenscreen-farbe':              wahl('greenscreen.key', { Grün: '#00c800', Blau: '#0000c8', Magenta: '#c800c8' }),
  'effekte-freistellung.freistellung.toleranz':                       'greenscreen.similarity',
  'effekte-freistellung.freistellung.kantenglaettung':                'greenscreen.glaettung',
  'effekte-freistellung.hintergruende.aktiver-hintergrund':           gemerkt('greenscreen.background'),
  'effekte-freistellung.hintergruende.gast-darf-hintergrund-waehlen': 'greenscreen.gastWahl',
  'effekte-freistellung.hintergruende.nur-eigene-bilder-anbieten':    'greenscreen.nurEigene',

  'druck.hauptdrucker.papierformat':            'druck.papierformat',
  'druck.hauptdrucker.aufloesung':              'druck.aufloesung',
  'druck.hauptdrucker.automatisch-drucken':     'printing',
  'druck.hauptdrucker.drucken-knopf-zeigen':    'offer.print',
  'druck.hauptdrucker.kopien-voreingestellt':   'druck.kopien',
  'druck.hauptdrucker.qr-zum-eigenen-bild':     { pfad: 'druck.qrZiel', hin: (an) => (an ? 'bild' : 'galerie'), her: (ziel) => ziel !== 'galerie' },
  'druck.hauptdrucker.qr-ecke-immer':           'druck.qrImmer',
  'druck.zweitdrucker.abwechselnd-drucken':     'druck.abwechselnd',
  'druck.zweitdrucker.einzelfotos-auf':         wahl('druck.einzelAuf', DRUCKER),
  'druck.zweitdrucker.streifen-auf':            wahl('druck.streifenAuf', DRUCKER),
  'druck.zweitdrucker.schnittlinie':            'druck.schnittlinie',
  'druck.zweitdrucker.zwei-streifen-pro-blatt': 'druck.streifenDoppelt',
  'druck.ausrichtung.skalierung':               'druck.skalierung',
  'druck.ausrichtung.horizontal':               'druck.versatzH',
  'druck.ausrichtung.vertikal':                 'druck.versatzV',
  'druck.limits.drucklimit':                    'druck.limitAktiv',
  'druck.limits.pro-event':                     'druckGrenzen.proEvent',
  'druck.limits.pro-gast':                      'druckGrenzen.proRunde',
  'druck.limits.pro-stunde':                    'druck.maxProStunde',

  'ausgabe-teilen.kanaele.e-mail':                                    'offer.mail',
  'ausgabe-teilen.kanaele.sms':                                       'offer.sms',
  'ausgabe-teilen.kanaele.whatsapp':                                  'offer.whatsapp',
  'ausgabe-teilen.kanaele.qr-code':                                   'offer.qr',
  'ausgabe-teilen.kanaele.drucken':                                   'offer.print',
  'ausgabe-teilen.kanaele.event-galerie':                             'offer.gallery',
  'ausgabe-teilen.kanaele.gaeste-upload':                             'offer.guestUpload',
  'ausgabe-teilen.kanaele.system-teilen-airdrop':                     'offer.native',
  'ausgabe-teilen.versand.sms-dienst':                                'versand.smsDienst',
  'ausgabe-teilen.versand.laendervorwahl':                            'versand.laendervorwahl',
  'ausgabe-teilen.versand.sms-text':                                  { tex: 'sms.text' },
  'ausgabe-teilen.versand.e-mail-betreff':                            { tex: 'mail.betreff' },
  'ausgabe-teilen.nach-der-aufnahme.einzelbilder-zeigen':             'teilen.einzelbilder',
  'ausgabe-teilen.nach-der-aufnahme.loeschen-wiederholen':            'teilen.loeschenWiederholen',
  'ausgabe-teilen.nach-der-aufnahme.beschriftung-an-symbolen':        'teilen.beschriftung',
  'ausgabe-teilen.nach-der-aufnahme.teilen-bildschirm-ueberspringen': 'teilen.ueberspringen',
  'ausgabe-teilen.nach-der-aufnahme.bildschirm-bleibt':               'teilen.bleibtSekunden',
  'ausgabe-teilen.offline.wlan-teilen':                               'wlanTeilen.an',
  'ausgabe-teilen.offline.wlan-name':                                 { pfad: 'wlanTeilen.ssid', hin: worte(32) },
  'ausgabe-teilen.offline.wlan-passwort':                             { pfad: 'wlanTeilen.passwort', hin: text(63) },
  'ausgabe-teilen.offline.nur-ohne-internet':                         'wlanTeilen.nurOffline',

  'design-white-label.vorlagen.aktive-vorlage':     'active.single',
  'design-white-label.animationen.wartebildschirm': gemerkt('bildschirme.attract'),
  'design-white-label.animationen.countdown':       'countdownStyle',
  'design-white-label.animationen.cheese-blitz':    gemerkt('bildschirme.ergebnis'),
  'design-white-label.animationen.sprachausgabe':   'voice.enabled',
  'design-white-label.animationen.textanimation':   'textAnim.enabled',
  'design-white-label.animationen.attract-wechsel': 'auswahl.sekunden',
  'design-white-label.marke.eigenes-logo':          'whitelabel',
  'design-white-label.marke.laufband':              'ticker.enabled',
  'design-white-label.marke.laufband-text':         'ticker.text',

  'editor.blatt.vorlage':                   'active.strip',
  'editor.blatt.format':                    'editor.format',
  'editor.blatt.hilfslinien':               'editor.hilfslinien',
  'editor.blatt.ebenen-sperren':            'editor.ebenenSperren',
  'editor.bildschirm-layout.bildschirm':    gemerkt('front'),
  'editor.bildschirm-layout.laufband':      'ticker.enabled',
  'editor.bildschirm-layout.laufband-text': 'ticker.text',
  'editor.marke.eigenes-logo':              'whitelabel',

  'mosaik-motiv.motiv.motiv-verwenden':           MOSAIK,
  'mosaik-motiv.motiv.motiv':                     gemerkt('mosaicTarget'),
  'mosaik-motiv.motiv.farbanpassung-pro-kachel':  anteil('mosaicStrength', 55),
  'mosaik-motiv.motiv.titel-ueber-der-wand':      'wand.ueberschrift',
  'mosaik-motiv.kacheln.raster':                  { pfad: 'mosaicCols', hin: zahlAusText(48), her: (spalten) => String(spalten || 48) },
  'mosaik-motiv.kacheln.kachelform':              'mosaik.kachelform',
  'mosaik-motiv.kacheln.fuellreihenfolge':        'mosaik.fuellreihenfolge',
  'mosaik-motiv.kacheln.luecken-fuellen':         'mosaik.lueckenFuellen',
  'mosaik-motiv.kacheln.luecken-zeigen-als':      'mosaik.lueckenZeigenAls',
  'mosaik-motiv.quellen.nur-booth-aufnahmen':     'mosaik.nurBooth',
  'mosaik-motiv.quellen.gaeste-uploads-zulassen': 'offer.guestUpload',
  'mosaik-motiv.quellen.moderation-vor-anzeige':  'mosaik.moderation',

  'bildschirme-abrufen.im-eigenen-netz.lokalen-server-starten':           'netz.lokalerServer',
  'bildschirme-abrufen.im-eigenen-netz.nur-im-eigenen-wlan':              'netz.nurWlan',
  'bildschirme-abrufen.im-eigenen-netz.mit-zugangscode-schuetzen':        'netz.codeSchutz',
  'bildschirme-abrufen.wlan-hotspot.eigener-hotspot':                     'netz.hotspot',
  'bildschirme-abrufen.wlan-hotspot.https-verwenden':                     'https.enabled',
  'bildschirme-abrufen.web-adresse.ueber-internet-freigeben':             'cloud.enabled',
  'bildschirme-abrufen.web-adresse.eigene-domain':                        'netz.eigeneDomain',
  'bildschirme-abrufen.web-adresse.mit-code-schuetzen':                   'netz.webCodeSchutz',
  'bildschirme-abrufen.ndi.ndi-ausgabe':                                  'ndi.aktiv',
  'bildschirme-abrufen.ndi.was-wird-gesendet':                            'ndi.inhalt',
  'bildschirme-abrufen.ndi.aufloesung':                                   'ndi.aufloesung',
  'bildschirme-abrufen.ndi.ton-mitsenden':                                'ndi.ton',
  'bildschirme-abrufen.ndi.als-kamera-fuer-andere-programme':             'ndi.alsKamera',
  'bildschirme-abrufen.zusaetzlicher-bildschirm.zweiter-monitor-aktiv':   'zweitmonitor.aktiv',
  'bildschirme-abrufen.zusaetzlicher-bildschirm.auf-dem-zweiten-monitor': wahl('zweitmonitor.inhalt', { Mosaik: 'mosaik', 'Letzte Bilder': 'letzte', Diashow: 'diashow', 'Im Wechsel': 'wechsel' }),

  'sprache-texte.booth-texte.sprache':                 'sprache',
  'sprache-texte.booth-texte.startbildschirm':         'attract.hint',
  'sprache-texte.booth-texte.auswahl-der-aufnahmeart': { tex: 'modus.titel' },
  'sprache-texte.booth-texte.cheese':                  { tex: 'countdown.cheese' },
  'sprache-texte.booth-texte.danke':                   { tex: 'ergebnis.danke' },
  'sprache-texte.booth-texte.druck-laeuft':            { tex: 'ergebnis.druckt' },
  'sprache-texte.teilen-texte.e-mail-eingabe':         { tex: 'mail.eingabe' },
  'sprache-texte.teilen-texte.sms-eingabe':            { tex: 'sms.eingabe' },
  'sprache-texte.teilen-texte.qr-hinweis':             { tex: 'galerie.scanHinweis' },
  'sprache-texte.teilen-texte.e-mail-betreff':         { tex: 'mail.betreff' },
  'sprache-texte.teilen-texte.sms-text':               { tex: 'sms.text' },
  'sprache-texte.hinweise.einwilligung':               'survey.consent.text',
  'sprache-texte.hinweise.sperrbildschirm':            { tex: 'kiosk.sperrtext' },
  'sprache-texte.hinweise.umfrage-frage':              'survey.imDruck.frage',

  'bezahlung-rechte.bezahlung.bezahlung-vor-dem-druck':    'bezahlung.enabled',
  'bezahlung-rechte.bezahlung.preis-pro-druck':            'bezahlung.preis',
  'bezahlung-rechte.einwilligung.hinweis-vor-der-sitzung': 'survey.consent.enabled',
  'bezahlung-rechte.einwilligung.unterschrift-verlangen':  'survey.unterschrift',
  'bezahlung-rechte.einwilligung.hinweistext':             'survey.consent.text',
  'bezahlung-rechte.einwilligung.kurzumfrage':             'survey.enabled',
  'bezahlung-rechte.einwilligung.frage':                   'survey.imDruck.frage',
  'bezahlung-rechte.gaeste-rechte.download-einzeln':       'gaesteRechte.einzeln',
  'bezahlung-rechte.gaeste-rechte.alles-als-zip':          'gaesteRechte.zip',
  'bezahlung-rechte.gaeste-rechte.gaeste-upload':          'offer.guestUpload',
  'bezahlung-rechte.gaeste-rechte.moderation-vor-anzeige': 'gaesteRechte.moderation',
  'bezahlung-rechte.gaeste-rechte.selfie-foto-finder':     'faceFinder.enabled',

  'system-diagnose.dateien.datenverzeichnis':               'dateien.datenverzeichnis',
  'system-diagnose.dateien.drucke-exportieren':             'exporte.drucke',
  'system-diagnose.dateien.originale-exportieren':          'exporte.originale',
  'system-diagnose.dateien.gifs-exportieren':               'exporte.gifs',
  'system-diagnose.dateien.videos-exportieren':             'exporte.videos',
  'system-diagnose.dateien.galerie-online':                 'cloud.enabled',
  'system-diagnose.fernsteuerung.live-puls-ans-cockpit':    'melden.enabled',
  'system-diagnose.fernsteuerung.lokale-api':               'fernsteuerung.lokaleApi',
  'system-diagnose.fernsteuerung.api-passwort':             'fernsteuerung.apiPasswort',
  'system-diagnose.fernsteuerung.programm-bei-ereignissen': 'webhook.enabled',
  'system-diagnose.kiosk-konto.vollbild-beim-start':        'kiosk.enabled',
  'system-diagnose.kiosk-konto.grafikbeschleunigung':       'kiosk.gpu',
  'system-diagnose.kiosk-konto.kiosk-pin':                  'kiosk.pin',
  'system-diagnose.kiosk-konto.sperrbildschirm':            'kiosk.sperrbildschirm',
  'system-diagnose.kiosk-konto.automatisch-entsperren':     'kiosk.autoEntsperrenMin',
  'system-diagnose.kiosk-konto.updates-automatisch':        'update.pruefen',
};

/** What the box opens, locks, reads, writes or installs is decided at its own computer alone. */
export const NUR_LOKAL: readonly string[] = [
  ...GEHEIM,
  WLAN_PASSWORT_ZEILE,
  'kamera.anbindung.hotfolder',
  'kamera.anbindung.hotfolder-ueberwachen',
  'system-diagnose.dateien.datenverzeichnis',
  'system-diagnose.fernsteuerung.lokale-api',
  'system-diagnose.kiosk-konto.updates-automatisch',
  'system-diagnose.kiosk-konto.vollbild-beim-start',
  'system-diagnose.kiosk-konto.sperrbildschirm',
  'system-diagnose.kiosk-konto.automatisch-entsperren',
];

/** The value at a dotted path; nothing as soon as a step is missing. */
export function lesen(objekt: unknown, pfad: string): unknown {
  return pfad
    .split('.')
    .reduce<unknown>(
      (von, name) =>
        typeof von === 'object' && von !== null && Object.hasOwn(von, name)
          ? (von as Satz)[name]
          : undefined,
      objekt,
    );
}

/**
 * Sets the value at a dotted path and makes the records on the way. Inner records are replaced by
 * changed copies, so whoever still holds the old ones can go back to them.
 */
export function schreiben(objekt: object, pfad: string, wert: unknown): void {
  const [name = '', ...rest] = pfad.split('.');
  const ziel = objekt as Satz;
  if (rest.length === 0) {
    ziel[name] = wert;
    return;
  }
  const innen = lesen(objekt, name);
  const kopie = Array.isArray(innen) ? [...innen] : istSatz(innen) ? { ...innen } : {};
  schreiben(kopie, rest.join('.'), wert);
  ziel[name] = kopie;
}

const eintragVon = (zeile: string): Umweg | { tex: string } | undefined => {
  const gefunden = ausTabelle(TABELLE, zeile);
  return typeof gefunden === 'string' ? { pfad: gefunden, hin: (wert) => wert } : gefunden;
};

/** What the settings hold for a row. */
function stand(settings: object, eintrag: Umweg | { tex: string }): unknown {
  if (!('tex' in eintrag)) return lesen(settings, eintrag.pfad);
  const texte = lesen(settings, 'texte');
  return istSatz(texte) ? ausTabelle(texte, eintrag.tex) : undefined;
}

/** What the screen shows of it. */
function anzeige(settings: object, zeile: string, eintrag: Umweg | { tex: string }): unknown {
  const wert = stand(settings, eintrag);
  if ('tex' in eintrag || !eintrag.her) return wert;
  const spec = lesen(settings, 'spec');
  return eintrag.her(wert, istSatz(spec) ? ausTabelle(spec, zeile) : undefined);
}

const kurzerText = text(400);
const ganzeZahl = zahl(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY, 1);

/** What is taken from a row of each type. A button holds no value. */
export const ANNEHMEN: Readonly<Record<Zeilentyp, Pruefung<unknown>>> = {
  tg: jaNein,
  tx: kurzerText,
  sel: kurzerText,
  inf: kurzerText,
  num: ganzeZahl,
  rng: ganzeZahl,
  act: () => undefined,
};

/** As much of a value as the screen sends back of it. */
const gestutzt = (wert: unknown) => kurzerText(wert) ?? ganzeZahl(wert) ?? wert;

/** Carries the screen's values into the settings; answers for how many rows they have a place. */
export function nachSettings(werte: Readonly<Satz>, settings: object): number {
  let gewirkt = 0;
  for (const [zeile, wert] of Object.entries(werte)) {
    const eintrag = eintragVon(zeile);
    if (!eintrag) continue;
    gewirkt++;
    // The screen knows only a cut or rounded part of some values: sent back as it was shown, it
    // must not replace the whole. An empty field over nothing is no change either.
    if ((gestutzt(anzeige(settings, zeile, eintrag)) ?? '') === wert) continue;
    if ('tex' in eintrag) {
      const texte = lesen(settings, 'texte');
      const neu = { ...(istSatz(texte) && texte), [eintrag.tex]: String(wert ?? '') };
      schreiben(settings, 'texte', neu);
      continue;
    }
    const neu = eintrag.hin(wert, stand(settings, eintrag));
    if (neu !== undefined) schreiben(settings, eintrag.pfad, neu);
  }
  return gewirkt;
}

/** The screen's values of these rows, as far as the settings hold them. */
export function ausSettings(settings: object, zeilen: readonly { id: string }[]): Satz {
  const werte: Satz = {};
  for (const { id } of zeilen) {
    const eintrag = eintragVon(id);
    if (!eintrag || stand(settings, eintrag) === undefined) continue;
    const wert = anzeige(settings, id, eintrag);
    werte[id] = GEHEIM.includes(id) ? (wert ? VERDECKT : '') : wert;
  }
  return werte;
}

/** Rows with a value that lead nowhere. */
export const unverdrahtet = (zeilen: readonly { id: string; typ: Zeilentyp }[]): string[] =>
  zeilen
    .filter(({ id, typ }) => typ !== 'act' && typ !== 'inf' && !eintragVon(id))
    .map(({ id }) => id);

/** What the screen remembers of a block is out of date once the block was changed elsewhere. */
export function vergessen(spec: Satz, block: string): Satz {
  const bleibt = (zeile: string) => {
    const eintrag = eintragVon(zeile);
    if (!eintrag) return true;
    return 'tex' in eintrag ? block !== 'texte' : eintrag.pfad.split('.')[0] !== block;
  };
  return Object.fromEntries(Object.entries(spec).filter(([zeile]) => bleibt(zeile)));
}
