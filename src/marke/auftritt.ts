/*
 * Serves the brand in four forms: as JSON, as a sample mail, as a symbol image and within the web
 * manifest. The handlers start from `marke.markeWirksam(anfrage)`, so one request can see another
 * level than the next. The manifest points to the symbol's address under the same condition under
 * which that address delivers an image source instead of falling back. Answers that follow the
 * level are mostly sent with `no-store`, as a cached one would outlive a change of brand.
 */
import { readFile } from 'node:fs/promises';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { nurAnsehen } from '../kern/auslieferung.ts';
import { type Marke, mail, textSaeubern } from './gemeinsam/regeln.ts';

const ZWEI_WOCHEN_MS = 14 * 86_400_000;
const MANIFEST = /^\/[a-z-]+\.webmanifest$/;

/** The operator's brand as pages and phones ask for it. */
export function auftritt({
  vorab,
  marke,
  adressen,
  auslieferung,
}: Pick<Box, 'vorab' | 'marke' | 'adressen' | 'auslieferung'>) {
  vorab.get('/api/marke', (anfrage, antwort: Response<Marke>) => {
    const wirksam = marke.markeWirksam(anfrage);
    const { logo, logoHell } = wirksam;
    const kleine = { logo: marke.amHandy(logo), logoHell: marke.amHandy(logoHell) };
    // Screens at the event are large, and the booth prints with what it gets.
    const amHandy = anfrage.query.flaeche === 'web';
    antwort.set('Cache-Control', 'no-store').json(amHandy ? { ...wirksam, ...kleine } : wirksam);
  });

  vorab.get('/api/marke/mail-vorschau', (anfrage, antwort) => {
    const wirksam = marke.markeWirksam(anfrage);
    const tag = new Date(Date.now() + ZWEI_WOCHEN_MS);
    const basis = wirksam.domain ? `https://${wirksam.domain}` : adressen.baseUrl();
    const muster = {
      kunde: 'Lena',
      datum: `${tag.getDate()}.${tag.getMonth() + 1}.${tag.getFullYear()}`,
      link: `${basis}/meine-buchung.html?t=beispiel`,
    };
    antwort.json(mail(anfrage.query.art ?? 'zusage', muster, wirksam));
  });

  /** Phones take no picture data in a manifest, so the symbol has an address of its own. */
  vorab.get('/api/marke/symbol', (anfrage, antwort) => {
    const { stufe, symbol, logo } = marke.markeWirksam(anfrage);
    // Below level 3 an own symbol is ignored. The empty source then fails the pattern and ends in
    // the redirect, as does a data address without base64.
    const quelle = stufe === 3 ? symbol || logo : null;
    const [, art, daten] = /^data:image\/([a-z+]+);base64,(.*)$/s.exec(quelle ?? '') ?? [];
    if (!art || !daten) {
      antwort.redirect(302, '/icon-192.png');
      return;
    }
    nurAnsehen(antwort);
    antwort
      .set('Cache-Control', 'no-store')
      .type(`image/${art}`)
      .send(Buffer.from(daten, 'base64'));
  });

  async function manifestLesen(anfrage: Request): Promise<Record<string, unknown> | null> {
    const datei = auslieferung.seite(anfrage.path.slice(1));
    try {
      return datei && JSON.parse(await readFile(datei, 'utf8'));
    } catch {
      return null;
    }
  }

  vorab.get(MANIFEST, async (anfrage, antwort, weiter) => {
    const wirksam = marke.markeWirksam(anfrage);
    // At level 1, or when the file cannot be found or parsed, the request moves on to the next
    // handler and the manifest is not rewritten.
    const manifest = wirksam.stufe > 1 ? await manifestLesen(anfrage) : null;
    if (!manifest) return weiter();
    const name = wirksam.name || 'Fotobox';
    for (const feld of ['name', 'short_name']) {
      const text = manifest[feld];
      // The name comes from a function because in a plain replacement string a brand with `$&` in
      // it would be read as a pattern.
      if (typeof text === 'string') manifest[feld] = text.replace(/velmaris/gi, () => name);
    }
    if (typeof manifest.description === 'string') {
      manifest.description = textSaeubern(manifest.description, wirksam);
    }
    if (wirksam.stufe === 3 && (wirksam.symbol || wirksam.logo)) {
      // Replaces the whole list, so that none of the product's icons remains beside the
      // operator's.
      manifest.icons = [{ src: '/api/marke/symbol', sizes: 'any', purpose: 'any' }];
    }
    antwort
      .set('Cache-Control', 'no-store')
      .type('application/manifest+json')
      .send(JSON.stringify(manifest));
  });
}
