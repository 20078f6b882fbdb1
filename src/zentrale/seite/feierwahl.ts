/** Starts one of this box's parties on another box. */
import { html } from 'lit-html';
import { feld } from '../../cockpit/seite/felder.ts';
import { fehlschlag, leer } from '../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Feierliste, GanzesProjekt } from '../../feiern/gemeinsam/antworten.ts';

/** A party as the other box takes it in; sent again, it takes the place of the first. */
async function projektVon(id: string): Promise<object> {
  const { anlass, datum, einstellungen, name, stand, vorlage, zentraleId } =
    await alsBetreiber<GanzesProjekt>(`/api/projekte/${encodeURIComponent(id)}`);
  return { id: zentraleId ?? id, name, datum, anlass, vorlage, stand, einstellungen };
}

export function feierwahl(zeichnen: () => void) {
  let feiern: Feierliste['liste'] | undefined;
  let stumm: unknown;
  let gewaehlt = '';

  async function laden() {
    stumm = undefined;
    try {
      feiern = (await alsBetreiber<Feierliste>('/api/projekte')).liste;
    } catch (grund) {
      stumm = grund;
    }
    zeichnen();
  }

  return {
    laden,
    /** The chosen party with everything that belongs to it; nothing while none is chosen. */
    gewaehlte: () => (gewaehlt ? projektVon(gewaehlt) : undefined),
    auswahl() {
      if (!feiern && stumm) return fehlschlag(stumm, laden);
      if (feiern?.length === 0) {
        const text = 'Leg sie hier an, dann kannst du sie auf jeder deiner Boxen starten.';
        return leer('Noch keine Feier', text, '/projekte.html', 'Feier anlegen');
      }
      const optionen = (feiern ?? []).map(
        ({ datum, id, name }) =>
          [id, datum ? `${name} · ${datum.split('-').reverse().join('.')}` : name] as const,
      );
      return html`${feld(
        {
          art: 'wahl',
          titel: 'Feier auf dieser Box starten',
          liste: true,
          optionen: [['', 'Feier wählen …'], ...optionen],
        },
        gewaehlt,
        (id) => {
          gewaehlt = String(id);
          zeichnen();
        },
      )}`;
    },
  };
}
