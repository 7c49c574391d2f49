import Big from 'big.js';
import { addDays } from '#base/days';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import {
  checkNotRaised,
  checkReason,
  isUnderReview,
  limitRaiseOf,
  raiseDays,
  raisedLimits,
  raiseLimit,
  raisePeriod,
  raiseReasons,
  reviewRaise,
} from '#stand-ins/bank/books/limit-raises';
import { mostLimit } from '#stand-ins/bank/books/my-info';
import type { Account } from '#stand-ins/bank/books/records';
import { cardInUse, cardsInUse } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

/** By how much a limit can grow: whole amounts. */
function increasesOf(card: Account) {
  const { least, most } = raisedLimits(card);
  return {
    least: least.minus(card.limit).round(0, Big.roundUp),
    most: most.minus(card.limit).round(0, Big.roundDown),
  };
}

function describe(card: Account): object {
  const raise = limitRaiseOf(card);
  const { least, most } = increasesOf(card);
  const money = (amount: Big) => decimalText(amount, card.currency);
  return {
    cardId: card.id,
    currencyCode: card.currency,
    creditLimit: money(card.limit),
    leastIncrease: money(least),
    mostIncrease: money(most),
    isUnderReview: isUnderReview(card),
    ...(raise && { raise: { creditLimit: money(raise.limit), fromDate: raise.from, toDate: raise.until } }),
  };
}

/** What goes beyond the usual is for a person to look at, unless the customer earns too little for it. */
function decide(call: Call, card: Account, limit: Big): 'APPROVED' | 'INPROGRESS' | 'REJECTED' {
  if (limit.lte(raisedLimits(card).atOnce)) return 'APPROVED';
  return limit.gt(mostLimit(call)) ? 'REJECTED' : 'INPROGRESS';
}

function apply(call: ServiceCall): object {
  const { body } = call;
  const card = cardInUse(call);
  checkNotRaised(card);
  const increase = amountOf(body['loanAmount'], card.currency);
  const { least, most } = increasesOf(card);
  if (increase.lt(least) || increase.gt(most) || !increase.mod(1).eq(0))
    throw new Refusal(
      'OUT_OF_RANGE',
      "Your card's limit can't grow by this amount. Please choose another one.",
    );
  const isOpen = openReasons.some(({ value }) => value === body['reason']);
  const from = String(body['fromDate']);
  const period = raisePeriod(from, isOpen ? addDays(from, raiseDays.maxDays - 1) : body['toDate']);
  checkReason(isOpen ? 'OTHER' : body['reason'], body['isTncAccepted'] === true);

  const present = card.limit;
  const limit = present.plus(increase);
  const applicationStatus = decide(call, card, limit);
  if (applicationStatus === 'APPROVED') raiseLimit(card, { limit, ...period });
  if (applicationStatus === 'INPROGRESS') reviewRaise(call.customer, card, { limit, ...period });
  return {
    applicationStatus,
    loanAmount: decimalText(increase, card.currency),
    currentCreditLimitAmount: decimalText(present, card.currency),
  };
}

/** As long as the bank raises limits at all. */
const openReasons = [{ value: 'MOVING', label: 'Moving house', isStartOnly: true }];

/** One market also wants to know how he will pay it back. */
const furtherFields = [
  {
    fieldName: 'repayment',
    title: 'How will you pay it back?',
    options: [
      { value: 'SALARY', label: 'From my salary' },
      { value: 'SAVINGS', label: 'From my savings' },
    ],
  },
];

/** The limit of a credit card is raised for some weeks, by as much as the customer needs. */
export const temporaryLimit: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Spend more for a while',
      key: 'LUMORA_TEMPORARYLIMIT',
      shows: 'A higher limit for a while',
    },
  ],
  rules: {
    featureRules: { enableTcliPhoneNumber: true },
    texts: {
      postlogin: {
        temporaryLimit: {
          Txt_Repayment:
            "While you owe more than that, you can't pay with the card. The increase itself is free, and interest is charged as usual.",
        },
      },
    },
  },
  services: {
    'tcli/raisableCards': (call) => ({
      cards: cardsInUse(call).map(describe),
      reasons: [...raiseReasons, ...openReasons],
      uiInputDetails: call.market.name === 'PH' ? furtherFields : [],
      ...raiseDays,
    }),
    'tcli/applicationAdd': apply,
  },
};
