/** A certificate of this browser's own: it signs, but nobody else vouches for it. */
import { bytesToHex, randomBytes } from '@noble/ciphers/utils.js';
import { bytesToBase64 } from '#base/crypto/base64';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/certificate';
import { accept } from '../accept';
import { askBank } from '../bank';
import { records } from '../records';
import { encryptSecret } from '../secrets';
import { secureKeyboard } from '../secure-keyboard';
import { element, showSheet } from '../sheet';

/**
 * The serial ties three things together: it is compared with the one the bank has accepted, it
 * goes into the PIN's digest, and it travels with the public key. Changing it alone would make the
 * stored PIN digest useless.
 */
interface Certificate {
  readonly serial: string;
  /**
   * The private key, made so that it can't be exported: the record holds the CryptoKey itself, not
   * its bytes.
   */
  readonly key: CryptoKey;
  /** A digest of it: the phone shows the PIN to nobody, and keeps it nowhere. */
  readonly pin: string;
}

const kept = async (name: 'certificate' | 'newCertificate') =>
  (await records.get(name)) as Certificate | undefined;

/** A new one takes the old one's place when the bank has accepted it. Until the phone hears of that, the old one signs. */
async function getCertificate(): Promise<Certificate | undefined> {
  // Both records are read first, because without a new one the bank needn't be asked at all.
  const [present, made] = [await kept('certificate'), await kept('newCertificate')];
  if (!made) return present;
  // A bank that can't be reached counts as one that hasn't accepted: the serials differ, and the
  // present certificate goes on signing.
  const accepted = await askBank<{ readonly serial?: string }>('signatureSerial').catch(() => undefined);
  if (accepted?.serial !== made.serial) return present;
  await keep(made);
  return made;
}

/** What the phone's payment screens find out before a payment. */
export async function stateForPayment() {
  // Here a failing request is passed on to the caller, while getCertificate swallows it.
  const { serial } = await askBank<{ readonly serial?: string }>('signatureSerial');
  const flag = (isSo: boolean) => (isSo ? 'Y' : 'N');
  // Going through getCertificate matters: a new certificate the bank has just accepted takes its
  // place first, and then matches. The check for undefined keeps a bank and a phone that both have
  // no certificate from counting as a match.
  const isHere = flag(serial !== undefined && serial === (await getCertificate())?.serial);
  return {
    certificateStatus: serial ? 'ACTIVE' : 'NONE',
    registeredUser: flag(serial !== undefined),
    deviceIDMatch: isHere,
    serialNoMatch: isHere,
  };
}

/**
 * Without an argument it clears both records, which is how DISABLE_FLAG removes the certificate.
 * The new one is cleared last, so an interruption between the two steps leaves it in both places
 * and not in neither.
 */
async function keep(certificate?: Certificate): Promise<void> {
  await records.set('certificate', certificate);
  await records.set('newCertificate', undefined);
}

const algorithm = { name: 'ECDSA', namedCurve: 'P-256' };

/**
 * Makes a key pair and stores it as the new certificate, leaving the present one in place until
 * getCertificate sees the bank's acceptance. The false forbids exporting the private key; the
 * public key can still be exported, as the next steps need.
 */
async function download(pin = '') {
  const { privateKey, publicKey } = await crypto.subtle.generateKey(algorithm, false, ['sign', 'verify']);
  const serial = bytesToHex(randomBytes(8));
  // Stored before the page gets the serial, so the phone already holds the key when the bank hears
  // of it.
  await records.set('newCertificate', { serial, key: privateKey, pin: await digest(pin, serial) });
  const sent = new Uint8Array(await crypto.subtle.exportKey('spki', publicKey));
  return { CFCASerial: serial, publicKey: bytesToBase64(sent), err: '' };
}

/**
 * With the serial in front, the same PIN has a different digest under each certificate. Whoever
 * compares or replaces a PIN must use the serial of that same certificate.
 */
const digest = async (pin: string, serial: string) =>
  bytesToHex(new Uint8Array(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(serial + pin))));

/** Answers with what was typed, or with nothing when the customer has closed the screen. */
async function ask(title: string, ...labels: string[]): Promise<readonly string[] | undefined> {
  const fields = labels.map((ariaLabel) =>
    element('input', {
      type: 'password',
      inputMode: 'numeric',
      autocomplete: 'off',
      className: 'field-box',
      ariaLabel,
      placeholder: ariaLabel,
      maxLength: 6,
    }),
  );
  // The inputs stay in hand while the sheet is open, so their values can be read after it has
  // closed, in the order of the labels.
  const taken = await showSheet(title, fields, ['Continue', 'Cancel']);
  return taken === 'Continue' ? fields.map(({ value }) => value) : undefined;
}

/** Asks until both are the same six digits. */
async function askNewPin(title: string): Promise<string | undefined> {
  const typed = await ask(title, 'New PIN', 'Repeat the new PIN');
  if (!typed) return undefined;
  const [pin = '', repeated] = typed;
  // Typing 12345 twice fails for its length, and 123456 with 123465 for the difference; both ask
  // again under a title that says why. Closing the screen ends the round with undefined.
  return /^\d{6}$/.test(pin) && pin === repeated ? pin : askNewPin('Please type the same six digits twice');
}

