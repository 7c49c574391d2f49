import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { Decision, KrqOffer } from '#domains/cards/krq-card/krq-cards';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText, rounded } from '#stand-ins/bank/books/amounts';
import {
  type Application,
  applicationsOf,
  applicationWith,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import { canHaveCard, cardsOffered, pictureOf } from '#stand-ins/bank/books/credit-cards';
import type { Customer } from '#stand-ins/bank/books/customers';
import { leastLine, limitOfNext, openCredit, roomFor } from '#stand-ins/bank/credit-offers';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const productCode = 'HORIZON';
const productName = 'Horizon Card';

interface Prepared {
  readonly application: Application;
  readonly controlFlowId: string;
}

const prepared = remember((_: Customer): { latest?: Prepared } => ({}));

/** Ready for the customer, and on no list before he hands it in. */
function prepare(customer: Customer): Prepared {
  const own = prepared(customer);
  if (own.latest?.application.status !== 'DRAFT') {
    const application = beginApplication(customer, { kind: 'card', productName, productCode });
    application.isBlank = true;
    own.latest = { application, controlFlowId: randomUUID() };
  }
  return own.latest;
}

function applicationIn({ customer, uri: [id], body }: ServiceCall, status: 'DRAFT' | 'PENDING'): Application {
  const application = applicationWith(customer, id, status);
  const { latest } = prepared(customer);
  if (latest?.application !== application || latest.controlFlowId !== body['controlFlowId'])
    throw new Refusal('NOT_OPEN', 'This application is not open any more.');
  return application;
}

const limitFor = (call: ServiceCall): Big => limitOfNext(call) ?? leastLine(call);

function product(call: ServiceCall) {
  const { customer } = call;
  const isHeld = customer.books.accounts('card').some(({ name }) => name === productName);
  if (isHeld) throw new Refusal('HAS_CARD', 'You have this card already.');
  const offered = cardsOffered(call).find(({ code }) => code === productCode);
  if (!offered || !canHaveCard(call)) throw new Refusal('NOT_ELIGIBLE', 'This card is not for you.');
  const isSent = applicationsOf(customer).some(
    (one) => one.productCode === productCode && one.status === 'PENDING',
  );
  if (isSent) throw new Refusal('ALREADY_SENT', 'We are looking at your application for this already.');
  return offered;
}

function offer(call: ServiceCall): KrqOffer {
  const { customer, market } = call;
  const { currency } = market;
  const card = product(call);
  const { application, controlFlowId } = prepare(customer);
  const fee = moneyText(rounded(new Big(1500).times(market.priceLevel), currency), currency, market);
  return {
    applicationId: application.id,
    controlFlowId,
    productName: card.name,
    imageSrc: pictureOf(card),
    summary: card.summary,
    benefits: card.benefits.map(([title, note]) => ({ title, note })),
    keyFacts: [
      { title: 'Yearly fee', value: fee, note: 'None in the first year' },
      { title: 'Interest', value: '21.9%', note: 'A year, on what you don’t pay back in time' },
      { title: 'Least to pay back', value: '5%', note: 'Of what you owe, each month' },
    ],
    currencyCode: currency,
    creditLimit: decimalText(limitFor(call), currency) as Decimal,
    nameOnCard: customer.name.toUpperCase(),
  };
}

const given = v.literal(true);
const consents = v.object({
  consentDetails: v.tuple([
    v.object({ consentType: v.literal('TNC'), consentGivenFlag: given }),
    v.object({ consentType: v.literal('PD'), consentGivenFlag: given }),
  ]),
});

/** With his consents the customer has applied. Earlier drafts for the same card are of no use any more. */
function take(call: ServiceCall): object {
  const { customer, body } = call;
  const application = applicationIn(call, 'DRAFT');
  product(call);
  if (!v.is(consents, body['applicant'])) throw new Refusal('INCOMPLETE', 'Please accept the terms.');
  for (const one of applicationsOf(customer))
    if (one.productCode === productCode && one.status === 'DRAFT') one.status = 'CANCELLED';
  const limit = limitFor(call);
  refer(customer, application, () => {
    if (limit.gt(roomFor(call))) application.status = 'DECLINED';
    else openCredit(call, application, limit);
  });
  return { decisionBy: addDays(today(), 5) };
}

/** Where his limits leave room for the card, nobody has to look at it. */
function decide(call: ServiceCall): Decision {
  const application = applicationIn(call, 'PENDING');
  const limit = limitFor(call);
  if (limit.gt(roomFor(call))) return { applicationStatus: 'PENDING' };
  return {
    applicationStatus: 'BOOKED',
    displayAccountNumber: masked(openCredit(call, application, limit)),
  };
}

/** The card for customers of digital wealth, who have it in three steps. */
export const krqCard: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Your card for digital wealth',
      key: 'LUMORA_KRQCARD',
      shows: productName,
      customer: 'demo-wealth',
    },
  ],
  services: {
    'krq_xsellcreditcard/krq_offer': offer,
    'krq_xsellcreditcard/krq_applicationupdate': take,
    'krq_xsellcreditcard/krq_applicationsubmit': decide,
  },
};
