import { bau } from './bau.ts';

let rahmen: HTMLIFrameElement | undefined;

/**
 * Hands a picture to the system's own print dialog, from a frame that nobody sees: a window for it
 * would not open in the booth's program.
 */
export async function systemdruck(quelle: string, stil: string): Promise<void> {
  rahmen?.remove();
  rahmen = bau('iframe', { 'aria-hidden': 'true', tabindex: -1 });
  rahmen.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden';
  document.body.append(rahmen);
  const { contentDocument: blatt, contentWindow: fenster } = rahmen;
  if (!blatt || !fenster) throw new Error('Druck fehlgeschlagen');
  const bild = blatt.createElement('img');
  bild.src = quelle;
  const regeln = blatt.createElement('style');
  regeln.textContent = stil;
  blatt.head.append(regeln);
  blatt.body.append(bild);
  await bild.decode();
  fenster.print();
}
