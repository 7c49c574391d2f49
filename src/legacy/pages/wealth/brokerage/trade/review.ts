/** The last look at an order, the question that some shares need, and what becomes of it. */
import type { StepFields, StepReply } from '#bank/calls';
import { joined } from '#base/text';
import { lookUp } from '#base/words';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { openEntry } from '#legacy/runtime/links/entries';
import { askBeforeLeaving } from '#legacy/runtime/navigation/title-menu';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { costIn } from '../frame/cost';
import { account, askFor, leadToReview, page, road, submit } from '../frame/frame';
import { showPrice, showQuantity } from '../frame/prices';
import type { Quote } from '../quotes/quote';
import { texts as common } from '../texts';
import renderKnowledge from './knowledge.hbs';
import type { OrderChoice } from './order-types';
import renderReview from './review.hbs';
import { texts } from './texts';

const verifying = 'ebrkTradeVerify/ktro_ebrk_tradeverify';

/** As the customer has filled it in. It stays as it is until he changes it and has it verified anew. */
interface Order {
  readonly quote: Quote;
  /**
   * Says whether the order is at market price or has a trigger, and gives the name under which the
   * review lists it.
   */
  readonly type: OrderChoice;
  /** Or what gets the proceeds. */
  readonly payer: { readonly label: string; readonly value?: string };
  readonly fields: StepFields<typeof verifying, 'verifyTrade'>;
  readonly refuse: (refusal: Refusal) => void;
}

/**
 * Named after the second step, but the answer to verifyTrade goes through goOn as this type too.
 */
type Review = StepReply<typeof verifying, 'answerKne'>;
type Placed = StepReply<'ebrkTradeVerify/ktro_ebrk_tradeconfirm', 'confirmTrade'>;

/**
 * The order is the one sent last for verifying. keData is the answer to the bank's question, Y or
 * N, and is missing until the customer has picked one.
 */
const state = road.keep((): { order?: Order; keData?: string } => ({}));

export function verifyTrade(order: Order): void {
  // Set before the bank is asked, since ask and showReview find the order here. The old answer
  // goes, as a yes given for one order must not count for the next.
  Object.assign(state(), { order, keData: undefined });
  askFor(bankStep(verifying, 'verifyTrade', order.fields), goOn, order.refuse);
}

/** While the bank has something to ask, it has reviewed nothing. */
const goOn = (reply: Review): void => (reply.question ? ask(reply) : showReview(reply));

function ask({ question, paragraphs }: Review): void {
  // The bank can ask again after an answer, because that reply goes through goOn as well. The new
  // question starts unanswered, or the old yes would stand for it.
  state().keData = undefined;
  showSteps(page, renderKnowledge({ question, paragraphs }));
  const answers = [
    { value: 'Y', label: commonTexts.yes },
    { value: 'N', label: commonTexts.no },
  ];
  _renderRadio('ebrk-kneYesOption', answers, (item) => {
    state().keData = item.querySelector('input')?.value;
  });
}

/** Who does not know goes back to his order, which is not verified. */
function tradeVerifyServerCallKne(): void {
  const { order, keData } = state();
  // No answer counts as a no: N and a missing keData both lead back.
  if (!order || keData !== 'Y') return goToStep('eb-tradeSetup', 'reverse');
  // The whole order is sent once more with the answer beside it. What comes back is either the
  // next question or the review.
  askFor(bankStep(verifying, 'answerKne', { ...order.fields, keData }), goOn);
}

const actionOf = ({ fields }: Order) => (fields.action === 'SELL' ? common.sell : common.buy);

/** Whatever the bank doesn't repeat is as the customer has entered it. */
function showReview(reply: Review): void {
  const { order } = state();
  if (!order) return;
  const { quote, type, payer, fields } = order;
  // The trigger price, the price and the day are listed just where they hold something, so an
  // order without them gets no empty lines.
  const { price, stopLossPrice, goodTill, quantity } = fields;
  const { total, fees } = costIn(reply, quote);
  const facts = [
    { label: common.account, value: account().acctNumber },
    { label: common.action, value: actionOf(order) },
    { label: common.stock, value: joined(' ', quote.stockName, quote.stockCode && `(${quote.stockCode})`) },
    { label: common.market, value: reply.marketName ?? fields.marketName },
    { label: common.quantity, value: showQuantity(quantity) },
    { label: texts.orderType, value: type.name },
    ...(stopLossPrice
      ? [{ label: common.triggerPrice, value: showPrice(stopLossPrice, quote.stockCurrency) }]
      : []),
    ...(price ? [{ label: common.price, value: showPrice(price, quote.stockCurrency) }] : []),
    ...(goodTill ? [{ label: common.goodTill, value: dayLabel(goodTill) }] : []),
    payer,
    total,
  ];
  showSteps(page, renderReview({ facts, fees }));
}

function placeOrder(): void {
  const { order } = state();
  if (!order) return;
  // Nothing of the order is sent along, so this step has to follow a verifying.
  const step = bankStep('ebrkTradeVerify/ktro_ebrk_tradeconfirm', 'confirmTrade', {});
  // A refusal leads to the order form and then goes to the refuse that came with the order, which
  // on the trade page asks for the accounts and their balances anew.
  const refuse = (refusal: Refusal) => {
    leadToReview('eb-tradeSetup', refusal);
    order.refuse(refusal);
  };
  const tell = ({ orderReference, orderStatus, price, amount, currency }: Placed) => {
    // This is the order as it stood when the button was pressed, whatever the state holds by the
    // time the bank answers. The quantity comes from it, while the price and the sum are those of
    // the reply.
    const { quote, fields } = order;
    const facts = [
      { label: common.account, value: account().acctNumber },
      { label: common.action, value: actionOf(order) },
      { label: common.stock, value: quote.stockName },
      { label: common.quantity, value: showQuantity(fields.quantity) },
      { label: common.price, value: showPrice(price, quote.stockCurrency) },
      { label: texts.sum, value: showMoney(amount, currency ?? quote.stockCurrency) },
      { label: texts.reference, value: orderReference },
    ];
    // Just EXECUTED is called done. With another status, or with none, the order is told as
    // placed.
    showResult(page, {
      id: 'ebrk-tradeDone',
      title: orderStatus === 'EXECUTED' ? texts.done : texts.placed,
      // A bare yes says nothing of what has become of it since.
      text: lookUp({ EXECUTED: undefined, PENDING: texts.waits }, orderStatus, texts.seeWhat),
      facts,
      button: 'tradeDoneBtn',
      action: texts.seeOrders,
    });
  };
  void submit(step, tell, { refuse });
}

// goOn is here the way on that the customer has asked for, not the function above that takes the
// bank's reply. It runs after a yes, once it is handed to cancelPopup.
askBeforeLeaving('eb-tradeVerfity', (goOn) =>
  showPopup({
    popupid: 'carousalChangePopup',
    content: KT.tradeCancel() ?? texts.leave,
    leftLabel: commonTexts.yes,
    leftBtnFunc: () => cancelPopup(goOn),
    rightLabel: commonTexts.no,
  }),
);

bind(document, {
  'tap #kneContinue': tradeVerifyServerCallKne,
  'tap #ebTradeVerifyContinueBtn': placeOrder,
  'tap #tradeDoneBtn': () => openEntry('EBRK_ViewTradeStatus'),
});
