/*
 * Merges the six figure groups into one table of painters by id; an id that none of them supplies
 * fails the type check.
 */
import type { FigurId, SymbolId } from '../../gemeinsam/figuren-kennungen.ts';
import { buehne } from './buehne.ts';
import { dinge } from './dinge.ts';
import { feier } from './feier.ts';
import { genuss } from './genuss.ts';
import { natur } from './natur.ts';
import type { Maler } from './pinsel.ts';
import { spiel } from './spiel.ts';

/**
 * If two groups share an id, the later one wins silently.
 */
export const FIGUR: Record<FigurId | SymbolId, Maler> = {
  ...feier,
  ...natur,
  ...genuss,
  ...buehne,
  ...spiel,
  ...dinge,
};
