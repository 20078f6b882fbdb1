/**
 * Lets the operator make finished pictures again with a mended template, and take that back. The
 * booth's own page does the work in a hidden frame, so the result is what it would print.
 */
import { oeffnen as dialogOeffnen } from '../../cockpit/seite/dialog.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Rohliste } from '../../fotos/gemeinsam/roh.ts';
import { bau } from '../../seite/bau.ts';
import { grundVon } from '../../seite/netz.ts';
import { mitSchluessel } from '../../seite/schluessel.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import type { Vorlagenbestand } from '../../vorlagen/gemeinsam/antworten.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import stil from '../seite/stil/neu-berechnen.css' with { type: 'text' };

type Art = Vorlage['kind'];

interface Bild {
  name: string;
  art: Art;
}

interface Auftrag {
  /** The one picture that the page shows. */
  name?: string;
  /** Told of the pictures that have changed. */
  fertig?(namen: string[]): void;
}

/**
 * How long the frame may take to report that it is ready, and below, how long each single picture
 * may take.
 */
const START_MS = 30_000;
const BILD_MS = 45_000;
const LETZTE = 20;

// The engine

interface Antwort {
  vlNeuBereit?: true;
  vlNeu?: string;
  ok?: boolean;
  error?: string;
}

/** The next message of the frame that fits, or nothing when none comes in time. */
function nachricht(
  rahmen: HTMLIFrameElement,
  passt: (antwort: Antwort) => boolean,
  ms: number,
): Promise<Antwort | null> {
  return new Promise((fertig) => {
    // The one way out, for a fitting message and for the timeout alike: it clears the timer and
    // the listener, so nothing stays behind on the window.
    const schluss = (antwort: Antwort | null) => {
      clearTimeout(frist);
      window.removeEventListener('message', hoeren);
      fertig(antwort);
    };
    const hoeren = ({ origin, source, data }: MessageEvent<Antwort | null>) => {
      // Other frames and windows can post messages here too; only those from this frame and of the
      // page's own origin count.
      const vonDort = origin === location.origin && source === rahmen.contentWindow;
      if (vonDort && data && passt(data)) schluss(data);
    };
    const frist = setTimeout(() => schluss(null), ms);
    window.addEventListener('message', hoeren);
  });
}

/**
 * Returns the hidden frame only after it has reported ready, so a job can be posted to it at once.
 * If it stays silent for 30 seconds it is removed before the error is thrown. Whoever receives the
 * frame has to remove it.
 */
async function rechnerStarten(): Promise<HTMLIFrameElement> {
  const adresse = mitSchluessel('/booth.html?vorschau=1&neuberechnen=*');
  const rahmen = bau('iframe', { src: adresse, class: 'vl-rechner', tabindex: -1 });
  rahmen.setAttribute('aria-hidden', 'true');
  document.body.append(rahmen);
  if (await nachricht(rahmen, (a) => a.vlNeuBereit === true, START_MS)) return rahmen;
  rahmen.remove();
  throw new Error('Rechner startet nicht');
}

/**
 * Has the frame make one picture again and throws on a timeout or a reported failure.
 */
async function rechnen(rahmen: HTMLIFrameElement, name: string, vorlage: string): Promise<void> {
  // The listening begins before the job is posted, so a quick answer is not missed. Matching by
  // name matters after a timeout: if picture A answers late while B is awaited, the answer is
  // ignored and not taken for B's.
  const antwort = nachricht(rahmen, (a) => a.vlNeu === name, BILD_MS);
  rahmen.contentWindow?.postMessage({ vlNeuAuftrag: name, vorlage }, location.origin);
  const ergebnis = await antwort;
  if (!ergebnis) throw new Error('Zeitüberschreitung');
  if (!ergebnis.ok) throw new Error(ergebnis.error);
}

/** Does the same with each picture; a failure does not stop the next. */
async function mitAllen<T>(
  dinge: readonly T[],
  tun: (ding: T, i: number) => Promise<unknown>,
): Promise<{ gut: T[]; schlecht: T[]; grund: string }> {
  // Works strictly one after another, which rechnen needs because all pictures share one frame.
  // The things are sorted into good and bad, and grund keeps the first reason that is not empty.
  const ergebnis = { gut: [] as T[], schlecht: [] as T[], grund: '' };
  for (const [i, ding] of dinge.entries()) {
    try {
      await tun(ding, i);
      ergebnis.gut.push(ding);
    } catch (fehler) {
      ergebnis.schlecht.push(ding);
      ergebnis.grund ||= grundVon(fehler);
    }
  }
  return ergebnis;
}

// The dialog

