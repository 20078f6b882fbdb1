/*
 * Turns a stored camera into the summary for the operator: the list of shots is dropped, and
 * counts and times worked out from it take its place.
 */
import { istEntwickelt, nachreichenBis, sichtbareVon, uebrigVon, wartet } from './film.ts';
import type { Kameraansicht } from './gemeinsam/kamera.ts';
import type { Einwegkamera, Schuss } from './regeln.ts';

/** A camera as the operator sees it: counted, without its single shots. */
export function kameraansicht(kamera: Einwegkamera): Kameraansicht {
  const { bilder, ...angaben } = kamera;
  const zahl = (passt: (schuss: Schuss) => boolean) => bilder.filter(passt).length;
  const videos = zahl(({ art }) => art === 'video');
  // Only a shared film has one common remainder. Otherwise this is null, and `voll`, which asks
  // for exactly 0, stays false.
  const uebrig = kamera.modus === 'gemeinsam' ? uebrigVon(kamera, '') : null;
  const bis = nachreichenBis(kamera);
  return {
    ...angaben,
    zahl: bilder.length,
    fotos: bilder.length - videos,
    videos,
    wartend: zahl((schuss) => wartet(kamera, schuss)),
    ausgeblendet: zahl(({ s }) => s === 'weg'),
    gaesteZahl: Object.keys(kamera.gaeste).length,
    sichtbar: sichtbareVon(kamera).length,
    istEntwickelt: istEntwickelt(kamera),
    voll: uebrig === 0,
    uebrig,
    letzte: bilder.reduce<number | null>((neueste, { t }) => Math.max(neueste ?? t, t), null),
    nachreichenBis: bis ? new Date(bis).toISOString() : null,
  };
}
