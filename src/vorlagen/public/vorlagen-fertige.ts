// The ready-made layouts for everybody who lists, previews or stores them.
import { list, occasions, renderPreview, toTemplate } from '../seite/fertige/fertige.ts';

const VelmarisTemplates = { occasions, list, renderPreview, toTemplate };

declare global {
  interface Window {
    VelmarisTemplates: typeof VelmarisTemplates;
  }
}

window.VelmarisTemplates = VelmarisTemplates;
