/** What is wrong, and where, before everything that is well. */
import { html, nothing } from 'lit-html';
import type { Fernbox } from '../gemeinsam/boxen.ts';
import { zuletzt } from './zuletzt.ts';

interface Stumme {
  name: string;
  lastSeen?: string;
}

/** A box that has been silent for longer stands in the store room. */
const ABEND_MS = 6 * 60 * 60_000;

/** Whether the central service has lost a box in the course of this evening. */
const istVerstummt = ({ lastSeen, verbunden }: Fernbox) =>
  !verbunden && Date.now() - Date.parse(lastSeen ?? '') < ABEND_MS;

const gleich = (a: Stumme, b: Stumme) => a.name.toLowerCase() === b.name.toLowerCase();

/** `hier` don't answer this page; `fern` are the other boxes as the central service knows them. */
export function ausfaelle(hier: readonly Stumme[], fern: readonly Fernbox[], nochmal: () => void) {
  const stumme = [
    ...hier.map((box): Stumme => fern.find((andere) => gleich(andere, box)) ?? box),
    ...fern.filter((box) => istVerstummt(box) && !hier.some((andere) => gleich(andere, box))),
  ];
  if (stumme.length === 0) return nothing;
  const namen = stumme.map(({ lastSeen, name }) =>
    lastSeen ? `${name}, zuletzt ${zuletzt(lastSeen)}` : name,
  );
  return html`<div class="hinweis hinweis--fehler">
    <div class="k-text">
      <b>${stumme.length === 1 ? 'Eine Box antwortet nicht' : `${stumme.length} Boxen antworten nicht`}</b>
      <span>${namen.join(' · ')}</span>
    </div>
    <button type="button" class="knopf" @click=${nochmal}>Nochmal prüfen</button>
    <a class="knopf knopf--haupt" href="#fernsteuerung">Fernsteuerung</a>
  </div>`;
}
