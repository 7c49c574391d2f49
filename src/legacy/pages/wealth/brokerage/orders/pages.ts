/** What has become of the customer's orders. Those that still wait can be changed and cancelled. */
import { readDecimal } from '#base/money';
import { tab } from '#base/storage';
import { fillIn, joined } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import {
  account,
  accountField,
  askFor,
  leadToReview,
  offer,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
  submit,
} from '../frame/frame';
import { costIn } from '../frame/cost';
import { showList } from '../frame/listed';
import { fractionsOf, showPrice, showQuantity } from '../frame/prices';
import { texts as common } from '../texts';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import renderModify from './modify.hbs';
import { type Order, ordersIn } from './order';
import renderReview from './review.hbs';
import { texts } from './texts';

const list = 'ebrkTradeStatus/ktro_ebrk_tradestatus';
/**
 * The screen for cancelOrder, verifyChange and confirmChange, apart from the one that lists the
 * orders.
 */
const change = 'ebrkTradeStatus/ktro_common_noForm';

/**
 * The order whose details were opened last. Cancelling, the form for changes and their check all
 * start from it, since the taps themselves don't say which order is meant.
 */
const state = road.keep((): { shown?: Order } => ({}));

const statusField = 'orderStatus';

export const open = (): void => openLanding(() => show());

/**
 * Draws the page anew and loads the list again, so after a cancellation or a change the customer
 * sees the news above what the bank now has.
 */
function show(news?: string): void {
  const status = { id: statusField, label: texts.status, isPicker: true };
  showSteps(page, renderList({ choice: [accountField('ebrkOrders'), status], news }));
  offerChoice('ebrkOrders', load);
  offer(statusField, {
    title: texts.status,
    options: road.state.landing.orderStatuses,
    chosen: tab.getItem('orderStatusValue') ?? '',
    take(orderStatusValue) {
      // Stored before load runs, because load takes the status from the tab's storage and not from
      // an argument. It also lets show offer the same status again when it redraws the page.
      Object.assign(tab, { orderStatusValue });
      load();
    },
  });
  load();
}

const load = (): void =>
  showList({
    placeId: 'ebrokTradeStatusListOuter',
    step(pageId) {
      // An empty text, as when nothing is stored, becomes undefined, so that no status is asked
      // for.
      const orderStatusValue = tab.getItem('orderStatusValue') || undefined;
      return bankStep(list, 'getTradeStatus', { accountUuid: account().acctUuid, orderStatusValue, pageId });
    },
    itemsIn: ordersIn,
    list: 'tradeOrderStatusDetailsList',
    // The price it was traded at goes before the one ordered: an order at 10 that was carried out
    // at 9.98 shows 9.98. One that waits at market has neither, since order.ts turns a price of
    // zero into undefined.
    rowOf: (order) => ({
      title: order.stockName,
      note: `${whatOf(order)}, ${dayLabel(order.orderedOn)}`,
      value: showPrice(order.tradedPrice ?? order.price, order.stockCurrency),
      valueNote: order.status,
    }),
    open: showDetails,
    none: texts.noOrders,
    isLive: true,
  });

/**
 * The text comes from the side of the order: "Buy {quantity}" with 100 becomes "Buy 100". An
 * unknown action gives "Order for 100".
 */
const whatOf = ({ side, quantity }: Order) => fillIn(side.what, { quantity: showQuantity(quantity) });

const shareOf = ({ stockName }: Order) => ({ label: common.stock, value: stockName });

/**
 * The action has to stay first, because modify takes just that entry with slice(0, 1). The review
 * calls this with the changed order, so it must read only what it is given.
 */
const factsOf = (order: Order) => [
  { label: common.action, value: whatOf(order) },
  { label: texts.orderType, value: order.orderType },
  { label: common.triggerPrice, value: showPrice(order.triggerPrice, order.stockCurrency) },
  { label: common.price, value: showPrice(order.price, order.stockCurrency) },
  { label: texts.date, value: dayLabel(order.orderedOn) },
  { label: common.goodTill, value: dayLabel(order.goodTill) },
  { label: order.side.account, value: order.account },
];

function showDetails(order: Order): void {
  state().shown = order;
  const facts = [
    { label: texts.status, value: order.status },
    ...factsOf(order),
    { label: texts.tradedAt, value: showPrice(order.tradedPrice, order.stockCurrency) },
    { label: texts.reference, value: order.reference },
  ];
  const { stockName: title, isOpen } = order;
  showOver('ebrk-tradeOrderStatusDetailsTarget', renderDetails({ title, facts, isOpen }));
}

