/** The pages of the DudiVezo. */
import { KT } from '#legacy/record/record';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { commonTexts } from '#legacy/runtime/texts';
import { isRegistered, matchCustomerID } from '../facts';
import { show } from '../show';
import { texts } from '../texts';
import { newCodes, type View } from '../view';
import { preLoginGenOtp } from './codes';
import { cancelUnlockCodeReg, disagreeDone1, disagreeZvpTNC, registerDudivezo } from './leave';
import { zvpLinkPopUp } from './links';
import { agreeZvpTNC, beginRegistration, continueToDudivezo, validateUnlockCode } from './registration';
import { showUnregisterPopup } from './removal';
import { beginRenewal, forgotUnlockCode, renewUnlockCode, resetUnlockCode } from './renewal';
import { resyncConf, resyncProcess } from './resync';

/**
 * Cancel on the reset, forgotten code and resync pages comes back here. Which of its two faces the
 * page gets is settled when it is drawn, so a registration or removal in between shows at once.
 */
const showAbout = () => show('kettro-aboutDudiVezo');

/**
 * Whoever is signed on gets the menu and no Back button; before sign-on it is the other way round,
 * and Back is the way out.
 */
const about = (): View => ({
  title: texts.dudivezo,
  text: texts.dudivezoOffer,
  hasMenu: isSignedOn(),
  actions: [
    { id: 'zvpContinue', label: commonTexts.continue, go: continueToDudivezo },
    ...(isSignedOn() ? [] : [{ id: 'zvpBack', label: commonTexts.back, go: disagreeDone1 }]),
  ],
  tag: siteCatalyst.mfaAboutDudiVezo,
});

/**
 * Shown only when matchCustomerID has found a customer ID in the profile equal to the stored
 * owner, so the menu needs no check here. There are choices in place of actions, which leaves the
 * page without a main button.
 */
const selfService = (): View => ({
  title: texts.dudivezo,
  text: texts.dudivezoIsHere,
  hasMenu: true,
  choices: [
    {
      id: 'zvpGenerate',
      label: texts.generateOneTimePin,
      // Goes to the popup that asks for the unlock code first; its confirm button then calls
      // preLoginGenOtp. In spite of its id, the popup removes nothing: removal is the last choice
      // below.
      go: () => show('popup_kettro-unregisterUnlockZVP'),
    },
    { id: 'zvpReset', label: texts.changeYourUnlockCode, go: resetUnlockCode },
    { id: 'zvpForgot', label: texts.forgotYourCode, go: forgotUnlockCode },
    { id: 'zvpResync', label: texts.pinsRefused, go: resyncConf },
    { id: 'zvpUnregister', label: texts.removeDudivezo, go: showUnregisterPopup },
  ],
  tag: siteCatalyst.mfaAboutDudiVezo,
});

/**
 * The link stays in the view as undefined when there is no address. The press handler in pages.ts
 * copes with that, because it looks at the id of a link only if there is one.
 */
const terms = (): View => {
  // Read anew at each drawing, and kept by the link's closure, so a tap opens the same address
  // that decided whether the link is shown.
  const address = KT.getTAndCRuleKeys()?.thirdPartyURL;
  return {
    title: texts.termsAndConditions,
    text: texts.termsInShort,
    link: address
      ? { id: 'zvpTerms', label: texts.readAllTerms, go: () => zvpLinkPopUp(address) }
      : undefined,
    actions: [
      { id: 'zvpAgree', label: texts.agree, go: agreeZvpTNC },
      { id: 'zvpDisagree', label: texts.disagree, go: disagreeZvpTNC },
    ],
  };
};

/**
 * For pages that end a flow. The mark isDone keeps them from being drawn as plain ones, and the
 * single action becomes the main button. Callers may spread the result and add a hash or a tag of
 * their own.
 */
const done = (title: string, text: string, go: () => void): View => ({
  title,
  text,
  isDone: true,
  actions: [{ id: 'zvpDone', label: commonTexts.continue, go }],
});

/**
 * Keyed by page id, which is how draw in pages.ts finds the view. Each entry is a function, not a
 * finished view, because sign-on state, registration and texts have to be read when the page is
 * drawn. An entry's open runs at the very end of drawing, when its fields are already in the page.
 */
