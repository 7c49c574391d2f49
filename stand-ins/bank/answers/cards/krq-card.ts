/*
 * Takes a customer through an application for one credit card in three calls: offer, consent,
 * decision. The offer prepares a draft with a control flow id, which the later calls must send
 * back together with the application's own id. Consent refers the application and leaves a
 * callback that declines it or opens the credit; the decision opens the credit at once if the
 * customer's limits leave room. The limit isn't stored with the draft but worked out by each call.
 */
import { randomUUID } from 'node:crypto';
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import {
  type Application,
  applicationsOf,
  applicationWith,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import { canHaveCard, cardsOffered } from '#stand-ins/bank/books/credit-cards';
import type { Customer } from '#stand-ins/bank/books/customers';
import { leastLine, limitOfNext, openCredit, roomFor } from '#stand-ins/bank/credit-offers';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const productCode = 'HORIZON';
const productName = 'Horizon Card';

interface Prepared {
  readonly application: Application;
  readonly controlFlowId: string;
}

/**
 * One entry for each customer, holding the latest application with its control flow id. It stays
 * after the draft is handed in, because the decision still checks against it.
 */
const prepared = remember((_: Customer): { latest?: Prepared } => ({}));

/** Ready for the customer, and on no list before he hands it in. */
function prepare(customer: Customer): Prepared {
  const own = prepared(customer);
  // Asking for the offer again gives the same draft with the same id. A new one begins only if
  // there is none yet or the latest has left the draft state.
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
  // The application must be the latest prepared one, and the control flow id must be the one made
  // with it. An older application of the same customer is refused even if its status fits.
  if (latest?.application !== application || latest.controlFlowId !== body['controlFlowId'])
    throw new Refusal('NOT_OPEN', 'This application is not open any more.');
  return application;
}

const limitFor = (call: ServiceCall): Big => limitOfNext(call) ?? leastLine(call);

/**
 * Runs at the offer and again at the consent, since things can change in between. The decision
 * can't use it: its own application is pending by then and would be refused as already sent.
 */
function checkOffered(call: ServiceCall): void {
  const { customer } = call;
  // A card that the customer has is recognised by its name, so the accounts must carry the product
  // name unchanged.
  const isHeld = customer.books.accounts('card').some(({ name }) => name === productName);
  if (isHeld) throw new Refusal('HAS_CARD', 'You have this card already.');
  if (cardsOffered(call).every(({ code }) => code !== productCode) || !canHaveCard(call))
    throw new Refusal('NOT_ELIGIBLE', 'This card is not for you.');
  const isSent = applicationsOf(customer).some(
    (one) => one.productCode === productCode && one.status === 'PENDING',
  );
  if (isSent) throw new Refusal('ALREADY_SENT', 'We are looking at your application for this already.');
}

function offer(call: ServiceCall) {
  const { customer, market } = call;
  checkOffered(call);
  const { application, controlFlowId } = prepare(customer);
  return {
    applicationId: application.id,
    controlFlowId,
    currencyCode: market.currency,
    creditLimit: decimalText(limitFor(call), market.currency),
  };
}

const given = v.literal(true);
/**
 * The tuple fixes the order: TNC first, PD second, both given as true. A swapped, missing or false
 * consent fails.
 */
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
  checkOffered(call);
  if (!v.is(consents, body['applicant'])) throw new Refusal('INCOMPLETE', 'Please accept the terms.');
  // The application in hand is still a draft here, so the loop covers it too before it is handed
  // to refer.
  for (const one of applicationsOf(customer))
    if (one.productCode === productCode && one.status === 'DRAFT') one.status = 'CANCELLED';
  // Fixed at the time of consent, whereas the callback asks for the room only when it runs.
  const limit = limitFor(call);
  refer(customer, application, () => {
    if (limit.gt(roomFor(call))) application.status = 'DECLINED';
    else openCredit(call, application, limit);
  });
  return {};
}

/** Where his limits leave room for the card, nobody has to look at it. */
function decide(call: ServiceCall) {
  const application = applicationIn(call, 'PENDING');
  const limit = limitFor(call);
  // A limit that equals the room passes: 8000 fits a room of 8000, but not one of 7999. On refusal
  // the application isn't changed, so this call can be made again.
  if (limit.gt(roomFor(call))) throw new Refusal('IN_REVIEW', 'We have to look at this first.');
  openCredit(call, application, limit);
  return { applicationStatus: 'BOOKED' } as const;
}

const texts = {
  Hdr_Card: productName,
  Url_Card: '/public/cards/horizon.svg',
  Benefits: [
    { title: 'Points for each purchase', note: 'For flights, hotels and shops' },
    { title: 'No fee abroad', note: 'In shops, in restaurants and online' },
  ],
  KeyFacts: [
    { title: 'Yearly fee', value: 'None' },
    { title: 'Interest', percent: '21.9', note: "A year, on what you don't pay back in time" },
    { title: 'Least to pay back', percent: '5', note: 'Of what you owe, each month' },
  ],
  Txt_TNC: 'I have read the key facts, the terms and conditions, and accept them.',
};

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
  rules: { texts: { postlogin: { krqCard: texts } } },
  services: {
    'krq_xsellcreditcard/krq_offer': offer,
    'krq_xsellcreditcard/krq_applicationupdate': take,
    'krq_xsellcreditcard/krq_applicationsubmit': decide,
  },
};
