/*
 * Declares the default values of the settings groups for secure serving, network and remote
 * control, with the checks and visibility options that go with them. Two further entries are
 * declared by type alone and get no default here.
 */
import { einstellung, spaeter } from '../../gemeinsam/einstellung.ts';
import {
  felder,
  form,
  ganzeZwischen,
  jaNein,
  mitArt,
  zahlAmAnfang,
} from '../../gemeinsam/pruefen.ts';

/**
 * `zahlAmAnfang` converts the raw value before this check sees it. The range starts above 1024 and
 * ends at the highest TCP port.
 */
const port = ganzeZwischen(1025, 65_535);

export const KERN = {
  https: einstellung(
    { enabled: false, port: 3378 },
    felder({
      enabled: jaNein,
      port: mitArt(port.art, (wert: unknown) => port(zahlAmAnfang(wert))),
    }),
  ),
  netz: einstellung(
    {
      lokalerServer: true,
      codeSchutz: false,
      nurWlan: false,
      eigeneDomain: false,
      webCodeSchutz: false,
      hotspot: false,
    },
    undefined,
    {
      ohneWirkung: ['lokalerServer', 'codeSchutz', 'eigeneDomain', 'webCodeSchutz', 'hotspot'],
      schirm: felder({ nurWlan: jaNein }),
    },
  ),
  fernsteuerung: einstellung({ erlaubt: false, lokaleApi: true, apiPasswort: '' }, undefined, {
    geheim: ['apiPasswort'],
    merker: { passwortGesetzt: 'apiPasswort' },
    aussen: ['erlaubt', 'lokaleApi'],
    nurHier: ['lokaleApi', 'apiPasswort'],
    schirm: felder({ lokaleApi: jaNein, apiPasswort: form(/^$|.{10}/, 120) }),
  }),
  boxNurFotobox: spaeter<boolean>(),
  werbeseitenAufBox: spaeter<boolean>(),
};
