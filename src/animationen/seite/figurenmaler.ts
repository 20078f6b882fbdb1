import type { Motive } from '../../anlaesse/public/motive.ts';

/**
 * Paints the figures of the occasions, on pages that carry it. Looked up when it is needed, so the
 * order in which a page loads its scripts does not matter.
 */
export const figurenmaler = (): Motive | undefined => window.VelmarisMotive;

export const TINTE = '#1B1030';
