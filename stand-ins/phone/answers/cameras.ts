/** Whether there is a camera is for the browser to say. Its pictures are drawn. */
import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/cameras';
import { photograph } from '../pictures';
import { element, showSheet } from '../sheet';

/** Bytes. */
const roomForPictures = 10_000_000;

async function checkCamera() {
  // Some browsers don't tell.
  const permission = await navigator.permissions.query({ name: 'camera' }).catch(() => undefined);
  const { quota = Infinity, usage = 0 } = await navigator.storage.estimate();
  return { camera: permission?.state !== 'denied', memory: quota - usage > roomForPictures };
}

const cheque = {
  front: ['Pay the customer of Quenlo', 'No. 000482', 'Signed: Kim Harper'],
  back: ['For deposit only', 'Signed by the payee'],
};

type Texts = Readonly<Partial<Record<'frontTitle' | 'backTitle' | 'hint' | 'cancel', string>>>;

/** The customer takes the picture, or thinks better of it. */
async function openCamera(side: 'front' | 'back', texts: Texts) {
  const { hint = '', cancel = 'Cancel', [`${side}Title` as const]: title = 'Camera' } = texts;
  const image = photograph(...cheque[side]);
  const view = [
    element('p', { textContent: hint }),
    element('img', { src: image, alt: 'What the camera sees' }),
  ];
  const isTaken = (await showSheet(title, view, ['Take the picture', cancel])) === 'Take the picture';
  return isTaken ? ([{ action: side }, { image }] as const) : ([{ action: 'Cancelled' }] as const);
}

export const cameras: Answers<typeof globals> = {
  'CameraCheck.hasCamera': checkCamera,
  'CameraCheck.hasCameraMCD': checkCamera,
  'CameraPluginMitek.openCamera': (side, _timeout, _expiry, _alerts, texts) =>
    openCamera(side, texts as Texts),
  'ScannerPlugin.scan': () => ({ image: photograph('Bill') }),
  'AppUtilsPlugin.getFhwProfileImage': () => ({ action: 'camera', data: photograph('Robin Sample') }),
};