/** Why the certificate is not to be used; nothing for its owner. The bank hears of each try, and counts the wrong ones. */
async function checkPin(title: string): Promise<string> {
  const typed = await ask(title, 'PIN');
  if (!typed) return 'CANCELLED';
  const certificate = await getCertificate();
  // Without a certificate the left side is undefined, which equals no digest, so every PIN is
  // wrong.
  const isRight = certificate?.pin === (await digest(typed[0] ?? '', certificate?.serial ?? ''));
  try {
    // The bank's block comes before the result: even the right PIN gives PIN_LOCKED once it is
    // blocked.
    const { isBlocked } = await askBank<{ readonly isBlocked: boolean }>('signaturePin', { isRight });
    if (isBlocked) return 'PIN_LOCKED';
  } catch {
    // A try the bank couldn't count is refused, even with the right PIN.
    return 'NO_CONNECTION';
  }
  return isRight ? '' : 'WRONG_PIN';
}

/**
 * CANCELLED has no words here, since changePin returns before it looks them up.
 */
const refusals: Readonly<Record<string, string>> = {
  WRONG_PIN: 'This is not your PIN',
  PIN_LOCKED: 'Your e-signature is blocked',
  NO_CONNECTION: 'Your phone can’t reach the bank',
};

async function sign(data: unknown) {
  const certificate = await getCertificate();
  if (!certificate) return { signature: '', err: 'There is no certificate on this phone' };
  const err = await checkPin('Sign with your e-signature');
  if (err) return { signature: '', err };
  const text = new TextEncoder().encode(String(data));
  // Web Crypto gives the two halves of an ECDSA signature in a row, 64 bytes for P-256, and not in
  // DER.
  const signature = await crypto.subtle.sign({ name: 'ECDSA', hash: 'SHA-256' }, certificate.key, text);
  return { signature: bytesToBase64(new Uint8Array(signature)), err };
}

async function changePin(): Promise<void> {
  const err = await checkPin('Your present e-signature PIN');
  if (err === 'CANCELLED') return;
  if (err) return void showSheet(refusals[err] ?? err, [], ['Close']);
  // The elements are awaited in order, so the certificate is read before the customer is asked for
  // the new PIN.
  const [certificate, pin] = [await getCertificate(), await askNewPin('Choose a new PIN')];
  if (!certificate || !pin) return;
  // Serial and key stay as they are, so the bank needs no new public key.
  await keep({ ...certificate, pin: await digest(pin, certificate.serial) });
  void showSheet('Your e-signature has a new PIN', [], ['Close']);
}

export const certificate: Answers<typeof globals & typeof members> = {
  ...accept(
    'CFCAPlugin.CFCA_LUMORA_LINKOUT',
    'CFCAPlugin.CFCA_navigateToR47',
    'CFCAPlugin.DEMO_UPDATE',
    'CFCAPlugin.PNT_DATA',
    'CFCAPlugin.PNT_VERIFY',
    'CFCAPlugin.SET_REG_FLAG',
    'CFCAPlugin.hideCNIbpsCfca',
    'CFCAPlugin.removeCFCAQRloader',
    'CFCAPlugin.showCNIbpsCfca',
    'CFCAPlugin.showCNIbpsCfcaFaceID',
  ),
  'CFCAPlugin.QR_SCAN': () => 'online-banking-transaction',
  'CFCAPlugin.NATIVE_ERROR_MSG': ({ errorMsg, btnText }) =>
    showSheet('E-signature', [element('p', { textContent: errorMsg })], [btnText]),
  'CFCAPlugin.CFCA_DETAILS': () => ({ version: '1.0.0' }),
  'CFCAPlugin.getCFCAFlag': async () => ({
    isCFCAEnabled: 'true',
    CFCASerial: (await getCertificate())?.serial ?? '',
    isSecEnv: 'true',
  }),

  'CFCAPlugin.INIT_CFCA': () => ({ srvRnd: bytesToHex(randomBytes(16)), err: '' }),
  'CFCAPlugin.AUTH_CFCA': () => ({ Auth_Response: 'success', err: '' }),
  'CFCAPlugin.ENROLL_CFCA': async () => {
    const pin = await askNewPin('Choose your e-signature PIN');
    return pin ? download(pin) : { CFCASerial: '', publicKey: '', err: 'CANCELLED' };
  },
  'CFCAPlugin.PIN_VERIFY': changePin,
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
    const err = await checkPin('Disable your e-signature');
    return { successtext: err ? '' : 'success', err };
  },
  'CFCAPlugin.DISABLE_FLAG': () => keep(),

  'CFCAPlugin.createCFCAKeyboard': secureKeyboard.create,
  'CFCAPlugin.showOrHideCFCAKeyboard': ({ isShown }) => secureKeyboard.show(isShown === 'true'),
  'CFCAPlugin.getCFCAEncryptedValue': () => encryptSecret(secureKeyboard.read(), ',a'),
  'CFCAPlugin.removeCFCAKeyboard': secureKeyboard.remove,
};
