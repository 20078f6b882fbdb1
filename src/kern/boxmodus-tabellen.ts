/** Operator pages that live in the account, with their name in its menu and their place there. */
export const IM_KONTO = [
  { pfad: '/vermietseite.html', name: 'Buchungsseite', wo: 'Cockpit → Vermietung' },
  { pfad: '/webseiten-editor.html', name: 'Webseite gestalten', wo: 'Cockpit → Webseite' },
  { pfad: '/superadmin.html', name: 'Betreiber-Verwaltung', wo: 'Cockpit → Konto' },
  { pfad: '/auftraege.html', name: 'Aufträge & Kunden', wo: 'Konto → Aufträge' },
  { pfad: '/zentrale.html', name: 'Boxen & Bildschirme (Fernsteuerung)', wo: 'Konto → Box' },
  { pfad: '/modul-konsole.html', name: 'Module', wo: 'Konto → Box' },
  { pfad: '/betreiber-konsole.html', name: 'Zahlen & Gästerechte', wo: 'Konto → Konto' },
  { pfad: '/portal.html', name: 'Portal', wo: 'Konto' },
];

/** Sales pages that stand on the public web site under the same path. */
const VERKAUF = [
  'anlaesse.html',
  'anlaesse/abiball.html',
  'anlaesse/firmenevent.html',
  'anlaesse/geburtstag.html',
  'anlaesse/hochzeit.html',
  'anlaesse/silvester.html',
  'anlaesse/weihnachtsfeier.html',
  'download.html',
  'fuer-vermieter.html',
  'hilfe.html',
  'kontakt.html',
  'module.html',
  'module/360-booth.html',
  'module/audio-gaestebuch.html',
  'module/effekt-studio.html',
  'module/einwegkamera.html',
  'module/event-seiten.html',
  'module/foto-finder.html',
  'module/foto-wall.html',
  'module/fotobox.html',
  'module/gaestebuch.html',
  'module/galerie.html',
  'module/slideshow.html',
  'module/slow-motion.html',
  'module/vermietung.html',
  'module/web-kamera.html',
  'partner.html',
  'plattform-360.html',
  'plattform-audio.html',
  'plattform-effekt-studio.html',
  'plattform-einwegkamera.html',
  'plattform-event-seiten.html',
  'plattform-foto-finder.html',
  'plattform-foto-wall.html',
  'plattform-gaestebuch.html',
  'plattform-galerie.html',
  'plattform-slideshow.html',
  'plattform-slow-motion.html',
  'plattform-vermietung.html',
  'plattform-web-kamera.html',
  'plattformen.html',
  'preise.html',
  'ratgeber.html',
  'rechner.html',
  'referenzen.html',
  'support.html',
  'system.html',
  'team.html',
  'vergleich.html',
  'vorlagen.html',
];

/** Concept pages that the web site does not have. */
const ENTWUERFE = [
  'fotobox-system.html',
  'reise-angebot.html',
  'reise-eventtag.html',
  'reise-galerie.html',
  'reise-buchung.html',
  'reise-mailing.html',
  'reise-nachfassen.html',
  'kunde.html',
  'kundenvorschau.html',
  'social-branding.html',
  'typografie.html',
  'iphone.html',
];

/** Old copies, templates and legal pages, with the page that took their place. */
const ABGELOEST = {
  '/landing.html': '/',
  '/demo.html': '/',
  '/faq.html': '/hilfe.html',
  '/help.html': '/hilfe.html',
  '/editionen.html': '/preise.html',
  '/funktionen.html': '/module.html',
  '/product.html': '/module.html',
  '/products.html': '/module.html',
  '/ipad.html': '/download.html',
  '/mosaik-wand.html': '/module/foto-wall.html',
  '/kundenreise.html': '/',
  '/flow-diagramm.html': '/',
  '/gast-ablauf.html': '/',
  '/anmelden.html': '/anmelden',
  '/konto.html': '/konto.html',
  '/anlass.html': '/anlaesse.html',
  '/modul.html': '/module.html',
  '/datenschutz.html': '/datenschutz.html',
  '/impressum.html': '/impressum.html',
  '/betreiber-website.html': '/module/vermietung.html',
  '/design-system.html': '/',
  '/_muster.html': '/',
  '/vl/pruefblatt.html': '/',
  '/mosaik-raster.html': '/',
};

/** Where a page of this path stands on the public web site. */
export const WERBESEITEN = new Map<string, string>([
  ...VERKAUF.map((seite) => [`/${seite}`, `/${seite}`] as const),
  ...ENTWUERFE.map((seite) => [`/${seite}`, '/'] as const),
  ...Object.entries(ABGELOEST),
]);

/**
 * Pages of the design and of the account, and those of the box that took their place; then names that
 * the wiki's articles have for pages of the web site.
 */
export const MUSTERSEITEN = {
  '/fernbedienung.html': '/remote.html',
  '/vorlagen-store.html': '/druck-vorlagen.html',
  '/event-animationen.html': '/library.html',
  '/eventseiten.html': '/dashboard.html',
  '/fest-module.html': '/modul-konsole.html',
  '/betreiber.html': '/fuer-vermieter.html',
  '/technik.html': '/support.html',
  '/vermietung.html': '/module/vermietung.html',
  '/modul-whitelabel.html': '/p/whitelabel',
};

const VERMIETUNG = 'Cockpit → Vermietung';
const WEBSEITE = 'Cockpit → Webseite';
const SUPPORT = 'Cockpit → Konto → Support';

/** Interfaces of the rental business. `*` stands for every method, `:id` for one path segment. */
const BETRIEB: [methode: string, pfad: string, wo: string][] = [
  ['GET', '/api/inquiries/?', VERMIETUNG],
  ['DELETE', '/api/inquiries/:id', VERMIETUNG],
  ['GET', '/api/bookings/?', VERMIETUNG],
  ['*', '/api/bookings/:id(/(status|gallery|angebot))?', VERMIETUNG],
  ['POST', '/api/packages/?', VERMIETUNG],
  ['DELETE', '/api/packages/:id', VERMIETUNG],
  ['*', '/api/webseite/(entwurf|online)', WEBSEITE],
  ['GET', '/api/microsites/?', WEBSEITE],
  ['POST', '/api/microsites/?', WEBSEITE],
  ['PUT', '/api/microsites/:id', WEBSEITE],
  ['DELETE', '/api/microsites/:id', WEBSEITE],
  ['GET', '/api/tickets/?', SUPPORT],
  ['POST', '/api/tickets/:id/status', SUPPORT],
];
export const BETRIEB_API = BETRIEB.map(([methode, pfad, wo]) => ({
  methode,
  muster: new RegExp(`^${pfad.replace(':id', '[^/]+')}$`),
  wo,
}));