export const dudivezoViews = {
  'kettro-aboutDudiVezo': () => (isRegistered() && matchCustomerID() ? selfService() : about()),
  'kettro-dudivezoTermsandCondition': terms,

  'kettro-setUnlockCodeZVP': (): View => ({
    title: texts.chooseUnlockCode,
    text: texts.whyDudivezoCode,
    codes: newCodes('zvpSetupCode', 'zvpSetupConfirm'),
    actions: [
      { id: 'zvpSetup', label: commonTexts.continue, go: validateUnlockCode },
      { id: 'zvpSetupCancel', label: commonTexts.cancel, go: cancelUnlockCodeReg },
    ],
    open: beginRegistration,
  }),
  'kettro-registeredZVP': () => done(texts.dudivezoIsReady, texts.dudivezoMakesPins, registerDudivezo),

  'kettro-resetUnlockCodeZVP': (): View => ({
    title: texts.changeYourUnlockCode,
    codes: [
      { field: 'zvpCurrentCode', label: texts.yourUnlockCode },
      ...newCodes('zvpResetCode', 'zvpResetConfirm'),
    ],
    actions: [
      { id: 'zvpResetDone', label: commonTexts.save, go: () => renewUnlockCode({ knowsOld: true }) },
      { id: 'zvpResetCancel', label: commonTexts.cancel, go: showAbout },
    ],
    hash: 'resetUnlockCodePage',
    tag: siteCatalyst.zorvUnlockCodeReset,
    // Begins when the page is drawn, before the customer has typed a code. A page that comes back
    // from a proof of identity isn't drawn again, so this doesn't run a second time for it.
    open: () => beginRenewal('resetUnlockCodeZVP'),
  }),
  'kettro-forgotUnlockReset': (): View => ({
    title: texts.chooseNewUnlockCode,
    codes: newCodes('zvpNewCode', 'zvpNewConfirm'),
    actions: [
      { id: 'zvpNewDone', label: commonTexts.save, go: () => renewUnlockCode({ knowsOld: false }) },
      { id: 'zvpNewCancel', label: commonTexts.cancel, go: showAbout },
    ],
    hash: 'forgotUnlockOTPpage',
    tag: siteCatalyst.zorvForgotUnlockCodeNewScreen,
    // Names the flow's page, not the page id with its prefix. This page has no field for the
    // current code, which is why its save button passes knowsOld as false.
    open: () => beginRenewal('forgotUnlockReset'),
  }),
  'kettro-resetUnlockSuccess': (): View => ({
    ...done(texts.unlockCodeChanged, texts.oldCodeIsGone, () => {
      // Set before the call, so that registerDudivezo and whatever it sets going find the mark
      // already in place.
      KT.signOffdata = 'kettro-resetUnlockSuccess_continueBtn_clicked||registerDudivezo';
      registerDudivezo();
    }),
    hash: 'sucessresetUnlockCodePage',
    tag: siteCatalyst.zorvForgotUnlockCodeResetConfrmScreen,
  }),

  'popup_kettro-unregisterUnlockZVP': (): View => ({
    title: texts.passCodeTitle,
    text: texts.unlockToGenerate,
    hasMenu: isSignedOn(),
    codes: [{ field: 'zvpUnlockCode', label: texts.enterPassCode }],
    link: { id: 'zvpForgotLink', label: texts.forgotUnlockCode, go: forgotUnlockCode },
    actions: [
      { id: 'zvpUnlock', label: texts.confirm, go: preLoginGenOtp },
      { id: 'zvpUnlockCancel', label: commonTexts.cancel, go: disagreeDone1 },
    ],
  }),

  'kettro-resyncZVP': (): View => ({
    title: texts.resyncTitle,
    text: texts.whyResync,
    actions: [
      { id: 'zvpResyncStart', label: texts.synchronise, go: resyncProcess },
      { id: 'zvpResyncCancel', label: commonTexts.cancel, go: showAbout },
    ],
  }),
  'kettro-resyncedZVP': () => done(texts.resyncDone, texts.pinsAreTaken, () => registerDudivezo(0)),
};