function getDeleteConfirmList(): void {
  const { shown } = state();
  if (!shown) return;
  // Text and cancellation both use the order read above. The one that is cancelled is therefore
  // the one named in the question, whatever state holds by then.
  const what = joined(' ', whatOf(shown), shown.stockName);
  showPopup({
    popupid: 'tradeStatusCancelPopup',
    heading: texts.cancelOrder,
    content: fillIn(texts.cancelText, { what }),
    leftLabel: commonTexts.no,
    rightLabel: commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => cancel(shown)),
  });
}

/**
 * Gives back the entry as the bank listed it, not the values read from it. The account id comes
 * last, so it wins over a field of the same name in the entry.
 */
const entryOf = ({ told }: Order) => ({ ...told, accUuid: account().acctUuid });

/** One that can't be cancelled any more may have been carried out meanwhile: the list tells. */
const cancel = (order: Order): void =>
  void submit(
    { ...bankStep(change, 'cancelOrder', { ...entryOf(order), deleteFlag: 'C' }), isWhole: true },
    () => show(texts.cancelled),
    { refuse: ({ errorMsg }) => show(errorMsg) },
  );

function modify(): void {
  const { shown } = state();
  if (!shown) return;
  const { lot, most, quantity, price } = shown;
  // Decimals follow the present quantity: an order for 0.25 allows two, one for 100 allows none.
  // The upper limit and its message are set only where the bank has told how many can be sold.
  const limits = {
    'data-decimals': fractionsOf(quantity),
    'data-lot': lot,
    ...(most && { 'data-max': most, 'data-too-high': texts.tooMany }),
  };
  const fields = [
    { id: 'modifyQuantity', label: common.quantity, isAmount: true, input: limits },
    ...(shown.isAtMarket
      ? []
      : [
          {
            id: 'modifyPrice',
            label: common.price,
            isAmount: true,
            // As long as nobody knows it, the customer may leave it as it is.
            isOptional: !price,
            sign: shown.stockCurrency,
            input: { 'data-decimals': 'any' },
          },
        ]),
  ];
  const facts = [shareOf(shown), ...factsOf(shown).slice(0, 1)];
  showOver('ebrk-tradeModifyFieldTarget', renderModify({ fields, facts }));
  // Can only be done once showOver has put the fields on the page. What is unknown stays blank,
  // and an order at market has no price, so its missing field is never filled.
  if (quantity) fillAmount('modifyQuantity', quantity);
  if (price) fillAmount('modifyPrice', price);
}

function goToModifyVerify(): void {
  const { shown } = state();
  if (!shown) return;
  const [newQuantity, newPrice] = [textIn('modifyQuantity'), textIn('modifyPrice')];
  // This copy is only for showing. The request carries the old entry with the new values beside
  // it: for 100 changed to 150, told still says 100, newQuantity says 150 and the review shows
  // 150.
  const changed = { ...shown, quantity: readDecimal(newQuantity), price: readDecimal(newPrice) };
  askFor(
    bankStep(change, 'verifyChange', { ...entryOf(shown), newQuantity, newPrice }),
    (reply) => {
      // An earlier refusal may have marked the list as outdated; a change that the bank accepts
      // for review lifts that mark.
      delete road.state.isOutdated;
      const { total, fees } = costIn(reply, shown);
      const facts = [shareOf(shown), ...factsOf(changed), total, ...fees];
      showOver('ebrk-tradeModifyVerify', renderReview({ facts }));
    },
    refuseChange,
  );
}

/** The order may have been carried out meanwhile: the way back leads to the list as it is now. */
function refuseChange(refusal: Refusal): void {
  road.state.isOutdated = true;
  showRefusal(refusal);
}

/**
 * Sends no fields, so the bank knows the change only from the verifyChange before it. The reply
 * may say that the order was carried out at once, and then the news says so instead of calling it
 * modified.
 */
const confirmChange = (): void =>
  void submit(
    bankStep(change, 'confirmChange', {}),
    ({ orderStatus }) => show(orderStatus === 'EXECUTED' ? texts.carriedOut : texts.modified),
    {
      refuse(refusal) {
        // First leads back with the page of the fields as the target, then marks the list as
        // outdated and shows the refusal, as after a failed check.
        leadToReview('ebrk-tradeModifyFieldTarget', refusal);
        refuseChange(refusal);
      },
    },
  );

bind(document, {
  'tap #tradeStatusModify': modify,
  'tap #tradeStatusCancel': getDeleteConfirmList,
  'tap #modifyNextButton': goToModifyVerify,
  'tap #modifyConfirmButton': confirmChange,
});
