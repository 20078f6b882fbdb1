import { einstellung, spaeter } from '../../gemeinsam/einstellung.ts';
import { felder, jaNein, text, worte } from '../../gemeinsam/pruefen.ts';

export const FOTOS = {
  rohBehalten: einstellung(true, jaNein, { fern: true }),
  cloud: einstellung(
    { enabled: false, url: '', key: '', secret: '' },
    felder({ enabled: jaNein, url: text(300), key: text(120), secret: text(120) }),
    { geheim: ['key', 'secret'], aussen: ['enabled'] },
  ),
  webhook: einstellung(
    { url: '', enabled: false },
    felder({ url: text(300), enabled: jaNein }),
    // Older boxes stored the last two; whoever knows the address can pose as the box.
    { event: true, geheim: ['url', 'geheimnis', 'secret'] },
  ),
  nachBild: einstellung(
    { enabled: false, programm: '', argumente: '{datei}' },
    felder({ programm: worte(260), argumente: text(300), enabled: jaNein }),
    { geheim: ['argumente'] },
  ),
  /** `false` stops filing photos by party. */
  ablageJeFeier: spaeter<boolean>(),
};
