import { process } from '../seite/clip/rundum.ts';

const rundum = { process };

declare global {
  interface Window {
    VelmarisSpin360?: typeof rundum;
  }
}
window.VelmarisSpin360 = rundum;
