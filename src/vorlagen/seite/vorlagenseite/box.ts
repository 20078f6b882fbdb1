/** The tab "Auf der Box": what this box prints. */
import { html, render } from 'lit-html';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../../seite/bau.ts';
import { holen } from '../../../seite/netz.ts';
import type { Vorlage } from '../../gemeinsam/vorlage.ts';
import { type Boxbestand, boxbestand } from './bestand.ts';

interface Vorlagenbestand {
  templates: Vorlage[];
  active: Partial<Settings['active']>;
}

const karte = ({ id, name }: Vorlage) =>
  html`<div class="k-zeile">
    <div class="k-text"><b>${name}</b></div>
    <a class="knopf knopf--umriss" href="/layout-editor.html?id=${encodeURIComponent(id)}">Bearbeiten</a>
  </div>`;

/** Reads the box anew and draws the tab. What does not answer counts as empty. */
async function laden(): Promise<Boxbestand> {
  const [vorlagen, bestand] = await Promise.all([
    holen<Vorlagenbestand>('/api/templates'),
    boxbestand(true),
  ]);
  const templates = vorlagen?.templates ?? [];
  element('zahl-box').textContent = String(templates.length);
  render(templates.map(karte), element('tafel-box'));
  return bestand;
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
