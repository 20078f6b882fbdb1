/*
 * Holds the English wording for German text in two tables: SAETZE finds a whole sentence by its
 * exact characters, and MUSTER covers sentences with changing numbers, names or dates. A change to
 * the German text, even to a dash or a full stop, needs the same change here, or the entry no
 * longer matches. Exact sentences have to be tried before the patterns: "Versiegelt bis zur
 * Enthüllung" is in SAETZE but also fits /^Versiegelt bis (.+)$/, which would leave its end in
 * German. In SAETZE, entries written below the two spread tables win over equal keys from them.
 */
import { EN_VERKLEIDUNG } from '../../booth/seite/englisch-feiern.ts';
import { EN_ABSAGEN } from '../../gemeinsam/absagen.ts';

/** What the guest pages say, in English, by the exact German wording. */
export const SAETZE: Record<string, string> = {
  ...EN_VERKLEIDUNG,
  ...EN_ABSAGEN,
  'läuft mit velmaris': 'runs on velmaris',

  // Behind the code on a fresh print
  'Dein Bild ist gleich da …': 'Your picture is almost here …',
  'Zur Galerie': 'To the gallery',

  // Instant camera
  Sofortbild: 'Instant photo',
  'Tippen und Foto machen': 'Tap and take a photo',
  'Öffnet die Kamera deines Handys': 'Opens the camera of your phone',
  'Drück den gelben Knopf. Dein Sofortbild kommt unten raus.':
    'Press the yellow button. Your instant photo comes out below.',
  'Kamera wechseln': 'Switch camera',
  Auslösen: 'Take photo',
  'S/W': 'B/W',
  Filter: 'Filters',
  Kostüme: 'Costumes',
  'Jeder anders': 'Everyone different',
  Gesichtsfilter: 'Face filters',
  'Lade Gesichtsfilter …': 'Loading face filters …',
  'Ohne Einwilligung keine Gesichtsfilter': 'No face filters without your consent',
  'Gesichtsfilter gehen auf diesem Handy nicht': 'Face filters do not work on this phone',
  'Gerade nicht aktiv': 'Not active right now',
  'Der Foto-Upload ist bei diesem Event nicht freigeschaltet.':
    'Photo upload is turned off for this event.',
  'Dein Sofortbild': 'Your instant photo',
  'Schreib was drauf': 'Write something on it',
  'Reib drüber': 'Rub it',
  'oder schüttel dein Handy': 'or shake your phone',
  'dann geht das Entwickeln schneller': 'and it develops faster',
  'An die Wand': 'To the wall',
  Teilen: 'Share',
  Sichern: 'Save',
  Verzieren: 'Decorate',
  Nochmal: 'Again',
  'Einen Moment …': 'One moment …',
  Rahmen: 'Frame',
  'Ohne Rahmen': 'No frame',
  'Rahmen Gelb': 'Yellow frame',
  'Rahmen Pink': 'Pink frame',
  'Rahmen Violett': 'Violet frame',
  'Rahmen Minze': 'Mint frame',
  'Rahmen Dunkel': 'Dark frame',
  Übernehmen: 'Apply',
  'Sticker weg': 'Remove sticker',
  Zurück: 'Back',
  'Verziert!': 'Decorated!',
  'Such dir einen Platz': 'Choose a place',
  'Zieh mit dem Finger übers Mosaik. Dein Bild rastet im nächsten freien Feld ein.':
    'Drag your finger over the mosaic. Your photo snaps into the nearest free field.',
  'Das Mosaik ist schon voll. Dein Bild ersetzt ein altes Feld.':
    'The mosaic is full already. Your photo replaces an old field.',
  'Hier festmachen': 'Pin it here',
  'Irgendwo hin': 'Anywhere',
  'Hängt!': "It's up!",
  'Schau zur Wand – du bist ganz vorn.': 'Look at the wall – you are right in front.',
  'Schau zur Wand – dein Bild sucht sich gerade sein Feld.':
    'Look at the wall – your photo is finding its field.',
  'Schau zur Wand – dein Feld leuchtet gleich auf.':
    'Look at the wall – your field is about to light up.',
  'Noch ein Sofortbild': 'Another instant photo',
  'Oder halt das Bild gedrückt, um es zu sichern.': 'Or press and hold the photo to save it.',
  'Gerade kein Netz. Dein Bild ist auf deinem Handy sicher und geht von selbst los, sobald du wieder im WLAN der Feier bist.':
    'No connection right now. Your photo is safe on your phone and goes out by itself as soon as you are back in the Wi-Fi of the party.',
  'Das hat nicht geklappt. Versuch es gleich nochmal.': 'That did not work. Please try again.',
  'Gesichert. Du findest es bei deinen Downloads.': 'Saved. You find it in your downloads.',
  'Teilen ging gerade nicht. Halt das Bild gedrückt, um es zu sichern.':
    'Sharing did not work. Press and hold the photo to save it.',
  'Dieses Bild kann ich nicht öffnen. Bitte ein anderes wählen.':
    'I cannot open this picture. Please choose another one.',
  'Für das Bild fehlt Speicher.': 'There is not enough memory for the picture.',

  // A photo's page
  'Mein Abend: alle meine Bilder': 'My evening: all my pictures',
  'Teilen wird von diesem Browser nicht unterstützt – nutze die anderen Buttons.':
    'This browser cannot share – please use the other buttons.',
  'Diese Seite braucht die Kennung eines Bildes. Scanne den QR-Code am Booth oder geh über die Galerie.':
    'This page needs the code of a picture. Scan the QR code at the booth or go through the gallery.',
  'Gerade nicht zu sehen': 'Not here right now',
  'Vielleicht entwickelt sich dein Bild noch, oder es wurde gelöscht. Schick dir den Link und sieh später noch einmal nach.':
    'Maybe your picture is still developing, or it was deleted. Send yourself the link and look again later.',
  'Keine Verbindung': 'No connection',
  'Die Fotobox antwortet nicht. Bist du noch im WLAN der Feier?':
    'The photo booth does not answer. Are you still in the Wi-Fi of the party?',
  'Nur zum Mitnehmen': 'Only to take along',
  'Dein Handy kann diese Aufnahme nicht anzeigen. Speichern und Teilen klappt trotzdem.':
    'Your phone cannot show this recording. You can still save and share it.',
  'Noch einmal nachsehen': 'Look again',
  'Halte das Bild gedrückt und sichere es in deinen Fotos.':
    'Press and hold the picture to save it to your photos.',
  'Das Video liegt danach in „Dateien“. Öffne es dort, tippe auf Teilen und sichere es.':
    'You will find the video in “Files”. Open it there, tap Share and save it.',
  'Der Link öffnet sich nur im WLAN der Feier.': 'The link only opens in the Wi-Fi of the party.',
  'Für Freunde woanders: Bild speichern und verschicken.':
    'For friends elsewhere: save the picture and send it.',
  'Schau mal, mein Foto von der Fotobox!': 'Look, my photo from the photo booth!',
  'Dein Foto von der Fotobox': 'Your photo from the photo booth',
  'Mein Foto': 'My photo',

  // Guestbook
  'Von hier kamen gerade sehr viele Einträge. Bitte in ein paar Minuten noch einmal.':
    'Very many messages came from here just now. Please try again in a few minutes.',
  'Von hier kamen schon sehr viele Einträge, mehr haben keinen Platz.':
    'Very many messages came from here already, there is no room for more.',
  'Noch keine Einträge – sei die/der Erste!': 'No messages yet – be the first!',
  'Bitte eine Nachricht schreiben.': 'Please write a message.',
  'Danke!': 'Thank you!',
  Fehler: 'Error',
  'Eintrag löschen': 'Delete message',

  // Audio guestbook
  Das: 'The',
  'Audio-Gästebuch.': 'audio guestbook.',
  'Foto machen, 15 Sekunden deine Grüße einsprechen – wir machen ein Video mit deiner echten Stimme daraus.':
    'Take a photo, speak your greeting for 15 seconds – we turn it into a video with your real voice.',
  'Film dich 15 Sekunden lang mit deinen Grüßen.':
    'Film yourself for 15 seconds with your greeting.',
  'Zuerst ein Foto wählen': 'Choose a photo first',
  Foto: 'Photo',
  Aufnehmen: 'Record',
  '■ Stopp': '■ Stop',
  'Video-Gruß aufnehmen': 'Record a video greeting',
  'Dein Video-Gruß': 'Your video greeting',
  'Dein Foto': 'Your photo',
  '▶ Ansehen': '▶ Watch',
  'Ins Gästebuch': 'To the guestbook',
  '↺ Neu': '↺ New',
  'Aufnahme fertig – ansehen oder abschicken.': 'Recorded – watch it or send it.',
  'Dieses Video kann die Fotobox nicht zeigen.': 'The photo booth cannot show this video.',
  'Das Video ist zu groß. 15 Sekunden reichen für einen Gruß.':
    'The video is too large. 15 seconds are enough for a greeting.',
  'Das Mikrofon ist gerade nicht bereit.': 'The microphone is not ready right now.',
  'Wird hochgeladen …': 'Uploading …',
  'Danke! Dein Video-Gruß ist gespeichert.': 'Thank you! Your video greeting is saved.',
  'Upload fehlgeschlagen': 'Upload failed',
  'dieses Format kennt der Browser nicht.': 'this browser does not know the format.',
  'Die Aufzeichnung bricht ab.': 'The recording stopped.',
  'Leeres Video': 'The video is empty',

  // Photo finder
  Finde: 'Find',
  deine: 'your',
  Fotos: 'photos',
  'Mach ein Selfie – wir zeigen dir sofort alle Bilder vom Event, auf denen du zu sehen bist.':
    'Take a selfie – we show you the pictures of the event that you are in.',
  'Tippen & Selfie machen': 'Tap & take a selfie',
  'Selfie aufnehmen': 'Take selfie',
  'Dein Selfie verlässt das Gerät nicht.': 'Your selfie does not leave this device.',
  'Der Abgleich läuft hier in deinem Browser. Nichts wird gespeichert oder hochgeladen.':
    'The comparison runs here in your browser. Nothing is stored or uploaded.',
  'Gesicht in den Rahmen': 'Put your face into the frame',
  'Gesicht in den Rahmen, Blick in die Kamera': 'Face into the frame, look at the camera',
  'Passt! Jetzt auslösen': 'Perfect! Take it now',
  'Etwas näher ran': 'A little closer',
  'Ein kleines Stück weiter weg': 'A little further away',
  'Gesicht in die Mitte': 'Move your face to the middle',
  'Zu dunkel. Dreh dich zum Licht oder geh näher an eine Lampe.':
    'Too dark. Turn to the light or go closer to a lamp.',
  'Gegenlicht. Dreh dich so, dass das Licht von vorn kommt.':
    'Light from behind. Turn so that it comes from the front.',
  'Zu hell. Ein Stück aus dem grellen Licht gehen.': 'Too bright. Step out of the glare.',
  'Kein Gesicht erkannt. Gesicht in den Rahmen, Blick in die Kamera.':
    'No face found. Face into the frame, look at the camera.',
  'Erkenne dein Gesicht …': 'Looking at your face …',
  'Treffer bisher': 'found so far',
  'Deine Fotos': 'Your photos',
  'Foto gefunden': 'photo found',
  'Fotos gefunden': 'photos found',
  'Keine Treffer gefunden': 'No pictures found',
  'Vielleicht ein anderes Selfie versuchen – mit gutem Licht und Blick nach vorn.':
    'Maybe try another selfie – in good light, looking straight ahead.',
  '↺ Neues Selfie': '↺ New selfie',
  'Ganze Galerie ansehen': 'See the whole gallery',
  'Ergebnisse basieren auf einem Gesichtsabgleich direkt in deinem Browser. Nichts wird gespeichert.':
    'Results come from a face comparison right in your browser. Nothing is stored.',
  'Nicht aktiv': 'Not active',
  'Der Foto-Finder ist bei diesem Event nicht freigeschaltet.':
    'The photo finder is turned off for this event.',
  'Ohne Einwilligung zur Gesichtserkennung geht es hier leider nicht. Du kannst aber alle Fotos in der':
    'This does not work without your consent to face recognition. But you can see all photos in the',
  Galerie: 'gallery',
  'ansehen.': 'as well.',
  'Kurz Internet nötig': 'Internet needed for a moment',
  'Die Gesichtserkennung konnte nicht geladen werden. Bitte mit Internet erneut versuchen.':
    'Face recognition could not be loaded. Please try again with internet.',
  'Neu laden': 'Reload',
  'Erneut versuchen': 'Try again',
  'Für die Suche wird dein Selfie und jedes Gesicht auf den Event-Bildern hier auf diesem Gerät ausgewertet. Nichts davon wird gespeichert oder hochgeladen. Bist du einverstanden?':
    'For the search, your selfie and every face in the pictures of the event are analysed here on this device. Nothing of it is stored or uploaded. Do you agree?',

  // Gallery
  'Alle Fotos (ZIP)': 'All photos (ZIP)',
  'Mosaik-Wand': 'Mosaic wall',
  'Noch keine Bilder': 'No pictures yet',
  'Sobald die Booth klickt oder Gäste hochladen, füllt sich die Galerie.':
    'The gallery fills as soon as the booth takes photos or guests upload theirs.',
  Bild: 'Picture',
  Herunterladen: 'Download',
  'Die Box antwortet gerade nicht.': 'The photo booth does not answer right now.',
  'Deine Bilder werden schon geladen. Bitte warte, bis sie da sind.':
    'Your pictures are being loaded already. Please wait until they are here.',
  'Mehr als 3,5 GB passen nicht in eine Datei. Bitte die Bilder einzeln laden.':
    'More than 3.5 GB do not fit into one file. Please load the pictures one by one.',

  // The guest's own album
  'Mein Abend': 'My evening',
  Heute: 'Today',
  Hochgeladen: 'Uploaded',
  Gefunden: 'Found',
  Einwegkamera: 'Disposable camera',
  Rückblick: 'Highlights',
  'Rückblick ansehen': 'Watch the highlights',
  'Danke für den Abend': 'Thanks for the evening',
  Verlauf: 'Progress',
  'Als Video sichern': 'Save as a video',
  'Film wird aufgenommen …': 'Recording the film …',
  'Geht auf diesem Handy nicht': 'Does not work on this phone',
  'Jetzt sichern': 'Save now',
  'Nochmal versuchen': 'Try again',
  'Bilder teilen': 'Share pictures',
  'Jetzt teilen': 'Share now',
  'Noch keine Bilder in deinem Abend': 'No pictures in your evening yet',
  'Bilder, die du über den QR-Code öffnest oder mit dem Handy hochlädst, landen automatisch hier.':
    'Pictures that you open by QR code or upload from your phone come here by themselves.',
  'Ganze Galerie': 'Whole gallery',
  'Selbst ein Foto beisteuern': 'Add a photo of your own',
  'Finde deine Bilder': 'Find your pictures',
  'Ja, die Fotobox darf mein Selfie einmalig mit den Bildern dieser Feier vergleichen. Mein Selfie und meine Gesichtsmerkmale werden nicht gespeichert.':
    'Yes, the photo booth may compare my selfie once with the pictures of this party. Neither my selfie nor the features of my face are stored.',
  'Selfie machen': 'Take a selfie',
  'Foto wählen': 'Choose a photo',
  Abbrechen: 'Cancel',
  'Bitte zuerst zustimmen, dann sucht die Fotobox.':
    'Please agree first, then the photo booth searches.',
  'Gesicht ins Oval': 'Put your face into the oval',
  'Gesicht in den Kreis': 'Put your face into the circle',
  'Mehr Licht, bitte': 'More light, please',
  'Bitte allein ins Bild': 'Only you in the picture, please',
  'Perfekt, kurz stillhalten': 'Perfect, hold still for a moment',
  'Auslösen, wenn du bereit bist': 'Take it when you are ready',
  'Gesicht wird erkannt …': 'Looking at your face …',
  'Kein Gesicht erkannt.': 'No face found.',
  'Kein Gesicht erkannt. Bitte gerade in die Kamera schauen.':
    'No face found. Please look straight into the camera.',
  'Deine Bilder werden gesucht …': 'Looking for your pictures …',
  'Alle Bilder mit dir waren schon in deinem Abend.':
    'All pictures with you were in your evening already.',
  'Das ging gerade nicht. Bitte nochmal versuchen.': 'That did not work. Please try again.',
  'Zu viele Versuche. Bitte in ein paar Minuten noch einmal.':
    'Too many tries. Please try again in a few minutes.',
  'Bitte die Seite neu laden, die Suche wurde erneuert.':
    'Please reload the page, the search was renewed.',
  'Die Fotobox kommt gerade nicht zum Vergleichen. Bitte gleich noch einmal versuchen.':
    'The photo booth is too busy to compare right now. Please try again in a moment.',

  // A party's own page
  'Geschützte Seite': 'Protected page',
  'Bitte gib das Passwort ein, um die Event-Seite zu sehen.':
    'Please enter the password to see the page of the event.',
  Passwort: 'Password',
  'Falsches Passwort.': 'Wrong password.',
  'Die Seite antwortet gerade nicht. Bitte nochmal versuchen.':
    'The page does not answer right now. Please try again.',
  'Die Seite antwortet gerade nicht. Sie versucht es weiter.':
    'The page does not answer right now. It keeps trying.',
  'Event nicht gefunden': 'Event not found',
  'Diese Event-Seite gibt es nicht (mehr).': 'There is no such event page (any more).',
  'Event beendet': 'The event is over',
  'Die Galerie zu diesem Event ist nicht mehr verfügbar. Danke, dass ihr dabei wart!':
    'The gallery of this event is no longer available. Thank you for being there!',
  'QR-Code zum Hochladen': 'QR code for uploading',
  'Mitmachen & Foto hochladen': 'Join in & upload a photo',
  'Finde deine Fotos per Selfie': 'Find your photos by selfie',
  'Die schönsten': 'The best',
  Momente: 'moments',
  'Alle Fotos herunterladen': 'Download all photos',
  'Noch keine Bilder – macht das erste!': 'No pictures yet – take the first one!',
  'Hier gibt es noch keine Bilder.': 'There are no pictures here yet.',
  'Die Bilder kommen gerade nicht an. Die Seite versucht es weiter.':
    'The pictures do not arrive right now. The page keeps trying.',
  'Mit freundlicher Unterstützung von': 'With the kind support of',

  // Greetings for the hosts
  'Ein Gruß': 'A greeting',
  'für euch': 'for you',
  'Ein Foto, eine Sprachnachricht oder ein paar Zeilen. Keine App nötig.':
    'A photo, a voice message or a few lines. No app needed.',
  'Ein Foto oder ein paar Zeilen. Keine App nötig.': 'A photo or a few lines. No app needed.',
  'Versiegelt bis zur Enthüllung': 'Sealed until the hosts open it',
  'Die Grüße sind schon geöffnet': 'The greetings are open already',
  'Gerade geschlossen': 'Closed right now',
  'Die Gruß-Kiste ist bei diesem Fest nicht geöffnet.':
    'The box of greetings is not open at this party.',
  'Was möchtest du schicken?': 'What would you like to send?',
  'Ein Bild von dir oder vom Abend': 'A picture of you or of the evening',
  Sprachnachricht: 'Voice message',
  'Bis zu einer Minute, mit deiner Stimme': 'Up to a minute, in your own voice',
  'Ein paar Zeilen': 'A few lines',
  'Wünsche, Erinnerungen, Geheimnisse': 'Wishes, memories, secrets',
  '← Zurück': '← Back',
  'Noch kein Foto': 'No photo yet',
  'Foto aufnehmen oder wählen': 'Take or choose a photo',
  'Anderes Foto': 'Another photo',
  'Ein Satz dazu (freiwillig)': 'A sentence with it (optional)',
  'Aufnahme starten': 'Start recording',
  'Aufnahme beenden': 'Stop recording',
  'Neu aufnehmen': 'Record again',
  'Sprich mit dem Rekorder deines Handys und nimm die Aufnahme hier.':
    "Speak into your phone's recorder and choose the recording here.",
  'Aufnehmen oder wählen': 'Record or choose',
  'Deine Zeilen': 'Your lines',
  'Von (freiwillig)': 'From (optional)',
  'Dein Name': 'Your name',
  'Versiegeln und abschicken': 'Seal and send',
  'Wird versiegelt …': 'Sealing …',
  'Versiegelt!': 'Sealed!',
  'Noch einen Gruß schicken': 'Send another greeting',
  'Gerade kein Netz. Dein Gruß ist auf deinem Handy sicher und geht von selbst los, sobald du wieder im WLAN der Feier bist.':
    'No connection right now. Your greeting is safe on your phone and goes out by itself as soon as you are back in the Wi-Fi of the party.',
  'Gerade kein Netz. Lass diese Seite offen: Dein Gruß geht von selbst los, sobald du wieder im WLAN der Feier bist.':
    'No connection right now. Leave this page open: your greeting goes out by itself as soon as you are back in the Wi-Fi of the party.',
  'Ohne Mikrofon geht es nicht. Erlaube es im Browser oder schreib uns ein paar Zeilen.':
    'This needs the microphone. Allow it in the browser, or write us a few lines.',
  'Diese Aufnahme kann ich nicht abspielen. Schreib uns lieber ein paar Zeilen.':
    'I cannot play this recording. Please write us a few lines instead.',
  'Erst ein Foto aufnehmen oder wählen.': 'Take or choose a photo first.',
  'Erst die Aufnahme beenden.': 'Stop the recording first.',
  'Erst eine Sprachnachricht aufnehmen.': 'Record a voice message first.',
  'Bitte ein paar Worte schreiben.': 'Please write a few words.',
  'Das Foto kam nicht an. Bitte noch einmal.': 'The photo did not arrive. Please try again.',
  'Die Sprachnachricht kam nicht an. Bitte noch einmal.':
    'The voice message did not arrive. Please try again.',
  'Die Datei ist zu groß.': 'The file is too large.',
  'Das waren viele Grüße auf einmal. Bitte gleich noch einmal versuchen.':
    'Those were many greetings at once. Please try again in a moment.',
  'Die Grüße sind schon geöffnet. Deiner kommt direkt dazu.':
    'The greetings are open already. Yours joins them at once.',
  'Bis zur Enthüllung sieht ihn niemand, auch nicht der Fotobox-Betreiber.':
    'Nobody sees it before the hosts open it, not even the team of the photo booth.',
  'Das hat nicht geklappt.': 'That did not work.',

  // Disposable camera
  'Deine Kamera': 'Your camera',
  'Ohne App, ohne Konto': 'No app, no account',
  'Bilder sofort': 'Pictures at once',
  'Entwickelt nach dem Fest': 'Developed after the party',
  'Dein Name auf dem Film': 'Your name on the film',
  'Kamera nehmen': 'Take the camera',
  'Mein Film': 'My film',
  'Bild aus deiner Galerie': 'Picture from your gallery',
  Blitz: 'Flash',
  'Durch den Auslöser': 'Tap the shutter',
  'Dein Handy öffnet seine Kamera. Das Bild bekommt trotzdem den Film-Look und bleibt verdeckt bis zur Entwicklung.':
    'Your phone opens its own camera. The picture gets the look of the film all the same, and stays hidden until it is developed.',
  AUFNAHME: 'RECORDING',
  Noch: 'Left',
  'Foto oder Video': 'Photo or video',
  FOTO: 'PHOTO',
  'Film weiterspulen': 'Wind the film',
  'Daumen aufs Rad und weiterspulen': 'Thumb on the wheel and wind on',
  'Erst weiterspulen': 'Wind on first',
  'Dein Film ist voll.': 'Your film is full.',
  'Aufnahme fehlgeschlagen': 'The shot did not work',
  'Dieses Bild kann das Handy nicht öffnen.': 'The phone cannot open this picture.',
  'Videos gehen auf diesem Handy nicht.': 'Videos do not work on this phone.',
  'Dein Film ist im Labor': 'Your film is in the lab',
  'Dein Film ist entwickelt': 'Your film is developed',
  'Film voll. Ab ins Labor.': 'Film full. Off to the lab.',
  'Die Bilder kommen, wenn der Gastgeber den Film entwickelt. Öffne diese Seite später wieder, die Adresse bleibt gleich.':
    'The pictures come when the host develops the film. Open this page again later, its address stays the same.',
  'Komm dafür noch einmal ins WLAN der Feier.':
    'You need to be in the Wi-Fi of the party for that.',
  'Weiter knipsen': 'Go on shooting',
  Erinnerung: 'Reminder',
  'Auf den Home-Bildschirm': 'To the home screen',
  'Tippe unten auf Teilen und dann auf „Zum Home-Bildschirm“.':
    'Tap Share below, then “Add to Home Screen”.',
  'Liegt jetzt auf deinem Home-Bildschirm.': 'It is on your home screen now.',
  'Dein Film': 'Your film',
  'Zur Kamera': 'To the camera',
  'Alle laden': 'Load all',
  'Alle Bilder des Abends': 'All pictures of the evening',
  'Alle Fotos, auf denen ich bin': 'All photos that I am in',
  'Noch nichts entwickelt.': 'Nothing developed yet.',
  'Auf diesem Film ist kein Bild. Hast du mit einem anderen Handy geknipst? Dann öffne die Seite dort.':
    'There is no picture on this film. Did you take yours with another phone? Then open this page there.',
  'Abzug drucken': 'Print it',
  'Kamera geschlossen': 'Camera closed',
  'Diese Kamera nimmt keine Bilder mehr an.': 'This camera takes no more pictures.',
  'Code unbekannt': 'Unknown code',
  'Zu diesem Code gibt es keine Einwegkamera. Scanne den QR-Code noch einmal.':
    'There is no disposable camera for this code. Please scan the QR code again.',
  'Kein Code': 'No code',
  'Diese Seite braucht den Code aus dem QR deiner Einwegkamera.':
    'This page needs the code from the QR of your disposable camera.',
  'Kein Netz': 'No connection',
  'Die Kamera ist gerade nicht erreichbar. Prüfe das WLAN und lade die Seite neu.':
    'The camera cannot be reached right now. Check the Wi-Fi and reload the page.',
  'Keine Verbindung zur Box. Bitte kurz warten und noch einmal tippen.':
    'No connection to the photo booth. Please wait a moment and tap again.',
  'Das hat gerade nicht geklappt. Bitte gleich noch einmal.':
    'That did not work. Please try again in a moment.',
  'Der Film ist voll': 'The film is full',
  'Diese Kamera ist geschlossen.': 'This camera is closed.',
  'Alle Filme dieser Kamera sind vergeben.': 'All films of this camera are taken.',
  'Gerade nehmen viele einen Film. Bitte gleich noch einmal.':
    'Many are taking a film right now. Please try again in a moment.',
  'Dieser Film ist schon entwickelt': 'This film is developed already',
  'Videos sind bei dieser Kamera aus': 'This camera takes no videos',
  'Bilder aus der Galerie nimmt diese Kamera nicht': 'This camera takes no pictures from a gallery',
  'Dieses Format nimmt die Kamera nicht': 'The camera does not take this format',
  'Bild größer als 15 MB': 'The picture is larger than 15 MB',
  'Das ist mehr, als die Kamera annimmt.': 'That is more than the camera takes.',
  'Dieses Bild gibt es nicht': 'This picture is not here',
  'Keine Abzüge mehr frei': 'No free prints left',
  'An dieser Box ist der Druck aus.': 'This photo booth does not print.',
  'Der Drucker antwortet nicht.': 'The printer does not answer.',

  // AI portrait
  'Dein KI-Porträt': 'Your AI portrait',
  'Wird gerade gemalt. Du kannst die Seite offen lassen und weiterfeiern.':
    'It is being painted. Leave this page open and go on celebrating.',
  'Wird gemalt …': 'Painting …',
  'Fertig!': 'Done!',
  Speichern: 'Save',
  Schade: 'What a pity',
  'Hat leider nicht geklappt': 'Sorry, that did not work',
  'Dein Originalfoto findest du wie immer in der Galerie.':
    'Your original photo is in the gallery as always.',
  'Das KI-Porträt hat diesmal nicht geklappt.': 'The AI portrait did not work this time.',
  'Dieses KI-Porträt gibt es nicht (mehr).': 'This AI portrait is not here (any more).',
  'Nicht (mehr) da. KI-Bilder bleiben 24 Stunden.':
    'Not here (any more). AI pictures stay for 24 hours.',
  'Das KI-Porträt ließ sich nicht speichern.': 'The AI portrait could not be saved.',
  'Der KI-Dienst ist gerade nicht erreichbar.': 'The AI service cannot be reached right now.',
  'Der KI-Dienst hat nicht geantwortet.': 'The AI service did not answer.',
  'Dieser Link ist unvollständig.': 'This link is incomplete.',

  // Slow motion and 360 degrees
  Der: 'The',
  'Red-Carpet.': 'Red carpet.',
  '3 Sekunden Konfetti werfen, springen, Haare schütteln – wir machen cineastische Zeitlupe daraus.':
    'Throw confetti, jump, shake your hair for 3 seconds – we turn it into cinematic slow motion.',
  'Kamera startet …': 'Starting the camera …',
  'Clip aufs Handy': 'Clip to your phone',
  'QR-Code zu deinem Clip': 'QR code to your clip',
  Tempo: 'Speed',
  '2× langsamer': '2× slower',
  '3× langsamer': '3× slower',
  '4× langsamer': '4× slower',
  'Ein Video aus der Kamera vorher als MP4 (H.264) speichern.':
    'Save a video from a camera as MP4 (H.264) first.',
  'Musik an': 'Music on',
  'Musik aus': 'Music off',
  'Aufnehmen (3s)': 'Record (3s)',
  'In die Galerie': 'To the gallery',
  Ansehen: 'View',
  'Clip öffnen': 'Open the clip',
  'Dein Clip': 'Your clip',
  Schließen: 'Close',
  'Die Kamera ist gerade nicht bereit.': 'The camera is not ready right now.',
  'Bitte kurz Bescheid geben.': 'Please let the host know.',
  'Rechne Zeitlupe …': 'Making your slow motion …',
  'Zeitlupe fertig!': 'Your slow motion is ready!',
  'In der Galerie & auf der Wall!': 'In the gallery & on the wall!',
  'Keine Verbindung zur Box.': 'No connection to the box.',
  'Dein Clip ist noch da. Tippe einfach noch einmal auf „In die Galerie“.':
    'Your clip is still here. Just tap “To the gallery” again.',
  'Das hat nicht geklappt. Bitte noch einmal aufnehmen.': 'That did not work. Please record again.',
  '360°-Booth.': '360° booth.',
  'Rundum-Video vom drehenden Arm aufnehmen (oder hochladen) – wir machen einen cineastischen Boomerang-Loop mit Zeitlupe, Branding und Beat.':
    'Record a video from the turning arm (or upload one) – we make a cinematic boomerang loop with slow motion, branding and a beat.',
  'Kamera startet … oder Video hochladen': 'Starting the camera … or upload a video',
  'Keine Kamera – lade einfach ein Video hoch': 'No camera – just upload a video',
  '2× langsam': '2× slow',
  '3× langsam': '3× slow',
  '4× langsam': '4× slow',
  Musik: 'Music',
  'Speed-Ramp': 'Speed ramp',
  'Aufnehmen (4s)': 'Record (4s)',
  'Video hochladen': 'Upload a video',
  'Rechne 360°-Clip … (kann kurz dauern)': 'Making your 360° clip … (takes a moment)',
  '360°-Clip fertig!': 'Your 360° clip is ready!',
};

