// Phones that stayed with the year 2021 open the guests' pages too. What esbuild leaves in a sheet that
// they don't know gets a plainer form beside it here, so that nobody has to think of it while writing.

/** Between transparent and a colour: a line keeps the colour, an area is one or the other. */
const LINIE = /^(border|--strich)/;

const GRENZEN = { '<': ['max', -0.02], '<=': ['max', 0], '>=': ['min', 0], '>': ['min', 0.02] };

/** Splits at commas and blanks that stand in no brackets. */
const teile = (text, trenner) => {
  const gefunden = [''];
  let tiefe = 0;
  for (const zeichen of text) {
    tiefe += { '(': 1, ')': -1 }[zeichen] ?? 0;
    if (zeichen === trenner && tiefe === 0) gefunden.push('');
    else gefunden[gefunden.length - 1] += zeichen;
  }
  return gefunden.map((teil) => teil.trim()).filter(Boolean);
};

/** The colour that a mixture is closest to. */
function naechste(mischung, linie) {
  const [a, b] = teile(mischung, ',')
    .slice(1)
    .map((farbe) => {
      const worte = teile(farbe, ' ');
      const anteil = worte.findIndex((wort) => /^[\d.]+%$/.test(wort));
      const prozent = anteil < 0 ? undefined : Number.parseFloat(worte.splice(anteil, 1)[0]);
      return { wert: worte.join(' '), prozent };
    });
  if (linie && b.wert === 'transparent') return a.wert;
  return (a.prozent ?? 100 - (b.prozent ?? 50)) >= 50 ? a.wert : b.wert;
}

function ungemischt(wert, linie) {
  const beginn = wert.lastIndexOf('color-mix(');
  if (beginn < 0) return wert;
  let ende = beginn + 'color-mix('.length;
  for (let tiefe = 1; tiefe > 0; ende++) tiefe += { '(': 1, ')': -1 }[wert[ende]] ?? 0;
  const farbe = naechste(wert.slice(beginn + 'color-mix('.length, ende - 1), linie);
  return ungemischt(wert.slice(0, beginn) + farbe + wert.slice(ende), linie);
}

const OHNE_MISCHUNG = '@supports not (color: color-mix(in srgb, red, red))';

export function auchFuerAeltere(css) {
  return css
    .replace(/\/\*.*?\*\//gs, (bemerkung) => bemerkung.replace(/[^\n]/g, ''))
    .replace(/\(width (<=?|>=?) (\d+)px\)/g, (_, zeichen, px) => {
      const [grenze, dazu] = GRENZEN[zeichen];
      return `(${grenze}-width: ${Number(px) + dazu}px)`;
    })
    .replace(/overflow: clip;/g, 'overflow: hidden; overflow: clip;')
    .replace(/([^{};@]+)\{([^{}]*color-mix\([^{}]*)\}/g, (regel, auswahl, inhalt) => {
      if (/^\s*(from|to|[\d.]+%)/.test(auswahl)) return regel;
      const ersatz = [...inhalt.matchAll(/([\w-]+):\s*([^;]*color-mix\([^;]*)/g)].map(
        ([, feld, wert]) => `${feld}: ${ungemischt(wert, LINIE.test(feld))};`,
      );
      return `${regel} ${OHNE_MISCHUNG} { ${auswahl.trim().replace(/\s+/g, ' ')} { ${ersatz.join(' ')} } }`;
    });
}
