/** Every face that is sent or kept says what described it: this kind of network … */
export const ART = 'sface';
/** … and which of them, in this header of its file. Faces of two networks are never compared. */
export const MODELL_KOPF = 'X-Gesichtsmodell';
/** Where pages find it, whichever runs on this box. */
export const MODELL_DATEI = 'face_recognition_sface_2021dec_q8.onnx';
