/*
 * Puts the shared cockpit frame and title around the pairing page.
 */
import { HuelleCockpit } from './ui/huelle.ts';

HuelleCockpit({ titel: 'App verbinden', beiwerk: 'Handy oder iPad koppeln' });
