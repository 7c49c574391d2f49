/** A loan against the limit of a card: which card, how much and how, a last look, and the bank's word. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import { numberIn, onlyOne } from '#base/told';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { showPopup } from '#legacy/runtime/page/popup';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { onPick } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, notPossibleHere, refuseReviewed, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import './card-loan.css';
import renderCards from './cards.hbs';
import { callToRepaymentTable, callToSelectLoanDuration, choose } from './duration';
import { type BorrowingCard, cardsIn, optionsOf, page, road, type SetUp, setUpIn } from './flow';
import { callToSelectInsuranceOption, enableInsSelectionNext, uvroInsuranceOptNextClick } from './insurance';
import { choosePayout, takeChosenPayout } from './payout';
import { factsOf } from './review';
import renderReview from './review.hbs';
import {
  continueBtnEnableUvroSetup,
  enteredLoan,
  loanData,
  recalculate,
  resetLoanField,
  setUpFields,
  takeInsurance,
} from './set-up';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

const selecting = (cardId: string) => bankStep('uvro/ktro_uvro_selectCard', 'selectCard', { cardId });

/** Whoever has come from the details of a card, or has one to borrow on, needn't choose it. */
export function open(cardId?: string): Promise<void> {
  // Comes before the state is read: a flow picked up earlier would belong to the run that ends
  // here.
  road.end();
  const { flow } = road.state;
  // A known card skips the list, so hasChoice stays unset and the way back from the set-up leads
  // to the accounts.
  if (cardId)
    return begin(flow.ask({ ...selecting(cardId), viewmode: 'page' }), (reply) =>
      showSetUp(setUpIn({ cardId, ...reply })),
    );
  const step = bankStep('uvro/ktro_uvro_landing', '', {});
  return begin(flow.ask({ ...step, viewmode: 'page' }), (reply) => {
    const cards = cardsIn(reply);
    // An empty id in the reply counts as none, and then the card is taken only if it is the single
    // one.
    const chosen = reply.cardId || onlyOne(cards)?.cardId;
    // The set-up is built from the field list, so without one even a single card is shown as a
    // list to choose from. The chosen id is spread last, so that an empty one in the reply can't
    // replace it.
    if (reply.fieldList && chosen) showSetUp(setUpIn({ ...reply, cardId: chosen }));
    else showCards(cards);
  });
}

function showCards(cards: readonly BorrowingCard[]): void {
  // The way back from the set-up reads this: only now is there a list of cards to return to.
  road.state.hasChoice = true;
  const rows = cards.map((card) => ({
    ...card,
    most: card.maximum && showMoney(card.maximum, card.currency),
  }));
  showSteps(page, renderCards({ cards: rows }));
  browserFunc.setHashValue('uvro-landing');
}

/**
 * The reply is spread over the tapped id: an id it brings wins, and the tapped one stands where it
 * brings none.
 */
const selectCard = (cardId = ''): Promise<void> =>
  follow(road.state.flow.ask({ ...selecting(cardId), viewmode: 'popup' }), (reply) =>
    showSetUp(setUpIn({ cardId, ...reply })),
  );

function showSetUp(setUp: SetUp): void {
  // Has to come first: setUpFields writes amounts in the currency of the card in the state, and
  // looks up the options there too.
  road.state.setUp = setUp;
  showSteps(page, renderSetUp({ cardName: setUp.cardName, ...setUpFields(setUp) }));
  // Duration, payout and insurance may stem from a card chosen before. The step has to be on the
  // page by now, as its pickers are emptied too.
  resetLoanField();
  onPick('LOANDURATION', callToSelectLoanDuration);
  onPick('PAYOUTOPTION', choosePayout);
  onPick('INSURANCE', callToSelectInsuranceOption);
  offerOptions('LOANPURPOSE', { title: texts.purpose, options: optionsOf('LOANPURPOSE') });
  browserFunc.setHashValue('uvro-setup');
}

