/**
 * Plays 1.3 seconds of random noise through a band-pass filter, while a gain node opens and closes
 * once for each pair in STOESSE. Each call builds its own audio context and closes it when the
 * source has ended.
 */
const DAUER_S = 1.3;
const STOESSE = [
  [0, 0.3],
  [0.36, 0.45],
  [0.82, DAUER_S],
] as const;

/** A motor that pushes a print out, in three goes. */
export function motorgeraeusch(): void {
  const ton = new AudioContext();
  const rauschen = ton.createBuffer(1, ton.sampleRate * DAUER_S, ton.sampleRate);
  const proben = rauschen.getChannelData(0);
  for (let i = 0; i < proben.length; i++) proben[i] = 2 * Math.random() - 1;

  const quelle = new AudioBufferSourceNode(ton, { buffer: rauschen });
  const band = new BiquadFilterNode(ton, { type: 'bandpass', frequency: 700, Q: 1.4 });
  const lautstaerke = new GainNode(ton, { gain: 0 });
  const beginn = ton.currentTime;
  for (const [von, bis] of STOESSE) {
    lautstaerke.gain.setValueAtTime(0, beginn + von);
    lautstaerke.gain.linearRampToValueAtTime(0.07, beginn + von + 0.03);
    // Pins the level until the fade begins; without it the fall would start right after the rise.
    lautstaerke.gain.setValueAtTime(0.07, beginn + bis - 0.04);
    lautstaerke.gain.linearRampToValueAtTime(0, beginn + bis);
  }
  quelle.connect(band).connect(lautstaerke).connect(ton.destination);
  quelle.onended = () => void ton.close();
  quelle.start();
}
