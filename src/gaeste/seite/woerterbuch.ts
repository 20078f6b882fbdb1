/**
 * The fixed texts of the guest pages: key, German, English. A key ending in `_html` holds markup,
 * one ending in `_ph` a placeholder.
 */
const TEXTE = [
  // Guest upload
  [
    'join.lead_html',
    'Schieß ein Foto oder wähl eins aus deiner Galerie – es erscheint <b class="accent">sofort auf der großen Wand!</b>',
    'Snap a photo or pick one from your gallery – it appears <b class="accent">instantly on the big wall!</b>',
  ],
  ['join.drop_html', '<b>Tippen &amp; Foto machen</b>', '<b>Tap &amp; take a photo</b>'],
  ['join.drop_hint', 'Kamera oder Galerie', 'Camera or gallery'],
  ['join.send', '🚀 Ab an die Wand!', '🚀 Send to the wall!'],
  ['join.sending', '⏳ Wird aufgehängt …', '⏳ Uploading …'],
  ['join.done_title', 'Dein Bild hängt!', 'Your photo is up!'],
  [
    'join.done_hint',
    'Schau auf die Mosaik-Wand – da bist du! Gerne noch eins:',
    'Look at the mosaic wall – there you are! Feel free to add another:',
  ],
  ['join.again', '📸 Noch ein Foto', '📸 Another photo'],
  ['join.gallery', 'Zur Galerie', 'To the gallery'],
  [
    'join.off',
    'Der Foto-Upload ist bei diesem Event nicht aktiv – ab in die Fotobox mit dir! 📸',
    'Photo upload is turned off for this event – head to the booth instead! 📸',
  ],
  ['join.err', 'Hoppla: ', 'Oops: '],

  // Share page of one photo
  [
    'share.lead',
    'Dein Bild vom Event – speichern & teilen!',
    'Your photo from the event – save & share!',
  ],
  ['share.download', '💾 Aufs Handy speichern', '💾 Save to your phone'],
  ['share.native', '📤 Teilen / AirDrop', '📤 Share / AirDrop'],
  ['share.mail', '✉️ E-Mail', '✉️ Email'],
  ['share.sms', '💌 Nachricht (SMS)', '💌 Message (SMS)'],
  ['share.gallery', '🖼️ Zur Live-Galerie', '🖼️ To the live gallery'],

  // Guestbook
  ['gb.title_html', 'Das <em>Gästebuch</em>', 'The <em>Guestbook</em>'],
  [
    'gb.lead',
    'Hinterlasst einen Gruß – für immer festgehalten.',
    'Leave a message – kept forever.',
  ],
  ['gb.name_ph', 'Dein Name (optional)', 'Your name (optional)'],
  [
    'gb.msg_ph',
    'Deine Nachricht ans Brautpaar / an die Gastgeber …',
    'Your message to the couple / hosts …',
  ],
  ['gb.send', '✍️ Eintragen', '✍️ Sign'],
  ['gb.sending', '✍️ Wird eingetragen …', '✍️ Signing …'],
  ['gb.done', '✅ Danke für deinen Gruß!', '✅ Thanks for your message!'],

  // Booking request
  [
    'book.tagline',
    'Sichere dir deinen Termin – in 3 Schritten angefragt.',
    'Book your date – requested in 3 easy steps.',
  ],
  ['book.s1', 'Paket wählen', 'Choose a package'],
  ['book.s1h', 'Was soll dabei sein?', 'What should be included?'],
  ['book.s2', 'Termin wählen', 'Pick a date'],
  ['book.s2h', 'Freie Tage sind markiert.', 'Available days are marked.'],
  ['book.s3', 'Deine Daten', 'Your details'],
  ['book.s3h', 'Damit wir uns melden können.', 'So that we can get back to you.'],
  ['book.from', 'Von', 'From'],
  ['book.to', 'Bis', 'To'],
  ['book.name', 'Name', 'Name'],
  ['book.name_ph', 'Vor- und Nachname', 'First and last name'],
  ['book.email', 'E-Mail', 'Email'],
  ['book.phone', 'Telefon', 'Phone'],
  ['book.phone_ph', 'optional', 'optional'],
  ['book.loc', 'Ort der Feier', 'Venue'],
  ['book.loc_ph', 'Name und Ort', 'Name and town'],
  ['book.msg', 'Nachricht', 'Message'],
  ['book.msg_ph', 'Was sollten wir noch wissen?', 'Anything else we should know?'],
  ['book.pkg', 'Paket', 'Package'],
  ['book.date', 'Termin', 'Date'],
  ['book.price', 'Preis', 'Price'],
  ['book.submit', 'Unverbindlich anfragen', 'Send request'],
  ['book.sending', 'Wird gesendet …', 'Sending …'],
  ['book.legend_free', '🟨 wählbar', '🟨 available'],
  ['book.legend_taken', '⬛ belegt/gesperrt', '⬛ booked/blocked'],
  ['book.done_title', 'Anfrage ist da!', 'Request received!'],
  ['book.done_text', 'Wir melden uns so schnell es geht.', 'We will get back to you soon.'],
  ['book.err_pkg', 'Bitte zuerst ein Paket wählen.', 'Please choose a package first.'],
  ['book.err_date', 'Bitte einen Termin wählen.', 'Please pick a date.'],
  ['book.err_name', 'Bitte Name und E-Mail angeben.', 'Please enter name and email.'],
  ['book.hours', 'bis {h} Stunden', 'up to {h} hours'],
  ['book.no_pkg', 'Noch keine Pakete angelegt.', 'No packages yet.'],

  ['common.lang', 'Sprache', 'Language'],
  [
    'common.wartet',
    'Gerade kein Netz. Alles ist auf deinem Handy sicher und geht von selbst los, sobald du wieder im WLAN der Feier bist.',
    'No connection right now. Everything is safe on your phone and goes out by itself as soon as you are back in the Wi-Fi of the party.',
  ],
  [
    'common.offenlassen',
    'Gerade kein Netz. Lass diese Seite offen: Alles geht von selbst los, sobald du wieder im WLAN der Feier bist.',
    'No connection right now. Leave this page open: everything goes out by itself as soon as you are back in the Wi-Fi of the party.',
  ],
] as const satisfies readonly (readonly [string, string, string])[];

