/** Which photo a television shows next. */
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import type { TvStand } from '../../gemeinsam/tvstand.ts';

export interface Wahl {
  foto: Foto;
  /** It has just come in. */
  neu: boolean;
}

export var folge = {
  /** All that can be shown, newest first. */
  fotos: [] as Foto[],
  /** Names of photos that came in and are shown before all others. */
  neue: [] as string[],
  favoriten: [] as TvStand['favoriten'],
  favoritenAnteil: 30,
  /** Name of the photo shown last. */
  zuletzt: '',
  naechstes: naechstes,
};

/** How far the turn has come, for all photos and for the favourites: which was last, and where it stood. */
var stellen = { alle: { foto: '', wo: 0 }, favoriten: { foto: '', wo: 0 } };

function finden(name: string): Foto | undefined {
  return folge.fotos.filter((foto) => foto.name === name)[0];
}

/** The next in turn, but not twice the same while there are others. */
function reihum(fotos: Foto[], wer: keyof typeof stellen): Foto {
  var stelle = stellen[wer];
  // After one that was deleted, the next one stands in its place. New ones move all others on.
  var wo = stelle.wo;
  fotos.forEach((foto, i) => {
    if (foto.name === stelle.foto) wo = i + 1;
  });
  if (fotos[wo % fotos.length]!.name === folge.zuletzt) wo++;
  stelle.wo = wo % fotos.length;
  stelle.foto = fotos[stelle.wo]!.name;
  return fotos[stelle.wo]!;
}

function neues(): Foto | undefined {
  var foto: Foto | undefined;
  while (!foto && folge.neue.length > 0) foto = finden(folge.neue.shift()!);
  return foto;
}

/** A favourite, if it is the turn of one and it does not stand there already. */
function favorit(): Foto | undefined {
  var favoriten = folge.favoriten.map(finden).filter(Boolean) as Foto[];
  if (favoriten.length === 0 || Math.random() * 100 >= folge.favoritenAnteil) return undefined;
  var foto = reihum(favoriten, 'favoriten');
  return foto.name === folge.zuletzt ? undefined : foto;
}

function naechstes(): Wahl | null {
  if (folge.fotos.length === 0) return null;
  var neu = neues();
  return { foto: neu || favorit() || reihum(folge.fotos, 'alle'), neu: Boolean(neu) };
}
