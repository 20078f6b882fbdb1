import { istApfel } from '../../seite/apfel.ts';

/**
 * What an iPhone downloads lies among its files, where nobody looks for a picture: how it gets to the
 * photos. Empty on all other phones.
 */
export function apfelweg(type: 'image' | 'video'): string {
  if (!istApfel()) return '';
  return type === 'video'
    ? 'Das Video liegt danach in „Dateien“. Öffne es dort, tippe auf Teilen und sichere es.'
    : 'Halte das Bild gedrückt und sichere es in deinen Fotos.';
}
