import { schalterzeile, wahl } from '../../cockpit/public/ui/konsole.ts';
import { bau } from '../../seite/bau.ts';
import { grundVon, senden } from '../../seite/netz.ts';
import { KONTAKT_HOECHSTENS, type Supportauskunft, TEXT_HOECHSTENS } from '../gemeinsam/meldung.ts';
import { verkleinert } from './bildschirmfoto.ts';
import { hilfeartikel, passende } from './hilfe.ts';

interface Antwort {
  wartet?: boolean;
  id?: string;
  link?: string;
}

const TIPPPAUSE_MS = 300;

const link = (text: string, tun: () => void) => {
  const knopf = bau('button', { type: 'button', class: 'vlp-link' }, text);
  knopf.addEventListener('click', tun);
  return knopf;
};

function ankreuz(text: string, an = false) {
  const kasten = bau('input', { type: 'checkbox', checked: an });
  return { kasten, zeile: bau('label', { class: 'ankreuz' }, kasten, text) };
}

/** A new report, from its first word to the answer of the central service. */
export function meldeformular() {
  let kategorien: Record<string, string> = { anderes: 'Sonstiges' };
  let kategorie = 'anderes';
  let bild = '';

  const chips = bau('div');
  function kategorieWaehlen(neu: string) {
    kategorie = neu;
    const waehlen = (gewaehlt: string) => {
      kategorie = gewaehlt;
    };
    chips.replaceChildren(wahl(Object.entries(kategorien), neu, waehlen, 'Worum geht es?'));
  }

  const status = bau('p', { class: 'vlp-status', role: 'status', hidden: true });
  function melden(text: string, gut = false, mehr?: Node) {
    status.hidden = !text;
    status.classList.toggle('gut', gut);
    status.replaceChildren(text, ...(mehr ? [mehr] : []));
  }

  const text = bau('textarea', {
    rows: 4,
    maxlength: TEXT_HOECHSTENS,
    placeholder: 'Was hast du gemacht, was ist passiert, was hast du erwartet?',
  });
  const vorschlaege = bau('div', { class: 'vlp-hilfe', hidden: true });
  async function vorschlagen() {
    const treffer = passende(await hilfeartikel(), text.value);
    vorschlaege.hidden = treffer.length === 0;
    vorschlaege.replaceChildren(
      bau('b', {}, 'Vielleicht hilft das sofort:'),
      ...treffer.map(({ q, a }) => bau('details', {}, bau('summary', {}, q), bau('p', {}, a))),
    );
  }
  let uhr: ReturnType<typeof setTimeout>;
  text.addEventListener('input', () => {
    clearTimeout(uhr);
    uhr = setTimeout(vorschlagen, TIPPPAUSE_MS);
  });

  const kontakt = bau('input', {
    type: 'email',
    maxlength: KONTAKT_HOECHSTENS,
    autocomplete: 'email',
  });
  const dringend = ankreuz('Event läuft gerade');
  const protokoll = ankreuz('Fehlerprotokoll anhängen', true);

  const vorschau = bau('pre', { class: 'vlp-vorschau', tabindex: 0, hidden: true });
  async function vorschauZeigen() {
    vorschau.hidden = !vorschau.hidden;
    if (vorschau.hidden) return;
    vorschau.textContent = 'Lädt …';
    try {
      const antwort = await fetch('/api/support/vorschau', { cache: 'no-store' });
      if (!antwort.ok) throw new Error();
      vorschau.textContent = await antwort.text();
    } catch {
      vorschau.textContent = 'Vorschau nicht abrufbar.';
    }
  }

  const datei = bau('input', { type: 'file', accept: 'image/*', hidden: true });
  const bildplatz = bau('span', { class: 'vlp-bild' });
  function bildSetzen(neu: string) {
    bild = neu;
    bildplatz.replaceChildren(
      ...(bild
        ? [
            bau('img', { src: bild, alt: 'Angehängtes Bildschirmfoto' }),
            link('entfernen', () => bildSetzen('')),
          ]
        : [link('Bildschirmfoto anhängen', () => datei.click())]),
    );
  }
  async function bildNehmen(neu: File) {
    try {
      bildSetzen(await verkleinert(neu));
      melden('');
    } catch (fehler) {
      melden((fehler as Error).message);
    }
  }
  datei.addEventListener('change', () => {
    const [gewaehlt] = datei.files ?? [];
    if (gewaehlt) bildNehmen(gewaehlt);
    datei.value = '';
  });

  const schalter = bau('div');
  function schalterZeigen(an: boolean) {
    const zeile = schalterzeile(
      'Fehler automatisch melden',
      'Nur Zähler und Fehlertexte, ohne Fotos und Namen. Hilft uns, uns zu melden, bevor du anrufst.',
      an,
      async (fehlerMelden) => {
        try {
          await senden('/api/support/einstellung', 'PUT', { fehlerMelden });
          const ja = 'Fehler werden ab jetzt mit dem Puls an velmaris gemeldet.';
          melden(fehlerMelden ? ja : 'Automatisches Melden ist aus.', true);
        } catch (fehler) {
          schalterZeigen(!fehlerMelden);
          melden(`Nicht gespeichert: ${grundVon(fehler)}`);
        }
      },
    );
    schalter.replaceChildren(zeile);
  }

  const absenden = bau('button', { class: 'knopf knopf--haupt' }, 'Senden');

  function fehlt(): [feld: HTMLElement, text: string] | undefined {
    if (!text.value.trim()) return [text, 'Bitte kurz beschreiben, was passiert ist.'];
    if (kontakt.value.trim().indexOf('@') < 1) {
      return [kontakt, 'Bitte eine E-Mail-Adresse für die Antwort angeben.'];
    }
    return undefined;
  }

  async function abschicken() {
    const luecke = fehlt();
    if (luecke) {
      melden(luecke[1]);
      luecke[0].focus();
      return;
    }
    absenden.disabled = true;
    melden('Wird gesendet …');
    try {
      const antwort = await senden<Antwort>('/api/support/melden', 'POST', {
        kategorie,
        text: text.value.trim(),
        kontakt: kontakt.value.trim(),
        dringend: dringend.kasten.checked,
        protokoll: protokoll.kasten.checked,
        bild,
      });
      text.value = '';
      bildSetzen('');
      vorschlaege.hidden = true;
      angekommen(antwort);
    } catch (fehler) {
      melden(`Nicht gesendet: ${grundVon(fehler)}`);
    }
    absenden.disabled = false;
  }

  function angekommen({ wartet, id, link: href }: Antwort) {
    if (wartet) {
      const wo = 'Die Meldung liegt sicher auf der Box und geht raus, sobald sie online ist.';
      melden(`Kein Netz: ${wo}`, true);
      return;
    }
    const verlauf = bau('a', { href, target: '_blank', rel: 'noopener' }, 'Verlauf ansehen');
    melden(`Angekommen. Vorgang ${id}. Die Antwort steht unter „Meine Meldungen“. `, true, verlauf);
  }

  const feld = (name: string, eingabe: HTMLElement) =>
    bau('label', { class: 'feld' }, bau('span', {}, name), eingabe);
  const formular = bau(
    'form',
    { class: 'vlp-formular', novalidate: true },
    bau('div', { class: 'feld' }, bau('b', {}, 'Worum geht es?'), chips),
    feld('Was ist passiert?', text),
    vorschlaege,
    feld('E-Mail für die Antwort', kontakt),
    dringend.zeile,
    bau(
      'div',
      { class: 'vlp-anhang' },
      protokoll.zeile,
      link('Was wird gesendet?', vorschauZeigen),
      bildplatz,
      datei,
    ),
    vorschau,
    bau(
      'small',
      { class: 'leise' },
      'Bildschirmfoto: auch mit Strg+V einfügen. Nur die Bedienoberfläche, keine Gästefotos. Das Protokoll enthält keine Fotos, Namen oder Schlüssel.',
    ),
    bau('div', { class: 'vlp-fuss' }, schalter, status, absenden),
  );
  formular.addEventListener('submit', (e) => {
    e.preventDefault();
    abschicken();
  });
  formular.addEventListener('paste', (e) => {
    const eingefuegt = [...(e.clipboardData?.files ?? [])].find((f) => f.type.startsWith('image/'));
    if (!eingefuegt) return;
    e.preventDefault();
    bildNehmen(eingefuegt);
  });
  bildSetzen('');
  kategorieWaehlen(kategorie);

  return {
    formular,
    /** Makes it ready for another look: fields that the operator filled stay as they are. */
    vorbereiten(
      auskunft: Supportauskunft | null,
      {
        email = '',
        wunsch = '',
        vorgabe = '',
      }: { email?: string; wunsch?: string; vorgabe?: string },
    ) {
      if (auskunft) kategorien = auskunft.kategorien;
      const [erste = 'anderes'] = Object.keys(kategorien);
      const bisher = kategorie in kategorien && text.value ? kategorie : erste;
      kategorieWaehlen(wunsch in kategorien ? wunsch : bisher);
      kontakt.value ||= email;
      text.value ||= vorgabe;
      schalterZeigen(auskunft?.fehlerMelden === true);
      melden('');
    },
    fokus: () => text.focus(),
  };
}
