/**
 * Turns a table of style names and image prompts into the list of painting styles, once, when the
 * module loads. Each prompt gets the shared sentence about keeping everybody appended, so an entry
 * describes only the style itself.
 */
export interface Kunststil {
  /** On the guests' button. */
  name: string;
  prompt: string;
}

/** Group photos: the service has to keep everybody, and their faces apart. */
const ALLE = ', keep every person in the photo, same number of people, same positions';

/**
 * Each key is the name that guests read. Object.entries keeps the order in which these keys are
 * written, so moving an entry moves its button; a key that is a plain whole number would jump to
 * the front.
 */
const PROMPTS = {
  Alterung:
    'every person in the photo aged to about 80 years old, realistic wrinkles and grey hair, natural skin texture, same identities, same clothes, photorealistic',
  'Als Kind':
    'every person in the photo as a 7 year old child, same identity features, same clothes, photorealistic',
  Anime:
    'anime illustration of the photo, clean line art, cel shading, vibrant colors, every face recognizable',
  'Comic-Held':
    'comic book superhero team portrait, bold ink outlines, halftone shading, every face recognizable',
  '3D-Figur': 'stylized 3d animated characters, soft studio lighting, every face recognizable',
  Ölgemälde:
    'classical oil painting group portrait, rich brush strokes, warm gallery lighting, every face recognizable',
  Aquarell:
    'loose watercolor painting of the photo on textured paper, soft bleeding edges, every face recognizable',
  Holzschnitt:
    'black and white woodcut print of the photo, bold carved lines, every face recognizable',
};

/** Ready-made styles, in the order of their buttons. */
export const KI_VORLAGEN: readonly Kunststil[] = Object.entries(PROMPTS).map(([name, prompt]) => ({
  name,
  prompt: prompt + ALLE,
}));
