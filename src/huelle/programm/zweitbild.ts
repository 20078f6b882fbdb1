/*
 * Compares, on a timer and whenever the displays change, the display that should carry the second
 * screen's page with the one that carries it now. A matching live window stays; otherwise the old
 * one is destroyed before a new one opens, so a changed setting, an unplugged display and a moved
 * main window all take the same path. `offen` is the shared record of window and display; the
 * window's close callback clears it, which lets the next round open a replacement.
 */
import { type Huelle, seite } from './huelle.ts';
import type { Bildschirm, Fenster } from './laufzeit.ts';

const TAKT_MS = 3000;
const NEU_LADEN_MS = 1500;

/**
 * Puts the second screen's page on the display that doesn't show the main window, whenever there is
 * one and the setting asks for it. Nobody has to drag a window at a party.
 */
export function zweitbild(huelle: Huelle) {
  const { laufzeit, ablage } = huelle;
  let offen: { fenster: Fenster; schirm: number } | null = null;
  let uhr: NodeJS.Timeout | undefined;

  // Without a living main window, or when its position can't be read, the first display counts as
  // the main one.
  function hauptschirm(): Bildschirm {
    const schirme = laufzeit.bildschirme();
    const { hauptfenster } = huelle;
    try {
      if (hauptfenster && !hauptfenster.weg) return schirme.zu(hauptfenster.lage());
    } catch {}
    return schirme.erster;
  }

  /** With a single display the window would lie over the booth. */
  function zielBildschirm(): Bildschirm | undefined {
    try {
      if (!ablage.zweitmonitorAn()) return undefined;
      const { alle } = laufzeit.bildschirme();
      if (alle.length < 2) return undefined;
      const { id } = hauptschirm();
      return alle.find((schirm) => schirm.id !== id);
    } catch {
      return undefined;
    }
  }

  function schliessen() {
    const fenster = offen?.fenster;
    offen = null;
    if (fenster && !fenster.weg) fenster.zerstoeren();
  }

  function oeffnen({ id, bounds }: Bildschirm) {
    const adresse = seite(huelle, '/zweitbild');
    const eigene = seite(huelle, '/');
    const neuLaden = () =>
      setTimeout(() => {
        if (!fenster.weg) fenster.laden(adresse);
      }, NEU_LADEN_MS);
    const fenster = laufzeit.fensterOeffnen(
      {
        name: 'zweitbild',
        titel: 'Velmaris',
        groesse: bounds,
        hintergrund: '#0b0b0d',
        beiwerk: true,
      },
      {
        adresse,
        // Clears only its own record: a late call from a replaced window must not wipe out its
        // successor's.
        geschlossen() {
          if (offen?.fenster === fenster) offen = null;
        },
        seiteWeg: neuLaden,
        ladefehler: neuLaden,
        neuesFenster: () => false,
        darfHin: (ziel) => ziel.startsWith(eigene),
        darfVerwerfen: () => true,
      },
    );
    offen = { fenster, schirm: id };
  }

  function abgleichen() {
    const ziel = zielBildschirm();
    // Without a target, `ziel?.id` is undefined and equals no display number, so an open window
    // gets closed.
    if (offen && !offen.fenster.weg && offen.schirm === ziel?.id) return;
    schliessen();
    if (ziel) oeffnen(ziel);
  }

  return {
    starten() {
      abgleichen();
      laufzeit.beiBildschirmwechsel(abgleichen);
      uhr = setInterval(abgleichen, TAKT_MS);
    },
    beenden() {
      clearInterval(uhr);
      schliessen();
    },
  };
}
