/** The pages of the card activation, loaded when somebody first wants to activate a card. */
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { textIn } from '#legacy/runtime/fields/field';
import { browserFunc } from '#legacy/runtime/page/address';
import { bankStep, type RowStep } from '#legacy/runtime/flow/form-flow';
import '#legacy/runtime/navigation/title-menu';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { formStep, leaveRoad } from '#legacy/runtime/steps/send';
import { begin } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { activated, send, settledAbroad } from './call-back';
import './card-activation.css';
import {
  crdaSecurityfieldImgClick,
  crdaSecurityHintLinkClick,
  showCardCheck,
  showCardDetails,
  validate_DisableButton,
} from './card-details';
import { newCardMultiActivation, showCards, tickedCards } from './card-list';
import {
  aboutToActivate,
  addCardToWallet,
  createUserIdBtnClick,
  GoToEnrolledUserListClick,
} from './completion';
import { dateFormating, typedDate } from './expiry-date';
import {
  type AccessPoint,
  ask,
  back,
  cancel,
  clearSteps,
  forgetTyped,
  nextIn,
  returnTo,
  road,
  submit,
  type Told,
} from './flow';
import { askForSchedule, CancelScheOrReschAccess, scheduleAccess } from './overseas/schedule';
import { chosenCards, costcoCardMultiActivation, costcoSelectAll } from './partner-cards';
import { texts } from './texts';
import { applePayTnCClick } from './wallet';

/**
 * Several events below share this address; the second argument of bankStep tells them apart, and
 * the opening request passes ''.
 */
const screen = 'crda/ktro_crda_landingPage';

/** A visitor's card may have to be known before the bank says what else it asks. */
export function open(accessPoint: AccessPoint = ''): void {
  // The old run has to end before anything is written to road.state, so that the access point
  // belongs to the run that begins here.
  road.end();
  road.state.crdaAccessPoint = accessPoint;
  clearSteps();
  const start = bankStep(screen, '', {});
  // No step is on the trail until this reply is there. The card check needs nothing from it, while
  // the card details are drawn from what nextIn makes of it.
  void begin(road.state.flow.ask({ ...start, viewmode: 'page' }), (reply) => {
    browserFunc.setHashValue('cardActivationLanding');
    // Only a visitor is checked, and only where the rule holds the text 'true'. With no rule at
    // all the comparison fails, and the card details come at once.
    const isChecked = !isSignedOn() && KT.getCardCheckRule()?.cardCheckForCardAct === 'true';
    if (isChecked) showCardCheck();
    else showCardDetails(nextIn(reply));
  });
}

/**
 * Serves both the link to the cash days and the button at their end. After a change the list is
 * therefore asked for anew instead of being shown as it was left.
 */
const showAbroad = (): void =>
  ask(bankStep(screen, 'cardList', {}), (reply) => showCards(nextIn(reply), true));

/**
 * cancel either returns to the nearest card list on the trail or leaves the road; the landing
 * screen is counted in both cases.
 */
function leaveExpiryDate(): void {
  cancel();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.crdaLandingScreen);
}

/** The step's button has been judged by what was typed, and counts what is left of it. */
const refined = (refine: (field: HTMLInputElement) => void) => (field: HTMLElement) => {
  // Refining comes first because it can rewrite the value: dateFormating turns a pasted "08/2029"
  // into "0829" before it masks it, and the button must be judged by the result.
  refine(field as HTMLInputElement);
  // Outside a .step closest gives null, and the empty object keeps the destructuring from
  // throwing; the id and the name of the button are then empty.
  const { id = '', dataset } = field.closest<HTMLElement>('.step') ?? {};
  enableDisableContinueBtn(id, dataset?.['continue'] ?? '');
};

