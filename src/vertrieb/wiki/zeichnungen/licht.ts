/*
 * Draws the lighting plan seen from above, a figure built once at load from two small helpers for
 * lamps and heads.
 */
import { html } from '../../../gemeinsam/markup.ts';
import { linie, wort, zeichnung } from './blatt.ts';

/**
 * The cone comes first, so the lamp covers its narrow end. For x = 96 the lamp spans 76 to 116 and
 * the cone starts between 86 and 106.
 */
const leuchte = (x: number, kegel: string) =>
  html`${linie(kegel, 'wg-kegel')}<rect x="${x - 20}" y="184" width="40" height="16" rx="5" class="wg-f-sonne"/>`;

const kopf = (x: number) => html`<circle cx="${x}" cy="74" r="13" class="wg-f-pink"/>`;

/**
 * The right half mirrors the left around x = 200: 96 becomes 304, and 130 becomes 270.
 */
export const licht = zeichnung(
  'licht',
  'gLicht',
  'Von oben gesehen: Die Gäste stehen einen Meter vor dem Hintergrund, die Box zwei Meter vor ihnen. Links und rechts der Box leuchtet je eine Lampe schräg auf die Gruppe.',
  250,
  [
    html`<rect x="60" y="18" width="280" height="10" rx="4" class="wg-f-violett"/>`,
    wort(200, 46, 'Hintergrund', 'wg-klein'),
    leuchte(96, 'M86 184L130 66H250L106 184z'),
    leuchte(304, 'M314 184L270 66H150L294 184z'),
    kopf(164),
    kopf(200),
    kopf(236),
    wort(200, 108, 'Gäste'),
    html`<rect x="172" y="176" width="56" height="32" rx="8" class="wg-f-tinte"/><circle cx="200" cy="184" r="5" class="wg-f-weiss"/>`,
    wort(200, 228, 'Box'),
    wort(84, 220, 'Licht links'),
    wort(316, 220, 'Licht rechts'),
    linie('M374 28V74M368 28h12M368 74h12', 'wg-mass'),
    wort(364, 55, '1 m', 'wg-klein', 'end'),
    linie('M374 74V176M368 176h12', 'wg-mass'),
    wort(364, 130, '2 m', 'wg-klein', 'end'),
  ],
);
