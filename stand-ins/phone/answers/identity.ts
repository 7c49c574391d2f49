/** A phone whose owner is always recognised. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/identity';
import { accept } from '../accept';
import { fetchCustomer } from '../bank';
import { kept } from '../kept';
import { sign } from '../signing';

/** What the phone gives out for the owner's finger or face. */
const token = kept<string>('biometric token');
const isEnabledFor = (userId: string) => kept<boolean>(`biometrics of ${userId}`);
const modality = kept<'fingerprint'>('modality');
/** Whether the customer has given up signing on by password. */
const isPasswordOff = kept<true>('password is off');

async function release(): Promise<string> {
  const known = await token.get();
  if (known === null) throw new Error('SystemError');
  return known;
}

const success = <Result>(result?: Result) => ({ message: 'success', result });
const done = () => success();
const no = () => success(false);

export const identity: Answers<typeof globals & typeof members> = {
  ...accept(
    'FingerPrintPlugin.cancelFingerprint',
    'FingerPrintPlugin.deviceFPStatus',
    'FingerPrintPlugin.enhancedTouchIdLogin',
    'FingerPrintPlugin.enrollForEnhancedTouchID',
    'FingerPrintPlugin.identifyAndroidFP',
    'FingerPrintPlugin.resetFPStatus',
    'FingerPrintPlugin.setTouchIDRule',
    'IdentityServicePlugin.launchSecureAppBrowserWithPKCE',
    'R47FingerPrintPlugin.cancelFingerprint',
    'R47FingerPrintPlugin.r47EnhancedBiometric',
    'R47FingerPrintPlugin.r47EnrollForEnhancedTouchID',
  ),
  'FingerPrintPlugin.storeAndroidFPToken': token.set,
  'FingerPrintPlugin.retrieveAndroidFPToken': async () => ({ token: await release() }),
  'FingerPrintPlugin.deleteAndroidFPToken': () => token.set(null),
  'FingerPrintPlugin.storeAndroidFPUser': (userId, flag) => isEnabledFor(userId).set(flag === 'true'),
  'FingerPrintPlugin.retrieveAndroidFPUser': async (userId) => String(await isEnabledFor(userId).get()),
  'FingerPrintPlugin.deleteAndroidFPUser': (userId) => isEnabledFor(userId).set(null),

  'R47FingerPrintPlugin.r47IsDeviceSupportTouchID': () => true,
  'R47FingerPrintPlugin.r47StoreTouchID': async (userId, given) => {
    await isEnabledFor(userId).set(true);
    await token.set(given);
  },
  'R47FingerPrintPlugin.r47DeleteTouchID': () => token.set(null),
  'R47FingerPrintPlugin.r47EnableTouchID': release,
  'R47FingerPrintPlugin.r47EnhancedTouchIdLogin': release,
  'R47FingerPrintPlugin.evaluateFaceID': async () => {
    const publicKey = (await token.get()) ?? crypto.randomUUID();
    await token.set(publicKey);
    return { publicKey };
  },
  'R47FingerPrintPlugin.retrieveFaceIDData': async () => ({ faceIDToken: (await token.get()) ?? undefined }),

  'IdentityServicePlugin.isZVQLogin': no,
  'IdentityServicePlugin.getFirstLoginUsingNewDeviceflagValue': no,
  'IdentityServicePlugin.isPostloginPullAllowed': no,
  'IdentityServicePlugin.isSessionElevated': no,
  'IdentityServicePlugin.embargoEnabled': no,
  'IdentityServicePlugin.embargoMfaRequired': no,
  'IdentityServicePlugin.isTransmitEnabled': no,
  'IdentityServicePlugin.isTransmitEnabledAndMigrated': no,
  'IdentityServicePlugin.getUserDetail': async () =>
    success({ userId: (await fetchCustomer()).profile.activeUserId }),
  'IdentityServicePlugin.getEnrolledModality': async () => success(await modality.get()),
  'IdentityServicePlugin.getModalityStatus': async () => success((await isPasswordOff.get()) === null),
  'IdentityServicePlugin.register': () => modality.set('fingerprint').then(done),
  'IdentityServicePlugin.deRegister': () => modality.set(null).then(done),
  'IdentityServicePlugin.enableUserId': () => isPasswordOff.set(null).then(done),
  'IdentityServicePlugin.disableUserId': () => isPasswordOff.set(true).then(done),
  'IdentityServicePlugin.isTransmitPNSShowPLD': no,
  'IdentityServicePlugin.managePLDTapped': done,
  'IdentityServicePlugin.transmitSigning': sign,
  'IdentityServicePlugin.ktTransmitSigning': sign,
};
