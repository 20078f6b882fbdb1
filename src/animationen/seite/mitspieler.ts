/**
 * Other libraries that a page may carry. They are looked up when they are needed, so the order in
 * which a page loads its scripts does not matter, and a page without them goes on.
 */
import type { Motive } from '../../anlaesse/public/motive.ts';
import type { Momente } from '../public/momente.ts';

/** Paints the figures of the occasions. */
export const figurenmaler = (): Motive | undefined => window.VelmarisMotive;

/** Countdowns and celebrations of the occasions. */
export const momente = (): Momente | undefined => window.VelmarisMomente;

export const TINTE = '#1B1030';
