/*
 * Lists what the box offers beside the photo, each entry with its page and, where there is one, a
 * labelled figure. A figure is a function over `Modulstand`, so the table itself stays constant
 * and the caller hands in the current state. The functions only read that state and fetch nothing.
 */
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { aufnahmenVon, heuteVon, zahlVon } from './mitdenken/lage.ts';
import type { Quellen } from './mitdenken/quellen.ts';

export interface Gruss {
  id: string;
  name?: string;
  text?: string;
  message?: string;
  audio?: string;
}

/**
 * `stats` may be null when the question got no answer. Today's figures then come out as 0, because
 * `heuteVon` finds no day and `zahlVon` counts a missing one as nothing.
 */
export interface Modulstand extends Pick<Quellen, 'stats' | 'status'> {
  /** Those of the newest party. */
  fotos: readonly Foto[];
  /**
   * Only the length is counted, so an entry with nothing but audio weighs as much as a written
   * one.
   */
  gruesse: readonly Gruss[];
  /** Sets of disposable cameras; null when the box did not name them. */
  einwegkameras: number | null;
}

export interface Modul {
  id: string;
  name: string;
  text: string;
  seite: string;
  /** The role under which its open screens are counted. */
  rolle?: string;
  /**
   * The label and how to work out its value. Guest uploads count in two places: a day with 12
   * photos, 3 strips and 5 guest uploads gives 20 for the photo box and 5 for the phone camera.
   * Null is passed on as it is and differs from 0, which is a real count.
   */
  zahl?: readonly [name: string, wert: (stand: Modulstand) => number | null];
}

/**
 * Shared by wall, slideshow and gallery, which therefore show the same number.
 */
const derFeier = ({ fotos }: Modulstand) => fotos.length;

/** All that the box can do beside the photo, in the order that people see. */
export const MODULE: readonly Modul[] = [
  {
    id: 'fotobox',
    name: 'Fotobox',
    text: 'Der Booth selbst: Aufnahme, Druck, Teilen.',
    seite: '/booth.html',
    rolle: 'booth',
    zahl: ['Aufnahmen heute', ({ stats }) => aufnahmenVon(heuteVon(stats))],
  },
  {
    id: 'photowall',
    name: 'Foto-Wand',
    text: 'Mosaik und Live-Wand auf Beamer oder TV.',
    seite: '/mosaic.html',
    rolle: 'mosaic',
    zahl: ['Bilder an der Wand', derFeier],
  },
  {
    id: 'slideshow',
    name: 'Diashow',
    text: 'Freigegebene Bilder als Vollbild-Schleife.',
    seite: '/slideshow.html',
    rolle: 'slideshow',
    zahl: ['Bilder in der Schleife', derFeier],
  },
  {
    id: 'gallery',
    name: 'Galerie & QR',
    text: 'Gäste holen ihre Bilder per QR-Code aufs Handy.',
    seite: '/gallery.html',
    zahl: ['Bilder abrufbar', derFeier],
  },
  {
    id: 'guestbook',
    name: 'Gästebuch',
    text: 'Grüße und Sprachnachrichten am Tablet.',
    seite: '/guestbook.html',
    rolle: 'guestbook',
    zahl: ['Einträge', ({ gruesse }) => gruesse.length],
  },
  {
    id: 'webcam',
    name: 'Handy-Kamera',
    text: 'Gäste fotografieren mit dem eigenen Handy, Bilder landen hier.',
    seite: '/join.html',
    zahl: ['Gäste-Uploads heute', ({ stats }) => zahlVon(heuteVon(stats), 'guest')],
  },
  {
    id: 'selfiefinder',
    name: 'Foto-Finder',
    text: 'Selfie machen, eigene Bilder finden. Rechnet auf der Box, ohne Cloud.',
    seite: '/finder.html',
  },
  {
    id: 'einweg',
    name: 'Einwegkamera',
    text: 'Handy ohne Vorschau, Bilder erst nach dem Entwickeln.',
    seite: '/einwegkamera-konsole.html',
    zahl: ['Kamera-Sets', ({ einwegkameras }) => einwegkameras],
  },
  {
    id: 'microsites',
    name: 'Event-Seiten',
    text: 'Eigene Seite für das Event mit QR-Code.',
    seite: '/microsite.html',
  },
  {
    id: 'spin360',
    name: '360°-Booth',
    text: 'Drehteller-Videos mit eigener Aufnahmeseite.',
    seite: '/spin360.html',
  },
  {
    id: 'slowmo',
    name: 'Zeitlupe',
    text: 'Kurze Videos in Zeitlupe.',
    seite: '/slowmo.html',
  },
];
