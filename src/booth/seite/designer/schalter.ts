import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import type { Einstellungsfeld } from '../../../cockpit/seite/entwurf.ts';
import { MODUS_NAMEN } from '../../gemeinsam/arten.ts';
import type { Schirmname } from '../../gemeinsam/gestaltung.ts';

/** The device's own settings that belong to a screen. */
export const EINSTELLUNGEN: Record<Schirmname, Einstellungsfeld[]> = {
  attract: [
    einstellungsfeld('intro', 'Begrüßung vor dem Start zeigen'),
    einstellungsfeld('voice.enabled', 'Ansage sprechen'),
    einstellungsfeld('textAnim.enabled', 'Animierter Satz auf dem Startbildschirm'),
    einstellungsfeld('textAnim.text', 'Text der Animation'),
  ],
  auswahl: [
    einstellungsfeld('modes.photo', `${MODUS_NAMEN.photo} anbieten`),
    einstellungsfeld('modes.strip', `${MODUS_NAMEN.strip} anbieten`),
    einstellungsfeld('modes.boomerang', `${MODUS_NAMEN.boomerang} anbieten`),
    einstellungsfeld('modes.gif', `${MODUS_NAMEN.gif} anbieten`),
    einstellungsfeld('modes.video', 'Videobox anbieten'),
    einstellungsfeld('countdown', 'Countdown (Sekunden)'),
  ],
  ergebnis: [
    einstellungsfeld('offer.print', 'Drucken anbieten'),
    einstellungsfeld('druck.limitAktiv', 'Drucklimit'),
    einstellungsfeld('druckGrenzen.proRunde', 'Abzüge je Aufnahme (0 = frei)'),
    einstellungsfeld('druckGrenzen.proEvent', 'Abzüge fürs ganze Event (0 = frei)'),
  ],
  teilen: [
    einstellungsfeld('offer.qr', 'QR-Code zum Mitnehmen'),
    einstellungsfeld('offer.gallery', 'Galerie verlinken'),
    einstellungsfeld('offer.mail', 'Per E-Mail schicken'),
    einstellungsfeld('offer.whatsapp', 'Über WhatsApp teilen'),
  ],
};
