/** A certificate of this browser's own: it signs, but nobody else vouches for it. */
import { bytesToHex, randomBytes } from '@noble/ciphers/utils.js';
import { bytesToBase64 } from '#base/crypto/base64';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/certificate';
import { accept } from '../accept';
import { records } from '../records';
import { encryptSecret } from '../secrets';
import { secureKeyboard } from '../secure-keyboard';
import { element, showSheet } from '../sheet';

interface Certificate {
  readonly serial: string;
  readonly key: CryptoKey;
}

const getCertificate = async () => (await records.get('certificate')) as Certificate | undefined;

async function download(): Promise<void> {
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256' };
  const { privateKey } = await crypto.subtle.generateKey(algorithm, false, ['sign', 'verify']);
  await records.set('certificate', { serial: bytesToHex(randomBytes(8)), key: privateKey });
}

async function sign(...data: unknown[]) {
  const certificate = await getCertificate();
  if (!certificate) return { signature: '', err: 'There is no certificate on this phone' };
  const text = new TextEncoder().encode(JSON.stringify(data));
  const signature = await crypto.subtle.sign({ name: 'ECDSA', hash: 'SHA-256' }, certificate.key, text);
  return { signature: bytesToBase64(new Uint8Array(signature)), err: '' };
}

export const certificate: Answers<typeof globals & typeof members> = {
  ...accept(
    'CFCAPlugin.CFCA_LUMORA_LINKOUT',
    'CFCAPlugin.CFCA_navigateToR47',
    'CFCAPlugin.DEMO_UPDATE',
    'CFCAPlugin.DISABLE_FLAG',
    'CFCAPlugin.PIN_VERIFY',
    'CFCAPlugin.PNT_DATA',
    'CFCAPlugin.PNT_VERIFY',
    'CFCAPlugin.SET_REG_FLAG',
    'CFCAPlugin.hideCNIbpsCfca',
    'CFCAPlugin.removeCFCAQRloader',
    'CFCAPlugin.showCNIbpsCfca',
    'CFCAPlugin.showCNIbpsCfcaFaceID',
  ),
  'CFCAPlugin.QR_SCAN': () => 'online-banking-sign-on',
  'CFCAPlugin.NATIVE_ERROR_MSG': ({ errorMsg, btnText, errorCode }) =>
    showSheet(errorCode || 'E-signature', [element('p', { textContent: errorMsg })], [btnText]),
  'CFCAPlugin.CFCA_DETAILS': () => ({ version: '1.0.0' }),
  'CFCAPlugin.getCFCAFlag': async () => ({
    isCFCAEnabled: 'true',
    CFCASerial: (await getCertificate())?.serial ?? '',
    isSecEnv: 'true',
  }),

  'CFCAPlugin.INIT_CFCA': () => ({ srvRnd: bytesToHex(randomBytes(16)), err: '' }),
  'CFCAPlugin.AUTH_CFCA': () => ({ Auth_Response: 'success', err: '' }),
  'CFCAPlugin.ENROLL_CFCA': download,
  'CFCAPlugin.CERT_CFCA': async () => {
    await download();
    return { Auth_Response: 'success', err: '' };
  },
  'CFCAPlugin.RE_DOWNLOAD_CERT': async () => {
    await download();
    return { Re_Download_cert: 'success', err: '' };
  },
  'CFCAPlugin.TXN_SIGN': sign,
  'CFCAPlugin.DISABLE_SIGN': sign,
  'CFCAPlugin.CHANGE_PIN': () => ({ Pwd_Response: 'success', err: '' }),
  'CFCAPlugin.DISABLE_PIN': async () => {
    await records.set('certificate', undefined);
    return { successtext: 'success', err: '' };
  },

  'CFCAPlugin.createCFCAKeyboard': secureKeyboard.create,
  'CFCAPlugin.showOrHideCFCAKeyboard': ({ isShown }) => secureKeyboard.show(isShown === 'true'),
  'CFCAPlugin.getCFCAEncryptedValue': () => encryptSecret(secureKeyboard.read(), ',a'),
  'CFCAPlugin.removeCFCAKeyboard': secureKeyboard.remove,
};
