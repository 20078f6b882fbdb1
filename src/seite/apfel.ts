/** Whether this is an iPhone or iPad. The latter calls itself a Mac, which has no touch screen. */
export const istApfel = (): boolean =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  (/^Mac/.test(navigator.platform) && navigator.maxTouchPoints > 1);
