import { gemischt, kontrast, lesbar } from '../../gemeinsam/farbe.ts';
import { farbe as farbwert } from '../../gemeinsam/pruefen.ts';
import { FORMATE, type FormatSchluessel, istFormat } from './formate.ts';
import {
  type Bild,
  type Layout,
  type Logoplatz,
  type Vorlage,
  ZEILEN,
  type Zeile,
} from './vorlage.ts';

// A catalogue of designs whose colours are roles, and what turns an entry into a template.

type Rolle = 'bg' | 'fg' | 'accent' | 'deko' | 'zwei' | 'drei' | 'band' | 'bandText' | 'flaeche';
type Rollen = Partial<Record<Rolle, string>>;

/** The parts of a layout that may name the role of the ground under them. */
interface MitGrund {
  grund?: string;
}

export interface KatalogEintrag {
  id: string;
  name: string;
  anlass?: string;
  anlassName?: string;
  stil?: string;
  fotos?: number;
  kind: Vorlage['kind'];
  format: FormatSchluessel;
  shots?: number;
  rounded?: boolean;
  farben: Rollen & { bg: string; fg: string; accent: string };
  /** The ground that each line stands on, in designs without artwork. */
  textGrund?: Partial<Record<Zeile, string>>;
  title: string;
  line1: string;
  line2: string;
  /** Colours may be roles, written "@accent". */
  layout: Layout;
  /** Artwork over the whole sheet as SVG text, with roles as colours. */
  kunst?: { z: number; svg: string }[];
  /** Where a logo may stand. */
  logo?: Logoplatz;
}

/** What the operator changed on an entry. */
export interface Anpassung {
  name?: string;
  farben?: Partial<Record<'bg' | 'fg' | 'accent' | 'deko', string>>;
  title?: string;
  line1?: string;
  line2?: string;
  logo?: { src: string; b?: number; h?: number } | null;
}

/** The colour that a "@role" stands for; any other value stays. */
const nachschlagen = (rollen: Rollen, wert: string | null | undefined): string | null =>
  wert?.startsWith('@') ? (rollen[wert.slice(1) as Rolle] ?? null) : (wert ?? null);

/** Node and every browser have it. */
declare function btoa(bytes: string): string;

/** Base64 of the text's UTF-8 bytes. */
const base64 = (text: string): string =>
  btoa(
    encodeURIComponent(text).replace(/%(..)/g, (_, hex) =>
      String.fromCharCode(Number.parseInt(hex, 16)),
    ),
  );

function kunstBilder(eintrag: KatalogEintrag, rollen: Rollen): Bild[] {
  return (eintrag.kunst ?? []).map(({ z, svg }) => {
    const farbig = svg.replace(
      /@(bandText|bg|fg|accent|deko|zwei|drei|band|flaeche)\b/g,
      (_, rolle: Rolle) => rollen[rolle] ?? eintrag.farben[rolle] ?? '#000000',
    );
    const src = `data:image/svg+xml;base64,${base64(farbig)}`;
    return { src, x: 0, y: 0, w: 1, h: 1, z, r: 0 };
  });
}

const kopie = <T>(wert: T): T => JSON.parse(JSON.stringify(wert));

/**
 * An occasion sheet as the box stores it. Nobody adjusts it first, so its free elements carry plain
 * colours and every text line stands on the paper.
 */
export function blattAufloesen(eintrag: KatalogEintrag): Vorlage {
  const { farben } = eintrag;
  const layout = kopie(eintrag.layout);
  for (const zelle of layout.cells) zelle.rahmen = nachschlagen(farben, zelle.rahmen);
  for (const zeile of Object.values(layout.texts)) {
    const farbe = nachschlagen(farben, zeile.color);
    zeile.color = farbe && lesbar(farbe, farben.bg, zeile.size);
  }
  layout.images = kunstBilder(eintrag, farben);
  if (eintrag.logo) layout.logo = eintrag.logo;
  return {
    id: eintrag.id,
    name: eintrag.name.slice(0, 60),
    kind: eintrag.kind,
    format: eintrag.format,
    rounded: false,
    bg: farben.bg,
    fg: farben.fg,
    accent: farben.accent,
    title: eintrag.title,
    line1: eintrag.line1,
    line2: eintrag.line2,
    layout,
    ...(eintrag.kind === 'strip' && { shots: eintrag.shots ?? layout.cells.length }),
  };
}

