/*
 * Shows how to control the box from a phone or tablet, first the connection and then the buttons.
 * It is the shortest kind of article here: two sections, no graphic, and a told scene instead of a
 * table as the example. Block helpers wrap the strings at import, and the resulting constant is
 * the module's whole output.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, schritte, tipp } from '../bloecke.ts';

/**
 * Joining the same network stands first among the steps, because the phone has to reach the box
 * directly. The last step is an alternative to the app and not a continuation, which its opening
 * „Ohne App“ makes clear. The address ending `/remote.html` is ordinary text in `kern`, while
 * buttons are written in braces with the key `remote`. Rewording a button in the program means
 * searching for its label here, as `Auslösen` occurs in the explanation and again in the example.
 * `weiter` remains a list even with a single link.
 */
export const fernbedienungIpad: Entwurf = {
  id: 'fernbedienung-ipad',
  titel: 'Fernbedienung und iPad',
  kurz: 'Die Box vom Handy aus auslösen, anhalten und neu laden, ohne dich durch die Gäste zu drängen.',
  minuten: 2,
  ikon: 'w-handy',
  kern: 'Handy oder iPad ins WLAN der Box bringen und die Adresse der Box öffnen, dahinter /remote.html. Du siehst das letzte Bild und löst mit einem Tipp aus.',
  teile: [
    [
      'Verbinden',
      schritte(
        'Handy oder iPad mit demselben WLAN verbinden wie die Box.',
        'Am Rechner {app-verbinden: Box → App verbinden} öffnen.',
        'In der velmaris-App auf „QR-Code scannen“ tippen und den Code aufnehmen.',
        'Ohne App: Unter {admin: Box → Alle Einstellungen} steht bei {admin: Fernbedienung am Handy} ein QR-Code. Fotografier ihn ab, er meldet das Handy gleich an.',
      ),
    ],
    [
      'Was die Knöpfe tun',
      absatz(
        '{remote: Auslösen} startet den Countdown, auch wenn niemand an der Box steht: gut für das große Gruppenbild. {remote: Pause} hält die Box während der Rede an, {remote: Weiter} gibt sie wieder frei. {remote: Nochmal drucken} hilft, solange das Bild noch auf der Box zu sehen ist.',
      ),
      absatz(
        'Unter {remote: Mehr} liegt {remote: Booth neu laden}. Das ist der erste Griff, wenn der Bildschirm hängt. Bilder gehen dabei nicht verloren. Ein iPad kann dort über {remote: Dieses Gerät als Fotobox} selbst zur zweiten Box werden.',
      ),
      tipp(
        'Ein Bluetooth-Taster, der sich als Tastatur meldet, löst ebenfalls aus. Kinder lieben ihn.',
      ),
    ],
  ],
  beispiel: [
    'Gruppenbild mit 60 Leuten',
    absatz(
      'Alle stellen sich auf die Treppe, die Box steht unten. Du gehst mit dem Handy zur Seite, wählst {remote: Foto}, rufst „Schaut her“ und tippst auf {remote: Auslösen}. Nach dem dritten Versuch haben alle die Augen offen, und niemand musste zur Box laufen.',
    ),
  ],
  weiter: ['#der-gast-an-der-box'],
};
