/** Why the box takes no picture, in English, by its exact German wording: for phones and booth alike. */
export const EN_ABSAGEN: Record<string, string> = {
  'Der Speicher der Fotobox ist voll. Bitte sagt dem Team Bescheid.':
    'The photo booth has no space left. Please tell the team.',
  'Die Fotobox darf in ihrem Datenordner nichts speichern. Bitte sagt dem Team Bescheid.':
    'The photo booth may not write to its data folder. Please tell the team.',
  'Die Fotobox kommt gerade nicht an ihren Speicher. Bitte sagt dem Team Bescheid.':
    'The photo booth cannot reach its storage right now. Please tell the team.',
  'Von hier kamen gerade sehr viele Bilder. Bitte in ein paar Minuten noch einmal.':
    'Very many pictures came from here just now. Please try again in a few minutes.',
  'Die Datei ist größer als 60 MB.': 'The file is larger than 60 MB.',
  'Gerade kommen sehr viele Bilder an. Bitte gleich noch einmal.':
    'Very many pictures are coming in right now. Please try again in a moment.',
  'Das waren sehr viele Anfragen auf einmal. Bitte kurz warten.':
    'That was a lot at once. Please wait a moment.',
  'Die Übertragung ist zu langsam. Bitte näher an die Box gehen.':
    'The upload is too slow. Please go closer to the photo booth.',
  'Das ist mehr, als die Box hier annimmt.': 'That is more than the photo booth takes here.',
  'Dieses Bild hat mehr Punkte, als sich anzeigen lassen.':
    'This picture has more pixels than can be shown.',
  'Ungültige Bilddaten': 'This is no picture that the photo booth knows',
  'Die Übertragung brach ab.': 'The upload was interrupted.',
  'Interner Fehler': 'Something went wrong in the photo booth',
};
