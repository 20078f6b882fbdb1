/** Places where several pages send the operator. Every box has them, whatever else it shows. */
export const EVENTNAME = '/admin.html?panel=event';
export const BOXSTAND = '/admin.html?panel=home';
/** The card that takes the product key. */
export const PRODUKTSCHLUESSEL = '/admin.html?panel=geraet&karte=Meldung an die Zentrale';
export const DRUCKER = '/einstellungen.html#druck';
export const KIOSK = '/einstellungen.html#system-diagnose.kiosk-konto';

/** The script behind "Problem melden"; it publishes `VLProblem`. */
export const PROBLEM = '/ui/problem.js';
