/** Makes public what stands in the editor, and says of it only what the server has confirmed. */
import { html } from 'lit-html';
import type { Speicherantwort } from '../../../../einstellungen/gemeinsam/antworten.ts';
import { PLATTFORM } from '../../../../gemeinsam/konfiguration.ts';
import { Abgelehnt, grundOder, grundVon } from '../../../../seite/netz.ts';
import type { Webseitenbuendel } from '../../../gemeinsam/buendel.ts';
import type { Kontoauftrag } from '../../../gemeinsam/konto.ts';
import type { OnlineAntwort } from '../../../gemeinsam/online.ts';
import { eigeneWerte } from '../../../gemeinsam/palette.ts';
import { vollstaendig } from '../../../gemeinsam/vorgabe.ts';
import { imKonto } from '../../konto.ts';
import { anfragen } from '../dienst.ts';
import type { Anbauer, Lage } from '../editor.ts';
import { KNOPF_SICHTBAR } from '../gestaltung.ts';
import { auftragVerfolgen } from './auftrag.ts';
import { UEBERTRAGEN_MS } from './online.ts';
import { ONLINE, onlineLaden, onlineSetzen } from './stand.ts';

const FRIST_MS = 20_000;
const WEITER = ' Die Box versucht es weiter.';

type Seite = Pick<Lage, 'webseite' | 'betrieb'>;

/**
 * A comparable form of a state: equal strings mean equal content. vollstaendig() is applied to
 * both sides, and from the business only name and place count.
 */
const text = ({ betrieb, webseite }: Seite) =>
  JSON.stringify([vollstaendig(webseite), betrieb.name, betrieb.ort]);
/**
 * Brackets go before the cut, so the length counts what remains: "<b>Party</b>" with a limit of 6
 * becomes "bParty".
 */
const ohneKlammern = (wert: string, laenge: number) => wert.replace(/[<>]/g, '').slice(0, laenge);

/** Whether the server holds what was sent to it, but for what it cleans away. */
function bestaetigt(gesendet: Seite, { betrieb, webseite }: Seite): boolean {
  const { layout, stil, texte } = gesendet.webseite;
  const { name } = gesendet.betrieb;
  // Compares layout, style, title and business name, not the whole state. A title of 95 characters
  // still counts as confirmed if the server returns its first 90. The name may come back as sent,
  // or cleaned and cut to 60.
  return (
    webseite.layout === layout &&
    webseite.stil === stil &&
    webseite.texte.titel.trim() === ohneKlammern(texte.titel, 90).trim() &&
    // Without a name, the business goes by that of the brand.
    [betrieb.name, ''].some((da) => da === name || da === ohneKlammern(name, 60).trim())
  );
}

/** Answers what the box holds afterwards. */
async function speichern({ betrieb, webseite }: Seite): Promise<Seite> {
  // Two outcomes are kept apart: the answer to the saving, and the error if none arrived. Reading
  // back afterwards decides between them.
  let verloren: unknown;
  let gespeichert: Seite | undefined;
  try {
    const { settings } = await anfragen<Speicherantwort>(
      '/api/settings',
      'PUT',
      { webseite, vermietung: betrieb },
      { frist: FRIST_MS },
    );
    // What was just sent is there.
    const { name, ort } = settings.vermietung!;
    gespeichert = { webseite: settings.webseite!, betrieb: { name, ort } };
  } catch (fehler) {
    // A refusal is a clear answer, so it goes straight to the caller. Other errors leave open
    // whether the data arrived, and only reading back can tell.
    if (fehler instanceof Abgelehnt) throw fehler;
    verloren = fehler;
  }
  // A failed reading is no failure of the saving: it gives undefined, and the answer to the PUT is
  // used instead.
  const jetzt = await anfragen<Webseitenbuendel>('/api/webseite', 'GET', undefined, {
    frist: FRIST_MS,
  }).catch(() => undefined);
  // What was read back wins over the answer to the PUT. If the PUT's answer was lost, the reading
  // must equal what was sent; if both requests failed, `da` is missing and the first error is
  // thrown.
  const da = jetzt?.webseite ? { webseite: jetzt.webseite, betrieb: jetzt.betrieb } : gespeichert;
  // Only the answer may have been lost on the way.
  if (!da || (verloren && text(da) !== text({ betrieb, webseite }))) throw verloren;
  return da;
}

