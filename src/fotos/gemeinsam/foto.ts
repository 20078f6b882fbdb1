/** One picture or clip of the photo folder, as every page gets it. */
export interface Foto {
  readonly name: string;
  readonly url: string;
  readonly type: 'image' | 'video';
  /** When the file last changed, in milliseconds since 1970. */
  readonly time: number;
  /** Address of the preview; clips and GIFs have none. */
  readonly klein?: string;
  /** Its field on the wall. */
  readonly platz?: number;
  /** Where it came from; told only while it is new. */
  readonly source?: string;
}

/** What the box answers to a picture that it took in. */
export interface Aufnahmeantwort {
  ok: true;
  photo: Foto;
  /** Where guests find it. */
  shareUrl: string;
  downloadUrl: string;
}

export interface Photoantwort extends Aufnahmeantwort {
  /** Where guests find it from home. */
  cloudGalerie: string | null;
  /** Name of its field on the mosaic. */
  mosaikFeld: string | null;
}