/** To the cards, if there was a choice. */
function uvroBackBtnSetupFunc(): void {
  if (!road.state.hasChoice) return returnToAccounts();
  goToStep('uvro-landing', 'reverse');
  browserFunc.setHashValue('uvro-landing');
}

/**
 * It goes back without calling showSetUp, which would throw away all that has been chosen.
 */
const backToSetUpPage = (): void => goToStep('uvro-setup', 'reverse');

const showUvroHelpText = (): void =>
  showPopup({
    popupid: 'uvroHelpText',
    heading: texts.howItWorks,
    content: texts.help,
    leftLabel: KT.getOKLbl(),
  });

async function callRecapScreen(): Promise<void> {
  const { flow, duration } = road.state;
  if (!duration) return;
  const step = bankStep('uvro/ktro_uvro_recap', 'recap', loanData(duration));
  // What the customer entered is the ground, and the reply is laid over it: a purpose the bank
  // doesn't repeat is shown as he picked it. Months that can't be read as a number fall back to
  // those of the duration.
  await follow(flow.ask({ ...step, viewmode: 'popup' }), (reply) => {
    const review = {
      ...enteredLoan(duration),
      ...reply,
      months: numberIn(reply.months) ?? duration.months,
    };
    // Nobody takes out a loan without a word on what it costs.
    if (!review.instalment && !review.total && !review.rate) return showRefusal(notPossibleHere());
    // Kept for confirm, which shows the same facts again once the loan is booked.
    road.state.review = review;
    showSteps(page, renderReview({ facts: factsOf(road.state.review) }));
  });
}

function confirm(): Promise<void> {
  const { flow, review } = road.state;
  // It sends no details of the loan, so it relies on the recap having gone before it in the same
  // flow.
  const step = bankStep('uvro/ktro_uvro_confirm', 'confirm', {});
  const { whereToLook } = texts;
  const done = () => {
    showResult(page, {
      id: 'uvro-result',
      title: texts.paidOut,
      text: texts.isPaidOut,
      // What was confirmed is what has been booked.
      facts: factsOf(review),
      button: 'uvroDone',
    });
  };
  const sending = flow.submit({ ...step, viewmode: 'popup', whereToLook });
  // A refusal is handled with the set-up as the step to go to, since that is where the loan can be
  // changed.
  return follow(sending, done, refuseReviewed(flow, 'uvro-setup'));
}

/** Does something on a page behind the set-up, and returns there. */
const thenBack = (take: (button: HTMLElement) => void) => (button: HTMLElement) => {
  // The choice is taken before the step changes, while the page it is read from is still the
  // current one. The way back is taken even if nothing was chosen.
  take(button);
  backToSetUpPage();
};

// Bound once, when the module loads, and to the document, as the steps are rendered later and more
// than once.
bind(document, {
  'tap .uvro-leave, #uvroDone': returnToAccounts,
  'tap #uvro-landing [data-card]': ({ dataset }) => void selectCard(dataset['card']),
  'tap .uvro-back': uvroBackBtnSetupFunc,
  'tap .uvro-to-setup': backToSetUpPage,

  'input #uvro-setup': continueBtnEnableUvroSetup,
  'focusout #amountUVRO': () => void recalculate(),
  'tap .loanOnCard-list': thenBack(choose),
  'tap .clickableRepayment, .clickableRepaymentForSetUp': callToRepaymentTable,
  'tap #uvroPayoutNext': thenBack(takeChosenPayout),
  'input #uvro-InsuranceWrapper': enableInsSelectionNext,
  'tap #uvroInsuranceOptNext': thenBack(uvroInsuranceOptNextClick),
  'tap #uvroNoInsurance': () => takeInsurance([]),
  'tap #helpTextUvroIconId': showUvroHelpText,

  'tap #uvroSetupNext': () => void callRecapScreen(),
  'tap #uvroConfirm': () => void confirm(),
});
