/** Costumes as pictures for buttons. */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { warten } from '../../seite/bereit.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { GRUPPEN } from '../gemeinsam/kostueme.ts';
import { handteil, kostuem, type Rasterteil, rasterteil } from './raster.ts';
import { handHolen } from './seitenmodell.ts';

const GEDULD_SYMBOL_MS = 2000;
const GEDULD_VORLADEN_MS = 4000;
const FUELLUNG = 0.9;
/** How far each picture of a crew stands beside the one before, in heights. */
const VERSATZ = 0.62;

const teile = (ids: readonly string[]): Rasterteil[] => ids.flatMap((id) => rasterteil(id) ?? []);

/** Whether all pieces are there; whoever waits does not do so for ever. */
async function geladen(liste: readonly Rasterteil[], geduld: number): Promise<boolean> {
  await Promise.race([Promise.all(liste.map((teil) => teil.geladen)), warten(geduld)]);
  return liste.every((teil) => teil.bild);
}

/** A square with the costume as it sits on a face. */
export async function symbol(id: string, groesse: number): Promise<HTMLCanvasElement> {
  const [flaeche, stift] = leinwand(groesse, groesse);
  const { symbol: nur, teile: alle = [] } = kostuem(id) ?? {};
  const liste = teile(nur ? [nur] : alle);
  await geladen(liste, GEDULD_SYMBOL_MS);
  const da = liste.filter((teil) => teil.bild);
  if (da.length === 0) return flaeche;

  const links = Math.min(...da.map(({ box }) => box[0]));
  const oben = Math.min(...da.map(({ box }) => box[1]));
  const b = Math.max(...da.map(({ box }) => box[0] + box[2])) - links;
  const h = Math.max(...da.map(({ box }) => box[1] + box[3])) - oben;
  const mass = (groesse * FUELLUNG) / Math.max(b, h);
  stift.imageSmoothingQuality = 'high';
  stift.translate((groesse - b * mass) / 2, (groesse - h * mass) / 2);
  stift.scale(mass, mass);
  stift.translate(-links, -oben);
  for (const { bild, box } of da) stift.drawImage(bild!, ...box);
  return flaeche;
}

/** The first three roles of a crew, side by side. */
export async function gruppenSymbol(id: string, hoehe: number): Promise<HTMLCanvasElement> {
  const rollen = [...new Set(eintrag(GRUPPEN, id)?.rollen)].slice(0, 3);
  const schritt = Math.round(VERSATZ * hoehe);
  const [flaeche, stift] = leinwand(Math.max(1, schritt * (rollen.length - 1) + hoehe), hoehe);
  const bilder = await Promise.all(rollen.map((rolle) => symbol(rolle, hoehe)));
  for (const [i, bild] of bilder.entries()) stift.drawImage(bild, i * schritt, 0);
  return flaeche;
}

/** Draws all pieces of these costumes ahead, so that the first guest need not wait. */
export function vorladen(ids: readonly string[]): Promise<boolean> {
  const kostueme = ids.flatMap((id) => kostuem(id) ?? []);
  if (kostueme.some(({ hand }) => hand)) handHolen();
  const stuecke = kostueme.flatMap(({ teile, hand }) => [
    ...teile,
    ...(hand ? [handteil(hand)] : []),
  ]);
  return geladen(teile([...new Set(stuecke)]), GEDULD_VORLADEN_MS);
}
