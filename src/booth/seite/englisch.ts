/** What the booth says to its guests, in English. */
import { EN_ABSAGEN } from '../../gemeinsam/absagen.ts';
import { EN_ANLASS, EN_BLAETTER, EN_VERKLEIDUNG } from './englisch-feiern.ts';

/** The texts that operators may word themselves; the German ones stand in the page's markup. */
export const EN_SCHLUESSEL: Record<string, string> = {
  'allgemein.abbrechen': 'Cancel',
  'allgemein.schliessen': 'Close',
  'allgemein.zurueck': 'Back',
  'attract.galerie': 'Gallery',
  'attract.hinweis': 'TOUCH TO START',
  'aufnahme.videoStop': 'Stop recording',
  'aufnahme.hinweis': 'Tap and smile',
  'einwilligung.nochmal': 'Clear',
  'einwilligung.titel': 'Just before your photo',
  'einwilligung.weiter': 'Continue to photo',
  'ergebnis.behalten': 'Keep & share',
  'ergebnis.drucken': 'Print',
  'ergebnis.nochmal': 'Retake',
  'ergebnis.verwerfen': 'Discard',
  'ergebnis.wand': 'To the wall',
  'ergebnis.look': 'Choose your look',
  'galerie.leer': 'No pictures yet. Take the first one!',
  'galerie.scanHinweis': 'Scan & take your picture',
  'modus.boomerang.name': 'Boomerang',
  'modus.boomerang.unter': '2 second loop',
  'modus.gif.name': 'GIF',
  'modus.gif.unter': 'Plays in every chat',
  'modus.photo.name': 'Photo',
  'modus.photo.unter': 'One picture, full shine',
  'modus.strip.name': 'Strip',
  'modus.strip.unter': 'Photos as a photo strip',
  'modus.video.name': 'Video booth',
  'modus.video.unter': 'Record a greeting',
  'teilen.naechste': 'Next round!',
  'teilen.titel': 'Scan me – your picture!',
};

