/**
 * Orders that stored files, the stamps of event projects and other programs rely on. They name what
 * there was when each was fixed; a new setting needs no place here and comes after all of them.
 */

// biome-ignore format: reads as a list
export const IN_DER_DATEI = [
  'eventName', 'tagline', 'countdown', 'countdownDesign', 'motiv', 'ergebnisAnim', 'abschluss',
  'lockruf', 'looks', 'countdownStyle', 'modes', 'gif', 'aktionen', 'hashtag', 'update',
  'fernwartung', 'auswahl', 'eingerichtet', 'vorschau', 'profile', 'active', 'brandName',
  'whitelabel', 'logo', 'attract', 'optik', 'anlass', 'optikEigen', 'willkommen', 'ticker',
  'mosaicMode', 'mosaicTarget', 'mosaicCols', 'mosaicStrength', 'mosaicSticker', 'printing',
  'texte', 'betreiberZugang', 'betreiberHinweis', 'ohneBetreuer', 'modusReihenfolge',
  'wlanCode', 'rohBehalten', 'schirme', 'druckGrenzen', 'wlanTeilen', 'druck', 'printer',
  'printer2', 'ablauf', 'teilen', 'versand', 'gaesteRechte', 'netz', 'ndi', 'zweitmonitor',
  'mosaik', 'kiDienst', 'tv', 'gruss', 'editor', 'sprache', 'dateien', 'exporte',
  'fernsteuerung', 'einwegkamera', 'cloud', 'melden', 'offer', 'front', 'bildschirme', 'survey',
  'greenscreen', 'intro', 'faceFinder', 'arFilters', 'masken', 'aiArt', 'hotfolder', 'voice',
  'sprachausloeser', 'videoRahmen', 'ansageVideo', 'textAnim', 'partikel', 'bewegungsstart',
  'anwesenheit', 'webhook', 'nachBild', 'material', 'playlist', 'kiosk', 'beauty', 'kamera',
  'https', 'wand',
] as const;

/** Judged in this order: an occasion brings its print templates, and an explicit choice still wins. */
// biome-ignore format: reads as a list
export const BEIM_SETZEN = [
  'eventName', 'tagline', 'brandName', 'whitelabel', 'marke', 'printing', 'druck', 'wlanTeilen',
  'printer2', 'printer', 'vermietung', 'webseite', 'einwegkamera', 'ergebnisAnim', 'abschluss',
  'motiv', 'lockruf', 'looks', 'nachBild', 'countdownStyle', 'countdownDesign', 'mosaicMode',
  'auswahl', 'fernwartung', 'mosaicTarget', 'mosaicCols', 'mosaicStrength', 'mosaicSticker',
  'countdown', 'logo', 'optikEigen', 'gaststil', 'betreiberZugang', 'betreiberHinweis',
  'rohBehalten', 'ohneBetreuer', 'modusReihenfolge', 'wlanCode', 'optik', 'anlass',
  'willkommen', 'attract', 'ticker', 'mosaik', 'gruss', 'tv', 'kiDienst', 'wand', 'offer',
  'front', 'bildschirme', 'cloud', 'https', 'kamera', 'kiosk', 'melden', 'modes', 'vorschau',
  'profile', 'survey', 'intro', 'eingerichtet', 'hashtag', 'update', 'aktionen', 'faceFinder',
  'arFilters', 'masken', 'beauty', 'aiArt', 'hotfolder', 'voice', 'sprachausloeser',
  'videoRahmen', 'textAnim', 'anwesenheit', 'bewegungsstart', 'gaesteRechte', 'webhook',
  'schirme', 'texte', 'partikel', 'material', 'playlist', 'greenscreen', 'active',
] as const;

// biome-ignore format: reads as a list
export const IM_EVENT = [
  'eventName', 'tagline', 'countdown', 'countdownStyle', 'countdownDesign', 'looks', 'motiv',
  'lockruf', 'ergebnisAnim', 'abschluss', 'modes', 'gif', 'aktionen', 'active', 'offer',
  'attract', 'intro', 'voice', 'sprachausloeser', 'partikel', 'videoRahmen', 'bewegungsstart',
  'webhook', 'texte', 'schirme', 'textAnim', 'optik', 'optikEigen', 'willkommen', 'anlass',
  'ticker', 'playlist', 'material', 'logo', 'whitelabel', 'brandName', 'mosaicCols',
  'mosaicMode', 'mosaicSticker', 'mosaicStrength', 'mosaicTarget', 'profile', 'arFilters',
  'masken', 'anwesenheit', 'lookFeier', 'druckGrenzen', 'greenscreen', 'survey', 'faceFinder',
  'bildschirme', 'front', 'wand',
] as const;

/** The names in the given order, those that it does not know at the end. */
export const geordnet = <T extends string>(namen: readonly T[], folge: readonly T[]): T[] => [
  ...folge.filter((name) => namen.includes(name)),
  ...namen.filter((name) => !folge.includes(name)),
];
