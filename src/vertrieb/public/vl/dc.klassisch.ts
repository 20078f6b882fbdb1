/**
 * Runs a page that is a template: markup with `{{ … }}` in it inside `x-dc`, and a component in a
 * script of type `text/x-dc` that says what stands there. After every change of state all of it is
 * drawn anew. The template is part of the program; values go in as text and never as markup.
 */
import type {} from '../../../seite/public/icons.ts';

type Werte = Record<string, unknown>;
type Eintraege = [name: string, wert: unknown][];

class DCLogic {
  state: Werte = {};
  /**
   * Set by beleben after construction; until then setState changes the state without drawing.
   */
  __zeichnen?: () => void;

  setState(teil: Werte | ((stand: Werte) => Werte)): void {
    // Merges one level deep: with { a: 1, b: 2 }, setState({ b: 3 }) leaves { a: 1, b: 3 }. A
    // nested object is replaced as a whole.
    Object.assign(this.state, typeof teil === 'function' ? teil(this.state) : teil);
    this.__zeichnen?.();
  }
}

type Komponente = DCLogic & { renderVals?: (stand: Werte) => Werte };

const EREIGNIS: Readonly<Record<string, string>> = {
  onclick: 'click',
  onchange: 'change',
  oninput: 'input',
  onsubmit: 'submit',
  onkeydown: 'keydown',
};
const NAME = /^[A-Za-z_$][\w$]*$/;

const nachricht = (fehler: unknown) => (fehler instanceof Error ? fehler.message : String(fehler));

/** The expression of a value that is nothing but one. */
const ganzerAusdruck = (text: string | null) =>
  /^\s*\{\{(.*)\}\}\s*$/s.exec(text ?? '')?.[1]?.trim();

/** What the page shows stays the same while it is drawn. */
let gezeichnetes: Werte | undefined;

/**
 * During a drawing the values computed at its start are handed out, so renderVals is not run again
 * for each expression. Outside of one, as in an event handler, they are computed from the present
 * state. If renderVals throws, the page is drawn with state and component alone.
 */
function anzeige(komponente: Komponente): Werte {
  if (gezeichnetes) return gezeichnetes;
  try {
    return komponente.renderVals?.(komponente.state) ?? {};
  } catch (fehler) {
    console.warn('[dc] renderVals faellt um:', nachricht(fehler));
    return {};
  }
}

/** The component's own fields, then what its classes bring; functions keep their component. */
function glieder(komponente: Komponente): Eintraege {
  const gefunden: Eintraege = [];
  // Climbs from the instance through its classes and stops before Object.prototype. Own property
  // names are used because class methods are not enumerable. Values are read from the component
  // itself, so getters see its fields, and one that throws is left out.
  for (let o: object = komponente; o && o !== Object.prototype; o = Object.getPrototypeOf(o)) {
    for (const name of Object.getOwnPropertyNames(o)) {
      if (name === 'constructor') continue;
      try {
        const wert = (komponente as unknown as Werte)[name];
        gefunden.push([name, typeof wert === 'function' ? wert.bind(komponente) : wert]);
      } catch {}
    }
  }
  return gefunden;
}

/** What an expression may name. The first of a name wins: loops, display, state, component. */
function umgebung(komponente: Komponente, umfeld: Eintraege): Map<string, unknown> {
  const alle: Eintraege = [
    ...umfeld,
    ...Object.entries(anzeige(komponente)),
    ...Object.entries(komponente.state),
    ...glieder(komponente),
    ['state', komponente.state],
    ['self', komponente],
  ];
  // In a Map the last entry of a name wins, so the list is reversed to let the first win: a loop's
  // i of 2 beats an i of 7 in the state. Names become function parameters, hence the filter; one
  // like 'a-b' would make every expression a syntax error.
  return new Map(alle.filter(([name]) => NAME.test(name)).reverse());
}

