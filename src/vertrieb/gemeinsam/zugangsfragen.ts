/** What businesses ask before they want the program. */
export const ZUGANGSFRAGEN: readonly (readonly [frage: string, antwort: string])[] = [
  [
    'Was kostet die Software in der Einführungsphase?',
    'Nichts. Booth, Suite und Business kosten gerade 0 €. Du gibst uns dafür Bescheid, wenn etwas klemmt.',
  ],
  [
    'Welche Hardware brauche ich?',
    'Einen Rechner mit Windows 10 oder neuer, einen Bildschirm mit Touch, eine Webcam oder Systemkamera und einen Fotodrucker mit Windows-Treiber. Viele fangen mit dem an, was schon dasteht.',
  ],
  [
    'Läuft die Fotobox ohne Internet?',
    'Ja. Aufnahme, Druck und Download laufen auf dem Rechner in der Box. Die Gäste holen ihre Bilder über das WLAN der Box.',
  ],
  [
    'Wo liegen die Fotos, und was ist mit dem Datenschutz?',
    'Auf deiner Box. Ins Netz geht nur, was du freigibst. Die Gäste werden vorher gefragt, Galerien schließen am Tag deiner Wahl, und löschen kannst du jederzeit.',
  ],
  [
    'Steht mein Name drauf oder eurer?',
    'Deiner. Logo, Farben und Schriften kommen auf Startbild, Abzug und Galerie. Mit White-Label verschwindet unser Name ganz.',
  ],
  [
    'Kann ich einzelne Module nehmen?',
    'Ja. Jedes Modul läuft für sich und mit allen anderen zusammen. Was heute keiner bucht, lässt du weg.',
  ],
  [
    'Bekomme ich eine eigene Webseite?',
    'In der Business-Edition. Deine Kunden sehen freie Tage, stellen ihr Paket zusammen und fragen an. Du siehst alles in einer Liste.',
  ],
  [
    'Wie lange dauert es, eine Feier einzurichten?',
    'Name, Tag und Vorlage, dann steht sie. Jede Feier behält ihre eigenen Einstellungen, und die Box wechselt von selbst zur nächsten.',
  ],
  [
    'Wie kommen die Gäste an ihre Bilder?',
    'Per QR-Code am Bildschirm und über die Galerie der Feier. Wer ein Selfie macht, findet seine Bilder auch ohne Suchen.',
  ],
  [
    'Was wird aus meinen Daten nach der Einführungsphase?',
    'Sie bleiben, wo sie sind: auf deiner Box. Du entscheidest dann, welche Edition du weiter nutzt.',
  ],
  [
    'Helft ihr beim Einrichten?',
    'Ja. Ein Assistent prüft Kamera, Drucker und Licht Schritt für Schritt. Wo er nicht weiterkommt, helfen wir.',
  ],
  [
    'Für wen ist das gedacht?',
    'Für alle, die Fotoboxen vermieten oder aufstellen: Vermieter, Fotografinnen, Agenturen, DJs und Locations.',
  ],
];
