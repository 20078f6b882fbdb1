/** Makes a drawing of a picture, on the graphics chip. */
import type { Zeichenstil } from '../../gemeinsam/zeichenstile.ts';
import { ECKEN, programm } from './shader.ts';

export type Zeichner = (quelle: TexImageSource, b: number, h: number, stil: Zeichenstil) => void;

const kontext = (leinwand: HTMLCanvasElement): WebGLRenderingContext | null =>
  leinwand.getContext('webgl', { preserveDrawingBuffer: true, premultipliedAlpha: false });

let vorhanden: boolean | undefined;

/** Whether there is a graphics chip, or something that stands in for it; tried once. */
export function verfuegbar(): boolean {
  if (vorhanden === undefined) {
    const gl = kontext(document.createElement('canvas'));
    vorhanden = gl !== null;
    gl?.getExtension('WEBGL_lose_context')?.loseContext();
  }
  return vorhanden;
}

function uebersetzt(gl: WebGLRenderingContext, stil: Zeichenstil): WebGLProgram {
  const fertig = gl.createProgram();
  const teile = [
    [gl.VERTEX_SHADER, ECKEN],
    [gl.FRAGMENT_SHADER, programm(stil)],
  ] as const;
  for (const [art, text] of teile) {
    const teil = gl.createShader(art);
    if (!teil) throw new Error('Der Grafikchip antwortet nicht');
    gl.shaderSource(teil, text);
    gl.compileShader(teil);
    if (!gl.getShaderParameter(teil, gl.COMPILE_STATUS)) {
      throw new Error(gl.getShaderInfoLog(teil) ?? stil);
    }
    gl.attachShader(fertig, teil);
  }
  gl.bindAttribLocation(fertig, 0, 'ecke');
  gl.linkProgram(fertig);
  return fertig;
}

/** What draws onto this surface; null without a graphics chip. */
export function zeichner(leinwand: HTMLCanvasElement): Zeichner | null {
  const gl = kontext(leinwand);
  if (!gl) return null;
  const programme = new Map<Zeichenstil, WebGLProgram>();

  function einrichten(gl: WebGLRenderingContext): void {
    programme.clear();
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]), gl.STATIC_DRAW);
    gl.enableVertexAttribArray(0);
    gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
    for (const [was, wie] of [
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
    ] as const) {
      gl.texParameteri(gl.TEXTURE_2D, was, wie);
    }
  }
  einrichten(gl);
  // The system takes the chip away now and then, and gives it back to those who ask for it.
  leinwand.addEventListener('webglcontextlost', (ereignis) => ereignis.preventDefault());
  leinwand.addEventListener('webglcontextrestored', () => einrichten(gl));

  return (quelle, b, h, stil) => {
    if (gl.isContextLost()) throw new Error('Der Grafikchip ist gerade nicht da');
    if (leinwand.width !== b) leinwand.width = b;
    if (leinwand.height !== h) leinwand.height = h;
    let programm = programme.get(stil);
    if (!programm) {
      programm = uebersetzt(gl, stil);
      programme.set(stil, programm);
    }
    gl.useProgram(programm);
    // A very large surface may have fewer pixels than it was asked for.
    gl.viewport(0, 0, gl.drawingBufferWidth, gl.drawingBufferHeight);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, quelle);
    gl.uniform2f(gl.getUniformLocation(programm, 'pixel'), 1 / b, 1 / h);
    gl.uniform1f(gl.getUniformLocation(programm, 'zeit'), (performance.now() / 1000) % 100);
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
  };
}