function vorlagenwahl(titel: string, art: Art, { active, gilt, templates }: Stand) {
  const liste = templates
    .filter(({ kind }) => kind === art)
    .map(({ id, name }) => {
      // The preselected template and the one marked "(aktiv)" can differ: the mark follows the
      // settings, the preselection follows gilt, which may point to the template an earlier party
      // used.
      const vorab = id === gilt(art);
      return new Option(id === active?.[art] ? `${name} (aktiv)` : name, id, vorab, vorab);
    });
  const wahl = bau('select', {}, ...liste);
  return { wahl, feld: bau('label', {}, titel, wahl) };
}

/** Buttons of which exactly one is pressed. */
function umschalter(angebot: readonly (readonly [text: string, bilder: Bild[]])[]) {
  // The first offer is the chosen one from the start, so the list must not be empty.
  let gewaehlt = angebot[0]![1];
  const gruppe = bau('div', { class: 'umschalter', role: 'group', 'aria-label': 'Welche Bilder' });
  gruppe.append(
    ...angebot.map(([text, bilder], i) => {
      const k = bau('button', { type: 'button', 'aria-pressed': String(i === 0) }, text);
      k.addEventListener('click', () => {
        gewaehlt = bilder;
        for (const anderer of gruppe.children) {
          anderer.setAttribute('aria-pressed', String(anderer === k));
        }
      });
      return k;
    }),
  );
  return { gruppe, gewaehlt: () => gewaehlt };
}

/** The pictures of one party, the last one or that of the named picture: another has other names and sheets. */
async function laden(name?: string) {
  // Reads the raw pictures, the templates and the settings one after another; if one of them
  // fails, the whole call fails and oeffnen shows no dialog.
  const { an, bilder, jetzt } = await alsBetreiber<Rohliste>('/api/roh');
  const { templates } = await alsBetreiber<Vorlagenbestand>('/api/templates');
  const { active } = await alsBetreiber<Settings>('/api/settings');
  // Their names begin with the time of the capture.
  const neueste = [...bilder].sort((a, b) => (a.name < b.name ? 1 : -1));
  // The named picture decides the party; if it is not in the list, the newest picture does. With
  // no pictures at all, feier is undefined and the list stays empty.
  const feier = (neueste.find((bild) => bild.name === name) ?? neueste[0])?.feier;
  const dieser = neueste.filter((bild) => bild.feier === feier);
  // The list runs from new to old, so the first match is the template used last for that kind.
  const zuletzt = (art: Art) => dieser.find((bild) => bild.art === art)?.vorlage;
  // For the running party the active template comes first. For an earlier one it is the template
  // its last picture of that kind was made with, and the active one only if none is known.
  // Example: the party used A for strips and B is active now; an old strip gets A preselected.
  const gilt = (art: Art) => (feier === jetzt && active?.[art]) || zuletzt(art) || active?.[art];
  return { an, bilder: dieser, templates, active, gilt };
}

type Stand = Awaited<ReturnType<typeof laden>>;

