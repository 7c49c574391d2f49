import type { Answers } from '#bridge/core/plugin';
import type { globals, ScanPayCustomer } from '#bridge/families/qr-codes';
import { accept } from '../accept';
import { device } from '../device';
import { kept } from '../kept';
import { drawQrCode } from '../pictures';
import { scanCode } from '../scanner';

const customer = kept<ScanPayCustomer>('scan and pay');

export const qrCodes: Answers<typeof globals> = {
  ...accept('QRPlugin.QR_CLOSE', 'QRPlugin.saveConfirmScreen', 'QRPlugin.snpDeepDrop'),
  'QRPlugin.QR_SCAN': (options) => scanCode(options ?? {}),
  'QRPlugin.QR_GENERATE': drawQrCode,
  'QRPlugin.generateQRImage': drawQrCode,
  'QRPlugin.saveScanPayInfo': (token, custName) => customer.set({ token, custName }),
  'QRPlugin.getScanPayInfo': async () => {
    const known = await customer.get();
    if (!known) throw new Error('Nobody pays by QR code from this phone');
    return { ...known, deviceId: device.id, deviceStartTime: device.startTime };
  },
  'QRPlugin.deleteScanPayInfo': () => customer.set(null),
};