// The handlers hang on the document by selector, because show draws steps anew and their elements
// come and go. What activates cards or settles the days abroad goes through submit, with a text on
// where to look afterwards; the steps leading up to it use send or ask.
bind(document, {
  'pagehide #kettro-crda': forgetTyped,
  // Which field was wrong, not what stood in it.
  'focusout #kettro-crda .field-validation-error': ({ id }) =>
    SiteCatalystAPI.addToSiteCatalystErrorTracking(siteCatalyst.internalError, id),
  'tap .crda-back': back,
  'tap .crda-cancel': cancel,

  'tap #crdaCheckBtn': checkCard,
  'tap #crdaInputBtn': () => send(formStep(screen, 'cardDetails', 'crda-form')),
  'input #kettro-crda :is(#NAME, [inputmode=numeric]:not(#EXPDATE))': refined(validate_DisableButton),
  'tap #crdaSecurityHint': crdaSecurityHintLinkClick,
  'tap #crdaSecurityfieldImg': crdaSecurityfieldImgClick,
  'tap .crda-tip-back': () => returnTo('crda-input-validate'),
  'tap #crdaAbroadLink': showAbroad,

  'input #EXPDATE': refined(dateFormating),
  'tap #expDateContinueBtn': () =>
    send(
      bankStep('crda/ktro_crda_crdaExpDateContinue', 'crdtExpirydatevalidate', { EXPIRYDATE: typedDate() }),
    ),
  'tap .crda-expiry-cancel': leaveExpiryDate,
  'tap #crda-secpin-confirm': () => send(formStep(screen, 'crdtpostpinValidate', 'crda-pin-form')),

  'tap #crda-cardActivationList [data-view]': ({ dataset }) => turnTo(dataset['view'] ?? ''),
  'tap [data-activate]': ({ dataset }) => activate(dataset['activate'] ?? ''),
  'change .newCardMultiActivation': newCardMultiActivation,
  'tap #crdaListActDctBtn': () => activate(...tickedCards()),
  'change #costcoSelectAll': costcoSelectAll,
  'change .costcoCardMultiActivation': costcoCardMultiActivation,
  'tap #crda-costco-confirm': () => send(bankStep(screen, 'partnerCards', { cardNo: meant(chosenCards()) })),
  'tap #crda-actdct-confirm': () =>
    submit(bankStep(screen, 'confirmActivation', {}), texts.whereToLook, activated),

  'tap #crdaDone, #crdaSignonLater, #crdaSignonNow': leaveRoad,
  'tap #goToUserListBtn': GoToEnrolledUserListClick,
  'tap #iar-EnrollZorvbankOnline-ForgetPwd': () => KT.signon.forgotCredLinkCall('password'),
  'tap #crdaCreateUserId': createUserIdBtnClick,
  'tap #crdaAddToWallet': addCardToWallet,
  'tap #crdaWalletTerms': applePayTnCClick,

  'tap [data-abroad]': ({ dataset }) => send(askForSchedule(dataset['abroad'] ?? '')),
  'tap #crdStatus-cancel': back,
  'tap #crda-schedule': () => send(scheduleAccess()),
  'tap #cancel-sheduActOrDeact': () => submitAbroad(CancelScheOrReschAccess()),
  'tap #crdaScheduleConfirm': () => submitAbroad(bankStep(screen, 'confirmSchedule', {})),
  'tap #crdaOverseasDone': showAbroad,
});

function checkCard(): void {
  const CARDNO = textIn('CARDNO');
  // Kept in the state because forgetTyped empties the field itself, on going back for instance. It
  // is set before the bank answers, so it is the number last tried.
  road.state.checkedNumber = CARDNO;
  send(bankStep(screen, 'cardCheck', { CARDNO }));
}

/** The chosen cards, as the bank takes them. The customer reads of them at the end. */
function meant(cards: readonly string[]): string {
  // Ids are matched against road.state.listed, so a step that offers cards has to put them there
  // before one can be chosen. An id that isn't listed still goes to the bank, but is missing from
  // the cards handed to aboutToActivate.
  aboutToActivate(road.state.listed.filter(({ accountId = '' }) => cards.includes(accountId)));
  // Ids 'A' and 'B' go out as 'A,B', a single one as it is, and no cards as an empty text.
  return cards.join(',');
}

/**
 * Takes the one id of a tapped button or all the ticked ones, so that one card and several go the
 * same way.
 */
function activate(...cards: readonly string[]): void {
  // Building the step already runs meant, so the cards are noted before the request goes out and
  // before activated can need them.
  const step = bankStep('crda/ktro_crda_crdaExpDateActivation', 'PostExpirydatedetails', {
    cardNo: meant(cards),
    status: 'A',
  });
  // activated gets the reply only if the bank agrees. After a refusal takeUp empties just the
  // password fields, and the ticks stay for another try.
  submit(step, texts.whereToLook, activated);
}

/**
 * Confirming the days and dropping them go to different addresses but share one ending. The type
 * therefore asks only for a reply that may carry a card.
 */
const submitAbroad = (step: RowStep<'crda', FormReply & Pick<Told, 'card'>>): void =>
  submit(step, texts.whereToLookAbroad, settledAbroad);
