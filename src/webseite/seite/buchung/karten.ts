import { holen } from '../../../seite/netz.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';
import { preisOderAnfrage } from '../../gemeinsam/zeichnen/pakete.ts';
import type { Besuch } from './besuch.ts';
import type { Buchungsformular } from './formular.ts';

/** A small picture of a package shows large when it is touched. */
function paketbilder(karte: HTMLElement): void {
  const gross = karte.querySelector<HTMLImageElement>('[data-paket-hauptbild]');
  const kleine = [...karte.querySelectorAll<HTMLElement>('[data-paket-bild]')];
  for (const kleines of kleine) {
    kleines.addEventListener('click', () => {
      if (gross) gross.src = kleines.dataset.paketBild!;
      for (const k of kleine) k.setAttribute('aria-pressed', String(k === kleines));
    });
  }
}

export const anlassWort = (name: string): string => `Anlass: ${name}`;

/** The cards of packages and occasions. Where there is no form, their buttons stay plain links. */
export function kartenBinden({ feldWert, wurzel }: Besuch, buchung?: Buchungsformular): void {
  wurzel.querySelectorAll<HTMLElement>('[data-paket-karte]').forEach(paketbilder);
  if (!buchung) return;
  for (const knopf of wurzel.querySelectorAll<HTMLElement>('[data-paket], [data-anlass]')) {
    const { anlass, paket } = knopf.dataset;
    if (!knopf.matches('a')) continue;
    knopf.addEventListener('click', (ereignis) => {
      ereignis.preventDefault();
      const nachricht = feldWert('message');
      if (anlass && !nachricht.includes(anlassWort(anlass))) {
        buchung.setzen('message', [anlassWort(anlass), nachricht].filter(Boolean).join('\n'));
      }
      buchung.zurBuchung({ paket });
    });
  }
}

/** Learns which days are gone by now, and shows what the packages cost; what is typed in stays. */
export async function angebotNeuLesen({ belegen, paketVon, wurzel, z }: Besuch): Promise<void> {
  const neu = await holen<Seitendaten>(`${z.daten.api ?? ''}/api/webseite`);
  belegen(neu?.verfuegbar);
  for (const paket of neu?.pakete ?? []) {
    const gezeigt = paketVon(paket.id);
    if (!gezeigt) continue;
    const { einzelCent, preisCent, price } = paket;
    Object.assign(gezeigt, { einzelCent, preisCent, price });
    const id = CSS.escape(paket.id);
    const stellen = wurzel.querySelectorAll(
      `[data-paket-karte="${id}"] .ws-preis b, [name="paket"][value="${id}"] ~ .ws-wahl-preis`,
    );
    for (const stelle of stellen) stelle.textContent = preisOderAnfrage(paket);
  }
}