/** "5.3." as "5 March", which no guest takes for the third of May. */
const amTag = (datum: string): string => {
  // The MUSTER entries with a function pass in the day and month that their pattern caught,
  // without the weekday, which \S+ skips. "5.3." splits into "5", "3" and an empty piece after the
  // last dot. The numbers are 5, 3 and 0, and only the first two are used. The patterns demand
  // digits and a dot twice, so the month is present whenever one of them matches. The default of
  // '' in those functions is there for the types.
  const [tag, monat] = datum.split('.').map(Number);
  // Months count from 0 in a Date, so 3 becomes 2, which is March. The year never shows, but it
  // matters: 2000 is a leap year, so "29.2." stays 29 February, while in a year without that day
  // it would roll over to 1 March. The date is both built and written in the phone's own time
  // zone, so the day cannot shift. British English puts the day first: "5 March".
  return new Date(2000, monat! - 1, tag).toLocaleDateString('en-GB', {
    day: 'numeric',
    month: 'long',
  });
};

/** The same for sentences with numbers and names in them. */
export const MUSTER: readonly (readonly [RegExp, string | ((...teile: string[]) => string)])[] = [
  [/^Fotobox-Software von (.+)$/, 'Photo booth software by $1'],
  [/^(.+) · hinterlasst einen Gruß$/s, '$1 · leave a message'],
  [/^Vergleiche mit (\d+) Fotos …$/, 'Comparing with $1 photos …'],
  [/^(\d+) Treffer bisher$/, '$1 found so far'],
  [/^Noch etwa (\d+) Sekunden$/, 'About $1 seconds left'],
  [/^Noch etwa (\d+) Minuten$/, 'About $1 minutes left'],
  [
    /^(\d+) Bild(?:er)? fehl(?:t|en) noch im Vergleich\. Such in ein paar Minuten noch einmal\.$/,
    'Not compared yet: $1. Please search again in a few minutes.',
  ],
  [/^Foto ansehen$/, 'See the photo'],
  [/^Video ansehen$/, 'See the video'],
  [/^(.+) – beendet$/s, '$1 – over'],
  [
    /^Zu viele Versuche\. Bitte in 1 Minute noch einmal\.$/,
    'Too many tries. Please try again in 1 minute.',
  ],
  [
    /^Zu viele Versuche\. Bitte in (\d+) Minuten noch einmal\.$/,
    'Too many tries. Please try again in $1 minutes.',
  ],
  [/^Foto gross anzeigen$/, 'Show the photo large'],
  [/^Video gross anzeigen$/, 'Show the video large'],
  [/^1 Bild für dich$/, '1 picture for you'],
  [/^(\d+) Bilder für dich$/, '$1 pictures for you'],
  [/^(\d+) Bilder für alle$/, '$1 pictures for everybody'],
  [/^(\d+) für alle$/, '$1 for everybody'],
  [
    /^Mehr als (\d+) Bilder lassen sich nicht nachreichen$/,
    'No more than $1 pictures can be added',
  ],
  [/^Videos bis (\d+) s$/, 'Videos of up to $1 s'],
  [
    /^Entwickelt \S+ (\d+\.\d+\.), (\d+:\d+) Uhr$/,
    (_, am = '', um) => `Developed on ${amTag(am)} at ${um}`,
  ],
  [
    /^Entwickelt \S+ (\d+\.\d+\.), (\d+:\d+) Uhr\. Dann siehst du hier deine Bilder, unter derselben Adresse\.$/,
    (_, am = '', um) =>
      `Developed on ${amTag(am)} at ${um}. Then you see your pictures here, at the same address.`,
  ],
  [/^1 Bild im Kasten\.$/, '1 picture taken.'],
  [/^(\d+) Bilder im Kasten\.$/, '$1 pictures taken.'],
  [
    /^1 Aufnahme wartet auf Netz\. Lass die Seite offen\.$/,
    '1 shot waits for a connection. Leave this page open.',
  ],
  [
    /^(\d+) Aufnahmen warten auf Netz\. Lass die Seite offen\.$/,
    '$1 shots wait for a connection. Leave this page open.',
  ],
  [/^Film von (.+)$/s, 'Film by $1'],
  [/^1 Aufnahme · (.+)$/s, '1 shot · $1'],
  [/^(\d+) Aufnahmen · (.+)$/s, '$1 shots · $2'],
  [/^· (\d+) noch in Prüfung$/, '· $1 still being checked'],
  [
    /^· neue Bilder ab \S+ (\d+\.\d+\.), (\d+:\d+) Uhr$/,
    (_, am = '', um) => `· new pictures on ${amTag(am)} at ${um}`,
  ],
  [
    /^Bilder nachreichen · bis \S+ (\d+\.\d+\.), (\d+:\d+)$/,
    (_, am = '', um) => `Add pictures · until ${amTag(am)}, ${um}`,
  ],
  [/^Bild (\d+)$/, 'Picture $1'],
  [/^Bild (\d+) ansehen$/, 'See picture $1'],
  [/^Wird an der Box gedruckt\. Noch (\d+) frei\.$/, 'Printing at the booth. $1 more free.'],
  [
    /^Noch nichts entwickelt\. Deine Bilder sieht sich der Gastgeber gerade an\.$/,
    'Nothing developed yet. The host is looking at your pictures.',
  ],
  [/^Versiegelt bis (.+)$/, 'Sealed until $1'],
  [
    /^Geöffnet wird (.+)\. Bis dahin sieht ihn niemand\.$/,
    'It is opened $1. Nobody sees it before.',
  ],
  [/^Dein KI-Porträt im Stil (.+)$/, 'Your AI portrait in the style $1'],
  [
    /^Im Stil „(.+)“\. Das Bild bleibt 24 Stunden hier abrufbar\.$/,
    'In the style “$1”. The picture stays here for 24 hours.',
  ],
  [/^1 Bild$/, '1 picture'],
  [/^(\d+) Bilder$/, '$1 pictures'],
  [/^1 Bild mit dir neu gefunden\.$/, '1 new picture with you.'],
  [/^(\d+) Bilder mit dir neu gefunden\.$/, '$1 new pictures with you.'],
  [
    /^Die Fotobox vergleicht (\d+) Bilder … beim ersten Mal dauert das etwas\.$/,
    'Comparing with $1 pictures … the first time takes a while.',
  ],
  [
    /^Die Fotobox vergleicht (\d+) Bilder … Noch etwa (\d+) Sekunden\.$/,
    'Comparing with $1 pictures … About $2 seconds left.',
  ],
  [
    /^Die Fotobox vergleicht (\d+) Bilder … Noch etwa (\d+) Minuten\.$/,
    'Comparing with $1 pictures … About $2 minutes left.',
  ],
  [
    /^Keine Bilder gefunden\. Versuch es mit gutem Licht, direkt von vorn, ohne Sonnenbrille\.$/,
    'No pictures found. Try it in good light, straight from the front, without sunglasses.',
  ],
  [
    /^Keine Bilder gefunden\. (\d+) Bild(?:er)? fehl(?:t|en) noch im Vergleich\. Such in ein paar Minuten noch einmal\.$/,
    'No pictures found. Not compared yet: $1. Please search again in a few minutes.',
  ],
  [/^Nicht gelöscht: (.+)$/s, 'Not deleted: $1'],
];
