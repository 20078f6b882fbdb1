/** Places where several pages send the operator. Every box has them, whatever else it shows. */
export const EVENTNAME = '/admin.html?panel=event';
export const BOXSTAND = '/admin.html?panel=home';
/** There the card "Meldung an die Zentrale" takes the product key. */
export const GERAET = '/admin.html?panel=geraet';
export const DRUCKER = '/einstellungen.html#druck';
export const KIOSK = '/einstellungen.html#system-diagnose.kiosk-konto';

/** The script behind "Problem melden"; it publishes `VLProblem`. */
export const PROBLEM = '/ui/problem.js';
