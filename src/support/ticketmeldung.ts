/*
 * Turns the fields of a problem form into one report of bounded size. The form arrives as unknown
 * data, so each field used is read defensively, and a missing description, a missing contact or an
 * unusable picture ends in a 400 before anything is built. The sender's part comes from the
 * caller. Once built, the report is measured as JSON, and gives up its picture first, then most of
 * its log.
 */
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { KATEGORIEN, KONTAKT_HOECHSTENS, TEXT_HOECHSTENS } from './gemeinsam/meldung.ts';

/** A problem report as the central service takes it. */
export interface Ticketmeldung {
  subject: string;
  name: string;
  contact: string;
  message: string;
  priority: 'hoch' | 'normal';
  quelle: 'box';
  kategorie: string;
  key: string;
  boxId: string;
  version: string;
  protokoll: string;
  bild: string;
}

/** What the box adds to the operator's words. */
interface Absender extends Pick<Ticketmeldung, 'name' | 'key' | 'boxId' | 'version'> {
  /**
   * A function, so that the log is fetched only when the form agrees to send it.
   */
  protokoll(): string;
}

/**
 * Measured in characters of JSON. A picture at its own limit leaves 460,800 - 420,864 = 39,936 for
 * everything else.
 */
const TICKET_GRENZE = 450 * 1024;
/** 300 KB as a data address. */
const BILD_GRENZE = 420_864;
const BILD = /^data:image\/(?:jpeg|png|webp);base64,[A-Za-z\d+/]*={0,2}$/;

/** A report from the fields of its form; refuses what could not be answered. */
export function ticketBauen(formular: unknown, absender: Absender): Ticketmeldung {
  const f = alsSatz(formular);
  const message = kuerzen(alsText(f.text).trim(), TEXT_HOECHSTENS);
  const contact = kuerzen(alsText(f.kontakt).trim(), KONTAKT_HOECHSTENS);
  const bild = alsText(f.bild);
  // The first objection that applies is the one shown; without a picture, both picture checks fall
  // through.
  const einwand =
    (!message && 'Bitte kurz beschreiben, was passiert ist.') ||
    (!contact && 'Bitte eine E-Mail-Adresse für die Antwort angeben.') ||
    (bild && !BILD.test(bild) && 'Das Bildschirmfoto hat ein unbekanntes Format.') ||
    (bild.length > BILD_GRENZE && 'Das Bildschirmfoto ist zu groß.');
  if (einwand) throw new Ablehnung(400, einwand);

  const gewaehlt = alsText(f.kategorie);
  // The subject takes its label from this settled key, so an unknown choice is filed and titled as
  // 'anderes'.
  const kategorie = eintrag(KATEGORIEN, gewaehlt) ? gewaehlt : 'anderes';
  const ticket: Ticketmeldung = {
    subject: kuerzen(`${eintrag(KATEGORIEN, kategorie)}: ${message.split('\n')[0]}`, 120),
    name: kuerzen(absender.name, 80),
    contact,
    message,
    priority: f.dringend === true ? 'hoch' : 'normal',
    quelle: 'box',
    kategorie,
    key: absender.key,
    boxId: absender.boxId,
    version: absender.version,
    protokoll: f.protokoll === true ? absender.protokoll() : '',
    bild,
  };
  // Measures afresh at each call, because the ticket changes in between. With a picture of 420,000
  // characters and a log of 50,000, the picture goes and the log stays whole.
  const passt = () => JSON.stringify(ticket).length <= TICKET_GRENZE;
  if (!passt()) ticket.bild = '';
  if (!passt()) ticket.protokoll = kuerzen(ticket.protokoll, 20_000);
  return ticket;
}
