/** What is known of the frames that a picture was made of. */
export interface Rohmeta {
  n: number;
  art: 'strip' | 'single';
  vorlage: string | null;
  zeit: string;
  neuBerechnet?: string;
  mitVorlage?: string | null;
}

/** What is asked before a picture is made anew. */
export interface Rohauskunft extends Rohmeta {
  /** The name of its party, if another one runs now. */
  feier?: string;
}

export interface Rohliste {
  /** Whether new frames are kept. */
  an: boolean;
  /** Key of the party that runs now. */
  jetzt: string;
  /** `neu`: the picture was made anew already; `feier`: key of its party. */
  bilder: (Rohmeta & { name: string; neu: boolean; feier: string })[];
}
