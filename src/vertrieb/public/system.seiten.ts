/*
 * Describes how the box works as one long static page: a hero with a drawing, then blocks on
 * capture, sharing, templates, guest views, remote control and the course of an evening. KASTEN is
 * inline SVG, which lets it take its colours from the page's CSS variables. Later shapes cover
 * earlier ones, so the legs come first and the case hides their upper ends. The case runs from x
 * 92 to 428, which puts its middle at 260, where the lens sits. The paper starts at y 390 inside
 * the slot (382 to 396) and ends at 486, 20 units below the case edge at 466.
 */
import { html } from '../../gemeinsam/markup.ts';
import {
  aufruf,
  held,
  karten,
  paar,
  punkte,
  schritte,
  teil,
  zahlen,
} from '../gemeinsam/bausteine.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/** The box as it stands in the hall: camera, light, screen, printer. */
const KASTEN = html`<figure class="vl-bild"><svg viewBox="0 0 520 560" role="img" aria-label="Die Fotobox von vorn: oben Kamera und Licht, darunter der Bildschirm, unten der Drucker" style="width:100%;height:auto">
<path d="M176 452 128 548M344 452l48 96M260 470v74" stroke="var(--vl-tinte)" stroke-width="12" stroke-linecap="round"/>
<rect x="92" y="16" width="336" height="450" rx="34" fill="var(--vl-tinte)"/>
<rect x="116" y="40" width="288" height="30" rx="15" fill="var(--vl-amber)"/>
<circle cx="260" cy="112" r="26" fill="var(--vl-deep)" stroke="var(--vl-on-dark-faint)" stroke-width="4"/><circle cx="260" cy="112" r="10" fill="var(--vl-violett)"/>
<rect x="116" y="156" width="288" height="186" rx="14" fill="var(--vl-violett)"/>
<path d="M116 300c60-40 110-30 150 0s90 30 138-14v42a14 14 0 0 1-14 14H130a14 14 0 0 1-14-14z" fill="var(--vl-pink)"/>
<circle cx="216" cy="226" r="26" fill="var(--vl-paper)"/><circle cx="298" cy="220" r="26" fill="var(--vl-amber)"/>
<path d="M168 326c6-46 26-64 48-64s42 18 48 64M250 326c6-50 26-70 48-70s42 20 48 70" fill="var(--vl-paper)"/>
<rect x="156" y="382" width="208" height="14" rx="7" fill="var(--vl-deep)"/>
<path d="M178 390h164v96H178z" fill="var(--vl-white)"/><path d="M190 400h140v60H190z" fill="var(--vl-amber)"/>
</svg></figure>`;

/**
 * The key is the file name of the page, the value its finished markup. The blocks appear in the
 * order of the array, so moving an entry moves the section. The template figures are plain strings
 * that have to add up by hand: 65 strips and 17 single pictures make the 82 templates. The
 * eight-card list passes 4 as a second argument to karten, while the lists of five and six cards
 * go without it. The block with the guest views has an empty head, because both halves of the pair
 * bring their own heading; the right half is written as markup and carries its own link.
 */
