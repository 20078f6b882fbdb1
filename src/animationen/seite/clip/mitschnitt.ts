const TYP = 'video/webm';
/** These play only under their own name: all that some tablets can record, and sound without a picture. */
const EIGENER_NAME = /^(video\/mp4|audio\/[\w-]+)/;

/** The first kind of recording that this browser can make; its own choice when it can none. */
const ersterMoeglicher = (typen: readonly string[]): string | undefined =>
  typen.find((typ) => MediaRecorder.isTypeSupported(typ));

/** Small and quick to record, for clips that are made on a guest's phone. */
export const LEICHT = ['video/webm;codecs=vp8,opus', 'video/webm;codecs=vp8', TYP];

export interface Mitschnitt {
  /** Begins; with a time, the data come in pieces of that length. */
  starten(stueckMs?: number): void;
  stoppen(): void;
  /** Completes with the first piece: a busy machine takes its time until it really records. */
  laeuft: Promise<void>;
  /** All of it, once the recording has stopped. */
  clip: Promise<Blob>;
}

export function mitschneiden(
  stream: MediaStream,
  typen: readonly string[],
  guete: MediaRecorderOptions = {},
): Mitschnitt {
  const recorder = new MediaRecorder(stream, {
    ...guete,
    mimeType: ersterMoeglicher(typen),
  });
  const teile: Blob[] = [];
  const laeuft = new Promise<void>((erstesStueck) => {
    recorder.ondataavailable = ({ data }) => {
      if (data.size === 0) return;
      teile.push(data);
      erstesStueck();
    };
  });
  const clip = new Promise<Blob>((fertig, scheitern) => {
    // It stops after an error too, with half a clip.
    recorder.onerror = () => scheitern(new Error('Die Aufzeichnung bricht ab.'));
    recorder.onstop = () => {
      const type = EIGENER_NAME.exec(recorder.mimeType)?.[0] ?? TYP;
      const datei = new Blob(teile, { type });
      if (datei.size > 0) fertig(datei);
      else scheitern(new Error('Leeres Video'));
    };
  });
  // A recording that nobody waits for any more may fail in silence.
  clip.catch(() => {});
  return {
    starten: (stueckMs) => recorder.start(stueckMs),
    stoppen() {
      if (recorder.state !== 'inactive') recorder.stop();
    },
    laeuft,
    clip,
  };
}
