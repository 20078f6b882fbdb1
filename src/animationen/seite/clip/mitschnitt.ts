const TYP = 'video/webm';
/** All that some tablets can record; they play it only under its own name. */
const MP4 = 'video/mp4';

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
  /** The whole clip, once the recording has stopped. */
  clip: Promise<Blob>;
}

export function mitschneiden(
  stream: MediaStream,
  typen: readonly string[],
  videoBitsPerSecond?: number,
): Mitschnitt {
  const recorder = new MediaRecorder(stream, {
    mimeType: ersterMoeglicher(typen),
    videoBitsPerSecond,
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
      const datei = new Blob(teile, { type: recorder.mimeType.startsWith(MP4) ? MP4 : TYP });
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
