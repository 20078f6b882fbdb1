/** How an old television follows the box for a whole evening, and finds back to it by itself. */
import type { Nachricht } from '../../../kern/gemeinsam/nachrichten.ts';

var WIEDER_MS = 3000;
/** A box whose plug was pulled says no farewell, so it is asked whether it is still there. */
var PULS_MS = 4000;
var LESEN_MS = 20_000;

type Fertig = (gelesen: never) => void;

/** Reads the JSON of an address; exactly one of the two hears of the end. */
export function lesen(adresse: string, gut: Fertig, schlecht: () => void, ms?: number): void {
  var anfrage = new XMLHttpRequest();
  var offen = true;
  function ende(gelesen?: unknown) {
    if (!offen) return;
    offen = false;
    clearTimeout(uhr);
    if (gelesen === undefined) schlecht();
    else gut(gelesen as never);
  }
  var uhr = setTimeout(() => {
    ende();
    anfrage.abort();
  }, ms || LESEN_MS);
  anfrage.onerror = () => ende();
  anfrage.onload = () => {
    var gelesen: unknown;
    try {
      if (anfrage.status === 200) gelesen = JSON.parse(anfrage.responseText);
    } catch (_fehler) {}
    ende(gelesen);
  };
  anfrage.open('GET', adresse);
  anfrage.send();
}

export interface Ohr {
  /** The box is there, for the first time or again. */
  da: () => void;
  nachricht: (nachricht: Nachricht) => void;
  /** The box has just answered. */
  puls: () => void;
}

export function verbinden(ohr: Ohr): void {
  var ws = new WebSocket(`${location.protocol.replace('http', 'ws')}//${location.host}/ws?role=tv`);
  var da = true;
  function getrennt() {
    if (!da) return;
    da = false;
    clearInterval(puls);
    ws.close();
    setTimeout(() => verbinden(ohr), WIEDER_MS);
  }
  var puls = setInterval(() => {
    if (ws.readyState !== 1) getrennt();
    else lesen('/api/version', ohr.puls, getrennt, PULS_MS);
  }, PULS_MS);
  ws.onclose = getrennt;
  ws.onopen = ohr.da;
  ws.onmessage = (ereignis) => {
    var nachricht: Nachricht;
    try {
      nachricht = JSON.parse(ereignis.data);
    } catch (_fehler) {
      return;
    }
    if (da) ohr.nachricht(nachricht);
  };
}
