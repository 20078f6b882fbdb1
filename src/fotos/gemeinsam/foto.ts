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
