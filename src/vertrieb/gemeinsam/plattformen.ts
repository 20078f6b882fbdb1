/** Modules that can be sold as a software of their own, in the order of their switcher. */
export interface Plattform {
  /** Last part of the address, and name of its app icon. */
  name: string;
  modul: string;
  /** Ground of the app icon. */
  farbe: string;
}

export const PLATTFORMEN: readonly Plattform[] = [
  { name: 'foto-wall', modul: 'foto-wall', farbe: '#6c5ce7' },
  { name: 'foto-finder', modul: 'foto-finder', farbe: '#38b6a5' },
  { name: 'galerie', modul: 'galerie', farbe: '#ff5d8f' },
  { name: 'gaestebuch', modul: 'gaestebuch', farbe: '#ffc857' },
  { name: 'web-kamera', modul: 'web-kamera', farbe: '#8fd3ff' },
  { name: 'event-seiten', modul: 'event-seiten', farbe: '#ff8fa9' },
  { name: 'slideshow', modul: 'slideshow', farbe: '#b8a9ff' },
  { name: 'effekt-studio', modul: 'effekt-studio', farbe: '#ffa24d' },
  { name: 'audio', modul: 'audio-gaestebuch', farbe: '#5fd0bf' },
  { name: 'slow-motion', modul: 'slow-motion', farbe: '#ff5d8f' },
  { name: 'vermietung', modul: 'vermietung', farbe: '#ffc857' },
  { name: '360', modul: '360-booth', farbe: '#6c5ce7' },
  { name: 'einwegkamera', modul: 'einwegkamera', farbe: '#f6c48a' },
];
