/*
 * Writes the ending of the website's host name into every i element.
 */
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';

const endung = new URL(WEBSEITE).hostname.replace(/^.*(?=\.)/, '');
for (const ort of document.querySelectorAll('i')) ort.textContent = endung;
