/** An open microphone, with what its sound looks like. */
export interface Mikrofon {
  strom: MediaStream;
  bild: AnalyserNode;
  schliessen(): void;
}

/** Browsers lend the microphone to secure pages alone, which those in the booth's own Wi-Fi are not. */
export const hatMikrofon = (): boolean =>
  Boolean(navigator.mediaDevices?.getUserMedia) && 'MediaRecorder' in window;

/** Fails when there is none, or the guest says no. */
export async function mikrofonOeffnen(feinheit: number): Promise<Mikrofon> {
  const strom = await navigator.mediaDevices.getUserMedia({ audio: true });
  const ton = new AudioContext();
  const bild = ton.createAnalyser();
  bild.fftSize = feinheit;
  ton.createMediaStreamSource(strom).connect(bild);
  return {
    strom,
    bild,
    schliessen() {
      for (const spur of strom.getTracks()) spur.stop();
      void ton.close();
    },
  };
}
