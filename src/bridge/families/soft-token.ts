/** The soft tokens that live in the phone: their registration, unlock code and one-time codes. */
import { settings } from '#base/settings';
import { plugin } from '../core/plugin';
import { orElse, to } from '../core/receivers';
import { reentered } from '../core/zone';
import { digipass } from './digipass';

const ownToken = plugin('DudiVezoPlugin');

/** 65537, written as long as the modulus. */
const publicExponent = '10001'.padStart(256, '0');

const generateOtp = ownToken('getAuthOTP', (pin: string) => [pin]);
const readSerial = ownToken('getSerialNo');

/** Those of the bank's own token, then those of the DIGIPASS. */
export const globals = {
  /** The block that registers the token, encrypted for the bank's token server. */
  getRSAToken: ownToken('getRSAToken', (serverRandom: string, otpLength: string) => [
    serverRandom,
    settings.softToken.rsaModulus,
    publicExponent,
    otpLength,
  ]).legacy(to<string>('setRSAToken')),
  setSerialNumber: ownToken('setSerialNo', (serial: string, pin: string) => [serial, pin]).tell(),
  getSerialNumber: readSerial.legacy(
    orElse(to<string | null>('getSerialNumberCallback'), to<string | null>('getSrialNumberCallback')),
  ),
  getR47SerialNumber: reentered(readSerial.r47<string | null>()),
  /** The flag is for the receiver alone. */
  callGenerateOtp(pin: string, flag?: string): void {
    generateOtp.legacy(to('setGeneratedOtp', (otp: string) => [otp, flag]))(pin);
  },
  /** Only a failure comes back this way. */
  callResync: ownToken('resync', (pin: string) => [pin]).legacy<unknown>(() => {}, to('setResyncError')),
  /** The phone answers `callResync` with it: two codes in a row. */
  onresyncCallback: to('setResyncOtp', ({ otp1, otp2 }: { readonly otp1: string; readonly otp2: string }) => [
    otp1,
    otp2,
  ]),
  removeDudivezoToken: ownToken('removeToken').tell(),

  ...digipass,
};
