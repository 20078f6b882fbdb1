/** Costumes on the faces before the phone's camera. The engine comes only when somebody wants it. */
import { eigeneBilder } from '../../../masken/gemeinsam/eigene.ts';
import type { Maskenwahl } from '../../../masken/gemeinsam/wahl.ts';
import type { Masken } from '../../../masken/public/masken/masken.ts';
import { bau, element } from '../../../seite/bau.ts';
import type { Bild } from '../../../seite/bild.ts';
import { modulHolen } from '../../../seite/erneut.ts';
import { zierde } from '../../../seite/zierde.ts';
import { VelmarisConsent } from '../../public/consent.ts';
import { einstellungen } from '../einstellungen.ts';
import { toast } from '../toast.ts';
import { gilt } from './stand.ts';

const SYMBOL_PX = 56;

let engine: Masken | undefined;
let an = false;
/**
 * Set by the chips, and read by both the live picture and the photo, so that they wear the same
 * costume.
 */
let wahl: Maskenwahl | null = null;

/**
 * Only an explicit false in the settings skips the question. Settings that did not arrive lead to
 * asking.
 */
async function eingewilligt(): Promise<boolean> {
  const { faceFinder } = (await einstellungen('faceFinder')) ?? {};
  if (faceFinder?.consent === false) return true;
  return VelmarisConsent.require({ key: 'face', text: faceFinder?.consentText });
}

/**
 * Fills the row once the engine is there: all different, then crews, then single costumes.
 */
function palette(masken: Masken): void {
  const reihe = element('kostueme');
  const chip = (name: string, neu: Maskenwahl | null, symbol: Promise<HTMLCanvasElement>) => {
    // Name and button stand at once; the drawn symbol is put into this empty place when it is
    // ready.
    const platz = bau('i');
    const k = bau('button', { type: 'button', 'aria-pressed': 'false' }, platz, name);
    k.onclick = () => {
      wahl = neu;
      // Exactly one chip is pressed at a time, as in a radio group.
      for (const anderer of reihe.children) {
        anderer.setAttribute('aria-pressed', String(anderer === k));
      }
    };
    zierde('Kostümsymbol', async () => platz.append(await symbol));
    return k;
  };

  const einst = gilt.masken;
  masken.eigeneSetzen(eigeneBilder(einst?.eigene));
  const kostueme = masken.kostuemeAus(einst, gilt.anlass ?? '');
  const gruppen = masken.gruppenAus(einst, gilt.anlass ?? '');
  const [erstes] = kostueme;
  // A mix needs at least two costumes, and is offered unless the settings explicitly forbid it.
  const alle =
    erstes && kostueme.length > 1 && einst?.jederAnders !== false
      ? [chip('Jeder anders', { mix: kostueme }, masken.symbol(erstes, SYMBOL_PX))]
      : [];
  const crews = gruppen.map((id) =>
    chip(
      masken.GRUPPEN[id]?.name ?? id,
      masken.gruppenWahl(id),
      masken.gruppenSymbol(id, SYMBOL_PX),
    ),
  );
  const einzelne = kostueme.map((id) =>
    chip(masken.kostuemName(id), { kostuem: id }, masken.symbol(id, SYMBOL_PX)),
  );
  reihe.replaceChildren(...alle, ...crews, ...einzelne);
  // Starts with the first single costume even though the mix stands before it. The click runs the
  // chip's own handler, so choice and pressed state agree. With no chips the choice stays null.
  (einzelne[0] ?? alle[0] ?? crews[0])?.click();
  const rollen = gruppen.flatMap((id) => masken.GRUPPEN[id]?.rollen ?? []);
  // Crew roles may also be single costumes; the set asks for each once.
  zierde('Kostüme laden', () => masken.vorladen([...new Set([...kostueme, ...rollen])]));
}

/**
 * A failed download and an engine that cannot start both end as undefined, and the loading notice
 * goes away either way.
 */
async function laden(): Promise<Masken | undefined> {
  element('laedt').hidden = false;
  try {
    const { masken } = await modulHolen<{ masken: Masken }>('/masken/masken.js');
    return (await masken.laden()) ? masken : undefined;
  } catch {
    return undefined;
  } finally {
    element('laedt').hidden = true;
  }
}

/**
 * Colour filters and costumes take turns: the row of one hides while the other is in use.
 */
function schalten(neu: boolean): void {
  an = neu;
  element('masken').setAttribute('aria-pressed', String(an));
  element('maskenbild').hidden = !an;
  element('kostueme').hidden = !an;
  element('filter').hidden = an;
  if (an) {
    engine?.live({
      video: element<HTMLVideoElement>('live'),
      leinwand: element<HTMLCanvasElement>('maskenbild'),
      // Handed over as a function, so the engine can ask for the present choice after another chip
      // was tapped.
      wahl: () => wahl,
    });
  } else engine?.stopp();
}

/**
 * Switching off needs no consent. Switching on asks before anything is loaded, then keeps the
 * engine for later taps; after a failed load it stays unset, so the next tap tries again.
 */
async function umschalten(): Promise<void> {
  if (an) return schalten(false);
  if (!(await eingewilligt())) return toast('Ohne Einwilligung keine Gesichtsfilter');
  if (!engine) {
    engine = await laden();
    if (!engine) return toast('Gesichtsfilter gehen auf diesem Handy nicht');
    palette(engine);
  }
  schalten(true);
}

export const gesichtsfilter = {
  anschliessen(): void {
    const knopf = element<HTMLButtonElement>('masken');
    knopf.onclick = async () => {
      // Consent and loading take time, and a second tap meanwhile would start them twice. The
      // button wakes again even after a failure.
      knopf.disabled = true;
      await umschalten().finally(() => {
        knopf.disabled = false;
      });
    };
  },
  /** Draws the costumes into a photo that was just taken from the camera's picture. */
  insFoto(
    stift: CanvasRenderingContext2D,
    kamera: Bild,
    lage: { x: number; y: number; s: number },
  ): void {
    // With the costumes switched off the photo stays as it is, even if the engine is loaded.
    if (an) engine?.fuersFoto(stift, kamera, wahl, lage);
  },
};
