/** A booth that nobody looks after tells the operator in time when paper or power run out. */
import type { Papierstand } from '../../druck/gemeinsam/papier.ts';
import { holen, senden } from '../../seite/netz.ts';
import { zierde } from '../../seite/zierde.ts';
import type { Warnungsart } from '../../support/gemeinsam/stoerung.ts';
import { booth, VORSCHAU } from './stand.ts';

const WARNEN_ALLE_MS = 30 * 60_000;
const PAPIER_ALLE_MS = 60_000;
/** Warns from this many sheets, and from this many percent, unless the operator says otherwise. */
const AB = 20;

const gesendet = new Map<Warnungsart, number>();

export function warnen(art: Warnungsart, wert: number, text: string): void {
  const jetzt = performance.now();
  if (jetzt - (gesendet.get(art) ?? Number.NEGATIVE_INFINITY) < WARNEN_ALLE_MS) return;
  gesendet.set(art, jetzt);
  senden('/api/betreuer-warnung', 'POST', { art, wert, text }).catch(() => {});
}

const unbetreut = (): boolean => !VORSCHAU && booth.SETTINGS.ohneBetreuer?.an === true;

const druckenAusblenden = (leer: boolean): void => {
  document.body.classList.toggle('vlp-papier-leer', leer);
};

let papierfrage = 0;

async function papierPruefen(): Promise<void> {
  papierfrage += 1;
  const diese = papierfrage;
  if (!unbetreut()) return druckenAusblenden(false);
  const antwort = await holen<Papierstand>('/api/papier');
  const rolle = antwort?.rollen.find(({ aktiv }) => aktiv);
  // The mode may have ended, or the roll been changed, while the box was asked.
  if (!rolle || diese !== papierfrage || !unbetreut()) return;
  const { uebrig } = rolle;
  druckenAusblenden(uebrig <= 0);
  if (uebrig <= 0) {
    const text =
      'Papier ist leer. Gäste bekommen ihre Bilder weiter per QR, „Drucken“ ist ausgeblendet.';
    warnen('papier-leer', 0, text);
  } else if (uebrig <= (booth.SETTINGS.ohneBetreuer.papierAb || AB)) {
    warnen('papier', uebrig, `Noch ${uebrig} Blatt Papier.`);
  }
}

/** The browser's battery, where the device has one and the browser tells of it. */
interface Akku extends EventTarget {
  readonly charging: boolean;
  readonly level: number;
}
let akku: Akku | undefined;

function akkuPruefen(): void {
  if (!akku || akku.charging || !unbetreut()) return;
  const wert = Math.round(akku.level * 100);
  if (wert > (booth.SETTINGS.ohneBetreuer.akkuAb || AB)) return;
  warnen('akku', wert, `Akku bei ${wert} %. Netzteil anschließen.`);
}

export function warnungenAnwenden(): void {
  zierde('Papier', papierPruefen);
  zierde('Akku', akkuPruefen);
}

export function warnungenStarten(): void {
  setInterval(() => zierde('Papier', papierPruefen), PAPIER_ALLE_MS);
  zierde('Akku', async () => {
    const { getBattery } = navigator as Navigator & { getBattery?(): Promise<Akku> };
    akku = await getBattery?.call(navigator);
    akku?.addEventListener('levelchange', akkuPruefen);
    akku?.addEventListener('chargingchange', akkuPruefen);
    akkuPruefen();
  });
}
