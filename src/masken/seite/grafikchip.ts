/**
 * The system takes the graphics chip away when the computer slept or a driver failed. A model that
 * finds people with its help doesn't notice, and sees nobody from then on: only a new one does.
 */
const wache = document.createElement('canvas');

export function beiChipverlust(tun: () => void): void {
  wache.getContext('webgl');
  wache.addEventListener('webglcontextlost', tun);
}
// Given back, it can be lost again.
wache.addEventListener('webglcontextlost', (ereignis) => ereignis.preventDefault());
