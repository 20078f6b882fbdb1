/** What a printer's state or error means, said to whoever stands before it. */
export interface Klartext {
  text: string;
  tun: string;
  /**
   * The raw text cut to 200 characters; the rules have looked at all of it.
   */
  roh: string;
}

/** Most of a party its printer is at work; that is no fault. */
export const BESCHAEFTIGT = 'Drucker ist beschäftigt.';

/** The first rule that finds its pattern anywhere in the raw text wins. */
const UXF_REGELN: readonly (readonly [muster: RegExp, text: string, tun: string])[] = [
  [
    /PaperOut|out of paper|kein papier|papier.*leer/is,
    'Papier ist leer.',
    'Neue Rolle und neues Farbband einlegen, Klappe schließen, dann im Material-Planer „Rolle einlegen“.',
  ],
  [
    /PaperJam|jam|stau/i,
    'Papierstau.',
    'Drucker ausschalten, Papierfach öffnen, das gestaute Blatt gerade herausziehen, wieder einschalten.',
  ],
  [
    /ribbon|farbband|NoToner|TonerLow|ink/i,
    'Farbband ist leer oder fehlt.',
    'Farbband und Papier tauschen. Sie gehören bei Thermosublimation zusammen.',
  ],
  [
    /DoorOpen|cover|klappe|deckel/i,
    'Eine Klappe ist offen.',
    'Alle Klappen am Drucker schließen, bis sie einrasten.',
  ],
  [
    /Offline|antwortet nicht|NotAvailable|nicht verf[üu]gbar|not available|InvalidPrinter|not valid|ung[üu]ltig|nicht gefunden|cannot find/i,
    'Drucker antwortet nicht.',
    'Strom und USB-Kabel prüfen, Drucker einschalten. Bleibt es so, in den Booth-Einstellungen unter Druck den Drucker neu wählen.',
  ],
  [
    /Paused|angehalten/i,
    'Drucker ist angehalten.',
    'In Windows unter Drucker die Warteschlange öffnen und „Drucken fortsetzen“ wählen.',
  ],
  [
    /UserIntervention|Error|Fehler|PaperProblem/i,
    'Drucker meldet eine Störung.',
    'Anzeige am Drucker ansehen. Meist hilft aus- und wieder einschalten, danach ein Probeblatt drucken.',
  ],
  [
    /ETIMEDOUT|timed out|killed|SIGTERM|Zeit/i,
    'Drucker hat zu lange nicht geantwortet.',
    'Warteschlange in Windows leeren, Drucker aus- und einschalten, dann ein Probeblatt drucken.',
  ],
  [
    /Busy|Printing|Processing|WarmingUp|Initializing|Waiting|IOActive/i,
    BESCHAEFTIGT,
    'Kurz warten. Er wärmt auf oder druckt gerade.',
  ],
];

/**
 * Takes a value of any type, turns it into text and looks that up in UXF_REGELN. Order there
 * decides when several patterns fit: "Printing, PaperOut" also fits the busy rule at the end, yet
 * is answered with the empty paper, because that rule stands first.
 */
export function uxfKlartext(roh: unknown): Klartext {
  // null and undefined become an empty text. No pattern matches that, so they end at the fallback.
  const quelle = String(roh ?? '');
  // No pattern carries the g flag, so test() starts at the front each time and the shared table
  // keeps no state between calls.
  const regel = UXF_REGELN.find(([muster]) => muster.test(quelle));
  // text and tun come from the same rule, or both from the fallback, so the advice fits the
  // sentence.
  return {
    text: regel?.[1] ?? 'Druck ging nicht.',
    tun:
      regel?.[2] ??
      'Drucker prüfen und ein Probeblatt drucken. Die genaue Meldung steht unter „Problem melden“ im Fehlerprotokoll.',
    roh: quelle.slice(0, 200),
  };
}
