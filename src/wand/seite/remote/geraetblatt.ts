/*
 * Shows a sheet of steps for using this device as a booth, and keeps its first step in line with
 * the state of the box's HTTPS. Two closure variables, `verbindung` and `text`, are all that the
 * drawing depends on; the functions change them and then call `dieses.neu()`. The sheet is drawn
 * once with the waiting text, then `pruefen` asks the box and draws it again. Switching on ends in
 * the same `pruefen`, so what is shown comes from the box's answer.
 */
import { html } from 'lit-html';
import type { Httpsstand } from '../../../kern/gemeinsam/auskunft.ts';
import { blatt } from './blatt.ts';
import { anBox, grund } from './box.ts';

/** Leads through the set-up of a tablet that becomes a booth of its own. */
export function geraetblatt(): void {
  const hierSicher = location.protocol === 'https:';
  let verbindung: Httpsstand | null = null;
  let text = 'Wird geprüft …';

  async function pruefen() {
    try {
      verbindung = await anBox<Httpsstand>('/api/https/status');
      const { an, fehler } = verbindung;
      text = an ? 'Läuft.' : fehler ? `Ließ sich nicht starten: ${fehler}` : 'Ist noch aus.';
    } catch (fehler) {
      // Without a known state the button for switching on is hidden, and an address from an
      // earlier answer is no longer offered.
      verbindung = null;
      text = grund(fehler);
    }
    dieses.neu();
  }
  async function einschalten() {
    text = 'Wird eingeschaltet …';
    dieses.neu();
    try {
      await anBox('/api/https/einschalten', 'POST');
    } catch (fehler) {
      // `verbindung` stays as it was, so the button remains for another try. After a 401 `grund`
      // gives an empty text, as the key is asked for elsewhere.
      text = grund(fehler);
      dieses.neu();
      return;
    }
    await pruefen();
  }

  // Null disables the button that opens the booth. A page already on HTTPS stays on its own host
  // and needs no answer from the box.
  const boothAdresse = () => {
    if (hierSicher) return '/booth.html';
    return verbindung?.an && verbindung.adresse ? `${verbindung.adresse}/booth.html` : null;
  };

  // `zu` comes from the parameter, since `blatt` draws once before this const is set.
  const dieses = blatt('Dieses Gerät als Fotobox', ({ zu }) => {
    const booth = boothAdresse();
    return html`
      <h2>Dieses Gerät als Fotobox</h2>
      <p>Ein Tablet fotografiert mit seiner eigenen Kamera. Der Rechner der Box bleibt an: Er speichert, druckt und teilt die Bilder.</p>
      <ol>
        <li><b>Sichere Verbindung.</b> Der Browser gibt die Kamera nur über eine sichere Adresse frei.
          <p class="lage" role="status">${text}</p>
          <button type="button" class="knopf zweit" ?hidden=${!verbindung || verbindung.an} @click=${einschalten}>Sichere Verbindung einschalten</button></li>
        <li><b>Zertifikat einmal erlauben.</b> Lade es auf dieses Gerät. Auf dem iPad danach: Einstellungen → Allgemein → VPN und Geräteverwaltung → installieren, dann Allgemein → Info → Zertifikatsvertrauenseinstellungen → einschalten. Auf Android: Einstellungen → Sicherheit → Zertifikat installieren.
          <a class="knopf zweit" href="/zertifikat.cer">Zertifikat laden</a></li>
        <li><b>Booth öffnen.</b> Lege die Seite danach über „Teilen“ auf den Home-Bildschirm, dann läuft sie ohne Adressleiste.
          <button type="button" class="knopf zweit" ?disabled=${!booth} @click=${() => booth && location.assign(booth)}>Booth öffnen</button></li>
        <li><b>Gäste im Booth halten.</b> Schalte auf dem iPad „Geführter Zugriff“ ein, auf Android „App anpinnen“. Dann kommt niemand an den Rest des Geräts.</li>
      </ol>
      <p class="leise">Gut zu wissen: Gedruckt wird über den Rechner. Er muss im selben WLAN sein. Die sichere Verbindung richtet sich nur auf Windows-Rechnern von selbst ein.</p>
      <button type="button" class="knopf" @click=${zu}>Zurück zur Fernbedienung</button>`;
  });
  pruefen();
}