export default {
  'system.html': werbeseite({
    titel: 'So funktioniert velmaris – Aufbau, Offline-Betrieb, Kiosk | velmaris',
    beschreibung:
      'Ein Rechner in der Box nimmt auf, druckt, zeigt und verteilt. Alles läuft ohne Internet; gesteuert wird vom Handy.',
    stichworte: 'Fotobox Software, Offline, Kiosk, Sofortdruck, Fernsteuerung',
    inhalt: html`${[
      held({
        auge: 'SYSTEM',
        titel: 'Ein Rechner in der Box. Mehr braucht der Abend nicht.',
        text: 'velmaris läuft auf dem Rechner, der in der Fotobox steckt: aufnehmen, drucken, zeigen, verteilen. Fällt das Netz aus, merkt es kein Gast.',
        knoepfe: [
          ['Booth ansehen', '/booth'],
          ['Foto-Wall', '/mosaic.html'],
          ['Galerie', '/gallery.html'],
          ['Einrichtung', '/einrichten.html'],
          ['Druck-Designer', '/layout-editor.html'],
          ['Auf dem iPhone', '/iphone'],
        ],
        bild: KASTEN,
      }),
      teil(
        {
          grund: 'white',
          titel: 'Fünf Arten, ein Bild zu machen',
          text: 'Ihr schaltet ein, was zum Abend passt. Der Gast sieht nur das, was es gibt.',
        },
        karten([
          {
            symbol: 'foto',
            titel: 'Foto',
            text: 'Countdown, Blitz, fertig. Der Druck beginnt, während die Gäste noch lachen.',
          },
          {
            symbol: 'streifen',
            titel: 'Streifen',
            text: 'Mehrere Aufnahmen auf einem Abzug, wie früher im Automaten.',
          },
          {
            symbol: 'gif',
            titel: 'GIF',
            text: 'Ein paar Bilder hintereinander, die sich bewegen.',
          },
          {
            symbol: 'boomerang',
            titel: 'Boomerang',
            text: 'Eine Bewegung vor und zurück, ohne Ende.',
          },
          {
            symbol: 'video',
            titel: 'Clip',
            text: 'Ein kurzes Video, auf Wunsch in Zeitlupe oder von allen Seiten.',
          },
        ]),
      ),
      teil(
        { titel: 'Acht Wege zum Gast' },
        karten(
          [
            {
              symbol: 'druck',
              titel: 'Sofortdruck',
              text: 'Im eigenen Layout, so oft wie ihr erlaubt.',
            },
            {
              symbol: 'qr',
              titel: 'QR-Code',
              text: 'Am Bildschirm scannen, das Bild ist auf dem Handy.',
            },
            { symbol: 'chat', titel: 'WhatsApp', text: 'Vom Handy gleich in die Familiengruppe.' },
            {
              symbol: 'mail',
              titel: 'E-Mail',
              text: 'Für alle, die das Handy in der Tasche lassen.',
            },
            { symbol: 'sms', titel: 'SMS', text: 'Eine kurze Nachricht mit dem Weg zum Bild.' },
            { symbol: 'teilen', titel: 'Teilen', text: 'Über das Menü des Handys in jede App.' },
            {
              symbol: 'galerie',
              titel: 'Galerie',
              text: 'Alle Bilder des Abends unter einer Adresse.',
            },
            {
              symbol: 'upload',
              titel: 'Gäste-Upload',
              text: 'Eigene Handyfotos kommen zu denen der Box dazu.',
            },
          ],
          4,
        ),
      ),
      teil(
        {
          grund: 'ink',
          titel: 'Vorlagen, die schon fertig sind',
          text: 'Jede lässt sich im Designer ändern: Schrift, Farbe, Logo, Platz für Bilder.',
        },
        zahlen([
          ['82', 'Druckvorlagen'],
          ['65', 'davon Streifen'],
          ['17', 'davon Einzelbilder'],
        ]),
      ),
      teil(
        {},
        paar(
          {
            titel: 'Was die Gäste sehen',
            text: punkte([
              'Startbild mit dem Namen der Feier',
              'Auswahl der Aufnahme und Masken',
              'Countdown und Auslösung',
              'Ergebnis mit Druck und QR-Code',
              'Galerie auf dem Handy',
              'Gästebuch für Worte und Stimmen',
              'Foto-Wall auf Beamer und Fernseher',
              'Wartebild, wenn gerade niemand davor steht',
            ]),
            ziel: ['Galerie ansehen', '/gallery.html'],
          },
          html`<div class="vl-duo__text"><h2 class="vl-titel-2">Was sich bewegt</h2><p class="vl-text">Countdowns, Konfetti, Textanimationen und Übergänge laufen auf dem Bildschirm der Box. Wer Bewegung im Gerät abgestellt hat, sieht dieselben Seiten in Ruhe.</p><a class="vl-weiter" href="/layout-editor.html">Layout-Designer öffnen</a></div>`,
        ),
      ),
      teil(
        { grund: 'white', titel: 'Ihr steuert vom Handy' },
        karten([
          {
            symbol: 'fernbedienung',
            titel: 'Fernbedienung',
            text: 'Auslösen, anhalten und noch einmal drucken, von jedem Platz im Saal.',
          },
          {
            symbol: 'einstellungen',
            titel: 'Einrichten',
            text: 'Kamera, Drucker und Licht prüft ein Assistent Schritt für Schritt.',
            ziel: ['Einrichten ansehen', '/einrichten.html'],
          },
          {
            symbol: 'statistik',
            titel: 'Stand der Dinge',
            text: 'Papier, Speicher und Aufnahmen auf einen Blick.',
          },
          {
            symbol: 'kalender',
            titel: 'Projekte',
            text: 'Jede Feier hat ihre Einstellungen und wechselt von selbst.',
          },
          {
            symbol: 'wolke',
            titel: 'Aus der Ferne',
            text: 'Mit Internet steht die Box auch in eurem Konto.',
          },
          {
            symbol: 'ticket',
            titel: 'Hilfe',
            text: 'Eine Störung meldet sich selbst und sagt, was zu tun ist.',
          },
        ]),
      ),
      teil(
        { titel: 'So läuft der Abend' },
        schritte([
          ['Aufstellen', 'Strom an. Die Box startet in den Vollbildmodus und ist bereit.'],
          ['Feiern', 'Die Gäste bedienen sie selbst. Nach jedem Gast steht sie wieder am Anfang.'],
          ['Abbauen', 'Bilder mitnehmen, Galerie freigeben, Strom aus.'],
        ]),
      ),
      aufruf(
        'Fragen zum Aufbau?',
        'Wir sagen euch, welcher Rechner, welche Kamera und welcher Drucker passen.',
        [
          ['Support fragen', '/support'],
          ['14 Tage testen', '/kontakt'],
        ],
      ),
    ]}`,
  }),
};
