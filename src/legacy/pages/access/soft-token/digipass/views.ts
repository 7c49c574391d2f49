/** The pages of the DIGIPASS. */
import { KT } from '#legacy/record/record';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { hasDigipass } from '../facts';
import { leave } from '../leave';
import { show } from '../show';
import type { View } from '../view';
import {
  beginDigipass,
  digipassConfirm,
  generateDigipassCode,
  registerDigipass,
  removeDigipass,
  resyncDigipass,
  showDisclaimer,
} from './digipass';

const title = 'DIGIPASS';
const codeLength = () => KT.getIsDigiPassSupported().unlockCodeLength;
const showDigipass = () => show('kettro-digipass');

const offer = (): View => ({
  title,
  hasMenu: isSignedOn(),
  text: 'A DIGIPASS in your phone confirms that it is you: with codes for the bank, and with your signature for payments.',
  actions: [{ id: 'digipassRegister', label: 'Set up DIGIPASS', go: () => registerDigipass(false) }],
});

const selfService = (): View => ({
  title,
  hasMenu: isSignedOn(),
  text: 'Your DIGIPASS is in this phone.',
  choices: [
    { id: 'digipassGenerate', label: 'Generate a code', go: () => show('kettro-digipassOTP') },
    { id: 'digipassRenew', label: 'Choose a new unlock code', go: () => registerDigipass(true) },
    { id: 'digipassResync', label: 'Your codes are refused?', go: resyncDigipass },
    { id: 'digipassRemove', label: 'Remove DIGIPASS from this phone', go: removeDigipass },
  ],
});

export const digipassViews = {
  'kettro-digipass': () => (hasDigipass() ? selfService() : offer()),
  'kettro-digipassRegister': (): View => ({
    title: 'Choose an unlock code',
    text: 'You will need it for each code and each signature.',
    codes: [
      { field: 'digiPassUcode', label: 'New unlock code', id: 'digipassRegInput', boxes: 'RegULC-' },
      {
        field: 'digiPassConfirmUcode',
        label: 'Once more',
        error: "Code don't match",
        id: 'digipassRegConfirmInput',
        boxes: 'RegConfirmULC-',
      },
    ],
    codeLength: codeLength(),
    link:
      KT.getIsDigiPassSupported().isShowRegUnlockSetupTnC === 'true'
        ? { id: 'regTermsUse', label: 'Terms of use', go: showDisclaimer }
        : undefined,
    actions: [
      { id: 'confirmDigipass', label: 'Continue', go: digipassConfirm },
      { id: 'dudivezoBackBtn', label: 'Cancel', go: showDigipass },
    ],
    open: beginDigipass,
  }),
  'kettro-digipassReady': (): View => ({
    title: 'Your DIGIPASS is ready',
    text: 'From now on this phone can confirm what you do.',
    isDone: true,
    actions: [{ id: 'digipassDone', label: 'Continue', go: HomeIconClick }],
  }),
  'kettro-digipassOTP': (): View => ({
    title: 'Generate a code',
    codes: [{ field: 'digiPassGenCode', label: 'Enter your unlock code' }],
    codeLength: codeLength(),
    actions: [
      { id: 'continueBtnGenOtpDudiVezo', label: 'Continue', go: generateDigipassCode },
      { id: 'digipassGenCancel', label: 'Cancel', go: isSignedOn() ? showDigipass : leave },
    ],
  }),
};
