/** Money to people of whom an e-mail address is enough. */
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { payingAccounts } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { begin } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import { leaveEdit, openDetails, pntBackClick, pntEditClick, saveEdit } from './activity/details';
import { selectPhone, sendHoldCode, showPopOTP } from './activity/hold';
import { activityList, backselectionChanged, showActivities } from './activity/list';
import {
  addContact,
  callDeleteContact,
  changeContact,
  openContact,
  openedContact,
  popMoneyManageContact,
} from './contacts/list';
import { popEnrollContinueClick, showEnrolment, showNotEnrolled } from './enrolment/enrol';
import { type Membership, road } from './road';
import './send-money.css';
import { setUpStep } from './send/draft';
import { verify } from './send/review';
import { gotoPopPayment, makeSetupEditable } from './send/set-up';

/** The way in and, with `refresh`, back to the list from whatever the customer has done. */
export function showActivity(refresh = false): Promise<void> {
  // A new visit ends the one before. With refresh the road goes on, and previousSelection with it,
  // so the customer finds the type of list he had open.
  if (!refresh) road.end();
  const step = bankStep('initPopFullService/ktro_common_noForm', '', {});
  // The membership is asked for again on a refresh too, so popRoute decides by what the bank says
  // now, such as a hold that has come or gone.
  return begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) =>
    popRoute(reply, refresh ? 'reverse' : 'forward'),
  );
}

/** Who has joined may get no more than a yes. Only who has nothing to pay from can't send money. */
function popRoute(reply: Membership, direction: Direction): void {
  // An address in the reply marks a customer who has yet to join; even an empty one counts, as
  // only undefined is ruled out.
  const isNew = reply.emailId !== undefined;
  browserFunc.setHashValue(isNew ? 'PopMoneyEnroll' : 'PopMoney');
  // The order matters: joining goes before the look at accounts. After that a list of phones is
  // enough, even an empty one, and paying accounts count only where it is missing.
  if (isNew) showEnrolment(reply);
  else if (reply.userPhonesList || payingAccounts().length > 0) void showActivities(reply, direction);
  else showNotEnrolled();
}

/** After a payment nothing of the list before is left. */
const returnToActivity = (): void =>
  document.getElementById(activityList) ? goToStep(activityList, 'reverse') : void showActivity(true);

/**
 * Gives back a handler, so the id of the popup is fixed when binding while the texts are read at
 * the tap. Where the market has no text of its own, the common one is used.
 */
const askToLeave = (popupid: string) => () =>
  showPopup({
    popupid,
    content: KT.popConfirmCancelTxt() ?? commonTexts.inputWillBeLost,
    leftLabel: KT.popConfirmYesCancelLabel() ?? commonTexts.yes,
    // The customer has agreed to lose what he entered, so this leads to the list, or asks for it
    // anew if it has gone. The other button has only a label, as staying needs no further step.
    leftBtnFunc: () => cancelPopup(returnToActivity),
    rightLabel: KT.popNoCancelLabel() ?? commonTexts.no,
  });

/**
 * The step is fixed when binding; the move happens at the tap.
 */
const backTo = (step: string) => () => goToStep(step, 'reverse');

// Bound once, when the pages are first loaded, and on the document, so steps drawn later are
// covered too. Handlers are given the tapped element, so functions with an optional argument, such
// as gotoPopPayment, are wrapped to keep it out. After joining, the payment waits for
// showActivities: the membership is then stored and the list step is there to come back to. After
// a code the reply becomes the new membership, so the list is drawn by the hold status it brings.
bind(document, {
  'tap .pop-leave, #popmny-enrollerror-btn': returnToAccounts,
  'tap #popEnrollContinue': () =>
    void popEnrollContinueClick((reply) => void showActivities(reply).then(() => gotoPopPayment())),

  'tap .popselectionfilterTrans': backselectionChanged,
  'tap #popActivityList [data-transaction]': openDetails,
  'tap .popmny-detail-back': pntBackClick,
  'tap #popmny-edit-btn': () => pntEditClick((planned) => void makeSetupEditable(planned)),
  'tap .popmny-edit-back': leaveEdit,
  'tap #popmny-edit-save': saveEdit,

  'tap #popmny-lift-hold': () => void showPopOTP(),
  'tap .pop-to-activity': backTo(activityList),
  'tap .otp-phone': selectPhone,
  'tap .pop-to-phones': backTo('popmny-phone-otp-panel'),
  'tap #pop-otp-send': () => void sendHoldCode((reply) => void showActivities(reply, 'reverse')),

  'tap #manageContactBtn': () => void popMoneyManageContact(),
  'tap .popMny-contactlist-back-btn': returnToActivity,
  'tap #popmny-add-contact': addContact,
  'tap #manage-contact-list [data-contact]': openContact,
  'tap .popMoneyContactsBackBtn': backTo('manageContactsListScreen'),
  'tap #popmny-edit-contact': changeContact,
  'tap .popmny-la-delete-container': callDeleteContact,
  'tap #popmny-send-to-contact': () => void gotoPopPayment(openedContact()?.contactId),

  'tap #sendMoneyBtn, #popmny-another': () => void gotoPopPayment(),
  'tap .popmny-setup-cancel-btn': askToLeave('popmny-cancel'),
  'tap #popmny-setup-send-btn, #updateSave': () => void verify(),
  'tap .pop-to-setup': backTo(setUpStep),
  'tap .verify-popmony-details-cancel-btn': askToLeave('popmny-verify-conirm'),
  'tap #popmny-done': () => void showActivity(true),
});
