/** The certificates with which customers sign on their phones. Each has one at most. */
import { addDays, type Day, today } from '#base/days';
import { remember } from '../sessions';
import type { Customer } from './customers';

/** As the phone tells it. */
export interface SigningPhone {
  readonly deviceID: string;
  readonly manufacturer: string;
  readonly model: string;
}

interface Certificate {
  readonly phone: SigningPhone;
  readonly serial: string;
  /** In Base64. */
  readonly publicKey: string;
  readonly expiresOn: Day;
}

const allowedFailures = 3;

class Signature {
  certificate?: Certificate;
  /** In a row. */
  wrongPins = 0;
  /** He has given it up himself, and pays others little until he has a new one. */
  isDisabled = false;

  get isBlocked(): boolean {
    return this.wrongPins >= allowedFailures;
  }

  isOn(deviceID: string): boolean {
    return this.certificate?.phone.deviceID === deviceID;
  }

  /** Every try of the PIN passes here, whatever it was for. No PIN ends a block. */
  notePin(isRight: boolean): void {
    if (!this.isBlocked) this.wrongPins = isRight ? 0 : this.wrongPins + 1;
  }

  /** Takes the place of any other. */
  accept(certificate: Omit<Certificate, 'expiresOn'>): void {
    this.certificate = { ...certificate, expiresOn: addDays(today(), 365) };
    this.wrongPins = 0;
    this.isDisabled = false;
  }

  disable(): void {
    this.certificate = undefined;
    this.isDisabled = true;
  }

  async hasSigned(text: string, signature: string): Promise<boolean> {
    const key = Buffer.from(this.certificate?.publicKey ?? '', 'base64');
    const curve = { name: 'ECDSA', namedCurve: 'P-256' };
    const verifier = await crypto.subtle.importKey('spki', key, curve, false, ['verify']);
    return crypto.subtle.verify(
      { name: 'ECDSA', hash: 'SHA-256' },
      verifier,
      Buffer.from(signature, 'base64'),
      new TextEncoder().encode(text),
    );
  }
}

export const signatureOf = remember((_customer: Customer) => new Signature());
