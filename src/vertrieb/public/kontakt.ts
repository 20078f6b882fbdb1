/*
 * Runs the contact form: it keeps the chosen concern and the answers to two button questions in
 * memory, checks the fields, and posts the enquiry. The concern drives the title, the send button
 * and the date question, and later the package that is sent. A submit passes the field check, then
 * the length check, and only then goes to the server; success swaps the form for the thank-you
 * card, failure leaves it filled in.
 */
import { kennungFuer } from '../../gaeste/seite/zustellen.ts';
import { element } from '../../seite/bau.ts';
import { Abgelehnt, grundOder, grundVon, senden } from '../../seite/netz.ts';
import { NACHRICHT_HOECHSTENS } from '../../vermietung/gemeinsam/buchung.ts';
import { beiKlick, fuellen } from '../seite/schleife.ts';
import { schreiben, zeigen } from '../seite/stellen.ts';

const ANLIEGEN = [
  { label: 'Angebot anfragen', knopf: 'Anfrage senden', paket: 'Angebot' },
  { label: 'Demo ansehen', knopf: 'Demo anfragen', paket: 'Demo' },
];
const GESCHEITERT = 'Das hat gerade nicht geklappt. Bitte gleich noch einmal senden.';
const ADRESSE = /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/;

const feld = (name: string) =>
  document.querySelector<HTMLInputElement>(`[data-vl-ein="${name}"]:is(input, textarea)`)!;
/**
 * The cast also covers the textarea, which is fine as long as only members common to both elements
 * are used.
 */
const [name, firma, mail, text] = ['name', 'firma', 'mail', 'text'].map(feld) as [
  HTMLInputElement,
  HTMLInputElement,
  HTMLInputElement,
  HTMLInputElement,
];
const knopf = element<HTMLButtonElement>('senden');
let anliegen = ANLIEGEN[0]!;

function anliegenZeichnen() {
  fuellen(
    'anliegen',
    ANLIEGEN.map((eintrag) => ({
      label: eintrag.label,
      cls: eintrag === anliegen ? 'on' : '',
      an: String(eintrag === anliegen),
    })),
  );
  schreiben({ titel: anliegen.label, btnT: anliegen.knopf });
  zeigen('istDemo', anliegen.paket === 'Demo');
}

/** One answer of a question, or none when it is pressed again. */
function antworten(frage: string): () => string {
  const knoepfe = [
    ...document.querySelectorAll<HTMLElement>(`fieldset[data-vl-ein="${frage}"] button`),
  ];
  let gewaehlt: HTMLElement | undefined;
  for (const k of knoepfe) {
    k.addEventListener('click', () => {
      gewaehlt = gewaehlt === k ? undefined : k;
      for (const anderer of knoepfe) {
        anderer.classList.toggle('on', anderer === gewaehlt);
        anderer.setAttribute('aria-pressed', String(anderer === gewaehlt));
      }
    });
  }
  // Returns a reader instead of a value, so each call sees the current choice; no choice gives an
  // empty string.
  return () => gewaehlt?.textContent ?? '';
}
const boxen = antworten('boxen');
const termin = antworten('istDemo');

function pruefen(): boolean {
  const nameGut = name.value.trim().length >= 2;
  const mailGut = ADRESSE.test(mail.value.trim());
  name.setAttribute('aria-invalid', String(!nameGut));
  mail.setAttribute('aria-invalid', String(!mailGut));
  zeigen('nameErr', !nameGut);
  zeigen('mailErr', !mailGut);
  schreiben({
    mailErrText: mail.value
      ? 'Diese Adresse sieht nicht vollständig aus.'
      : 'Ohne E-Mail können wir nicht antworten.',
  });
  return nameGut && mailGut;
}

/**
 * A firm adds its own length plus ten characters: three letters and a text of 1000 make 1013,
 * which is why the textarea's maxlength is not enough.
 */
const nachricht = () => (firma.value ? `Firma: ${firma.value} — ${text.value}` : text.value).trim();

const anfrage = () => ({
  name: name.value.trim(),
  contact: mail.value.trim(),
  package: anliegen.paket,
  message: nachricht(),
  extras: [
    boxen() && `Boxen: ${boxen()}`,
    anliegen.paket === 'Demo' && termin() && `Wunschtermin: ${termin()}`,
  ].filter(Boolean),
});

function danken() {
  schreiben({
    vName: name.value.trim(),
    vMail: mail.value.trim(),
    vBoxen: boxen() || '—',
    vArt: anliegen.paket,
    dankT: 'Danke, das ist angekommen.',
    dankText: `Wir melden uns an ${mail.value.trim()}.`,
    statusT: '',
  });
  zeigen('form', false);
  zeigen('sent', true);
  // Focus comes last, since a hidden element cannot take it.
  document.querySelector<HTMLElement>('[data-vl-ein="sent"]')?.focus();
}

async function abschicken() {
  if (!pruefen()) {
    schreiben({ statusT: 'Bitte die markierten Felder prüfen.' });
    return;
  }
  const zuViel = nachricht().length - NACHRICHT_HOECHSTENS;
  if (zuViel > 0) {
    schreiben({
      statusT: `Mit der Firma ist der Text um ${zuViel} Zeichen zu lang. Bitte etwas kürzen.`,
    });
    return;
  }
  // Blocks a second submit while the request is under way.
  knopf.disabled = true;
  schreiben({ statusT: 'Wird gesendet …' });
  try {
    // Built once, so that the body and the value passed to kennungFuer come from the same object.
    const inhalt = anfrage();
    await senden('/api/inquiry', 'POST', inhalt, kennungFuer(inhalt));
    danken();
  } catch (fehler) {
    schreiben({
      statusT:
        fehler instanceof Abgelehnt
          ? grundOder(fehler, GESCHEITERT)
          : `Keine Verbindung: ${grundVon(fehler)}`,
    });
  }
  knopf.disabled = false;
}

beiKlick('anliegen', (_, n) => {
  anliegen = ANLIEGEN[n]!;
  anliegenZeichnen();
  // Drawn anew, the list gets its focus back by index.
  document.querySelectorAll<HTMLElement>('.anfrage .vl-schalter')[n]?.focus();
});
const zaehlen = () => schreiben({ zeichenT: `${text.value.length} / ${NACHRICHT_HOECHSTENS}` });
text.addEventListener('input', zaehlen);
for (const f of [name, mail]) f.addEventListener('blur', pruefen);
document.querySelector('form[data-vl-ein="form"]')!.addEventListener('submit', (ereignis) => {
  ereignis.preventDefault();
  abschicken();
});
element('neu').addEventListener('click', () => location.reload());
anliegenZeichnen();
zaehlen();
