import { eintrag as ausTabelle } from '../gemeinsam/nachschlagen.ts';
import { istSatz, jaNein, type Pruefung, type Satz, text, zahl } from '../gemeinsam/pruefen.ts';
import { type Zeilentyp, ZIELE } from './gemeinsam/bereiche.ts';
import { lesen } from './gemeinsam/felder.ts';
import { GEHEIM, VERDECKT } from './gemeinsam/geheime-zeilen.ts';
import type { Umweg } from './gemeinsam/ziele.ts';

/**
 * Sets the value at a dotted path and makes the records on the way. Inner records are replaced by
 * changed copies, so whoever still holds the old ones can go back to them.
 */
export function schreiben(objekt: object, pfad: string, wert: unknown): void {
  const [name = '', ...rest] = pfad.split('.');
  const ziel = objekt as Satz;
  if (rest.length === 0) {
    ziel[name] = wert;
    return;
  }
  const innen = lesen(objekt, name);
  const kopie = Array.isArray(innen) ? [...innen] : istSatz(innen) ? { ...innen } : {};
  schreiben(kopie, rest.join('.'), wert);
  ziel[name] = kopie;
}

const eintragVon = (zeile: string): Umweg | { tex: string } | undefined => {
  const gefunden = ausTabelle(ZIELE, zeile);
  return typeof gefunden === 'string' ? { pfad: gefunden, hin: (wert) => wert } : gefunden;
};

/** What the settings hold for a row. */
function stand(settings: object, eintrag: Umweg | { tex: string }): unknown {
  if (!('tex' in eintrag)) return lesen(settings, eintrag.pfad);
  const texte = lesen(settings, 'texte');
  return istSatz(texte) ? ausTabelle(texte, eintrag.tex) : undefined;
}

/** What the screen shows of it. */
function anzeige(settings: object, zeile: string, eintrag: Umweg | { tex: string }): unknown {
  const wert = stand(settings, eintrag);
  if ('tex' in eintrag || !eintrag.her) return wert;
  const spec = lesen(settings, 'spec');
  return eintrag.her(wert, istSatz(spec) ? ausTabelle(spec, zeile) : undefined);
}

/** As long as the longest text that a row leads to. */
const kurzerText = text(600);
const ganzeZahl = zahl(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY, 1);

/** What is taken from a row of each type. A button holds no value. */
export const ANNEHMEN: Readonly<Record<Zeilentyp, Pruefung<unknown>>> = {
  tg: jaNein,
  tx: kurzerText,
  sel: kurzerText,
  inf: kurzerText,
  num: ganzeZahl,
  rng: ganzeZahl,
  act: () => undefined,
};

/** As much of a value as the screen sends back of it. */
const gestutzt = (wert: unknown) => kurzerText(wert) ?? ganzeZahl(wert) ?? wert;

/** Carries the value of a row to its place in the settings; answers whether it was taken. */
export function nachSettings(
  zeile: string,
  wert: unknown,
  settings: object,
  setzen: (pfad: string, wert: unknown) => boolean,
): boolean {
  const eintrag = eintragVon(zeile);
  if (!eintrag) return false;
  // The screen knows only a cut or rounded part of some values: sent back as it was shown, it must
  // not replace the whole. An empty field over nothing is no change either.
  if ((gestutzt(anzeige(settings, zeile, eintrag)) ?? '') === wert) return true;
  if ('tex' in eintrag) {
    const texte = lesen(settings, 'texte');
    return setzen('texte', { ...(istSatz(texte) && texte), [eintrag.tex]: String(wert ?? '') });
  }
  const neu = eintrag.hin(wert, stand(settings, eintrag));
  return neu === undefined || setzen(eintrag.pfad, neu);
}

/** The screen's values of these rows, as far as the settings hold them. */
export function ausSettings(settings: object, zeilen: readonly { id: string }[]): Satz {
  const werte: Satz = {};
  for (const { id } of zeilen) {
    const eintrag = eintragVon(id);
    if (!eintrag || stand(settings, eintrag) === undefined) continue;
    const wert = anzeige(settings, id, eintrag);
    werte[id] = GEHEIM.includes(id) ? (wert ? VERDECKT : '') : wert;
  }
  return werte;
}

/** Rows with a value that lead nowhere. */
export const unverdrahtet = (zeilen: readonly { id: string; typ: Zeilentyp }[]): string[] =>
  zeilen
    .filter(({ id, typ }) => typ !== 'act' && typ !== 'inf' && !eintragVon(id))
    .map(({ id }) => id);

/** What the screen remembers of a block is out of date once the block was changed elsewhere. */
export function vergessen(spec: Satz, block: string): Satz {
  const bleibt = (zeile: string) => {
    const eintrag = eintragVon(zeile);
    if (!eintrag) return true;
    return 'tex' in eintrag ? block !== 'texte' : eintrag.pfad.split('.')[0] !== block;
  };
  return Object.fromEntries(Object.entries(spec).filter(([zeile]) => bleibt(zeile)));
}
