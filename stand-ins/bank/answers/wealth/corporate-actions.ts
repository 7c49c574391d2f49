import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { stocksIn } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { stepsBy } from '#stand-ins/bank/steps';

interface Reply {
  readonly optionId: string;
  readonly quantity?: string;
  readonly optionCurrency?: string;
}

interface Option {
  readonly optionId: string;
  readonly optionName: string;
  readonly hasQuantity: boolean;
  readonly currencyList: readonly string[];
}

const lapse: Option = {
  optionId: 'LAPSE',
  optionName: 'Let the right lapse',
  hasQuantity: false,
  currencyList: [],
};

/** What companies ask of all who hold their shares. */
const events = [
  {
    eventType: 'rights',
    about: 'For every four shares you can have a new one, for a fifth less than it costs today.',
    daysLeft: 12,
    /** Of what the customer holds. */
    share: '0.25',
    optionList: [
      { optionId: 'TAKE', optionName: 'Take new shares', hasQuantity: true, currencyList: [] },
      { optionId: 'SELL', optionName: 'Sell the right', hasQuantity: true, currencyList: ['USD', 'HKD'] },
      lapse,
    ],
  },
  {
    eventType: 'dividend',
    about: 'The company pays its dividend in money or in shares.',
    daysLeft: 20,
    share: '1',
    optionList: [
      { optionId: 'CASH', optionName: 'Money', hasQuantity: false, currencyList: ['USD', 'HKD'] },
      { optionId: 'SHARES', optionName: 'Shares, for some of them', hasQuantity: true, currencyList: [] },
    ],
  },
] as const;

const replies = remember((_: Account) => new Map<string, Reply>());

const accountIn = ({ customer: { books }, fields }: FormCall) => books.account(fields['accountUuid']);

const eventsFor = (call: FormCall) => {
  const account = accountIn(call);
  return stocksIn(call.customer.books, account)
    .filter(({ market }) => market === call.fields['marketId'])
    .flatMap(({ code, name, quantity }) =>
      events.map(({ eventType, about, daysLeft, share, optionList }) => {
        const eventId = `${code}-${eventType}`;
        const replyBy: Day = addDays(today(), daysLeft);
        return {
          eventId,
          eventType,
          about,
          replyBy,
          stockName: name,
          availableQuantity: quantity.times(share).round(0, Big.roundDown).toFixed(),
          optionList: optionList as readonly Option[],
          reply: replies(account).get(eventId),
        };
      }),
    );
};

const reply: FormStep = (call) => {
  const { eventId, optionId, quantity, optionCurrency } = call.fields;
  const event = eventsFor(call).find((one) => one.eventId === eventId);
  const option = event?.optionList.find((one) => one.optionId === optionId);
  if (!event || !option) throw new Refusal('NO_SUCH_EVENT', 'This can no longer be answered.');
  if (option.hasQuantity && plainDecimal(quantity, 0).gt(event.availableQuantity))
    throw new Refusal('TOO_MANY', `It can be no more than ${event.availableQuantity}.`);
  if (option.currencyList.length > 0 && !option.currencyList.includes(optionCurrency ?? ''))
    throw new Refusal('NO_CURRENCY', 'Please choose a currency.');
  replies(accountIn(call)).set(event.eventId, {
    optionId: option.optionId,
    ...(option.hasQuantity && { quantity }),
    ...(option.currencyList.length > 0 && { optionCurrency }),
  });
  return { transID: 'ebrkCorporateReply' };
};

/** Companies ask the holders of their shares, and keep what these reply. */
export const corporateActions: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Corporate actions',
      key: 'EBRK_CorporateActions',
      isLegacy: true,
      shows: 'Corporate actions',
    },
  ],
  pages: {
    ebrkCorporateActions: {
      action: 'EBRK/corporateActions/flow.action',
      step: stepsBy({
        getEvents: (call) => ({ transID: 'ebrkCorporateEvents', corporateEventList: eventsFor(call) }),
        replyEvent: reply,
      }),
    },
  },
};
