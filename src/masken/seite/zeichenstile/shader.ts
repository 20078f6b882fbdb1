/** One program of the graphics chip for each drawing style: what it makes of one pixel. */
import type { Zeichenstil } from '../../gemeinsam/zeichenstile.ts';

/** Turns the surface's corners into places of the picture, from its upper left. */
export const ECKEN = `
attribute vec2 ecke;
varying vec2 ort;
void main() {
  ort = vec2(ecke.x + 1.0, 1.0 - ecke.y) / 2.0;
  gl_Position = vec4(ecke, 0.0, 1.0);
}`;

/**
 * Shared helpers, placed ahead of the style because GLSL needs a function declared before its use.
 * pixel is the size of one pixel in the 0 to 1 range of ort. kante compares the brightness of
 * eight neighbours 1.5 pixels away and gives 0 on an even area; across a straight upright or level
 * edge it gives four times the difference. A threshold of 0.5 is thus reached by a brightness step
 * of 0.125. rauschen returns the same value for the same place, so grain moves only where zeit is
 * added.
 */
const KOPF = `
precision highp float;
uniform sampler2D bild;
uniform vec2 pixel;
uniform float zeit;
varying vec2 ort;

vec3 farbe(vec2 o) { return texture2D(bild, o).rgb; }
float hell(vec3 f) { return dot(f, vec3(0.299, 0.587, 0.114)); }
float rauschen(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

float hellBei(float x, float y) { return hell(farbe(ort + vec2(x, y) * 1.5 * pixel)); }
float kante() {
  float lo = hellBei(-1.0, -1.0), o = hellBei(0.0, -1.0), ro = hellBei(1.0, -1.0);
  float l = hellBei(-1.0, 0.0), r = hellBei(1.0, 0.0);
  float lu = hellBei(-1.0, 1.0), u = hellBei(0.0, 1.0), ru = hellBei(1.0, 1.0);
  return length(vec2(ro + 2.0 * r + ru - lo - 2.0 * l - lu, lu + 2.0 * u + ru - lo - 2.0 * o - ro));
}
`;

/** Each answers with the colour of the pixel at `ort`; `p` is its place in pixels. */
const FARBEN: Readonly<Record<Zeichenstil, string>> = {
  comic: `
    vec2 s = 2.0 * pixel;
    vec3 f = (farbe(ort - vec2(s.x, 0.0)) + farbe(ort + vec2(s.x, 0.0)) + farbe(ort - vec2(0.0, s.y))
      + farbe(ort + vec2(0.0, s.y)) + 2.0 * farbe(ort)) / 6.0;
    f = mix(vec3(hell(f)), f, 1.45);
    f = floor(f * 5.0 + 0.5) / 5.0;
    return mix(f, vec3(0.07, 0.05, 0.1), smoothstep(0.22, 0.5, kante()));`,
  skizze: `
    float l = hell(farbe(ort));
    float blatt = 1.0 - smoothstep(0.06, 0.38, kante());
    if (l < 0.45) blatt *= 0.75 + 0.25 * step(0.5, fract((p.x + p.y) / 7.0));
    if (l < 0.25) blatt *= 0.75 + 0.25 * step(0.5, fract((p.x - p.y) / 7.0));
    return vec3(0.97, 0.95, 0.9) * blatt * (0.88 + 0.12 * rauschen(floor(p / 2.0)));`,
  popart: `
    float zelle = max(7.0, 1.0 / pixel.y / 90.0);
    mat2 schraeg = mat2(0.70710678, 0.70710678, -0.70710678, 0.70710678);
    vec2 q = schraeg * p;
    vec2 mitte = (floor(q / zelle) + 0.5) * zelle;
    float l = hell(farbe((mitte * schraeg) * pixel));
    float radius = zelle * 0.5 * sqrt(1.0 - l) * 1.25;
    float punkt = 1.0 - smoothstep(radius - 1.0, radius + 1.0, distance(q, mitte));
    vec3 f = mix(vec3(1.0, 0.24, 0.5), vec3(1.0, 0.85, 0.2), smoothstep(0.25, 0.75, l));
    f = mix(f, vec3(0.12, 0.06, 0.35), 0.85 * punkt);
    return mix(f, vec3(0.0), smoothstep(0.3, 0.6, kante()));`,
  altfoto: `
    float l = hell(farbe(ort));
    vec3 f = vec3(l * 1.07 + 0.06, l * 0.92 + 0.04, l * 0.72 + 0.02);
    f = mix(vec3(0.5), f, 0.82);
    f *= 1.0 - smoothstep(0.35, 0.95, distance(ort, vec2(0.5)) * 1.25);
    return f + (rauschen(floor(p / 1.5) + zeit) - 0.5) * 0.09;`,
  neon: `
    vec3 bogen = 0.5 + 0.5 * cos(6.2831853 * (0.8 * ort.y + 0.3 * ort.x + 0.05 * zeit) + vec3(0.0, 2.1, 4.2));
    return 0.16 * farbe(ort) + bogen * smoothstep(0.12, 0.55, kante()) * 1.3;`,
};

/**
 * The style's text becomes the body of zeichnen, so it must end in a return and may use p, which
 * is ort / pixel: halfway across a picture 640 wide, p.x is 320. A new Zeichenstil needs its entry
 * in FARBEN to satisfy the type. In popart the grid of dots is turned by 45 degrees; multiplying
 * by the same matrix from the other side turns a dot's centre back, so that the whole dot takes
 * its size from the one brightness read there. The result is always opaque.
 */
export const programm = (stil: Zeichenstil): string => `${KOPF}
vec3 zeichnen(vec2 p) {${FARBEN[stil]}
}
void main() { gl_FragColor = vec4(zeichnen(ort / pixel), 1.0); }`;
