import { kurzcode } from '../gemeinsam/kurzcode.ts';

const ZEICHEN = 6;

/** A random id for what a page adds, unlike any other of its kind. */
export const kurzId = (): string => kurzcode(crypto.getRandomValues(new Uint8Array(ZEICHEN)));
