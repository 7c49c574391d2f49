/** The last look at an order, the question that some shares need, and what becomes of it. */
import type { FlowReply } from '#base/flow';
import { joined } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { openEntry } from '#legacy/runtime/links/entries';
import { askBeforeLeaving } from '#legacy/runtime/navigation/title-menu';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { askFor, page, road, submit } from '../frame/frame';
import { showPrice, showQuantity } from '../frame/prices';
import type { Quote } from '../quotes/quote';
import { texts as common } from '../texts';
import renderKnowledge from './knowledge.hbs';
import type { OrderChoice } from './order-types';
import renderReview from './review.hbs';
import { texts } from './texts';

/** As the customer has filled it in. It stays as it is until he changes it and has it verified anew. */
interface Order {
  readonly quote: Quote;
  readonly type: OrderChoice;
  /** Or what gets the proceeds. */
  readonly payer: { readonly label: string; readonly value?: string };
  readonly fields: Readonly<Record<string, string>>;
}

interface Review extends FlowReply {
  readonly marketName?: string;
  readonly amount?: string;
  readonly currency?: string;
  readonly feeList?: readonly { readonly name: string; readonly amount: string }[];
}

interface Question extends FlowReply {
  readonly question?: string;
  readonly paragraphs?: readonly string[];
}

interface Done extends FlowReply {
  readonly orderReference?: string;
  readonly orderStatus?: string;
  /** Once it is carried out: of one share, and of all without the fees. */
  readonly price?: string;
  readonly amount?: string;
  readonly currency?: string;
}

const state = road.keep((): { order?: Order; keData?: string } => ({}));

const pagename = 'ebrkTradeVerify';
const verifying = { pagename, screenName: 'ktro_ebrk_tradeverify' };

export function verifyTrade(order: Order): void {
  Object.assign(state(), { order, keData: undefined });
  askFor({ ...verifying, event: 'verifyTrade', fields: order.fields }, (reply) =>
    'question' in reply ? ask(reply) : showReview(reply),
  );
}

function ask({ question, paragraphs }: Question): void {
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
  if (!order || keData !== 'Y') return goToStep('eb-tradeSetup', 'reverse');
  askFor({ ...verifying, event: 'answerKne', fields: { ...order.fields, keData } }, showReview);
}

const actionOf = ({ fields }: Order) => (fields['action'] === 'SELL' ? common.sell : common.buy);

function showReview({ marketName, amount = '', currency = '', feeList = [] }: Review): void {
  const { order } = state();
  if (!order) return;
  const { quote, type, payer, fields } = order;
  const { price, stopLossPrice, goodTill, quantity = '' } = fields;
  const facts = [
    { label: common.action, value: actionOf(order) },
    { label: common.stock, value: joined(' ', quote.stockName, quote.stockCode && `(${quote.stockCode})`) },
    { label: common.market, value: marketName },
    { label: common.quantity, value: showQuantity(quantity) },
    { label: texts.orderType, value: type.orderType },
    ...(stopLossPrice
      ? [{ label: common.triggerPrice, value: showPrice(stopLossPrice, quote.stockCurrency) }]
      : []),
    ...(price ? [{ label: common.price, value: showPrice(price, quote.stockCurrency) }] : []),
    ...(goodTill ? [{ label: common.goodTill, value: dayLabel(goodTill) }] : []),
    payer,
    { label: common.total, value: showMoney(amount, currency) },
  ];
  const fees = feeList.map(({ name, amount: fee }) => ({ label: name, value: showMoney(fee, currency) }));
  showSteps(page, renderReview({ facts, fees }));
}

function placeOrder(): void {
  const { order } = state();
  if (!order) return;
  const screenName = 'ktro_ebrk_tradeconfirm';
  const step = { pagename, event: 'confirmTrade', screenName };
  void submit(step, ({ orderReference, orderStatus, price, amount, currency }: Done) => {
    const waits = orderStatus !== 'EXECUTED';
    const { quote, fields } = order;
    const facts = [
      { label: common.action, value: actionOf(order) },
      { label: common.stock, value: quote.stockName },
      { label: common.quantity, value: showQuantity(fields['quantity'] ?? '') },
      { label: common.price, value: price && showPrice(price, quote.stockCurrency) },
      { label: texts.sum, value: amount && showMoney(amount, currency) },
      { label: texts.reference, value: orderReference },
    ];
    showResult(page, {
      id: 'ebrk-tradeDone',
      title: waits ? texts.placed : texts.done,
      ...(waits && { text: texts.waits }),
      facts,
      button: 'tradeDoneBtn',
      action: texts.seeOrders,
    });
    void KT.util.asAdaCommonRefreshCall();
  });
}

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