/**
 * The union of the first column, so a key exists for the compiler as soon as its row does, and a
 * misspelt one such as 'join.sent' is an error wherever this type is asked for. That rests on the
 * `as const` of the table: without it the keys would widen to `string` and every spelling would
 * pass. The `satisfies` beside it checks that each row has exactly three strings, without widening
 * them.
 */
export type Schluessel = (typeof TEXTE)[number][0];

/**
 * Turns the rows into one lookup object per language, once, when the module loads: the row of
 * 'book.from' gives `de['book.from']` = 'Von' and `en['book.from']` = 'From'. The columns are
 * taken by position, so German has to stay second and English third in every row. If a key stood
 * in two rows, the later one would win without an error. Texts are copied as they are: the `{h}`
 * in 'book.hours' is still in there and has to be filled in by whoever shows it.
 */
export const WOERTERBUCH = {
  de: Object.fromEntries(TEXTE.map(([schluessel, de]) => [schluessel, de])),
  en: Object.fromEntries(TEXTE.map(([schluessel, , en]) => [schluessel, en])),
} as const satisfies Record<string, Record<string, string>>;

/**
 * Comes to 'de' | 'en', taken from the object above. This works because `satisfies` keeps its two
 * keys; a type annotation with `Record<string, …>` in its place would make this plain `string`.
 * `WORTE` in wann.ts has to hold an entry for each member, so a third language here stops the
 * compiler there until its words are added. It also needs a further column in the table and in the
 * tuple type that checks the rows.
 */
export type Sprache = keyof typeof WOERTERBUCH;
