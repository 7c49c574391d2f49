/** The pages of the DudiVezo. */
import { KT } from '#legacy/record/record';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { isRegistered, matchCustomerID } from '../facts';
import { show } from '../show';
import { newCodes, type View } from '../view';
import { codeToAuthorise, continueOtpAuthentication, preLoginGenOtp } from './codes';
import { cancelUnlockCodeReg, disagreeDone1, disagreeZvpTNC, registerDudivezo } from './leave';
import { zvpLinkPopUp } from './links';
import { agreeZvpTNC, beginRegistration, continueToDudivezo, validateUnlockCode } from './registration';
import { showUnregisterPopup } from './removal';
import { beginRenewal, forgotUnlockCode, renewUnlockCode, resetUnlockCode } from './renewal';
import { resyncConf, resyncProcess } from './resync';

const showAbout = () => show('kettro-aboutDudiVezo');

const about = (): View => ({
  title: 'DudiVezo',
  text: 'Let your phone make the one-time PINs that we ask for. All you need is an unlock code of your own.',
  hasMenu: isSignedOn(),
  actions: [
    { id: 'zvpContinue', label: 'Continue', go: continueToDudivezo },
    ...(isSignedOn() ? [] : [{ id: 'zvpBack', label: 'Back', go: disagreeDone1 }]),
  ],
  tag: siteCatalyst.mfaAboutDudiVezo,
});

const selfService = (): View => ({
  title: 'DudiVezo',
  text: 'This phone makes your one-time PINs.',
  hasMenu: true,
  choices: [
    {
      id: 'zvpGenerate',
      label: 'Generate a one-time PIN',
      go: () => show('popup_kettro-unregisterUnlockZVP'),
    },
    { id: 'zvpReset', label: 'Change your unlock code', go: resetUnlockCode },
    { id: 'zvpForgot', label: 'Forgot your unlock code?', go: forgotUnlockCode },
    { id: 'zvpResync', label: 'Your PINs are refused?', go: resyncConf },
    { id: 'zvpUnregister', label: 'Remove DudiVezo from this phone', go: showUnregisterPopup },
  ],
  tag: siteCatalyst.mfaAboutDudiVezo,
});

const terms = (): View => {
  const address = KT.getTAndCRuleKeys()?.thirdPartyURL;
  return {
    title: 'Terms and Conditions',
    text: 'Whoever has your phone and your unlock code can act in your name. Keep the code to yourself, and call us at once if you lose the phone.',
    link: address ? { id: 'zvpTerms', label: 'Read all terms', go: () => zvpLinkPopUp(address) } : undefined,
    actions: [
      { id: 'zvpAgree', label: 'I Agree', go: agreeZvpTNC },
      { id: 'zvpDisagree', label: 'I Disagree', go: disagreeZvpTNC },
    ],
  };
};

const done = (title: string, text: string, go: () => void): View => ({
  title,
  text,
  isDone: true,
  actions: [{ id: 'zvpDone', label: 'Continue', go }],
});

export const dudivezoViews = {
  'kettro-aboutDudiVezo': () => (isRegistered() && matchCustomerID() ? selfService() : about()),
  'kettro-dudivezoTermsandCondition': terms,

  'kettro-setUnlockCodeZVP': (): View => ({
    title: 'Choose an unlock code',
    text: 'You will need it for each one-time PIN.',
    codes: newCodes('zvpSetupCode', 'zvpSetupConfirm'),
    actions: [
      { id: 'zvpSetup', label: 'Continue', go: validateUnlockCode },
      { id: 'zvpSetupCancel', label: 'Cancel', go: cancelUnlockCodeReg },
    ],
    open: beginRegistration,
  }),
  'kettro-registeredZVP': () =>
    done('DudiVezo is ready', 'From now on this phone makes your one-time PINs.', registerDudivezo),

  'kettro-resetUnlockCodeZVP': (): View => ({
    title: 'Change your unlock code',
    codes: [
      { field: 'zvpCurrentCode', label: 'Your unlock code' },
      ...newCodes('zvpResetCode', 'zvpResetConfirm'),
    ],
    actions: [
      { id: 'zvpResetDone', label: 'Save', go: () => renewUnlockCode({ knowsOld: true }) },
      { id: 'zvpResetCancel', label: 'Cancel', go: showAbout },
    ],
    hash: 'resetUnlockCodePage',
    tag: siteCatalyst.zorvUnlockCodeReset,
    open: () => beginRenewal('resetUnlockCodeZVP'),
  }),
  'kettro-forgotUnlockReset': (): View => ({
    title: 'Choose a new unlock code',
    codes: newCodes('zvpNewCode', 'zvpNewConfirm'),
    actions: [
      { id: 'zvpNewDone', label: 'Save', go: () => renewUnlockCode({ knowsOld: false }) },
      { id: 'zvpNewCancel', label: 'Cancel', go: showAbout },
    ],
    hash: 'forgotUnlockOTPpage',
    tag: siteCatalyst.zorvForgotUnlockCodeNewScreen,
    open: () => beginRenewal('forgotUnlockReset'),
  }),
  'kettro-resetUnlockSuccess': (): View => ({
    ...done('Your unlock code is changed', 'The old one no longer works.', () => {
      KT.signOffdata = 'kettro-resetUnlockSuccess_continueBtn_clicked||registerDudivezo';
      registerDudivezo();
    }),
    hash: 'sucessresetUnlockCodePage',
    tag: siteCatalyst.zorvForgotUnlockCodeResetConfrmScreen,
  }),

  'popup_kettro-unregisterUnlockZVP': (): View => ({
    title: 'Zorv Pass Unlock Code',
    text: 'To generate an OTP, please enter your Unlock Code, which was set up during registration.',
    hasMenu: isSignedOn(),
    codes: [{ field: 'zvpUnlockCode', label: 'Enter Zorv Pass Unlock Code' }],
    link: { id: 'zvpForgotLink', label: 'Forgot Unlock Code?', go: forgotUnlockCode },
    actions: [
      { id: 'zvpUnlock', label: 'Confirm', go: preLoginGenOtp },
      { id: 'zvpUnlockCancel', label: 'Cancel', go: disagreeDone1 },
    ],
  }),
  'kettro-otpAuthenticate': (): View => ({
    title: KT.OTAuthLabel(),
    content: codeToAuthorise(),
    actions: [
      { id: 'zvpAuthorise', label: 'Authorize', go: continueOtpAuthentication },
      { id: 'zvpAuthoriseCancel', label: 'Cancel', go: cancelUnlockCodeReg },
    ],
  }),

  'kettro-resyncZVP': (): View => ({
    title: 'Bring DudiVezo into step',
    text: 'When we refuse your one-time PINs, your phone and the bank may have lost step. This puts them right.',
    actions: [
      { id: 'zvpResyncStart', label: 'Synchronise', go: resyncProcess },
      { id: 'zvpResyncCancel', label: 'Cancel', go: showAbout },
    ],
  }),
  'kettro-resyncedZVP': () =>
    done('DudiVezo is in step', 'We take your one-time PINs again.', () => registerDudivezo(0)),
};
