/** Where the photo walls on televisions are directed: pace, sponsors, favourites. */
import { html, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { laedt } from '../../cockpit/seite/flaechen.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import type { Regiestand } from '../gemeinsam/antworten.ts';
import { leitung } from '../seite/leitung.ts';
import { ablauf } from '../seite/regie/ablauf.ts';
import { favoriten } from '../seite/regie/favoriten.ts';
import { sponsoren } from '../seite/regie/sponsoren.ts';
import { fotos, regie, uebernehmen } from '../seite/regie/stand.ts';

HuelleCockpit({
  titel: 'Live-Wand am Fernseher',
  beiwerk: 'Foto-Wand für jeden Fernseher, mit Favoriten und Sponsoren',
});

gesichterGanzZeigen();

const ort = element('regie');
/**
 * Read only while there is no stand yet: it decides between the loading view and the error text.
 */
let gescheitert = false;

const eintippen = ({ link }: Regiestand) => html`<section class="karte eintippen">
  <img src="/api/qr?size=360&data=${encodeURIComponent(link)}" alt="QR-Code der Adresse" width="180" height="180">
  <div>
    <h2>Am Fernseher eintippen</h2>
    <b class="adresse">${link.replace(/^https?:\/\//, '')}</b>
    <p>Im Browser des Fernsehers eingeben. Fernseher und Box müssen im selben WLAN sein. Auf dem Fernseher: Pfeil rechts = weiter, OK = Pause.</p>
    <div class="knoepfe">
      <a class="knopf knopf--umriss" href="/tv.html" target="_blank" rel="noopener">Hier ansehen</a>
      <a class="knopf knopf--still" href="/mosaic.html" target="_blank" rel="noopener">Klassische Foto-Wand</a>
    </div>
  </div>
</section>`;

regie.zeichnen = () => {
  const { stand } = regie;
  const ohne = gescheitert
    ? html`<p class="hinweis hinweis--fehler" role="alert">Box nicht erreichbar.</p>`
    : laedt();
  // Once a stand is there it wins over the error flag, so a later failed read leaves the controls
  // on the screen.
  render(
    stand
      ? html`${eintippen(stand)}<div class="spalten">${ablauf(stand)}${sponsoren(stand)}</div>${favoriten(stand)}`
      : ohne,
    ort,
  );
};
// Drawn once before anything is read, so that the loading view fills the wait.
regie.zeichnen();

leitung({
  rolle: 'wand-regie',
  async lesen() {
    try {
      // Both reads run side by side, and the new state is taken over only when both have
      // succeeded.
      const [neu] = await Promise.all([lesen<Regiestand>('/api/tv'), fotos.lesen()]);
      uebernehmen(neu);
    } catch (fehler) {
      gescheitert = true;
      regie.zeichnen();
      // The page has shown the failure by now; thrown again, it also reaches leitung, which called
      // this.
      throw fehler;
    }
  },
  hoeren: {
    photo({ photo }) {
      // Redraws only if fotos.neu reports a change, whereas a removal below redraws in any case.
      if (fotos.neu(photo)) regie.zeichnen();
    },
    remove({ name }) {
      fotos.entfernen(name);
      regie.zeichnen();
    },
  },
});
