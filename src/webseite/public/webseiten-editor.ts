/**
 * The operator designs the own website: at the left what is on it, in the middle the real page, at the
 * right the card of whatever is chosen.
 *
 * A panel joins with one file and one line. The file exports an `Anbauer`: a function that gets the
 * `Editor` and answers what the panel brings, all of it optional (`seite/editor/editor.ts`): an entry
 * of the left column, a card, more content for somebody else's card, buttons on top. The line stands
 * in `ANBAUTEN`. A control writes into `editor.lage` and calls `editor.geaendert()`; preview, undo,
 * draft and all panels follow by themselves.
 */
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { eigenschaften } from '../seite/editor/abschnitte/eigenschaften.ts';
import { ablauf, fragen } from '../seite/editor/abschnitte/eintraege.ts';
import { katalog } from '../seite/editor/abschnitte/katalog.ts';
import { abschnittsliste } from '../seite/editor/abschnitte/liste.ts';
import { assistent } from '../seite/editor/assistent/assistent.ts';
import { bilder } from '../seite/editor/bilder/felder.ts';
import { galerie } from '../seite/editor/bilder/galerie.ts';
import type { Anbauer } from '../seite/editor/editor.ts';
import { aufbau, stil } from '../seite/editor/gestaltung.ts';
import { pruefung } from '../seite/editor/pruefung/pruefung.ts';
import {
  aufmacher,
  betrieb,
  buchung,
  kontakt,
  pakete,
  recht,
  ueber,
} from '../seite/editor/textkarten.ts';
import { handy } from '../seite/editor/veroeffentlichen/handy.ts';
import { links } from '../seite/editor/veroeffentlichen/links.ts';
import { online } from '../seite/editor/veroeffentlichen/online.ts';
import { veroeffentlichen } from '../seite/editor/veroeffentlichen/veroeffentlichen.ts';
import { vorlagen } from '../seite/editor/vorlagen.ts';
import { werkbank } from '../seite/editor/werkbank.ts';

HuelleCockpit({ titel: 'Meine Webseite', beiwerk: 'Aufbau, Stil, Inhalte' });

/** In the order of the left column; those without an entry there open from the preview. */
const ANBAUTEN: readonly Anbauer[] = [
  pruefung,
  assistent,
  aufbau,
  stil,
  betrieb,
  aufmacher,
  abschnittsliste,
  katalog,
  recht,
  eigenschaften,
  pakete,
  galerie,
  ablauf,
  ueber,
  fragen,
  buchung,
  kontakt,
  vorlagen,
  bilder,
  links,
  online,
  handy,
  veroeffentlichen,
];

werkbank(ANBAUTEN);
