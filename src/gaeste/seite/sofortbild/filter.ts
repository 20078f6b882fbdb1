import { FARBFILTER, FARBFILTER_NAMEN } from '../../../booth/gemeinsam/arten.ts';

/** The colour filters of the instant camera: those of the booth, without its film look. */
export const FILTER = FARBFILTER_NAMEN.filter((name) => name !== 'Film').map(
  (name) => [name, FARBFILTER[name]] as const,
);
