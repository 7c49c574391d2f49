/** The pages of the DIGIPASS. */
import { KT } from '#legacy/record/record';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { commonTexts } from '#legacy/runtime/texts';
import { entryTexts } from '../entry-texts';
import { hasDigipass } from '../facts';
import { leave } from '../leave';
import { show } from '../show';
import { texts } from '../texts';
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

const title = entryTexts.digipass;
/**
 * A function, so the record is read each time a page is built. The page that sets the code and the
 * page that asks for it share this length; with two sources a customer could choose a code that
 * the other page has no room for.
 */
const codeLength = () => KT.getIsDigiPassSupported().unlockCodeLength;
/**
 * Where "Cancel" on the page for codes takes a customer who is signed on; others go through
 * `leave`.
 */
const showDigipass = () => show('kettro-digipass');

/**
 * Shown while `hasDigipass()` is false. The record can still say 'Y' then, and the text gains the
 * sentence about replacement. The `false` tells `registerDigipass` that this is no renewal; the
 * renewal in `selfService` passes `true`.
 */
const offer = (): View => ({
  title,
  hasMenu: isSignedOn(),
  // The phone has room for one.
  text:
    KT.DigiPass.dpActive === 'Y'
      ? `${entryTexts.digipassOffer} ${texts.replacesDigipass}`
      : entryTexts.digipassOffer,
  actions: [{ id: 'digipassRegister', label: entryTexts.setUpDigipass, go: () => registerDigipass(false) }],
});

/**
 * Choosing a new unlock code runs the same registration as the offer, with `true`, so a change to
 * `registerDigipass` touches both ways in.
 */
const selfService = (): View => ({
  title,
  hasMenu: isSignedOn(),
  text: texts.digipassIsHere,
  choices: [
    { id: 'digipassGenerate', label: texts.generateCode, go: () => show('kettro-digipassOTP') },
    { id: 'digipassRenew', label: texts.chooseNewUnlockCode, go: () => registerDigipass(true) },
    { id: 'digipassResync', label: texts.codesRefused, go: resyncDigipass },
    { id: 'digipassRemove', label: texts.removeDigipass, go: removeDigipass },
  ],
});

/**
 * The keys are the page ids that `show` is called with, so renaming one means changing its callers
 * too. Each value is a function because the sign-on, the record and the token can change between
 * two showings. What a view reads is settled when it is built: the "Cancel" of the page for codes
 * is chosen then, not at the tap. The link to the terms needs the string 'true'; a boolean would
 * leave it out.
 */
export const digipassViews = {
  'kettro-digipass': () => (hasDigipass() ? selfService() : offer()),
  'kettro-digipassRegister': (): View => ({
    title: texts.chooseUnlockCode,
    text: texts.whyDigipassCode,
    codes: [
      { field: 'digiPassUcode', label: texts.newUnlockCode, id: 'digipassRegInput', boxes: 'RegULC-' },
      {
        field: 'digiPassConfirmUcode',
        label: texts.onceMore,
        error: texts.codesDiffer,
        id: 'digipassRegConfirmInput',
        boxes: 'RegConfirmULC-',
      },
    ],
    codeLength: codeLength(),
    link:
      KT.getIsDigiPassSupported().isShowRegUnlockSetupTnC === 'true'
        ? { id: 'regTermsUse', label: texts.termsOfUse, go: showDisclaimer }
        : undefined,
    actions: [
      { id: 'confirmDigipass', label: commonTexts.continue, go: digipassConfirm },
      { id: 'dudivezoBackBtn', label: commonTexts.cancel, go: HomeIconClick },
    ],
    open: beginDigipass,
  }),
  'kettro-digipassReady': (): View => ({
    title: texts.digipassIsReady,
    text: texts.digipassConfirms,
    isDone: true,
    actions: [{ id: 'digipassDone', label: commonTexts.continue, go: HomeIconClick }],
  }),
  'kettro-digipassOTP': (): View => ({
    title: texts.generateCode,
    codes: [{ field: 'digiPassGenCode', label: texts.enterYourUnlockCode }],
    codeLength: codeLength(),
    actions: [
      { id: 'continueBtnGenOtpDudiVezo', label: commonTexts.continue, go: generateDigipassCode },
      { id: 'digipassGenCancel', label: commonTexts.cancel, go: isSignedOn() ? showDigipass : leave },
    ],
  }),
};
