/** A phone whose owner is always recognised. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/identity';
import { accept } from '../accept';
import { fetchCustomer, findCustomer } from '../bank';
import { kept } from '../kept';
import { sign } from '../signing';

/** What the phone gives out for the owner's finger or face. */
const token = kept<string>('biometric token');
/** The one customer whom it lets in by his finger. */
const user = kept<string>('user of the biometric token');
const modality = kept<'fingerprint'>('modality');
/** Whether the customer has given up signing on by password. */
const isPasswordOff = kept<true>('password is off');

async function release(): Promise<string> {
  const known = await token.get();
  if (known === null) throw new Error('SystemError');
  return known;
}

/** User ids are typed in either case. */
const isUser = async (userId: string) => (await user.get())?.toLowerCase() === userId.toLowerCase();

async function forgetUser(userId: string): Promise<void> {
  if (await isUser(userId)) await user.set(null);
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
  'FingerPrintPlugin.storeAndroidFPUser': (userId, flag) =>
    flag === 'true' ? user.set(userId) : forgetUser(userId),
  'FingerPrintPlugin.retrieveAndroidFPUser': async (userId) => String(await isUser(userId)),
  'FingerPrintPlugin.deleteAndroidFPUser': forgetUser,

  'R47FingerPrintPlugin.r47IsDeviceSupportTouchID': () => true,
  'R47FingerPrintPlugin.r47StoreTouchID': async (userId, given) => {
    await user.set(userId);
    await token.set(given);
  },
  'R47FingerPrintPlugin.r47DeleteTouchID': async () => {
    await user.set(null);
    await token.set(null);
  },
  'R47FingerPrintPlugin.r47EnableTouchID': release,
  'R47FingerPrintPlugin.r47EnhancedTouchIdLogin': release,
  'R47FingerPrintPlugin.evaluateFaceID': async () => {
    const { profile: { activeUserId } = {} } = (await findCustomer()) ?? {};
    // Before the sign-on it can only be he who has a key. Whoever has signed on gets one of his own.
    if (activeUserId && !(await isUser(activeUserId))) {
      await user.set(activeUserId);
      await token.set(crypto.randomUUID());
    }
    return { publicKey: await release() };
  },
  'R47FingerPrintPlugin.retrieveFaceIDData': async (userId) => ({
    faceIDToken: (await isUser(userId)) ? ((await token.get()) ?? undefined) : undefined,
  }),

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
