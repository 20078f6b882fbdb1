/*
 * Draws the card for the guest menu's profiles and, below it, the voice settings. The profiles are
 * one list in the shared draft `geraet`: the editor reads it at each drawing, and each change puts
 * a whole new list in its place. Nothing goes to the box until the card's button is pressed, which
 * first drops the profiles without a name.
 */
import { html } from 'lit-html';
import { FARBFILTER_NAMEN, MODUS_NAMEN } from '../../../booth/gemeinsam/arten.ts';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { leer } from '../../../cockpit/seite/flaechen.ts';
import { toastWarnung } from '../../../seite/public/icons.ts';
import type { Profil } from '../../gemeinsam/vorgaben.ts';
import { ALLES, type Karte } from './karte.ts';
import { geraet, nurGewaehltes } from './konsole.ts';
import { stimmfeld, stimmprobe } from './stimmen.ts';
import { vorlagen } from './vorlagenbestand.ts';

/**
 * Checked only when a profile is added; a longer list that is already stored is still shown in
 * full.
 */
const HOECHSTENS = 8;
/**
 * The part before the dot is what the save button matches, so this place has to stay below
 * `profile`.
 */
const ORT = 'profile.liste';

const liste = () => geraet.wert(ORT) as readonly Profil[];
const setzen = (neu: readonly Profil[]) => geraet.setzen(ORT, neu);

/**
 * Built anew for each profile because the last choice depends on it: until the templates are
 * known, only the one already chosen is on offer. An empty answer counts as known and leaves just
 * the default.
 */
const felder = ({ vorlage }: Profil): readonly (readonly [keyof Profil, Feld])[] => [
  ['emoji', { art: 'text', titel: 'Symbol', laenge: 4, beispiel: '📸' }],
  ['name', { art: 'text', titel: 'Name', laenge: 40, beispiel: 'z. B. Pärchenfoto' }],
  ['text', { art: 'text', titel: 'Untertitel', laenge: 60, beispiel: 'Untertitel' }],
  [
    'modus',
    {
      art: 'wahl',
      titel: 'Aufnahme',
      optionen: Object.entries(MODUS_NAMEN),
    },
  ],
  [
    'filter',
    {
      art: 'wahl',
      titel: 'Filter',
      optionen: [
        ['', 'Filter: wie eingestellt'],
        ...FARBFILTER_NAMEN.map((name) => [name, name] as const),
      ],
    },
  ],
  [
    'vorlage',
    {
      art: 'wahl',
      titel: 'Vorlage',
      liste: true,
      optionen: [
        ['', 'Vorlage: wie eingestellt'],
        ...(vorlagen.da?.templates.map(({ id, name }) => [id, name] as const) ??
          nurGewaehltes(vorlage)),
      ],
    },
  ],
];

function editor() {
  const alle = liste();
  if (alle.length === 0) {
    return leer('Noch keine Profile', 'Das gewohnte Modus-Menü bleibt aktiv.');
  }
  // Profiles are told apart by being the same object, not by `id` or name. The handlers hold the
  // list as it was drawn, so a redraw has to come between two changes, or the second would undo
  // the first.
  return alle.map(
    (profil, i) => html`<div class="profil" role="group" aria-label="Profil ${i + 1}">
      ${felder(profil).map(([name, was]) =>
        feld(was, profil[name], (neu) =>
          setzen(alle.map((p) => (p === profil ? { ...profil, [name]: neu } : p))),
        ),
      )}
      <button type="button" class="knopf knopf--still" @click=${() => setzen(alle.filter((p) => p !== profil))}>✕ Entfernen</button>
    </div>`,
  );
}

function ergaenzen() {
  if (liste().length >= HOECHSTENS) {
    toastWarnung('Mehr als acht Wege überfordern jeden Gast');
    return;
  }
  const id = `pr${Date.now().toString(36)}`;
  const neu = { id, emoji: '', name: 'Neues Profil', text: '', modus: 'photo' };
  // Empty `filter` and `vorlage` match the choices that keep what is set elsewhere. The list is
  // copied, not pushed to, so the draft gets a new value.
  setzen([...liste(), { ...neu, filter: '', vorlage: '' }]);
}

/** A guest cannot choose what has no name. */
function namenloseWeglassen() {
  // A name of blanks counts as none: of "A", " " and "B" two remain, and the list is set. If all
  // have names, it is left alone. The save button runs this before it looks up what is open, so
  // the removal is sent along.
  const benannte = liste().filter(({ name }) => name.trim() !== '');
  if (benannte.length < liste().length) setzen(benannte);
}

export const PROFILE: Karte = {
  titel: 'Profile (Gästemenü)',
  teile: [
    {
      felder: [einstellungsfeld('profile.enabled', 'Profile statt Modus-Menü zeigen')],
      eigenes: () => html`${editor()}
        <button type="button" class="knopf knopf--umriss" @click=${ergaenzen}>+ Profil</button>`,
      speichern: {
        text: 'Profile speichern',
        gut: 'Profile gespeichert',
        was: ['profile'],
        vorher: namenloseWeglassen,
      },
    },
    {
      titel: 'Sprache',
      // A function, because the voices on offer can change after the page has loaded.
      felder: () => [
        einstellungsfeld('voice.enabled', 'Sprach-Assistent (Box spricht Countdown & „Cheese!“)'),
        stimmfeld(),
        einstellungsfeld('sprachausloeser.enabled', 'Sprachauslöser („Cheese!“ rufen löst aus)'),
      ],
      eigenes: stimmprobe,
      speichern: ALLES,
    },
  ],
};
