/**
 * The networks that describe faces best. No package ships them, so an operator may add one. The first is
 * the one to take: phones load a quarter of the bytes.
 */
export const ORIGINALE = [
  {
    modell: 'sface-2021dec-int8',
    datei: 'face_recognition_sface_2021dec_int8.onnx',
    sha256: '2b0e941e6f16cc048c20aee0c8e31f569118f65d702914540f7bfdc14048d78a',
  },
  {
    modell: 'sface-2021dec',
    datei: 'face_recognition_sface_2021dec.onnx',
    sha256: '0ba9fbfa01b5270c96627c4ef784da859931e02f04419c829e83484087c34e79',
  },
] as const;

/** Folder for them in the data folder of the box. */
export const MODELLORDNER = 'gesichtsmodell';

/** Where the publisher offers them. */
export const QUELLE =
  'https://github.com/opencv/opencv_zoo/raw/main/models/face_recognition_sface/';
