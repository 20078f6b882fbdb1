/*
 * Opens a sheet for choosing the print layouts, the look of the guest screens and the name on the
 * box. Each action runs through `tun`, which carries it out, loads the box's state again and
 * redraws with a message. Opening the sheet uses the same path with a step that does nothing.
 * State and message belong to one opening of the sheet and start afresh with the next.
 */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { OPTIKNAMEN, type Optik } from '../../../gaeste/gemeinsam/optiken.ts';
import type { Boxstatus } from '../../../kern/gemeinsam/auskunft.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';
import { verwenden, werDruckt } from '../../../vorlagen/seite/verwenden.ts';
import { blatt } from './blatt.ts';
import { anBox, grund } from './box.ts';

type Art = 'single' | 'strip';

const LISTEN: readonly (readonly [Art, string])[] = [
  ['single', 'Druck-Layout Einzelfoto'],
  ['strip', 'Druck-Layout Streifen'],
];
const VORGABE = 'Velmaris';

/** How prints and guest screens look, changed from the dance floor. */
export function aussehenblatt(): void {
  let stand: (Vorlagenbestand & Boxstatus) | null = null;
  let meldung = { text: 'Wird geladen …', gut: true };

  // Both answers are needed: if one request fails, the earlier state stays, or `null` on the first
  // load, and then no controls are drawn.
  async function laden() {
    const [vorlagen, status] = await Promise.all([
      anBox<Vorlagenbestand>('/api/templates'),
      anBox<Boxstatus>('/api/status'),
    ]);
    stand = { ...vorlagen, ...status };
  }

  /** What the box says afterwards is shown, not what was wished for. */
  async function tun(schritt: () => Promise<string>) {
    // Collects failures of the step and of the loading in that order. The first is the one shown,
    // so a refusal isn't hidden by a failed reload.
    const fehler: unknown[] = [];
    const gut = await schritt().catch((f) => void fehler.push(f));
    // After a refusal too: what it names may be gone.
    await laden().catch((f) => fehler.push(f));
    meldung =
      fehler.length > 0 ? { text: grund(fehler[0]), gut: false } : { text: gut ?? '', gut: true };
    // `dieses` is assigned further down. That works because this line is reached only after an
    // `await`, when the sheet already exists.
    dieses.neu();
  }

  const speichern = (was: object, gut: string) =>
    tun(() => anBox('/api/settings', 'PUT', was).then(() => gut));

  function aktivieren(id: string) {
    // The empty choice matches no template and ends here.
    const vorlage = stand?.templates.find((v) => v.id === id);
    if (!vorlage) return;
    // Puts a 404 into words for the operator and passes on other errors unchanged; `tun` shows
    // either.
    const weg = (fehler: unknown) => {
      const fort = fehler instanceof Abgelehnt && fehler.status === 404;
      throw fort ? new Abgelehnt('Diese Vorlage gibt es nicht mehr.', 404) : fehler;
    };
    const name = vorlage.name || id;
    tun(async () => {
      const feier = await werDruckt(name, { netz: anBox, live: true });
      // With `null` nothing is put to use and the message stays empty. The redraw sets the list
      // back to the active template.
      if (feier === null) return '';
      const sofort = `„${name}" wird ab jetzt gedruckt.`;
      return (await verwenden({ id, name }, feier, sofort, anBox).catch(weg)).text;
    });
  }

  function liste({ active, templates }: Vorlagenbestand, art: Art, titel: string) {
    const passende = templates.filter(({ kind }) => kind === art);
    // An active id counts only if a template of this kind still has it; otherwise the list shows
    // the prompt to choose. `live` compares with what the list really shows, which somebody may
    // have changed since the last drawing.
    const aktive = passende.some(({ id }) => id === active?.[art]) ? active?.[art] : '';
    return html`<label class="feld"><span>${titel}</span>
      <select .value=${live(aktive ?? '')} @change=${(e: Event) => aktivieren((e.target as HTMLSelectElement).value)}>
        ${aktive ? nothing : html`<option value="" selected>Bitte wählen</option>`}
        ${passende.map(({ id, name }) => html`<option value=${id} ?selected=${id === aktive}>${name || id}</option>`)}
      </select></label>`;
  }

  function nameSpeichern(e: Event) {
    e.preventDefault();
    const brandName = String(new FormData(e.target as HTMLFormElement).get('name') ?? '').trim();
    // An emptied field is sent as an empty name, and the message then names the default.
    speichern({ brandName }, `Name „${brandName || VORGABE}" ist aktiv.`);
  }

  const regler = (da: Vorlagenbestand & Boxstatus) => html`
    ${LISTEN.map(([art, titel]) => liste(da, art, titel))}
    <fieldset class="feld">
      <legend>Optik der Gäste-Bildschirme</legend>
      <div class="wahl">${(Object.entries(OPTIKNAMEN) as [Optik, string][]).map(
        ([optik, name]) =>
          html`<button type="button" aria-pressed=${da.settings.optik === optik ? 'true' : 'false'}
            @click=${() => speichern({ optik }, `Optik ${name} ist aktiv.`)}>${name}</button>`,
      )}</div>
    </fieldset>
    <form class="feld" @submit=${nameSpeichern}>
      <label for="boxname">Name auf der Box</label>
      <input id="boxname" name="name" maxlength="40" autocomplete="off" .value=${da.settings.brandName ?? ''}>
      <button class="knopf zweit">Name übernehmen</button>
    </form>`;

  const dieses = blatt(
    'Aussehen und Druck-Layout',
    ({ zu }) => html`
      <h2>Aussehen und Druck-Layout</h2>
      <p>Gilt sofort für die Box. Läuft gerade ein Event aus der Zentrale, hat dessen Einstellung Vorrang.</p>
      ${stand ? regler(stand) : nothing}
      <p class=${meldung.gut ? 'gut' : 'schlecht'} role="status">${meldung.text}</p>
      <button type="button" class="knopf" @click=${zu}>Zurück zur Fernbedienung</button>`,
  );
  // The first load, so its failure is shown in the same way as that of a later change.
  tun(async () => '');
}
