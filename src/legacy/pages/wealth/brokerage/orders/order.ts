import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { lookUp } from '#base/words';
import { road } from '../frame/frame';
import { type Stock, stockIn } from '../frame/stock';
import { texts } from './texts';

type Told = StepReply<'ebrkTradeStatus/ktro_ebrk_tradestatus', 'getTradeStatus'>;
type Listed = EntryOf<Told['tradeOrderStatusDetailsList']>;

export interface Order extends Stock {
  /** As the list has brought it: so it goes back to the bank when it is cancelled or changed. */
  readonly told: Listed;
  readonly status: string;
  /** It still waits, as far as anybody knows, and can be changed and cancelled. */
  readonly isOpen: boolean;
  /** What is done with so many shares, and what the account has to do with it. */
  readonly side: { readonly what: string; readonly account: string };
  readonly orderType?: string;
  readonly quantity?: Decimal;
  readonly price?: Decimal;
  /** At whatever the share costs: there is no price to change. */
  readonly isAtMarket: boolean;
  /** It is set off once the share costs so much. */
  readonly triggerPrice?: Decimal;
  /** Once it is carried out. */
  readonly tradedPrice?: Decimal;
  readonly orderedOn?: Day;
  readonly goodTill?: Day;
  readonly account?: string;
  readonly lot?: Decimal;
  /** Of a sale: how many it could be for. */
  readonly most?: Decimal;
  readonly reference?: string;
}

const { PENDING, EXECUTED, CANCELLED, EXPIRED } = texts;
const statuses = { PENDING, EXECUTED, CANCELLED, EXPIRED };

/** For another status the bank may have sent a word with the customer's accounts. */
const statusOf = ({ orderStatus }: Listed): string => {
  const offered = road.state.landing.orderStatuses.find(({ value }) => value === orderStatus);
  return lookUp(statuses, orderStatus, offered?.label ?? '');
};

const sides = {
  BUY: { what: texts.bought, account: texts.payFrom },
  SELL: { what: texts.sold, account: texts.payInto },
};
const otherSide = { what: texts.traded, account: texts.settledBy };

const isOver = ({ orderStatus }: Listed) =>
  orderStatus !== undefined && ['EXECUTED', 'CANCELLED', 'EXPIRED'].includes(orderStatus);

/** Where there is no price, replies have zero or an empty text. */
const isNone = (price: BankAmount) => Number(price ?? NaN) === 0;
const priceIn = (price: BankAmount) => (isNone(price) ? undefined : readDecimal(price));

const orderIn = (told: Listed): Order => ({
  ...stockIn(told),
  told,
  status: statusOf(told),
  isOpen: !isOver(told),
  side: lookUp(sides, told.action, otherSide),
  orderType: told.orderType,
  quantity: readDecimal(told.quantity),
  price: priceIn(told.price),
  isAtMarket: isNone(told.price),
  triggerPrice: priceIn(told.stopLossPrice),
  tradedPrice: priceIn(told.tradedPrice),
  orderedOn: told.orderDate,
  goodTill: told.goodTill,
  account: told.settlementAccount,
  lot: readDecimal(told.lotSize),
  most: readDecimal(told.sellableQty),
  reference: told.orderReference,
});

export const ordersIn = ({ tradeOrderStatusDetailsList: listed = [] }: Told): readonly Order[] =>
  listed.map(orderIn);
