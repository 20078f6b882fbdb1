/** Menu entries of the operator that each start a whole round: mode, template and filter. */
import type { Modus, Profil } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau, element } from '../../seite/bau.ts';
import { waehlbar } from './aufnahme.ts';
import { beiwerk, symbol } from './beiwerk.ts';
import { knopf, wortlaenge } from './dom.ts';
import { filterNamens } from './filter.ts';
import { filterKnoepfe } from './filterwahl.ts';
import { startFlow } from './rundgang.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

type MitSymbol = Profil & { icon?: string };

/**
 * A missing or empty mode counts as photo, here and when the round starts.
 */
const modusVon = ({ modus }: Profil) => (modus as Modus) || 'photo';

/**
 * Rebuilds the whole row from the settings, and leaves out entries whose mode waehlbar refuses at
 * the moment. The row takes the place of the plain mode buttons only if an entry is left; with
 * none, modusRow shows again.
 */
function profileZeigen(): void {
  const { profile } = booth.SETTINGS;
  const alle: MitSymbol[] = profile?.enabled ? (profile.liste ?? []) : [];
  const liste = alle.filter((profil) => waehlbar(modusVon(profil)));
  const reihe = element('profilRow');
  reihe.hidden = liste.length === 0;
  element('modusRow').hidden = liste.length > 0;
  const namen = liste.map(({ name }) => name).join(' ');
  reihe.style.setProperty('--zeichen', String(wortlaenge(namen)));
  reihe.replaceChildren(
    ...liste.map((profil) =>
      knopf(
        'mode-btn',
        () => profilStarten(profil),
        zeichen(profil),
        bau('span', { class: 'modus-name' }, profil.name),
        ...(profil.text ? [bau('small', {}, profil.text)] : []),
      ),
    ),
  );
}

/**
 * A drawn icon wins, but only if VelmarisIcons is there and symbol() gave back something with
 * content. Otherwise the emoji is used, and without one the camera.
 */
function zeichen({ icon, emoji }: MitSymbol): HTMLElement {
  const gezeichnet = icon && beiwerk('VelmarisIcons') ? symbol(icon) : null;
  if (gezeichnet?.firstChild) return gezeichnet;
  return emoji ? bau('i', { class: 'emoji' }, emoji) : symbol('kamera');
}

/**
 * Sets everything in booth first, because startFlow() comes last and the round is to find it
 * there.
 */
function profilStarten(profil: Profil): void {
  const { vorlage, filter } = profil;
  booth.mode = modusVon(profil);
  // A template that no longer exists gives an empty rundenVorlage, so no choice from an earlier
  // round stays behind.
  const gewaehlt = booth.TEMPLATES.find((v) => v.id === vorlage);
  // For this round only; the next guest gets the box's own templates again.
  booth.rundenVorlage = gewaehlt ? { [gewaehlt.kind]: gewaehlt.id } : {};
  const gemeint = filterNamens(filter);
  // Without a known filter, booth.filter stays as it is.
  if (gemeint) {
    booth.filter = gemeint;
    booth.filterVomGast = true;
    filterKnoepfe();
  }
  startFlow();
}

anStation('einstellungen', profileZeigen);
// A camera may have been plugged in or pulled out since the last guest.
anStation('schirm', (id) => {
  if (id === 'startScreen') profileZeigen();
});
