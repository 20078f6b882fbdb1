import { leinwand } from '../../../seite/leinwand.ts';
import { kreis, VOLL } from '../pinsel.ts';

/**
 * A picture as the booth's camera sees it, as an image address: party lights, and two guests, one
 * of them in white, since a number must hold on a white shirt too.
 */
export function szene(): string {
  const [bild, stift] = leinwand(1280, 800);
  const raum = stift.createLinearGradient(0, 0, 0, 800);
  raum.addColorStop(0, '#6b4a3a');
  raum.addColorStop(1, '#2a2430');
  stift.fillStyle = raum;
  stift.fillRect(0, 0, 1280, 800);

  stift.filter = 'blur(9px)';
  for (let i = 0; i < 46; i++) {
    stift.fillStyle = `hsl(${28 + ((i * 13) % 26)} 90% ${62 + ((i * 7) % 24)}% / ${30 + ((i * 11) % 45)}%)`;
    kreis(stift, (i * 197) % 1280, 40 + ((i * 83) % 330), 12 + ((i * 17) % 34));
    stift.fill();
  }
  stift.filter = 'blur(3px)';
  const gast = (x: number, haut: string, haar: string, kleid: string) => {
    stift.fillStyle = kleid;
    stift.beginPath();
    stift.ellipse(x, 830, 230, 300, 0, 0, VOLL);
    stift.fill();
    stift.fillStyle = haar;
    stift.beginPath();
    stift.ellipse(x, 330, 122, 150, 0, 0, VOLL);
    stift.fill();
    stift.fillStyle = haut;
    stift.fillRect(x - 45, 440, 90, 110);
    stift.beginPath();
    stift.ellipse(x, 362, 96, 126, 0, 0, VOLL);
    stift.fill();
    stift.fillStyle = stift.strokeStyle = '#4a2a22';
    for (const auge of [-34, 34]) {
      kreis(stift, x + auge, 345, 9);
      stift.fill();
    }
    stift.lineWidth = 9;
    stift.beginPath();
    stift.arc(x, 385, 42, 0.5, Math.PI - 0.5);
    stift.stroke();
  };
  gast(430, '#e7b694', '#4a2c1c', '#b3243f');
  gast(800, '#f0cdb0', '#d9b06a', '#fbfaf6');
  return bild.toDataURL('image/jpeg', 0.85);
}