/** Fixed sentences by their exact German wording. Add-ons of the page put their own in here. */
export const EN_TEXT: Record<string, string> = {
  ...EN_VERKLEIDUNG,
  ...EN_ANLASS,
  ...EN_BLAETTER,
  ...EN_ABSAGEN,
  // The screens
  'Eure <b>Bilder</b>': 'Your <b>pictures</b>',
  "Was darf's <b>sein?</b>": 'What would you <b>like?</b>',
  Unterschrift: 'Signature',
  'Tippen oder davorstellen': 'Tap or step in front',
  'Welches Layout möchtest du?': 'Which layout would you like?',
  'Wird gemalt …': 'Painting …',
  'Das KI-Porträt braucht einen Moment': 'The AI portrait takes a moment',
  'QR-Code mit dem Handy scannen und das Bild direkt herunterladen. Es hängt jetzt auch an der Mosaik-Wand!':
    'Scan the QR code with your phone and download the picture. It is on the mosaic wall now, too!',
  'Per Selfie findest du alle deine Bilder.': 'Find all your pictures with a selfie.',
  'KI-Porträt': 'AI portrait',
  'Original zurück': 'Back to original',
  "Gleich geht's weiter": "We'll be right back",
  'Die Fotobox macht eine kurze Pause.': 'The photo booth is taking a short break.',
  'Diese Fassung ist zu alt': 'This version is too old',
  'Diese Box läuft mit einer Fassung, die nicht mehr verwendet werden darf.':
    'This box runs a version that must no longer be used.',
  'Der Booth nimmt keine neuen Gäste an, bis aktualisiert wurde. Das Cockpit bleibt erreichbar.':
    'The booth takes no new guests until it has been updated. The cockpit can still be reached.',
  'Sag Cheese!': 'Say cheese!',
  Sag: 'Say',
  'Spracherkennung läuft': 'Speech recognition is on',

  // The calmer styles
  'Foto machen': 'Take a photo',
  'Bereit fürs Foto?': 'Ready for a photo?',
  'Stellt euch zusammen. Gleich ist das Bild da.': 'Get together. Your photo is ready in a moment.',
  'Euer erstes Bild landet hier.': 'Your first photo will appear here.',
  'Dein Bild aufs Handy': 'Your photo on your phone',
  'Kamera draufhalten, ohne App.': 'Point your camera at it, no app needed.',
  'gerade eben': 'just now',

  // Before the photo
  '– bitte wählen –': '– please choose –',
  'Ich bin mit der Aufnahme und Nutzung meiner Fotos einverstanden.':
    'I agree that my photos are taken and used.',
  'Bitte die Einwilligung bestätigen, um fortzufahren.': 'Please confirm the consent to continue.',
  Ohne: 'None',
  'Jeder anders': 'Everyone different',
  'Wie im Raum': 'The real room',
  Original: 'Original',
  Glam: 'Glam',
  'S/W': 'B/W',
  Sepia: 'Sepia',
  Vivid: 'Vivid',
  Film: 'Film',

  // Without the internet
  'Ins WLAN': 'Join the Wi-Fi',
  'Dein Bild': 'Your picture',
  'öffnet sich direkt': 'opens right away',

  // Taking and finishing it
  'Bereit machen …': 'Get ready …',
  'Lächeln!': 'Smile!',
  'Gleich läuft es!': 'Here we go!',
  'Deine Botschaft …': 'Your message …',
  'Und Action!': 'And action!',
  'Dein Foto wird fertig gemacht': 'Finishing your photo',
  'Einen Moment bitte': 'One moment please',
  'Kamera löst aus': 'Taking the picture',
  'Dein Foto wird entwickelt': 'Developing your photo',
  'Deine Fotostreifen werden gebaut': 'Building your photo strip',
  'Dein GIF wird gebaut': 'Building your GIF',
  'Dein Video wird fertig': 'Finishing your video',
  'Der Look wird aufgetragen': 'Applying your look',

  // The result
  'Wird gespeichert …': 'Saving …',
  'Gespeichert! Dein Bild hängt an der Wand.': 'Saved! Your picture is on the wall.',
  'Hängt an der Wand!': 'It is on the wall!',
  'Weg damit – nichts gespeichert.': 'Gone – nothing was saved.',
  'Dein Bild ist schon gespeichert. Soll es weg? Bitte kurz Bescheid geben.':
    'Your picture is already saved. Want it gone? Please let the host know.',
  'Druckt …': 'Printing …',
  Danke: 'Thank you',
  'Für das KI-Porträt schickt die Box dein Foto an einen Bild-Dienst im Internet und bekommt es verwandelt zurück. Einverstanden?':
    'For the AI portrait the box sends your photo to a picture service on the internet and gets it back transformed. Is that all right?',
  'Lieber nicht': 'Rather not',
  'Lieber ohne KI': 'Rather without AI',
  'Ja, verwandeln': 'Yes, transform it',
  'Der Dienst arbeitet in der EU.': 'The service works in the EU.',
  'Nicht warten? Scan den Code, dein KI-Porträt kommt aufs Handy.':
    'No time to wait? Scan the code and your AI portrait comes to your phone.',

  // When something does not work
  'Die Kamera ist gerade nicht bereit. Bitte kurz Bescheid geben.':
    'The camera is not ready right now. Please let the host know.',
  'Keine Kamera aktiv': 'No camera active',
  'Gesichtsfilter sind auf diesem Gerät nicht verfügbar':
    'Face filters are not available on this device',
  'Das GIF hat nicht geklappt. Bitte noch einmal versuchen.':
    'The GIF did not work. Please try again.',
  'Das hat nicht geklappt. Bitte noch einmal versuchen.': 'That did not work. Please try again.',
  'Die Box antwortet gerade nicht. Bitte gleich noch einmal tippen.':
    'The box is not answering right now. Please tap again in a moment.',
  'Upload fehlgeschlagen': 'Saving failed',
  'Für das Bild fehlt Speicher.': 'There is not enough memory for the picture.',
  'Das Bild ließ sich nicht speichern.': 'The picture could not be saved.',
  'Druck fehlgeschlagen': 'Printing failed',
  'Es gibt gerade kein Bild zum Drucken.': 'There is no picture to print right now.',
  'Drucken ist ausgeschaltet': 'Printing is switched off',
  'Kein Drucker gewählt': 'No printer chosen',
  'Keine KI-Stile eingerichtet': 'No AI styles set up',
  'Comic-Held': 'Comic hero',
  Oelgemaelde: 'Oil painting',
  Ölgemälde: 'Oil painting',
  '3D-Figur': '3D character',
  'Neon-Punk': 'Neon punk',
  'Retro 80er': 'Retro 80s',
  Alterung: 'Much older',
  'Als Kind': 'As a child',
  Holzschnitt: 'Woodcut',
  'Der KI-Dienst hat nicht geantwortet': 'The AI service did not answer',
  'KI-Portraet fehlgeschlagen': 'The AI portrait did not work',
  'KI-Porträt fehlgeschlagen': 'The AI portrait did not work',
  'Für heute sind alle KI-Porträts gemalt.': 'All AI portraits for today have been painted.',
  'Gerade sehr viele KI-Wünsche. Bitte gleich noch einmal.':
    'Very many AI wishes right now. Please try again in a moment.',
  'Das KI-Porträt hat diesmal nicht geklappt.': 'The AI portrait did not work this time.',
  'Der KI-Dienst ist gerade nicht erreichbar.': 'The AI service cannot be reached right now.',
  'Das hat zu lange gedauert.': 'That took too long.',
  'Gerade kein Internet. Hier ein Stil, der direkt auf der Box entsteht.':
    'No internet right now. Here is a style that the box makes itself.',

  // What a screen reader says
  'Berühren zum Starten': 'Touch to start',
  'Foto aufnehmen': 'Take photo',
  Auslösen: 'Take photo',
  Abbrechen: 'Cancel',
  Bild: 'Picture',
  Vollbild: 'Full screen',
  'Vollbild verlassen': 'Leave full screen',
  Sprache: 'Language',
};

