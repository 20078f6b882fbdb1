import { slowDown } from '../seite/clip/zeitlupe.ts';

const zeitlupe = { slowDown };

declare global {
  interface Window {
    VelmarisSlowmo?: typeof zeitlupe;
  }
}
window.VelmarisSlowmo = zeitlupe;
