/** Enough points a second for a voice; a minute of them weighs less than two megabytes. */
const JE_SEKUNDE = 16_000;
const KOPF = 44;

/** The plainest kind of sound file: a head, then the points. */
function alsWav(punkte: Float32Array): Blob {
  const daten = new DataView(new ArrayBuffer(KOPF + 2 * punkte.length));
  const wort = (ort: number, text: string) =>
    [...text].forEach((zeichen, i) => void daten.setUint8(ort + i, zeichen.charCodeAt(0)));
  wort(0, 'RIFF');
  daten.setUint32(4, KOPF - 8 + 2 * punkte.length, true);
  wort(8, 'WAVEfmt ');
  daten.setUint32(16, 16, true);
  daten.setUint16(20, 1, true);
  daten.setUint16(22, 1, true);
  daten.setUint32(24, JE_SEKUNDE, true);
  daten.setUint32(28, 2 * JE_SEKUNDE, true);
  daten.setUint16(32, 2, true);
  daten.setUint16(34, 16, true);
  wort(36, 'data');
  daten.setUint32(40, 2 * punkte.length, true);
  punkte.forEach((punkt, i) => {
    daten.setInt16(KOPF + 2 * i, Math.max(-1, Math.min(1, punkt)) * 0x7fff, true);
  });
  return new Blob([daten.buffer], { type: 'audio/wav' });
}

/** A recorded voice in a kind that every phone plays, whatever this browser records. */
export async function ueberallHoerbar(ton: Blob): Promise<Blob> {
  if (ton.type === 'audio/mp4') return ton;
  try {
    const klang = await new OfflineAudioContext(1, 1, JE_SEKUNDE).decodeAudioData(
      await ton.arrayBuffer(),
    );
    return alsWav(klang.getChannelData(0));
  } catch {
    // Most phones play it as it is.
    return ton;
  }
}
