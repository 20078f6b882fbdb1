/*
 * Starts the disposable camera in the section with id demo.
 */
import { element } from '../../../seite/bau.ts';
import { demoEinwegkamera } from '../../seite/einwegdemo.ts';

demoEinwegkamera(element('demo'));
