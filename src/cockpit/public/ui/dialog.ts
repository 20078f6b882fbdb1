/*
 * Publishes vlDialog on window, for scripts that do not import it.
 */
import { vlDialog } from '../../seite/dialog.ts';

declare global {
  interface Window {
    vlDialog: typeof vlDialog;
  }
}

window.vlDialog = vlDialog;
