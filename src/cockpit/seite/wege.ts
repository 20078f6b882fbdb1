/** Places where several pages send the operator. Every box has them, whatever else it shows. */
export const EVENTNAME = '/admin.html?panel=event';
export const BOXSTAND = '/admin.html?panel=home';
