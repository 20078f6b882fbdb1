/*
 * Offers the calculator both as an import and on `window`.
 */
import { rechnen, ZIEL } from '../gemeinsam/rechner.ts';

export const MosaikRechner = { rechnen, ZIEL };

declare global {
  interface Window {
    MosaikRechner: typeof MosaikRechner;
  }
}
window.MosaikRechner = MosaikRechner;