async function oeffnen({ name, fertig }: Auftrag = {}): Promise<void> {
  let stand: Stand;
  try {
    // Everything is read before anything is drawn, so a failure ends in an alert and not in a
    // half-filled dialog.
    stand = await laden(name);
  } catch (fehler) {
    alert(`Neu berechnen geht gerade nicht: ${grundVon(fehler)}`);
    return;
  }
  stilEinmal('vl-neu-berechnen', stil);
  const { an, bilder } = stand;
  const einzel = vorlagenwahl('Einzelbilder mit', 'single', stand);
  const streifen = vorlagenwahl('Streifen mit', 'strip', stand);
  // Holds one picture or none: without a name, or when the name is not among the raw pictures, the
  // choice "Nur dieses Bild" is left out and the last 20 are chosen first.
  const dieses = bilder.filter((bild) => bild.name === name);
  const { gruppe, gewaehlt } = umschalter([
    ...(dieses.length ? [['Nur dieses Bild', dieses] as const] : []),
    [`Die letzten ${LETZTE}`, bilder.slice(0, LETZTE)],
    [`Alle (${bilder.length})`, bilder],
  ]);
  const balken = bau('progress', { max: 1, value: 0, hidden: true });
  const zeile = bau('p', { role: 'status' });
  const sagen = (text: string, fehler = false) => {
    zeile.textContent = text;
    zeile.classList.toggle('fehler', fehler);
  };
  if (!bilder.length) {
    sagen('Noch keine Bilder mit Rohbildern. Sie entstehen ab jetzt bei jeder Aufnahme.');
  }

  const zu = bau('button', { type: 'button' }, 'Schließen');
  const zurueck = bau('button', { type: 'button', hidden: true }, 'Rückgängig');
  const los = bau(
    'button',
    { type: 'button', class: 'haupt', disabled: !bilder.length },
    'Neu berechnen',
  );
  // Read by bleibt below, so the dialog cannot be closed in the middle of a run. The list
  // geaendert holds the names that "Rückgängig" would take back.
  let laeuft = false;
  let geaendert: string[] = [];

  /** While it runs, nothing else can be pressed and the dialog stays open. */
  async function lauf(arbeit: () => Promise<void>): Promise<void> {
    laeuft = true;
    for (const k of [zu, zurueck, los]) k.disabled = true;
    try {
      await arbeit();
    } catch (fehler) {
      sagen(grundVon(fehler), true);
    } finally {
      // Runs after success and failure alike, so an error never leaves the dialog locked. The undo
      // button shows only when there is something to take back.
      laeuft = false;
      for (const k of [zu, zurueck, los]) k.disabled = false;
      zurueck.hidden = geaendert.length === 0;
    }
  }

  async function neuBerechnen(): Promise<void> {
    // Emptied before the frame starts: if the start fails, lauf then hides the undo button, which
    // would otherwise belong to an earlier run.
    geaendert = [];
    // The choice is read once, so the count in the messages and the bar stay right even if another
    // group is pressed meanwhile.
    const auswahl = gewaehlt();
    balken.hidden = false;
    balken.value = 0;
    sagen('Rechner startet …');
    // An error here goes on to lauf, which shows it; rechnerStarten has then removed the frame
    // itself.
    const rahmen = await rechnerStarten();
    const { gut, schlecht, grund } = await mitAllen(auswahl, async ({ name, art }, i) => {
      sagen(`Bild ${i + 1} von ${auswahl.length} …`);
      const { wahl } = art === 'strip' ? streifen : einzel;
      // The bar moves on after a failed picture too, so it reaches 1 at the end in any case. After
      // 3 of 8 pictures it stands at Math.round(37.5) / 100 = 0.38.
      await rechnen(rahmen, name, wahl.value).finally(() => {
        balken.value = Math.round(((i + 1) / auswahl.length) * 100) / 100;
      });
    });
    // Reached even when each picture has failed, because mitAllen catches the errors one by one.
    rahmen.remove();
    geaendert = gut.map(({ name }) => name);
    // With five pictures and two failures this reads "3 neu berechnet, 2 übersprungen:" and the
    // first reason. The line is marked as an error only when no picture succeeded.
    const rest = schlecht.length ? `, ${schlecht.length} übersprungen: ${grund}` : '.';
    sagen(`${gut.length} neu berechnet${rest}`, !gut.length);
    fertig?.(geaendert);
  }

  async function zurueckholen(): Promise<void> {
    // Keeps the full list, because geaendert is cut down to the failures below while the message
    // and fertig still need all names.
    const namen = geaendert;
    const { gut, schlecht, grund } = await mitAllen(namen, (name) =>
      alsBetreiber(`/api/roh/${encodeURIComponent(name)}/zurueck`, 'POST'),
    );
    // Those that failed can be tried again.
    geaendert = schlecht;
    if (schlecht.length) sagen(`${gut.length} von ${namen.length} zurückgeholt: ${grund}`, true);
    else sagen('Originale zurückgeholt.');
    fertig?.(namen);
  }

  los.addEventListener('click', () => lauf(neuBerechnen));
  zurueck.addEventListener('click', () => lauf(zurueckholen));
  await dialogOeffnen<null>(
    {
      titel: 'Fertige Bilder neu berechnen',
      text: 'Die Box legt die Rohbilder noch einmal in die gewählte Vorlage, zum Beispiel nach einem Tippfehler im Logo. Das Original bleibt gesichert.',
      bleibt: () => laeuft,
    },
    (schliessen) => {
      zu.addEventListener('click', () => schliessen(null));
      const aus =
        'Rohbilder behalten ist ausgeschaltet. Neue Aufnahmen lassen sich dann nicht neu berechnen.';
      // The notice about raw pictures that are no longer kept appears only when that setting is
      // off; pictures that still have theirs can be made again all the same.
      const teile = [
        ...(an ? [] : [bau('p', { class: 'fehler' }, aus)]),
        einzel.feld,
        streifen.feld,
        bau('p', { class: 'gruppe' }, 'Welche Bilder'),
        gruppe,
        balken,
        zeile,
        bau('div', { class: 'knoepfe' }, zu, zurueck, los),
      ];
      return { teile, fokus: los };
    },
  );
}

const neuBerechnen = { oeffnen };

declare global {
  interface Window {
    VLNeuBerechnen?: typeof neuBerechnen;
  }
}
window.VLNeuBerechnen = neuBerechnen;
