/** Whether there is a camera is for the browser to say. Its pictures are drawn. */
import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/cameras';
import { openCamera, type Texts } from '../cheque';
import { photograph } from '../pictures';

/** Bytes. */
const roomForPictures = 10_000_000;

export async function checkCamera() {
  // Some browsers don't tell.
  const permission = await navigator.permissions.query({ name: 'camera' }).catch(() => undefined);
  const { quota = Infinity, usage = 0 } = await navigator.storage.estimate();
  return { camera: permission?.state !== 'denied', memory: quota - usage > roomForPictures };
}

export const cameras: Answers<typeof globals> = {
  'CameraCheck.hasCamera': checkCamera,
  'CameraCheck.hasCameraMCD': checkCamera,
  'CameraPluginMitek.openCamera': (side, _timeout, _expiry, _alerts, texts) =>
    openCamera(side, texts as Texts),
  'ScannerPlugin.scan': () => ({ image: photograph('Bill') }),
  'AppUtilsPlugin.getFhwProfileImage': () => ({ action: 'camera', data: photograph('Robin Sample') }),
};