function rollenVon(eintrag: KatalogEintrag, anpassung: Anpassung): Rollen & { bg: string } {
  const rollen = { ...eintrag.farben, ...anpassung.farben };
  for (const [rolle, farbe] of Object.entries(rollen) as [Rolle, string][]) {
    if (!farbwert(farbe)) Object.assign(rollen, { [rolle]: eintrag.farben[rolle] });
  }
  // Bands and tinted surfaces follow the colours that the operator chose.
  if (rollen.band) {
    rollen.band = rollen.accent;
    const weiss = kontrast('#FFFFFF', rollen.band) >= kontrast('#14110F', rollen.band);
    rollen.bandText = weiss ? '#FFFFFF' : '#14110F';
  }
  if (rollen.flaeche) rollen.flaeche = gemischt(rollen.bg, rollen.accent, 0.16);
  return rollen;
}

/**
 * The logo as large as its field allows: in the middle of a field that stands in the sheet's middle or
 * on its side, else in the lower right corner.
 */
function logoBild(
  eintrag: KatalogEintrag,
  { src, b = 1, h = 1 }: NonNullable<Anpassung['logo']>,
): Bild[] {
  const feld = eintrag.logo;
  if (!feld || !src) return [];
  const blatt = FORMATE[istFormat(eintrag.format) ? eintrag.format : 'hoch-4x6'];
  const [breite, hoehe] = [b || 1, h || 1];
  const faktor = Math.min((feld.w * blatt.b) / breite, (feld.h * blatt.h) / hoehe);
  const [w, hoch] = [(breite * faktor) / blatt.b, (hoehe * faktor) / blatt.h];
  const mittig = feld.r || Math.abs(feld.x + feld.w / 2 - 0.5) < 0.01;
  const rand = mittig ? 0.5 : 1;
  const x = feld.x + rand * (feld.w - w);
  const y = feld.y + rand * (feld.h - hoch);
  return [{ src, x, y, w, h: hoch, z: 35, r: feld.r ?? 0 }];
}

/** A design of the library with the operator's adjustments, ready to be stored. */
export function aufloesen(
  eintrag: KatalogEintrag,
  anpassung: Anpassung = {},
): Omit<Vorlage, 'id'> & { herkunft: string } {
  const rollen = rollenVon(eintrag, anpassung);
  const layout = kopie(eintrag.layout);
  const mitKunst = Boolean(eintrag.kunst?.length);
  const texte = {
    title: anpassung.title ?? eintrag.title,
    line1: anpassung.line1 ?? eintrag.line1,
    line2: anpassung.line2 ?? eintrag.line2,
  };

  const textFaerben = (element: MitGrund & { size: number; color?: string | null }) => {
    const farbe = nachschlagen(rollen, element.color);
    element.color = farbe;
    if (!mitKunst) return;
    const grund = element.grund && rollen[element.grund as Rolle];
    delete element.grund;
    if (farbe) element.color = lesbar(farbe, grund || rollen.bg, element.size, Boolean(grund));
  };
  for (const zelle of layout.cells) zelle.rahmen = nachschlagen(rollen, zelle.rahmen);
  for (const zeile of Object.values(layout.texts)) textFaerben(zeile);
  for (const element of layout.extras) {
    if (element.art === 'form') {
      element.fill = nachschlagen(rollen, element.fill);
      element.stroke = nachschlagen(rollen, element.stroke);
    } else if (element.art === 'text') {
      textFaerben(element);
      // Beside artwork a line is a free text, so that it keeps to its width.
      const zeile = ZEILEN.find((z) => element.inhalt === eintrag[z]);
      if (zeile) element.inhalt = texte[zeile];
    } else element.color = nachschlagen(rollen, element.color);
  }
  layout.images = [
    ...kunstBilder(eintrag, rollen),
    ...(anpassung.logo ? logoBild(eintrag, anpassung.logo) : []),
  ];
  return {
    name: (anpassung.name || eintrag.name).slice(0, 60),
    kind: eintrag.kind,
    format: eintrag.format,
    rounded: eintrag.rounded === true,
    bg: rollen.bg,
    fg: rollen.fg!,
    accent: rollen.accent!,
    ...texte,
    layout,
    herkunft: eintrag.id,
    ...(eintrag.kind === 'strip' && { shots: eintrag.shots ?? layout.cells.length }),
  };
}
