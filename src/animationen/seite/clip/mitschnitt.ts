const TYP = 'video/webm';
/** These play only under their own name: what iPhones know, and sound without a picture. */
const EIGENER_NAME = /^(video\/mp4|audio\/[\w-]+)/;

/** Every phone plays the first ones and takes them into its photos; the others are what this browser can. */
const FILM = ['video/mp4;codecs=avc1', 'video/webm;codecs=vp9', 'video/webm;codecs=vp8'];
const FILM_MIT_TON = [
  'video/mp4;codecs=avc1,mp4a.40.2',
  'video/mp4;codecs=avc1,opus',
  'video/webm;codecs=vp9,opus',
  'video/webm;codecs=vp8,opus',
];
const TON = ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus', 'audio/ogg'];

/**
 * How a stream is recorded; the browser's own choice when it knows none of these. One that is told to
 * record sound waits for it, even if the stream has none.
 */
function aufnahmeart(stream: MediaStream): string | undefined {
  const mitTon = stream.getAudioTracks().length > 0;
  const ohneBild = stream.getVideoTracks().length === 0;
  const arten = ohneBild ? TON : mitTon ? FILM_MIT_TON : FILM;
  return arten.find((art) => MediaRecorder.isTypeSupported(art));
}

export interface Mitschnitt {
  /** Begins; with a time, the data come in pieces of that length. */
  starten(stueckMs?: number): void;
  stoppen(): void;
  /** Completes with the first picture or sound: a busy machine takes its time until it really records. */
  laeuft: Promise<void>;
  /** All of it, once the recording has stopped. */
  clip: Promise<Blob>;
}

export function mitschneiden(stream: MediaStream, guete: MediaRecorderOptions = {}): Mitschnitt {
  const recorder = new MediaRecorder(stream, { ...guete, mimeType: aufnahmeart(stream) });
  const teile: Blob[] = [];
  recorder.ondataavailable = ({ data }) => {
    if (data.size > 0) teile.push(data);
  };
  const laeuft = new Promise<void>((los) => {
    // The first piece is no sign of it: an MP4 gives none for three seconds.
    recorder.onstart = () => los();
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
