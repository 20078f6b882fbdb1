/*
 * Registers two remote orders: 'aussehen' checks and stores changes to the look, 'aussehenLesen'
 * reports the present one. Both work on the box's `settings`, the first by way of
 * `ferneinstellungen`. Images over their limit are refused when writing; when reading they are
 * left out, and `hatLogo` and `hatLogoHell` tell that they exist nevertheless.
 */
import type { Box } from '../box.ts';
import { OPTIKEN } from '../gaeste/gemeinsam/optiken.ts';
import { alsSatz, einsVon, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { gewuenschteStufe, type MarkeBlock } from './gemeinsam/regeln.ts';

const LOGO_HOECHSTENS = 3_000_000;
/** What the account's editor gets to see: the logo, and the one for dark surfaces if it fits beside it. */
const FUER_FERN = { logo: 250_000, logoHell: 150_000, beide: 280_000 };

/**
 * Counts the characters of the data address, not bytes of the picture: base64 needs four for three
 * bytes, so 250,000 hold roughly 187,000 bytes.
 */
const bildUnter = (grenze: number, bild: unknown) =>
  typeof bild === 'string' && bild.startsWith('data:image/') && bild.length < grenze ? bild : null;

/** The account's brand editor reads how this box looks, and changes it. */
export function markeVonFern({
  fernauftraege,
  ferneinstellungen,
  marke,
  settings,
}: Pick<Box, 'fernauftraege' | 'ferneinstellungen' | 'marke' | 'settings'>) {
  fernauftraege.anmelden('aussehen', alsSatz, ({ brandName, logo, marke, optik }) => {
    if (optik !== undefined && !einsVon(...OPTIKEN)(optik)) {
      throw new Ablehnung(400, `Unbekannte Optik: ${optik}`);
    }
    if (typeof logo === 'string' && !bildUnter(LOGO_HOECHSTENS, logo)) {
      throw new Ablehnung(400, 'Logo muss ein Bild unter 3 MB sein');
    }
    // A missing field means leave as is, while `null` for the logo means remove it. Fields of a
    // wrong type that got this far are dropped without a message.
    const neu: Satz = {
      ...(optik !== undefined && { optik }),
      ...(typeof brandName === 'string' && { brandName }),
      ...((logo === null || typeof logo === 'string') && { logo }),
      ...(istSatz(marke) && { marke }),
    };
    if (Object.keys(neu).length === 0) throw new Ablehnung(400, 'Nichts zum Ändern angegeben');
    // Comes before the texts are made: they are functions and read `settings` when called, so they
    // report what holds after the change.
    ferneinstellungen.setzen(neu);
    const aenderungen = {
      optik: () => `Optik ${settings.optik}`,
      brandName: () => `Name „${settings.brandName}"`,
      logo: () => (logo === null ? 'Logo entfernt' : 'neues Logo'),
      marke: () => `Marke (Stufe ${settings.marke?.stufe || 1})`,
    };
    const gesagt = Object.entries(aenderungen).flatMap(([was, text]) => (was in neu ? text() : []));
    const felder = Object.keys(neu) as (keyof typeof aenderungen)[];
    return `Aussehen: ${gesagt.join(', ')}${ferneinstellungen.erstSpaeter(...felder)}`;
  });

  function wirksameStufe(): number {
    try {
      return marke.markeWirksam().stufe;
    } catch {
      // A failure here must not cost the caller the rest of the answer, so the lowest level is
      // reported.
      return 1;
    }
  }

  fernauftraege.anmelden('aussehenLesen', alsSatz, () => {
    const block: Partial<MarkeBlock> = settings.marke ?? {};
    const text = (feld: keyof MarkeBlock) => String(block[feld] || '');
    const logo = bildUnter(FUER_FERN.logo, settings.logo);
    // Both images share 280,000 characters. A logo of 200,000 leaves 80,000 for the light one;
    // without a logo its own limit of 150,000 applies.
    const platz = FUER_FERN.beide - (logo?.length ?? 0);
    return {
      optik: settings.optik || 'konfetti',
      brandName: settings.brandName || '',
      logo,
      hatLogo: Boolean(settings.logo),
      marke: {
        stufe: gewuenschteStufe(settings),
        absenderName: text('absenderName'),
        absenderAdresse: text('absenderAdresse'),
        antwortAn: text('antwortAn'),
        domain: text('domain'),
        druckLogo: Boolean(block.druckLogo),
        logoHell: bildUnter(Math.min(FUER_FERN.logoHell, platz), block.logoHell),
        hatLogoHell: Boolean(block.logoHell),
        hatSymbol: Boolean(block.symbol),
      },
      wirksam: wirksameStufe(),
    };
  });
}
