import type { Box } from '../box.ts';

/**
 * Sends something to the operator's own cloud server; without one, nothing happens. `pfad` is where
 * it goes there in place of `/ingest`.
 */
export async function anEigenenServer(
  { settings, takt }: Pick<Box, 'settings' | 'takt'>,
  inhalt: () => unknown,
  pfad = '/ingest',
): Promise<void> {
  const { enabled, key, secret, url } = settings.cloud;
  if (!enabled || !url) return;
  const antwort = await takt.fetch(url.replace(/\/ingest$/, pfad), {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      'X-Velmaris-Key': key || '',
      'X-Velmaris-Cloud-Secret': secret || '',
    },
    body: JSON.stringify(await inhalt()),
  });
  await antwort.body?.cancel();
  if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
}
