/** A last look at the trip, and the bank's word. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { fieldValue } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { renewDashboard, screen } from './dashboard';
import { factsOf, openEnded, type Trip } from './notice';
import { road, sliding } from './road';
import renderFacts from './review.hbs';
import { texts } from './texts';
import { initAddNewTravel, populateFormData } from './trip';

/**
 * Reads the form afresh at each press and stops quietly when the chosen number matches no card in
 * the road's state. What it stores is what `confirm` sends, so a later change to the form reaches
 * the bank only after another pass through here.
 */
export function continueFunc(): void {
  const notice = populateFormData();
  if (!notice) return;
  const { state } = road;
  // A correction is no second notice.
  if (!state.notice) tagReview(notice);
  state.notice = notice;
  draw('trvlReview', renderFacts({ facts: factsOf(notice) }));
  goToStep('travelNT-ReviewConfirm');
}

/**
 * The card's name goes into the tag where it holds `<<Card Type>>`; a trip without a last day has
 * a tag of its own.
 */
function tagReview({ endDate, card }: Trip): void {
  const { TravelNTAddReview, TravelNTAddReviewOpenEnd } = siteCatalyst;
  const tag = endDate === openEnded ? TravelNTAddReviewOpenEnd : TravelNTAddReview;
  SiteCatalystAPI.addToSiteCatalyst(tag.replace('<<Card Type>>', card.cardName));
}

/**
 * Sends the stored notice and not the fields, and does nothing without one. Lists travel as one
 * string: Georgia and then Italy become `GE;IT`, by code and in the customer's order.
 */
export function confirm(): void {
  const { flow, notice } = road.state;
  if (!notice) return;
  const { card, travellers, places, startDate, endDate, budget } = notice;
  const step = bankStep(screen, 'confirm', {
    raceFlag: fieldValue('raceFlag'),
    CardNum: card.cardNo,
    CardName: card.cardName,
    travellers: travellers.join(';'),
    places: places.map(({ code }) => code).join(';'),
    startDate,
    endDate,
    budget,
  });
  void follow(
    flow.submit({ ...step, ...sliding, whereToLook: texts.whereToLook, isWhole: true }),
    (reply) => {
      // Once this is empty, another `confirm` returns early, and the next trip is tagged as a new
      // one.
      road.state.notice = undefined;
      void renewDashboard(reply);
      goToStep('trvlDone');
    },
    refuse,
  );
}

const refuse = (why: Refusal) =>
  why.errorCode === 'TRAVEL_DATES_CONFLICT' ? showDateConflictError() : showRefusal(why);

/** The card is on another trip then. */
function showDateConflictError(): void {
  const texts = KT.getDateConflictContent();
  // Builds a button's handler: the popup closes, the form slides back in, and only then does
  // `next` run. On the left that asks the bank for the cards again, which empties the chosen card
  // and the travellers but keeps the places. The other two ways leave the form as it was.
  const back = (next?: () => void) => () =>
    cancelPopup(() => {
      goToStep('travelNTAddNew', 'reverse');
      next?.();
    });
  showPopup({
    popupid: 'trvlnt-dateConflictError',
    heading: texts?.headerText,
    content: texts?.content ?? '',
    leftLabel: texts?.leftButtonLabel ?? '',
    leftBtnFunc: back(initAddNewTravel),
    rightLabel: texts?.rightButtonLabel ?? KT.getOKLbl(),
    rightBtnFunc: back(),
    closeFunc: back(),
  });
}

/** Asks before the notice is dropped. */
export function showCancelPopup(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TravelNTCancel);
  const texts = KT.getCancelPopUpContent();
  showPopup({
    popupid: 'trvlnt-cancelPopup',
    heading: texts?.headerText,
    content: texts?.content ?? '',
    leftLabel: texts?.leftButtonLabel ?? commonTexts.yes,
    // Only this button drops the notice; closing the popup leaves the trip as it stands.
    leftBtnFunc: () => cancelPopup(backToDashboard),
    rightLabel: texts?.rightButtonLabel ?? commonTexts.no,
    closeFunc: () => cancelPopup(),
  });
}

export function backToDashboard(): void {
  road.state.notice = undefined;
  goToStep('travelNT-dashboard', 'reverse');
}
