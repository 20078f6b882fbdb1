import type { Box } from '../box.ts';
import { ANNEHMEN, schreiben } from '../einstellungen/bruecke.ts';
import { type Zeilentyp, ZIELE, zeilen } from '../einstellungen/gemeinsam/bereiche.ts';
import { lesen } from '../einstellungen/gemeinsam/felder.ts';
import { EINSTELLUNGEN, type Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, istSatz, kuerzen, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { FERN_EINSTELLUNGEN, fernOffen, type Ort } from './fernsperren.ts';

export interface Ferneinstellungen {
  /**
   * Sets what a job of the central service brings, judged like the change of any other device. What
   * the sender leaves out of a block stays as it is.
   */
  setzen(werte: Satz): void;
  /** What a receipt adds while the running party lies over these settings; else nothing. */
  erstSpaeter(...felder: (keyof Settings)[]): string;
}

const BILD_HOECHSTENS = 2000;

interface Blatt {
  ort: Ort;
  pfad: string;
  wert: unknown;
}

/** The single values of a partial settings object. */
function fernBlaetter(werte: Satz, davor: Ort = []): Blatt[] {
  return Object.entries(werte).flatMap(([name, wert]) => {
    const ort = [...davor, name];
    return istSatz(wert) && Object.keys(wert).length > 0
      ? fernBlaetter(wert, ort)
      : [{ ort, pfad: ort.join('.'), wert }];
  });
}

const wertAn = (objekt: unknown, ort: Ort) =>
  ort.reduce(
    (von, name) => (istSatz(von) && Object.hasOwn(von, name) ? von[name] : undefined),
    objekt,
  );

const ergaenzt = (alt: unknown, neu: unknown): unknown =>
  istSatz(alt) && istSatz(neu)
    ? {
        ...alt,
        ...Object.fromEntries(
          Object.entries(neu).map(([name, wert]) => [name, ergaenzt(alt[name], wert)]),
        ),
      }
    : neu;

/** Whether it is or holds a picture that is too large to travel. */
const mitBild = (wert: unknown): boolean =>
  typeof wert === 'string'
    ? wert.startsWith('data:') && wert.length > BILD_HOECHSTENS
    : typeof wert === 'object' && wert !== null && Object.values(wert).some(mitBild);

const art = (wert: unknown) =>
  Array.isArray(wert) ? 'liste' : wert === null ? 'leer' : typeof wert;
const liste = (vorsatz: string, pfade: readonly string[]) =>
  pfade.length > 0 ? vorsatz + pfade.join(', ') : '';

/** The operator sets this box up from his account, and the support corrects a setting or two. */
export function ferneinstellungen({
  einstellungen,
  fernauftraege,
  hub,
  regelwerk,
  settings,
  umgebung,
}: Pick<
  Box,
  'einstellungen' | 'fernauftraege' | 'hub' | 'regelwerk' | 'settings' | 'umgebung'
>): Ferneinstellungen {
  let orte: ReadonlyMap<string, Zeilentyp> | undefined;
  /** Places that only the settings screen knows, with the type of their row. */
  function seitenorte(): ReadonlyMap<string, Zeilentyp> {
    // Not before every feature has added its rules.
    orte ??= new Map(
      zeilen().flatMap(({ id, typ }) => {
        const ziel = ZIELE[id];
        return typeof ziel === 'string' && !regelwerk.nimmt(ziel) ? [[ziel, typ]] : [];
      }),
    );
    return orte;
  }

  const setzbar = (ort: Ort, pfad = ort.join('.')) =>
    fernOffen(ort) && (seitenorte().has(pfad) || regelwerk.nimmt(pfad));
  const enthaeltSeitenort = (ort: Ort) =>
    [...seitenorte().keys()].some((ziel) => ziel.startsWith(`${ort.join('.')}.`));
  /** A block can be read when something in it can. */
  const lesbar = (ort: Ort) => setzbar(ort) || (fernOffen(ort) && enthaeltSeitenort(ort));
  /** The blocks that somebody can set at the box alone. */
  const gesperrt = () =>
    Object.keys(EINSTELLUNGEN).filter(
      (block) => !fernOffen([block]) && (regelwerk.nimmt(block) || enthaeltSeitenort([block])),
    );

  function seiteSetzen({ pfad, wert }: Blatt) {
    const alt = lesen(settings, pfad);
    const neu = ANNEHMEN[seitenorte().get(pfad) ?? 'act'](wert);
    const passt = alt === undefined || alt === null || art(alt) === art(neu);
    if (neu === undefined || !passt || !regelwerk.stelleSetzen(pfad, neu, { lokal: false })) {
      const statt = alt === undefined || alt === null ? '' : ` statt ${art(alt)}`;
      throw new Ablehnung(400, `${pfad}: falscher Wert (${art(wert)}${statt})`);
    }
  }

  function setzen(werte: Satz) {
    const koerper = Object.fromEntries(
      Object.entries(werte).map(([block, wert]) => [
        block,
        ergaenzt(settings[block as keyof typeof settings], wert),
      ]),
    );
    regelwerk.setzen(koerper, { lokal: false, fern: true });
  }
  const wirksamesSenden = () =>
    hub.broadcast({ type: 'settings', settings: einstellungen.wirksam() });

  function erstSpaeter(...felder: (keyof Settings)[]): string {
    const stand = (von: Settings) => JSON.stringify(felder.map((feld) => von[feld]));
    return stand(settings) === stand(einstellungen.wirksam())
      ? ''
      : ` · sichtbar erst nach dem laufenden Projekt „${einstellungen.eventName}“`;
  }

  function fernEinstellungenSetzen(werte: unknown): string {
    if (!istSatz(werte)) throw new Ablehnung(400, 'Keine Einstellungen angegeben');
    const zu = gesperrt();
    const nurHier = Object.keys(werte).filter((block) => zu.includes(block));
    const blaetter = fernBlaetter(werte);
    const fremd = blaetter.filter(({ ort }) => !setzbar(ort)).map(({ pfad }) => pfad);
    const einwand =
      liste('Nur an der Box selbst einstellbar: ', nurHier) ||
      (blaetter.length === 0 && 'Nichts zu ändern') ||
      liste('Nicht aus der Ferne einstellbar: ', fremd);
    if (einwand) throw new Ablehnung(400, einwand);

    const vorher = { ...settings };
    einstellungen.aendern(() => {
      const fuerSeite = blaetter.filter(({ pfad }) => seitenorte().has(pfad));
      for (const blatt of fuerSeite) seiteSetzen(blatt);
      if (fuerSeite.length < blaetter.length) setzen(werte);
    }, einstellungen.wirksam);

    const stand = (von: object, ort: Ort) => JSON.stringify(wertAn(von, ort));
    const neu = blaetter.filter(({ ort }) => stand(vorher, ort) !== stand(settings, ort));
    const wie = blaetter.filter((blatt) => !neu.includes(blatt));
    const { eventEinstellungen, eventName } = einstellungen;
    const verdeckt = neu.filter(({ ort }) => Object.hasOwn(eventEinstellungen ?? {}, ort[0] ?? ''));
    const pfade = (welche: readonly Blatt[]) => welche.map(({ pfad }) => pfad);
    return (
      (liste('Geändert: ', pfade(neu)) || 'Nichts geändert') +
      liste(' · nicht übernommen (ungültig oder schon so): ', pfade(wie)) +
      liste(` · das laufende Projekt „${eventName}“ überdeckt: `, pfade(verdeckt))
    );
  }

  /** The device's settings, as far as they may leave the box. Large pictures stay here. */
  function auszug(von: Satz, davor: Ort = []): Satz {
    return Object.fromEntries(
      Object.entries(von).flatMap(([name, wert]) => {
        const ort = [...davor, name];
        if (wert === undefined || !lesbar(ort)) return [];
        if (istSatz(wert)) {
          const innen = auszug(wert, ort);
          return Object.keys(innen).length > 0 ? [[name, innen]] : [];
        }
        if (!mitBild(wert)) return [[name, wert]];
        // A list would come back as a whole, without its pictures.
        return Array.isArray(wert) ? [] : [[name, '[Bild]']];
      }),
    );
  }

  function fernEinstellungenLesen(): Satz {
    const { eventEinstellungen, eventName } = einstellungen;
    return {
      fassung: umgebung.appVersion,
      projekt: eventEinstellungen && {
        name: eventName,
        ueberdeckt: Object.keys(eventEinstellungen),
      },
      gesperrt: gesperrt(),
      einstellungen: auszug(settings as unknown as Satz),
    };
  }

  function einstellungSetzen({ pfad, wert }: Satz): string {
    const name = FERN_EINSTELLUNGEN.find((erlaubt) => erlaubt === String(pfad));
    if (!name) {
      throw new Ablehnung(
        400,
        `Diese Einstellung darf nicht aus der Ferne gesetzt werden: ${pfad ?? ''}`,
      );
    }
    const alt = lesen(settings, name);
    const koerper = {};
    schreiben(koerper, name, wert);
    // The operator has let the support in, so it counts as somebody at the box.
    regelwerk.setzen(koerper, { lokal: true, fern: true });
    const neu = lesen(settings, name);
    if (neu === alt && wert !== alt) {
      throw new Ablehnung(
        400,
        `${name}: falscher Wert (${kuerzen(JSON.stringify(wert) ?? '', 80)})`,
      );
    }
    const [block] = name.split('.') as [keyof Settings];
    return `Einstellung ${name}: ${JSON.stringify(alt)} → ${JSON.stringify(neu)}${erstSpaeter(block)}`;
  }

  fernauftraege.anmelden('einstellungen', ({ werte }) => werte, fernEinstellungenSetzen);
  fernauftraege.anmelden('einstellungenLesen', alsSatz, fernEinstellungenLesen);
  fernauftraege.fuerSupport('einstellung', alsSatz, einstellungSetzen);
  fernauftraege.anmelden(
    'event',
    ({ eventName }) => String(eventName ?? ''),
    (eventName) => {
      setzen({ eventName });
      const { eventName: name } = settings;
      return (
        (name ? `Event heißt jetzt „${name}"` : 'Eventname geleert') + erstSpaeter('eventName')
      );
    },
  );

  return {
    erstSpaeter,
    setzen(werte) {
      setzen(werte);
      // The running event may have its own; pages show what is in force.
      wirksamesSenden();
    },
  };
}
