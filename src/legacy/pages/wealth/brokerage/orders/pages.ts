/** What has become of the customer's orders. Those that still wait can be changed and cancelled. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import {
  account,
  accountField,
  askFor,
  offer,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
  submit,
} from '../frame/frame';
import { showList } from '../frame/listed';
import { showPrice, showQuantity } from '../frame/prices';
import { texts as common } from '../texts';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import renderModify from './modify.hbs';
import renderReview from './review.hbs';
import { texts } from './texts';

interface Order {
  readonly orderReference: string;
  readonly stockName: string;
  readonly stockCurrency: string;
  readonly lotSize?: string;
  readonly action: 'BUY' | 'SELL';
  /** "At my price" */
  readonly orderType: string;
  readonly quantity: string;
  readonly price: string;
  readonly stopLossPrice?: string;
  /** Once it is carried out: the market's price can be better than the customer's. */
  readonly tradedPrice?: string;
  readonly orderDate: string;
  readonly goodTill: string;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount: string;
  readonly orderStatus: 'PENDING' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED';
  /** Of a sale: how many it could be for. */
  readonly sellableQty?: string;
}

interface Orders extends FlowReply {
  readonly tradeOrderStatusDetailsList?: readonly Order[];
}

interface Review extends FlowReply {
  readonly amount?: string;
  readonly currency?: string;
  readonly feeList?: readonly { readonly name: string; readonly amount: string }[];
}

interface Changed extends FlowReply {
  readonly orderStatus?: Order['orderStatus'];
}

const state = road.keep((): { orderStatusValue?: string; shown?: Order } => ({}));

const pagename = 'ebrkTradeStatus';
const statusField = 'orderStatus';

export const open = (): void => openLanding(() => show());

function show(news?: string): void {
  const status = { id: statusField, label: texts.status, isPicker: true };
  showSteps(page, renderList({ choice: [accountField('ebrkOrders'), status], news }));
  offerChoice('ebrkOrders', load);
  const { orderStatusList = [] } = road.state.landing;
  state().orderStatusValue ??= orderStatusList[0]?.orderStatusValue;
  offer(statusField, {
    title: texts.status,
    options: orderStatusList.map(({ orderStatusValue, orderStatusName }) => ({
      value: orderStatusValue,
      label: orderStatusName,
    })),
    chosen: state().orderStatusValue ?? '',
    take(orderStatusValue) {
      state().orderStatusValue = orderStatusValue;
      load();
    },
  });
  load();
}

const load = (): void =>
  showList({
    placeId: 'ebrokTradeStatusListOuter',
    step: {
      pagename,
      event: 'getTradeStatus',
      screenName: 'ktro_ebrk_tradestatus',
      fields: { orderStatusValue: state().orderStatusValue },
    },
    itemsIn: ({ tradeOrderStatusDetailsList }: Orders) => tradeOrderStatusDetailsList,
    rowOf: (order) => ({
      title: order.stockName,
      note: `${whatOf(order)}, ${dayLabel(order.orderDate)}`,
      value: showPrice(order.tradedPrice ?? order.price, order.stockCurrency),
      valueNote: texts[order.orderStatus],
    }),
    open: showDetails,
    none: texts.noOrders,
    isLive: true,
  });

const whatOf = ({ action, quantity }: Order) =>
  fillIn(action === 'SELL' ? texts.sold : texts.bought, { quantity: showQuantity(quantity) });

const factsOf = (order: Order) => [
  { label: common.action, value: whatOf(order) },
  { label: texts.orderType, value: order.orderType },
  ...(order.stopLossPrice
    ? [{ label: common.triggerPrice, value: showPrice(order.stopLossPrice, order.stockCurrency) }]
    : []),
  { label: common.price, value: showPrice(order.price, order.stockCurrency) },
  { label: texts.date, value: dayLabel(order.orderDate) },
  { label: common.goodTill, value: dayLabel(order.goodTill) },
  { label: order.action === 'SELL' ? texts.payInto : texts.payFrom, value: order.settlementAccount },
];

function showDetails(order: Order): void {
  state().shown = order;
  const facts = [
    { label: texts.status, value: texts[order.orderStatus] },
    ...factsOf(order),
    ...(order.tradedPrice
      ? [{ label: texts.tradedAt, value: showPrice(order.tradedPrice, order.stockCurrency) }]
      : []),
    { label: texts.reference, value: order.orderReference },
  ];
  const isOpen = order.orderStatus === 'PENDING';
  showOver('ebrk-tradeOrderStatusDetailsTarget', renderDetails({ title: order.stockName, facts, isOpen }));
}

function getDeleteConfirmList(): void {
  const { shown } = state();
  if (!shown) return;
  const what = `${whatOf(shown)} ${shown.stockName}`;
  showPopup({
    popupid: 'tradeStatusCancelPopup',
    heading: texts.cancelOrder,
    content: fillIn(texts.cancelText, { what }),
    leftLabel: commonTexts.no,
    rightLabel: commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => cancel(shown)),
  });
}

/** As the list has brought it. */
const entryOf = (order: Order) => ({ ...order, accUuid: account().acctUuid });

const cancel = (order: Order): void =>
  void submit({ pagename, event: 'cancelOrder', fields: { ...entryOf(order), deleteFlag: 'C' } }, () =>
    showAnew(texts.cancelled),
  );

/** The list, as the change has left it. */
function showAnew(news: string): void {
  void KT.util.asAdaCommonRefreshCall();
  show(news);
}

function modify(): void {
  const { shown } = state();
  if (!shown) return;
  const { quantity, price, lotSize, sellableQty, stockCurrency } = shown;
  const limits = {
    'data-decimals': 0,
    'data-lot': lotSize,
    ...(sellableQty && { 'data-max': sellableQty, 'data-too-high': texts.tooMany }),
  };
  const fields = [
    { id: 'modifyQuantity', label: common.quantity, isAmount: true, input: limits },
    {
      id: 'modifyPrice',
      label: common.price,
      isAmount: true,
      sign: stockCurrency,
      input: { 'data-decimals': 3 },
    },
  ];
  showOver('ebrk-tradeModifyFieldTarget', renderModify({ fields, facts: factsOf(shown).slice(0, 1) }));
  fillAmount('modifyQuantity', quantity);
  fillAmount('modifyPrice', price);
}

function goToModifyVerify(): void {
  const { shown } = state();
  if (!shown) return;
  const changed = { quantity: textIn('modifyQuantity'), price: textIn('modifyPrice') };
  const fields = {
    ...entryOf(shown),
    newQuantity: changed.quantity,
    newPrice: changed.price,
  };
  const step = { pagename, event: 'verifyChange', fields };
  askFor(step, ({ amount = '', currency = '', feeList = [] }: Review) => {
    const total = { label: common.total, value: showMoney(amount, currency) };
    const fees = feeList.map(({ name, amount: fee }) => ({ label: name, value: showMoney(fee, currency) }));
    const facts = [...factsOf({ ...shown, ...changed }), total, ...fees];
    showOver('ebrk-tradeModifyVerify', renderReview({ facts }));
  });
}

const confirmChange = (): void =>
  void submit({ pagename, event: 'confirmChange' }, ({ orderStatus }: Changed) =>
    showAnew(orderStatus === 'EXECUTED' ? texts.carriedOut : texts.modified),
  );

bind(document, {
  'tap #tradeStatusModify': modify,
  'tap #tradeStatusCancel': getDeleteConfirmList,
  'tap #modifyNextButton': goToModifyVerify,
  'tap #modifyConfirmButton': confirmChange,
});
