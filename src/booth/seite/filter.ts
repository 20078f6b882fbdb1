import type { EigenerFilter } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { FARBFILTER, FARBFILTER_NAMEN } from '../gemeinsam/arten.ts';

/** A colour filter, in the words that both CSS and the canvas take. */
export interface Filter {
  name: string;
  css: string;
  /** Made by the operator. */
  eigen?: boolean;
}

const EINGEBAUT: readonly Filter[] = FARBFILTER_NAMEN.map((name) => ({
  name,
  css: FARBFILTER[name],
}));

export const ORIGINAL = EINGEBAUT[0]!;

/** The built-in filters, then the operator's. */
export const FILTERS: Filter[] = [...EINGEBAUT];

export const lookCss = ersetzbar(
  'lookCss',
  ({ hell, kontrast, saettigung, waerme, sw }: EigenerFilter): string =>
    [
      `brightness(${hell / 100}) contrast(${kontrast / 100}) saturate(${saettigung / 100})`,
      ...(waerme ? [`sepia(${waerme / 100})`] : []),
      ...(sw ? ['grayscale(1)'] : []),
    ].join(' '),
);

/** Takes the operator's filters into the table; a built-in name stays the built-in filter. */
export function eigeneFilter(eigene: readonly EigenerFilter[] = []): void {
  FILTERS.length = EINGEBAUT.length;
  for (const eigener of eigene) {
    if (FILTERS.some((f) => f.name === eigener.name)) continue;
    FILTERS.push({ name: eigener.name, css: lookCss(eigener), eigen: true });
  }
}

export const filterNamens = (name?: string): Filter | undefined =>
  FILTERS.find((f) => f.name === name);
