import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/cameras';
import { photograph } from '../pictures';

const ready = () => ({ camera: true, memory: true });

export const cameras: Answers<typeof globals> = {
  'CameraCheck.hasCamera': ready,
  'CameraCheck.hasCameraMCD': ready,
  'CameraPluginMitek.openCamera': (side) => [{ action: side }, { image: photograph(`Cheque, ${side}`) }],
  'ScannerPlugin.scan': () => ({ image: photograph('Bill') }),
  'AppUtilsPlugin.getFhwProfileImage': () => ({ action: 'camera', data: photograph('Robin Sample') }),
};