export const veroeffentlichen: Anbauer = (editor) => {
  const { lage } = editor;
  // Covers the whole way including the transfer to the platform, so the button stays locked until
  // that has ended too.
  let laeuft = false;
  // Numbers the orders sent from the account, so that only the newest one is followed.
  let mal = 0;

  /** The card asks anew how things stand. */
  const imInternet = () => editor.oeffnen('kOnline');

  /** Whoever has gone on writing meanwhile must not take that for published too. */
  const gelungen = (text: string, knopf?: Parameters<typeof editor.melden>[2]) =>
    editor.melden(
      editor.istLive ? text : `${text} Was du seitdem geändert hast, steht noch im Entwurf.`,
      'gut',
      knopf,
    );

  // Runs after the box has saved. Errors are caught here and reported as a missing transfer; if
  // they reached senden(), it would claim that nothing was saved.
  async function uebertragen({ name }: OnlineAntwort): Promise<void> {
    gelungen(`Gespeichert. Die Seite zeigt es ab sofort. Wird auf ${PLATTFORM} übertragen …`);
    try {
      const umstaende = { frist: UEBERTRAGEN_MS };
      onlineSetzen(editor, await anfragen(ONLINE, 'POST', { name, an: true }, umstaende));
      gelungen(`Gespeichert und auf ${PLATTFORM} übertragen.`);
    } catch (fehler) {
      await onlineLaden(editor);
      // The sentence about trying again may already be in the server's reason, so it is taken out
      // and added once at the end. A missing full stop is added: "Kein Netz" becomes "Kein Netz."
      const grund = grundVon(fehler).replace(WEITER, '').replace(/[^.]$/, '$&.');
      editor.melden(
        `Gespeichert. Auf ${PLATTFORM} kam es noch nicht an: ${grund}${WEITER}`,
        'schlecht',
        { text: 'Nachsehen', tun: imInternet },
      );
    }
  }

  async function aufDerBox(seite: Seite): Promise<void> {
    const da = await speichern(seite);
    // Takes over what the server holds, not what was sent. It must come before the messages,
    // because gelungen() asks `istLive`, which compares with this state.
    editor.veroeffentlicht(da.webseite, da.betrieb);
    if (!bestaetigt(seite, da)) {
      return editor.melden(
        'Gespeichert, aber der Server meldet einen anderen Stand. Bitte die Seite neu laden.',
        'schlecht',
      );
    }
    gelungen(
      'Gespeichert. Die Seite zeigt es ab sofort.',
      lage.online?.an ? undefined : { text: 'Ins Internet bringen', tun: imInternet },
    );
    // Another device may have switched it off since, and that must stay so.
    await onlineLaden(editor);
    if (lage.online?.an && lage.online.name) await uebertragen(lage.online);
  }

  // The account only passes an order on to the box, so there is nothing to read back yet: the sent
  // state itself is taken as the published one.
  async function ausDemKonto({ betrieb, webseite }: Seite): Promise<void> {
    const { bildAdressen } = lage;
    const { auftrag } = await anfragen<Kontoauftrag>(
      '/api/webseite',
      'POST',
      { webseite, betrieb, bildAdressen },
      { frist: FRIST_MS },
    );
    editor.veroeffentlicht(webseite, betrieb);
    editor.melden(
      `An deine Box geschickt. Sie übernimmt es beim nächsten Abgleich, danach steht es auf ${PLATTFORM}.`,
      'gut',
    );
    // The callback compares this number with the current count. After a second order `mal` is 2,
    // so the check for order 1 turns false.
    const dieses = ++mal;
    if (auftrag) auftragVerfolgen(editor, auftrag, () => dieses === mal);
  }

  async function senden(): Promise<void> {
    const { eigen, stil } = lage.webseite;
    // Only a style of one's own can have such colours. Checked before the draft is halted, so
    // returning here leaves nothing to resume.
    if (stil === 'eigen' && eigeneWerte(eigen).pruefung.knopfAufGrund < KNOPF_SICHTBAR) {
      editor.zumFeld('kStil');
      return editor.melden(
        'Nicht gespeichert: Die Knöpfe wären auf dem Grund kaum zu sehen. Bitte eine kräftigere Akzentfarbe wählen.',
        'schlecht',
      );
    }
    laeuft = true;
    editor.melden('Wird veröffentlicht …');
    // Brings the draft up to date and halts it; the returned function resumes it. This may replace
    // `lage.webseite`, which is why `lage` is read only afterwards.
    const entwurfSichern = await editor.entwurfAnhalten();
    // What is typed from now on belongs to the next draft.
    const { betrieb, webseite } = lage;
    // A copy, because typing goes on in `lage` while the request runs. Name and place are sent
    // without surrounding spaces.
    const seite = structuredClone({
      webseite,
      betrieb: { name: betrieb.name.trim(), ort: betrieb.ort.trim() },
    });
    try {
      await (imKonto ? ausDemKonto(seite) : aufDerBox(seite));
    } catch (fehler) {
      // Only needed on failure: after a success, editor.veroeffentlicht() has already set the
      // draft going again.
      entwurfSichern();
      const [nicht, wer] = imKonto
        ? ['Nicht veröffentlicht', 'Das Konto']
        : ['Nicht gespeichert', 'Der Server'];
      // A refusal without a reason of its own still names who refused; other errors are described
      // by grundVon().
      const grund =
        fehler instanceof Abgelehnt ? grundOder(fehler, `${wer} hat abgelehnt`) : grundVon(fehler);
      editor.melden(`${nicht}: ${grund}`, 'schlecht');
    }
    laeuft = false;
    editor.zeichnen();
  }

  return {
    // The id is also used by the card "Im Internet", whose button for saving clicks this one.
    werkzeug: () =>
      html`<button type="button" class="knopf knopf--haupt" id="speichern" aria-busy=${laeuft}
        ?disabled=${!editor.geladen || laeuft} @click=${senden}>Veröffentlichen</button>`,
  };
};
