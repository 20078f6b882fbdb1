/** What the editor noticed about a picture, and what it proposes to do about it. */
import type { LogoStand } from '../../gemeinsam/regeln.ts';
import type { Vorlage } from './quelle.ts';
import { istDurchsichtig, rahmenVon, type Schnittbild } from './werkbank.ts';

/**
 * The finding's kind also names the step that its box switches, as "frei" and "symbolTeil" are
 * fields of the LogoStand.
 */
export type Vorschlag = 'frei' | 'innen' | 'zuschnitt' | 'symbolTeil';

export interface Befund {
  text: string;
  /** A proposal has a box to tick; anything else is good, or worth a hint. */
  art: Vorschlag | 'gut' | 'hinweis';
}

/**
 * A share of the whole area, not of a side: content of 90 × 90 in a picture of 100 × 100 leaves
 * 0.19 empty and is reported as 19 %.
 */
const VIEL_RAND = 0.12;
const GROSSE_DATEI = 2_500_000;
const DRUCKBREITE = 600;
const FOTOFARBEN = 1800;

/**
 * 2,500,000 bytes give "2,5 MB" with a German comma; 900,000 give "879 KB", since the smaller unit
 * divides by 1024.
 */
const dateigroesse = (bytes: number) =>
  bytes > 1_000_000
    ? `${(bytes / 1_000_000).toFixed(1).replace('.', ',')} MB`
    : `${Math.round(bytes / 1024)} KB`;

/**
 * The order matters: a transparent ground is settled first, so a missing colour after that means a
 * photo or a gradient. Only a ground of one colour leads to a proposal.
 */
function zumGrund({ grund }: Schnittbild, { frei }: LogoStand): Befund[] {
  if (grund.durchsichtig) {
    return [{ art: 'gut', text: 'Durchsichtiger Grund — passt auf helle und dunkle Flächen.' }];
  }
  if (!grund.farbe) {
    const text =
      'Der Grund ist nicht einfarbig (Foto oder Verlauf). Wir lassen ihn, wie er ist — zieh den Rahmen eng um das Logo.';
    return [{ art: 'hinweis', text }];
  }
  // All three channels must be above 230, so 238, 238, 238 counts as white, while 255, 255, 200 is
  // merely of one colour.
  const wie = grund.farbe.every((kanal) => kanal > 230) ? 'Weißer' : 'Einfarbiger';
  const kasten = `${wie} Kasten als Grund — freistellen, damit auf dunklen Schirmen kein Kasten zu sehen ist`;
  const flaechen = 'Auch Innenflächen in dieser Farbe freistellen (z. B. das Loch im „O“)';
  // Inner areas are offered only while the ground is being cut out, as the choice depends on that
  // step.
  return [
    { art: 'frei', text: kasten },
    ...(frei ? [{ art: 'innen', text: flaechen } as const] : []),
  ];
}

/**
 * The width is that of the current frame, not of the file: a logo 400 wide in a photo of 3000 gets
 * the hint, unless the picture was shrunk on loading.
 */
function zumDruck({ svg, verkleinert }: Vorlage, breite: number): Befund {
  if (svg) return { art: 'gut', text: 'SVG — bleibt in jeder Größe scharf.' };
  if (breite >= DRUCKBREITE || verkleinert) {
    return { art: 'gut', text: 'Groß genug für scharfen Druck.' };
  }
  const text = `Das Logo selbst ist nur ${breite} px breit. Am Schirm reicht das, im Druck wird es weich. Hast du eine größere Datei oder ein SVG?`;
  return { art: 'hinweis', text };
}

export function befunde(vorlage: Vorlage, stand: LogoStand, bild: Schnittbild): Befund[] {
  const { flaeche, grund, inhalt, marke } = bild;
  const { breite, bytes, farben, hoehe, skript, verkleinert } = vorlage;
  // Around a card that was framed by hand there is no margin, but a table.
  const aufKarte = grund !== vorlage.grund;
  const leer =
    inhalt.leer || aufKarte ? 0 : 1 - (inhalt.b * inhalt.h) / (flaeche.width * flaeche.height);
  // A condition that doesn't hold leaves false in the list, which the filter at the end drops. The
  // order here is the order of the result.
  const liste: (Befund | false)[] = [
    ...zumGrund(bild, stand),
    leer > VIEL_RAND && {
      art: 'zuschnitt',
      text: `Viel leerer Rand (${Math.round(leer * 100)} % der Fläche) — eng zuschneiden`,
    },
    (verkleinert || bytes > GROSSE_DATEI) && {
      art: 'gut',
      text: `Datei war ${dateigroesse(bytes)}, ${breite} × ${hoehe} px — wird passend verkleinert.`,
    },
    skript && {
      art: 'gut',
      text: 'In der Datei steckte ein Skript. Es ist entfernt, das Bild bleibt gleich.',
    },
    marke !== null && {
      art: 'symbolTeil',
      text: 'Links steht eine Bildmarke — als Handy-Symbol nehmen (sonst wird der ganze Schriftzug winzig)',
    },
    zumDruck(vorlage, rahmenVon(stand, bild).b),
    !grund.durchsichtig &&
      farben > FOTOFARBEN && {
        art: 'hinweis',
        text: 'Das sieht nach einem Foto aus, nicht nach einer Logo-Datei. Frag deine Agentur oder Druckerei nach PNG oder SVG — das wird deutlich sauberer.',
      },
  ];
  return liste.filter((befund) => befund !== false);
}

/** Which sliders have something to do. */
export const regler = (bild: Schnittbild, stand: LogoStand) => ({
  streng: stand.frei && bild.grund.farbe !== null,
  abstand: istDurchsichtig(bild, stand),
});
