import { titelBegleiten } from '../seite/willkommen/titel.ts';

const titel = document.getElementById('attractTitle');
if (titel) titelBegleiten(titel);
