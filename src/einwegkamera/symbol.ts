import { farbe as farbwert } from '../gemeinsam/pruefen.ts';
import { gehaeuse } from './gemeinsam/gehaeuse.ts';
import type { Kameraangaben } from './gemeinsam/kamera.ts';

const SCHWARZ = '#141414';

/** On a home screen, a body in the operator's colour always has a dark band. */
export function symbolfarben({ farbe, gehaeuse: id }: Pick<Kameraangaben, 'farbe' | 'gehaeuse'>) {
  const { band, grund } = gehaeuse(id, farbe);
  return { grund, band: id === 'eigen' && farbwert(farbe) ? SCHWARZ : band };
}

/** The camera as an icon for the guest's home screen. It carries no brand. */
export const kamerasymbol = ({ band, grund }: ReturnType<typeof symbolfarben>) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512">
<rect width="512" height="512" rx="112" fill="${band}"/>
<rect x="64" y="150" width="384" height="240" rx="34" fill="${grund}"/>
<rect x="64" y="300" width="384" height="56" fill="${band}" opacity="0.85"/>
<circle cx="270" cy="250" r="66" fill="${SCHWARZ}"/>
<circle cx="270" cy="250" r="34" fill="#3a3f4a"/>
<circle cx="252" cy="232" r="11" fill="#fff" opacity="0.7"/>
<rect x="96" y="176" width="70" height="44" rx="8" fill="${SCHWARZ}"/>
<rect x="360" y="118" width="58" height="32" rx="8" fill="${grund}"/>
</svg>
`;
