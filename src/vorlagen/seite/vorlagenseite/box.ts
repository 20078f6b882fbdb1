/** The tab "Auf der Box": what this box prints. */
import { html, render } from 'lit-html';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../../seite/bau.ts';
import { holen } from '../../../seite/netz.ts';
import type { Vorlage } from '../../gemeinsam/vorlage.ts';

/** What previews on both tabs are painted with. */
export interface Boxbestand {
  /** The newest pictures of the box, at most four. */
  fotos: string[];
  /** Empty as long as nobody has named the event. */
  event: string;
  logo: string | null;
}

interface Vorlagenbestand {
  templates: Vorlage[];
  active: Partial<Settings['active']>;
}

const WERKSNAME = 'Velmaris Event';

const karte = ({ id, name }: Vorlage) =>
  html`<div class="k-zeile">
    <div class="k-text"><b>${name}</b></div>
    <a class="knopf knopf--umriss" href="/layout-editor.html?id=${encodeURIComponent(id)}">Bearbeiten</a>
  </div>`;

/** Reads the box anew and draws the tab. What does not answer counts as empty. */
async function laden(): Promise<Boxbestand> {
  const [vorlagen, fotos, geraet] = await Promise.all([
    holen<Vorlagenbestand>('/api/templates'),
    holen<{ type: string; url: string }[]>('/api/photos'),
    einstellungen(true),
  ]);
  const templates = vorlagen?.templates ?? [];
  element('zahl-box').textContent = String(templates.length);
  render(templates.map(karte), element('tafel-box'));
  const event = geraet.eventName?.trim() ?? '';
  return {
    fotos: (fotos ?? [])
      .filter(({ type }) => type === 'image')
      .slice(0, 4)
      .map(({ url }) => url),
    event: event === WERKSNAME ? '' : event,
    logo: geraet.logo || null,
  };
}

export const VLBoxVorlagen = { laden };

declare global {
  interface Window {
    VLBoxVorlagen: typeof VLBoxVorlagen;
    VLBoxVorlagenBereit: Promise<Boxbestand>;
  }
}

window.VLBoxVorlagen = VLBoxVorlagen;
window.VLBoxVorlagenBereit = laden();