/** Sentences with numbers or names in them; the first that fits the whole text counts. */
export const EN_MUSTER: readonly (readonly [RegExp, string])[] = [
  [
    /^1 Bild wartet aufs Internet .+$/,
    '1 picture is waiting for the internet and will then be in the online gallery.',
  ],
  [
    /^(\d+) Bilder warten aufs Internet .+$/,
    '$1 pictures are waiting for the internet and will then be in the online gallery.',
  ],
  [/^Bild (\d+) von (\d+)$/, 'Picture $1 of $2'],
  [/^Foto (\d+) von (\d+)$/, 'Photo $1 of $2'],
  [/^Wird gedruckt auf (.+)$/s, 'Printing on $1'],
  [
    /^Ohne Auswahl geht es in (\d+) Sekunden von allein weiter\.$/,
    'Continues by itself in $1 seconds.',
  ],
  [/^Motiv (\d+)$/, 'Background $1'],
  [/^Aktuell ist (.+)\.$/, 'The current one is $1.'],
  [/^Für dieses Bild ist 1 Abzug vorgesehen\.$/, 'There is one print for this picture.'],
  [/^Für dieses Bild sind (\d+) Abzüge vorgesehen\.$/, 'There are $1 prints for this picture.'],
  [
    /^Für dieses Event ist das Druckkontingent aufgebraucht .+$/,
    'All prints of this event are used up.',
  ],
  [/^Für diese Stunde ist die Druckgrenze erreicht .+$/, 'No more prints in this hour.'],
  [/^Dienst: (.+), arbeitet in der EU\.$/s, 'Service: $1, works in the EU.'],
  [/^Dienst: (.+)\.$/s, 'Service: $1.'],
  [/^Das Ergebnis trägt den Hinweis „(.+)“\.$/s, 'The result carries the note “$1”.'],
  [/^Druck fehlgeschlagen: .+$/s, 'Printing failed. Please let the host know.'],
];
