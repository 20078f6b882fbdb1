import { html, nothing } from 'lit-html';
import type { SchirmId } from '../../../booth/seite/schirme.ts';
import type { Einstellungsfeld } from '../../../cockpit/seite/entwurf.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { lesen } from '../../../einstellungen/gemeinsam/felder.ts';
import { jetzt, setzen } from './verlauf.ts';
import { schirmZeigen } from './vorschau.ts';

/** Controls of settings, as the state has them; `danach` shows what a choice means. */
export const felder = (...liste: readonly (Einstellungsfeld & { danach?: () => void })[]) =>
  liste.map((f) => {
    const { ort, her = (w) => w, hin = (w) => w, danach } = f;
    return feld(f, her(lesen(jetzt(), ort)), (neu) => {
      setzen(ort, hin(neu));
      danach?.();
    });
  });

export const optionen = (namen: Readonly<Record<string, string>>) => Object.entries(namen);

/** Large buttons with a line below their name, of which one is pressed. */
export const kacheln = <T extends string>(
  titel: string,
  liste: readonly (readonly [wert: T, name: string, unter: string])[],
  wert: unknown,
  waehlen: (wert: T) => void,
) =>
  html`<div class="kacheln" role="group" aria-label=${titel}>${liste.map(
    ([id, name, unter]) => html`<button type="button" aria-pressed=${id === wert ? 'true' : 'false'}
    @click=${() => waehlen(id)}><b>${name}</b><span>${unter}</span></button>`,
  )}</div>`;

/** The booth's own words, read from its page: they stand in an emptied field. */
const vorgaben = new Map<string, string>();
export async function vorgabenLesen(): Promise<void> {
  const antwort = await fetch('/booth.html');
  if (!antwort.ok) return;
  const seite = new DOMParser().parseFromString(await antwort.text(), 'text/html');
  for (const knoten of seite.querySelectorAll<HTMLElement>('[data-t]')) {
    const { t = '' } = knoten.dataset;
    if (!vorgaben.has(t)) vorgaben.set(t, knoten.textContent?.trim() ?? '');
  }
}

/** A text of the booth that operators may word themselves; a long one is told before a guest sees it. */
export function beschriftung(schluessel: string, titel: string, gut: number, schirm: SchirmId) {
  const { texte } = jetzt();
  const eigener = texte[schluessel] ?? '';
  const vorgabe = vorgaben.get(schluessel) ?? '';
  const zeichen = (eigener.trim() || vorgabe).length;
  const eng =
    zeichen > gut ? `${zeichen} Zeichen: auf dem Knopf wird es eng (gut bis ${gut})` : undefined;
  return html`<div @focusin=${() => schirmZeigen(schirm)}>${feld(
    { art: 'text', titel, laenge: 200, beispiel: vorgabe, hilfe: eng },
    eigener,
    (neu) => setzen('texte', { ...texte, [schluessel]: neu }),
  )}</div>`;
}

const pfeil = (zeichen: string, name: string, tun: (() => void) | undefined) =>
  html`<button type="button" class="knopf knopf--still knopf--symbol" title=${name} aria-label=${name}
    ?disabled=${!tun} @click=${(e: Event) => {
      tun?.();
      // The row has moved, and the finger wants to press its arrow again.
      const text = CSS.escape(name);
      const knopf = document.querySelector<HTMLElement>(`[aria-label="${text}"]:not(:disabled)`);
      (knopf ?? (e.target as HTMLElement)).focus();
    }}>${zeichen}</button>`;

/** Moves an entry of a list by one place; an entry that is not in the list has no way to go. */
export function pfeile<T>(
  liste: readonly T[],
  eintrag: T,
  namen: readonly [vor: string, zurueck: string],
  setze: (liste: T[]) => void,
) {
  const i = liste.indexOf(eintrag);
  const tausch = (j: number) => () => {
    const neu = [...liste];
    [neu[i], neu[j]] = [neu[j]!, neu[i]!];
    setze(neu);
  };
  return html`${pfeil('↑', namen[0], i > 0 ? tausch(i - 1) : undefined)}${pfeil(
    '↓',
    namen[1],
    i >= 0 && i < liste.length - 1 ? tausch(i + 1) : undefined,
  )}`;
}

export const hinweis = (text: string, schlecht = false) =>
  text ? html`<p class=${schlecht ? 'hinweis hinweis--fehler' : 'leise'}>${text}</p>` : nothing;
