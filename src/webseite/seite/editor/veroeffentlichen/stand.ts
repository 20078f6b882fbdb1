/** Where the website can be opened: on the web platform and in the Wi-Fi of the box. */
import { antwortfolge } from '../../../../seite/antwortfolge.ts';
import { netzadresse } from '../../../../seite/netzadresse.ts';
import type { OnlineAntwort } from '../../../gemeinsam/online.ts';
import { imKonto } from '../../konto.ts';
import { anfragen } from '../dienst.ts';
import type { Editor, Lage } from '../editor.ts';

export const ONLINE = '/api/webseite/online';
const FRIST_MS = 20_000;

export const UNGEFRAGT = 'Der Stand ließ sich nicht abfragen.';

const UNBEKANNT: OnlineAntwort = {
  an: false,
  name: '',
  adresse: '',
  vorschlag: '',
  verbunden: false,
  zuletzt: null,
  fehler: '',
  angenommen: 0,
  offen: 0,
  zentrale: '',
};

/** The public address; empty while nobody can open it. */
export const webadresse = ({ online }: Lage): string => (online?.an && online.adresse) || '';

export const boxadresse = ({ box = location.origin }: Lage): string => `${box}/seite.html`;

export const ohneSchema = (adresse: string): string => adresse.replace(/^https?:\/\//, '');

const neueFrage = antwortfolge();

/** Takes over what the server says of it; the account tells only what has changed. */
export function onlineSetzen(
  editor: Editor,
  neu: Partial<OnlineAntwort>,
  zaehlt = neueFrage(),
): void {
  // What was asked before would take a switch back.
  if (!zaehlt()) return;
  const { lage } = editor;
  lage.online = { ...UNBEKANNT, ...lage.online, ...neu };
  if (imKonto) editor.adresse = webadresse(lage) || '/seite.html';
  editor.zeichnen();
}

export async function onlineLaden(editor: Editor): Promise<void> {
  const zaehlt = neueFrage();
  const stand = await anfragen<OnlineAntwort>(ONLINE, 'GET', undefined, { frist: FRIST_MS }).catch(
    () => ({ fehler: UNGEFRAGT }),
  );
  onlineSetzen(editor, stand, zaehlt);
}

/** Asked anew each time: at the next party, the box is in another Wi-Fi. */
export async function boxSuchen({ lage, zeichnen }: Editor): Promise<void> {
  if (imKonto) return;
  lage.box = await netzadresse();
  zeichnen();
}
