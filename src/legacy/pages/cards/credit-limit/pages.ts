/** Raises the limit of a card for a while: which card, how much and when, a last look, and the bank's word. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { accountView } from '#legacy/runtime/profile/account-list';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { begin, needing, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { fillIn } from '#base/text';
import '../shared/card-list';
import renderCards from './cards.hbs';
import renderInput from './input.hbs';
import {
  cardsIn,
  type CreditCard,
  enteredRaise,
  factsOf,
  inputView,
  limitNote,
  type Offer,
  offerChoices,
  offerIn,
  type Raise,
} from './raise';
import { texts } from './texts';
import renderVerify from './verify.hbs';

const page = 'kettro-tcli';

/**
 * Filled when the offer for a card arrives. The index, the card and the offer belong together: the
 * confirmation sends the same index for which the offer was asked.
 */
interface Request {
  readonly cardIndex: number;
  readonly card: CreditCard;
  readonly offer: Offer;
  /** As it was reviewed. */
  readonly raise: Raise;
}

/**
 * What one visit keeps. open fills cards, getMaxCredit sets request and review completes it, so
 * request is undefined until an offer has arrived, and both later steps return early without it.
 */
interface Increase {
  readonly flow: FormFlow<'TCLI'>;
  cards: readonly CreditCard[];
  request?: Request;
}

const road = new Road([page], (scope): Increase => ({ flow: new FormFlow('TCLI', scope), cards: [] }));

/** Whoever comes from the details of a card has chosen it already. */
export function open(cardId?: string): Promise<void> {
  // Comes before road.state is read, so that the question below goes through the flow of the new
  // visit.
  road.end();
  const start = { ...bankStep('TCLI/ktro_tcli_cards', '', {}), viewmode: 'page', isOpening: true } as const;
  return begin(needing(road.state.flow.ask(start), 'cards'), (reply) => {
    const cards = cardsIn(reply);
    // Kept in the order of the reply, because getMaxCredit looks a card up by its place in this
    // very array. Sorting or filtering only the rows would make a tap choose another card.
    road.state.cards = cards;
    const rows = cards.map((card) => ({ ...accountView(card), note: limitNote(card) }));
    showSteps(page, renderCards({ cards: rows }));
    browserFunc.setHashValue('tempCreditLimit');
    // An id that no card has gives -1, and the list stays for the customer to choose from. The
    // first card is at 0, so the test has to be >= 0 and not mere truth.
    const cardIndex = cards.findIndex(({ accountId }) => accountId === cardId);
    if (cardIndex >= 0) getMaxCredit(cardIndex);
  });
}

/** The bank knows a card by its place in the list. Where its flow begins anew, so does the list, which may be another. */
function getMaxCredit(cardIndex: number): void {
  const { flow, cards } = road.state;
  const card = cards[cardIndex];
  if (!card) return;
  // The account id still finds the card in a new list where the index may not: open looks it up
  // and comes back here with its new place.
  if (flow.hasLostReview) return void open(card.accountId);
  const step = bankStep('TCLI/ktro_tcli_maxCredit', 'selectedCard', { 'card-index': cardIndex });
  void follow(flow.ask({ ...step, viewmode: 'popup' }), (reply) => {
    const offer = offerIn(reply);
    // The raise stays empty until review reads the fields. A request left from another card is
    // replaced as a whole, so no old amount or offer is carried along.
    road.state.request = { cardIndex, card, offer, raise: {} };
    showSteps(page, renderInput(inputView(card, offer)));
    offerChoices(offer);
    browserFunc.setHashValue('tempCreditInput');
  });
}

/**
 * Reads the fields once and stores the result, so that the facts shown for checking and the raise
 * that goToConfirmPage sends are the same object. Nothing is asked of the bank here.
 */
function review(): void {
  const { request } = road.state;
  if (!request) return;
  const raise = enteredRaise();
  road.state.request = { ...request, raise };
  showSteps(page, renderVerify({ facts: factsOf(request.card, raise, request.offer.reasons) }));
}

function goToConfirmPage(): void {
  const { flow, request } = road.state;
  if (!request) return;
  const { cardIndex, card, raise } = request;
  // The type of raise leaves out 'card-index', so spreading it last can't replace the index.
  const step = bankStep('TCLI/ktro_tcli_confirmation', 'confirm', { 'card-index': cardIndex, ...raise });
  const { whereToLook } = texts;
  void follow(
    flow.submit({ ...step, viewmode: 'popup', whereToLook }),
    (granted) => {
      // The granted values are spread over the reviewed ones: after asking for 1200, a reply with
      // a creditLimit of 1150 shows 1150, and one without it shows 1200.
      showResult(page, {
        id: 'TCLI-Confirm',
        title: texts.raised,
        text: fillIn(texts.isRaised, { card: card.accountName }),
        // What the bank doesn't repeat is as he has asked for it.
        facts: factsOf(card, { ...raise, ...granted }),
        button: 'tcliDone',
      });
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.tempCreditLimConfirmation);
    },
    refuseReviewed(flow, 'TCLIInit'),
  );
}

/**
 * Neither asks the bank nor draws anything itself. The caller has to pass the hash that belongs to
 * the step, the same one that was set when that step was first shown.
 */
function goBack(step: 'TCLIInit' | 'kettro-tcli-input', hash: string): void {
  goToStep(step, 'reverse');
  browserFunc.setHashValue(hash);
}

bind(document, {
  'tap #TCLIInit [data-card]': ({ dataset }) => getMaxCredit(Number(dataset['card'])),
  'tap #tcliContinue': review,
  'tap #TCLI-Verify #verify-confirm': goToConfirmPage,
  // The next card that is chosen begins with empty fields.
  'tap .tcli-to-cards': () => goBack('TCLIInit', 'tempCreditLimit'),
  'tap #TCLI-Verify .verify-back-btn': () => goBack('kettro-tcli-input', 'tempCreditInput'),
  'tap .tcli-leave, #tcliDone': returnToAccounts,
});
