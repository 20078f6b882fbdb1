import type { Look } from '../../einstellungen/gemeinsam/vorgaben.ts';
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
  ({ hell, kontrast, saettigung, waerme, sw }: Look): string =>
    [
      `brightness(${hell / 100}) contrast(${kontrast / 100}) saturate(${saettigung / 100})`,
      ...(waerme ? [`sepia(${waerme / 100})`] : []),
      ...(sw ? ['grayscale(1)'] : []),
    ].join(' '),
);

/** Takes the operator's looks into the table; a built-in name stays the built-in filter. */
export function eigeneFilter(looks: readonly Look[] = []): void {
  FILTERS.length = EINGEBAUT.length;
  for (const look of looks) {
    if (FILTERS.some((f) => f.name === look.name)) continue;
    FILTERS.push({ name: look.name, css: lookCss(look), eigen: true });
  }
}

export const filterNamens = (name?: string): Filter | undefined =>
  FILTERS.find((f) => f.name === name);
