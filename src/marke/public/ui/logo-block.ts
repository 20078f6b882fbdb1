/*
 * Puts `VLLogoBlock` on `window`, where scripts reach it without an import.
 */
import { VLLogoBlock } from '../../logo/seite/block.ts';

declare global {
  interface Window {
    VLLogoBlock: typeof VLLogoBlock;
  }
}

window.VLLogoBlock = VLLogoBlock;
