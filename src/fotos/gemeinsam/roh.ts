/** What is known of the frames that a picture was made of. */
export interface Rohmeta {
  n: number;
  art: 'strip' | 'single';
  vorlage: string | null;
  zeit: string;
  neuBerechnet?: string;
  mitVorlage?: string | null;
}

export interface Rohliste {
  /** Whether new frames are kept. */
  an: boolean;
  /** `neu`: the picture was made anew already. */
  bilder: (Rohmeta & { name: string; neu: boolean })[];
}
