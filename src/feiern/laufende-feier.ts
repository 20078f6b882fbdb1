import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { partytag, tagPlus } from '../gemeinsam/tage.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';
import { blattwechsel } from './blattwechsel.ts';
import { geplant } from './gemeinsam/feier.ts';
import { artVon, type Projekt } from './projekt.ts';
import type { Projektbestand } from './projektliste.ts';
import { schirmwechsel } from './schirmwechsel.ts';
import { wortwechsel } from './wortwechsel.ts';

export interface LaufendeFeier {
  /** The sheets that a party prints on whatever the box does, by their ids. */
  blaetterVon(projekt: Projekt): readonly string[];
  /** A party with a sheet that was made for it. */
  mitBlatt(projekt: Projekt, blatt: Vorlage): Projekt;
  /**
   * A party that takes over what the box shows has its sheets and words to itself. Answers the party with
   * them, and what the operator should know.
   */
  uebergeben(projekt: Projekt, bisher: Projekt): { projekt: Projekt; hinweis: string };
  /** Makes a project the running one, or none; answers a hint for the operator. */
  aktivieren(id: string | null): string;
  /** Lays a project over the device's settings again, after it was changed. */
  uebernehmen(projekt: Projekt): void;
  /** A project as the settings take it over. */
  alsEvent(projekt: Projekt): Event;
  /** The running one. */
  event(): Event | undefined;
  /** An event of the account, which knows neither the sheets nor the words that lie on this box. */
  vomKonto(event: Event): Event;
}

/** Lays the running project over the device's settings, and gives them back when it ends. */
export function laufendeFeier(
  box: Pick<Box, 'einstellungen' | 'hub' | 'regelwerk' | 'settings' | 'vorlagen'>,
  bestand: Projektbestand,
): LaufendeFeier {
  const { einstellungen, hub, regelwerk, settings, vorlagen } = box;
  const { stand, speichern, aktives, projektVon, ablegen } = bestand;

  /**
   * Sheets may have been deleted since the party was prepared, or lie on another box; one for a series
   * prints the series also where it was chosen for single pictures.
   */
  const vorhandene = (active: unknown): Partial<Settings['active']> =>
    Object.fromEntries(
      ['strip', 'single'].flatMap((art) => {
        const blatt = vorlagen.liste.find(({ id }) => id === alsSatz(active)[art]);
        return blatt ? [[blatt.kind === 'strip' ? 'strip' : art, blatt.id]] : [];
      }),
    );

  /** The large line on the start screen may still name the last couple. */
  function begruessung(eigene: unknown, name: string): Settings['attract'] {
    const attract = { ...settings.attract, ...alsSatz(eigene) };
    return { ...attract, headline: alsText(alsSatz(eigene).headline) || name };
  }

  function alsEvent(projekt: Projekt): Event {
    const { datum, id, name } = projekt;
    const attract = begruessung(projekt.einstellungen.attract, name);
    const werte = { ...projekt.einstellungen, eventName: name, attract };
    const eigene = vorhandene(werte.active);
    // A party with an occasion of its own does not print on the sheets of another.
    const fremd = werte.anlass && werte.anlass !== settings.anlass ? werte.anlass : '';
    if (werte.active || fremd) {
      const ganz = eigene.single && eigene.strip;
      const blaetter = fremd && !ganz ? vorlagen.anlassBlaetter(fremd) : {};
      werte.active = { ...settings.active, ...blaetter, ...eigene };
    }
    const vorlage = projekt.vorlage && vorlagen.vorlageFinden(projekt.vorlage);
    // The wanted template must show through the templates that the project was made with.
    if (vorlage && werte.active) {
      werte.active = {
        ...werte.active,
        [artVon(vorlage)]: vorlage.id,
      };
    }
    return { id, name, datum, einstellungen: werte };
  }

  /** The account's event comes first: whatever becomes of the box's own projects, it stays in force. */
  function kontoFeiert(): boolean {
    const { eventKennung } = einstellungen;
    return eventKennung !== '' && stand().liste.every(({ id }) => id !== eventKennung);
  }

  function uebernehmen(projekt: Projekt): void {
    if (!kontoFeiert()) einstellungen.eventUebernehmen(alsEvent(projekt));
  }
  const blaetter = blattwechsel(box, bestand, uebernehmen);
  const worte = wortwechsel(box, bestand);
  const schirme = schirmwechsel(box, bestand);

  // A party that is named on the box itself does not greet with the last couple either.
  regelwerk.folge('eventName', (name, bisher) => {
    const { headline } = settings.attract;
    if (name !== bisher && headline && bisher.includes(headline)) {
      settings.attract = { ...settings.attract, headline: kuerzen(name, 60) };
    }
  });

  return {
    blaetterVon: blaetter.blaetterVon,
    mitBlatt: blaetter.mitBlatt,
    aktivieren(id) {
      let projekt = id === null ? undefined : projektVon(id);
      if (id !== stand().aktiv) {
        // Only the calendar ends what it has started itself, also when the account corrects it meanwhile.
        if (projekt) projekt = ablegen({ ...projekt, selbstGestartet: false });
        // It has had its start: edited meanwhile or later, it must not push out the party that runs then.
        const bisher = aktives();
        if (bisher) {
          // Only tried out, it still starts on its day.
          const start = geplant(bisher, tagPlus(partytag(), 1)) ? 'tag' : 'bereit';
          ablegen({ ...bisher, start, selbstGestartet: false, selbstStartTag: partytag() });
        }
      }
      blaetter.zurueckgeben();
      speichern({ aktiv: projekt?.id ?? null });
      if (projekt) einstellungen.eventUebernehmen(alsEvent(projekt));
      else if (!kontoFeiert()) einstellungen.eventUebernehmen();
      const vorlage = projekt?.vorlage && vorlagen.vorlageFinden(projekt.vorlage);
      if (vorlage) vorlagen.vorlageAktivieren(vorlage.id);
      hub.broadcast({ type: 'projekte', aktiv: stand().aktiv });
      return projekt?.vorlage && !vorlage
        ? `Druck-Layout „${projekt.vorlage}“ gibt es auf dieser Box nicht`
        : '';
    },
    uebernehmen,
    uebergeben(projekt, bisher) {
      const mitBlatt = blaetter.uebergeben(projekt, bisher);
      const mitWorten = worte.uebergeben(mitBlatt.projekt, bisher);
      const mitSchirmen = schirme.uebergeben(mitWorten.projekt, bisher);
      const hinweise = [mitBlatt, mitWorten, mitSchirmen].map(({ hinweis }) => hinweis);
      return { projekt: mitSchirmen.projekt, hinweis: hinweise.filter(Boolean).join(' · ') };
    },
    alsEvent,
    event() {
      const projekt = aktives();
      return projekt && alsEvent(projekt);
    },
    vomKonto(event) {
      const { einstellungen: werte = {}, name } = event;
      const eventName = alsText(werte.eventName) || alsText(name);
      const eigene = { ...werte };
      if (eventName) {
        Object.assign(eigene, { eventName, attract: begruessung(werte.attract, eventName) });
      }
      if (werte.active) eigene.active = { ...settings.active, ...vorhandene(werte.active) };
      return { ...event, einstellungen: eigene };
    },
  };
}
