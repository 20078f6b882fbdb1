/** The costumes' pieces as pictures, each drawn once for the life of the page. */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { type Kasten, KOSTUEME, type Kostuem, PLAETZE } from '../gemeinsam/kostueme.ts';
import type { Handteil, Teil } from './teil.ts';
import { HAND, TEILE } from './teile/teile.ts';

const PX_JE_EINHEIT = 1.4;

export interface Rasterteil {
  box: Kasten;
  anker?: Teil['anker'];
  offen?: boolean;
  schrift?: boolean;
  aufrecht?: boolean;
  /** Empty until it is loaded, and for good when that fails. */
  bild: HTMLCanvasElement | null;
  geladen: Promise<void>;
}

export interface EigenesBild {
  id: string;
  name?: string;
  url: string;
  platz?: string;
}

/** Name of a hand item among the pieces. */
export const handteil = (id: string): string => `hand:${id}`;

/** The largest place of a picture in a box, in its own shape and centred. */
function eingepasst([x, y, b, h]: Kasten, breite: number, hoehe: number): Kasten {
  const mass = Math.min(b / breite, h / hoehe);
  const [nb, nh] = [breite * mass, hoehe * mass];
  return [x + (b - nb) / 2, y + (h - nh) / 2, nb, nh];
}

function svgAdresse({ box, svg }: Teil | Handteil): string {
  const [breite, hoehe] = [box[2], box[3]].map((m) => Math.round(m * PX_JE_EINHEIT));
  const dokument = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(' ')}" width="${breite}" height="${hoehe}">${svg}</svg>`;
  return `data:image/svg+xml;charset=utf-8,${encodeURIComponent(dokument)}`;
}

const vorrat = new Map<string, Rasterteil>();
let eigene = new Map<string, Required<EigenesBild>>();
let fassung = 0;

/** Changes whenever another piece can be drawn. */
export const rasterFassung = (): number => fassung;

async function laden(teil: Rasterteil, adresse: string, einpassen: boolean): Promise<void> {
  const bild = new Image();
  bild.src = adresse;
  try {
    await bild.decode();
  } catch {
    return;
  }
  const [breite, hoehe] = [bild.naturalWidth, bild.naturalHeight];
  const [flaeche, stift] = leinwand(
    breite || teil.box[2] * PX_JE_EINHEIT,
    hoehe || teil.box[3] * PX_JE_EINHEIT,
  );
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  if (einpassen) teil.box = eingepasst(teil.box, flaeche.width, flaeche.height);
  teil.bild = flaeche;
  fassung += 1;
}

/** A piece by its id; it is drawn when it is first asked for. */
export function rasterteil(id: string): Rasterteil | undefined {
  const bekannt = vorrat.get(id);
  if (bekannt) return bekannt;
  const bild = eigene.get(id);
  const [gruppe, item = ''] = id.split(':');
  const vorlage: Teil | Handteil | undefined =
    gruppe === 'hand' && item ? eintrag(HAND, item) : eintrag(TEILE, id);
  if (!bild && !vorlage) return undefined;
  const teil = {
    ...vorlage,
    // Operators bring their logo.
    ...(bild && { schrift: true }),
    box: bild ? eigenerPlatz(bild.platz) : vorlage!.box,
    bild: null,
  } as unknown as Rasterteil;
  teil.geladen = laden(teil, bild?.url ?? svgAdresse(vorlage!), !!bild);
  vorrat.set(id, teil);
  return teil;
}

const eigenerPlatz = (platz: string): Kasten => (eintrag(PLAETZE, platz) ?? PLAETZE.kopf!).box;

/** The operator's pictures; each is a costume of one piece. */
export function eigeneSetzen(liste: readonly EigenesBild[] | undefined): void {
  eigene = new Map();
  for (const { id, url, name, platz } of liste ?? []) {
    if (!id || !url) continue;
    eigene.set(id, { id, url, name: name || 'Eigenes Bild', platz: platz ?? 'kopf' });
    vorrat.delete(id);
  }
}

const eigenerName = (id: string): string | undefined => eigene.get(id)?.name;

export const kostuem = (id: string): Kostuem | undefined =>
  eintrag(KOSTUEME, id) ?? (eigene.has(id) ? { name: eigenerName(id)!, teile: [id] } : undefined);
