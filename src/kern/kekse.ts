import type { Request, Response } from 'express';

/** What the browser keeps under that name; the empty text where it keeps nothing. */
export function keks({ headers }: Request, name: string): string {
  const paare = (headers.cookie ?? '').split(';').map((paar) => paar.split('='));
  const wert = paare.find(([n]) => n?.trim() === name)?.[1]?.trim() ?? '';
  try {
    return decodeURIComponent(wert);
  } catch {
    return '';
  }
}

export interface Keks {
  name: string;
  wert: string;
  /** Below which address the browser shows it. */
  pfad: string;
  tage: number;
}

/** Gives the browser something to keep that no script can read. */
export function keksGeben(antwort: Response, { name, pfad, tage, wert }: Keks): void {
  const { headers, secure } = antwort.req;
  const weitergereicht = String(headers['x-forwarded-proto'] ?? '').split(',')[0];
  const angaben = [
    `${name}=${wert}`,
    `Path=${pfad}`,
    `Max-Age=${tage * 24 * 60 * 60}`,
    'HttpOnly',
    'SameSite=Lax',
    ...(secure || weitergereicht?.trim() === 'https' ? ['Secure'] : []),
  ];
  antwort.append('Set-Cookie', angaben.join('; '));
}