function auswerten(ausdruck: string, komponente: Komponente, umfeld: Eintraege): unknown {
  try {
    const namen = umgebung(komponente, umfeld);
    // Names and values come from the same Map and so stay in step. The line break before the
    // bracket keeps a line comment at the end of an expression from swallowing it. After a failure
    // the result is empty text, which counts as false in a condition, as no list in a loop and as
    // no function in a handler.
    return new Function(...namen.keys(), `return (${ausdruck}\n)`).apply(komponente, [
      ...namen.values(),
    ]);
  } catch (fehler) {
    console.warn(`[dc] Ausdruck faellt um: ${ausdruck} — ${nachricht(fehler)}`);
    return '';
  }
}

/**
 * Null and undefined become empty text, whereas 0 and false are written out.
 */
const textFuellen = (text: string, komponente: Komponente, umfeld: Eintraege) =>
  text.replace(/\{\{(.*?)\}\}/gs, (_, ausdruck: string) =>
    String(auswerten(ausdruck.trim(), komponente, umfeld) ?? ''),
  );

/**
 * Puts one filled copy of the body in place of the loop element for each entry; anything but an
 * array yields no copies.
 */
function schleife(element: Element, komponente: Komponente, umfeld: Eintraege) {
  const ausdruck = ganzerAusdruck(element.getAttribute('list'));
  const liste = ausdruck ? auswerten(ausdruck, komponente, umfeld) : [];
  const als = element.getAttribute('as') || 'x';
  const koerper = element.innerHTML;
  const knoten = (Array.isArray(liste) ? liste : []).flatMap((eintrag: unknown, i) => {
    const halter = document.createElement('div');
    halter.innerHTML = koerper;
    // The loop's own names stand first and so hide those of an outer loop. For the list ['a', 'b']
    // with as="x", the second copy sees x as 'b' and both i and index as 1.
    const innen: Eintraege = [[als, eintrag], ['i', i], ['index', i], ...umfeld];
    for (const kind of [...halter.childNodes]) knotenFuellen(kind, komponente, innen);
    // Read again after filling, because a nested loop has meanwhile replaced itself with its
    // copies.
    return [...halter.childNodes];
  });
  element.replaceWith(...knoten);
}

/**
 * The first filled attribute among test, when and value decides, with or without braces around the
 * expression. Otherwise data-vl-ein names a field of the state, and as long as the state has no
 * such field, the hidden attribute from the template counts.
 */
function zweigGilt(element: HTMLElement, komponente: Komponente, umfeld: Eintraege): boolean {
  const bedingung = ['test', 'when', 'value'].map((n) => element.getAttribute(n)).find(Boolean);
  if (bedingung) {
    return Boolean(auswerten(ganzerAusdruck(bedingung) ?? bedingung, komponente, umfeld));
  }
  const feld = element.dataset.vlEin;
  if (!feld) return true;
  return Object.hasOwn(komponente.state, feld) ? Boolean(komponente.state[feld]) : !element.hidden;
}

function binden(element: Element, attribut: Attr, komponente: Komponente, umfeld: Eintraege) {
  const ereignis = EREIGNIS[attribut.name]!;
  const ausdruck = ganzerAusdruck(attribut.value);
  if (ausdruck) {
    // The expression is evaluated when the event comes, not when the page is drawn, so it sees the
    // state of that moment. The loop names are still those from the drawing.
    element.addEventListener(ereignis, (e) => {
      const tun = auswerten(ausdruck, komponente, umfeld);
      if (typeof tun === 'function') tun.call(komponente, e);
    });
  }
  element.setAttribute('data-dc-gebunden', ereignis);
  // Left in place, the attribute would also be run by the browser as an inline handler.
  element.removeAttribute(attribut.name);
}

function attributeFuellen(element: Element, komponente: Komponente, umfeld: Eintraege) {
  // Works on a copy, since binden removes attributes along the way.
  for (const attribut of [...element.attributes].filter((a) => a.value.includes('{{'))) {
    if (Object.hasOwn(EREIGNIS, attribut.name)) {
      binden(element, attribut, komponente, umfeld);
      continue;
    }
    const text = textFuellen(attribut.value, komponente, umfeld);
    element.setAttribute(attribut.name, text);
    // The attribute sets only a field's default; the property sets what it shows.
    if (attribut.name === 'value' && 'value' in element) element.value = text;
    // The mere presence of checked or disabled switches it on, even with the text 'false', so the
    // property is set afterwards. Only the exact text 'true' counts as on.
    if (attribut.name === 'checked') (element as HTMLInputElement).checked = text === 'true';
    if (attribut.name === 'disabled') (element as HTMLButtonElement).disabled = text === 'true';
  }
}

function knotenFuellen(knoten: Node, komponente: Komponente, umfeld: Eintraege): void {
  if (knoten instanceof Text && knoten.data.includes('{{')) {
    knoten.data = textFuellen(knoten.data, komponente, umfeld);
  }
  if (!(knoten instanceof HTMLElement || knoten instanceof SVGElement)) return;
  if (knoten.localName === 'sc-for') {
    schleife(knoten, komponente, umfeld);
    // The copies are already filled, and the loop element itself is no longer on the page.
    return;
  }
  if (knoten instanceof HTMLElement && knoten.localName === 'sc-if') {
    knoten.hidden = !zweigGilt(knoten, komponente, umfeld);
    // Nothing below a hidden branch is evaluated, so its expressions may rely on the condition.
    if (knoten.hidden) return;
  }
  attributeFuellen(knoten, komponente, umfeld);
  // Copied because a loop among the children replaces itself during the walk.
  for (const kind of [...knoten.childNodes]) knotenFuellen(kind, komponente, umfeld);
}

/**
 * Runs the script as a function body that gets DCLogic as a parameter and must declare Component.
 * If it throws, the page stays as it was delivered.
 */
function klasse(skript: string): (new () => Komponente) | undefined {
  try {
    return new Function('DCLogic', `${skript}\nreturn Component;`)(DCLogic);
  } catch (fehler) {
    console.error('[dc] Vorlage laeuft nicht:', nachricht(fehler));
    return undefined;
  }
}

function beleben() {
  const skript = document.querySelector('script[type="text/x-dc"], script[data-dc-script]');
  const Component = skript && klasse(skript.textContent);
  if (!Component) return;
  const wurzel = document.querySelector('x-dc') ?? document.body;
  // The untouched markup serves as the template. Each drawing starts from it, so changes made to
  // the elements in between are lost, and their listeners go with them.
  const ausgang = wurzel.innerHTML;
  const komponente = new Component();
  // A Component that does not extend DCLogic may bring no state, yet evaluation reads it.
  komponente.state ??= {};
  const knoepfe = () => [...wurzel.querySelectorAll('button')];
  komponente.__zeichnen = () => {
    // Remembers the focused button by its position, as the element itself is about to be
    // discarded. Without one the index is -1, and nothing gets the focus later.
    const gedrueckt = knoepfe().indexOf(document.activeElement as HTMLButtonElement);
    wurzel.innerHTML = ausgang;
    gezeichnetes = anzeige(komponente);
    for (const kind of [...wurzel.childNodes]) knotenFuellen(kind, komponente, []);
    // Cleared so that handlers compute their values from the state as it then is.
    gezeichnetes = undefined;
    try {
      window.VelmarisIcons?.anwenden?.(wurzel);
    } catch {}
    // Whoever works with the keyboard goes on where they were.
    knoepfe()[gedrueckt]?.focus({ preventScroll: true });
  };
  komponente.__zeichnen();
  wurzel.setAttribute('data-gezeichnet', '');
  window.vlVorlage = komponente;
}

declare global {
  interface Window {
    DCLogic: typeof DCLogic;
    vlVorlage?: Komponente;
    React?: unknown;
  }
}
window.DCLogic = DCLogic;
// Lets a component call React.createRef without React on the page. Like DCLogic it is set before
// beleben, which may run the component's script at once.
window.React ??= { createRef: () => ({ current: null }) };
if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', beleben);
else beleben();
