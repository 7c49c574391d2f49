/*
 * Writes letters that state what is owed on a card, or that nothing is. It takes two calls:
 * prepare reads the balances and puts the figures up for review under a controlFlowId, and issue
 * takes them from there, adds the addressee and makes the PDF. issue doesn't look at the balances
 * again, so it depends on a prepare before it. The letter type decides which cards can be chosen
 * and how the letter is worded.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { oneOf, referenceFrom, sidesOf } from '#stand-ins/bank/books/books';
import { writeTo } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { pdfBinary, pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const letterType = v.picklist(['CardClearance', 'CardLiability']);
/**
 * Trimmed before it is measured, so a line of spaces counts as empty and is refused, and the limit
 * of 60 applies to what is left.
 */
const addresseeLine = v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(60));

type LetterType = v.InferOutput<typeof letterType>;

/**
 * What is kept between the two calls. It holds the figures that the customer was shown, so the
 * letter is built from those and not from later ones.
 */
interface Letter {
  readonly type: LetterType;
  readonly customerName: string;
  readonly card: ReturnType<typeof describe>;
  readonly asOf: string;
  readonly owed: readonly { readonly currencyCode: string; readonly creditAmount: string }[];
}

const verified = orders<Letter>();

const typeIn = ({ query }: ServiceCall): LetterType => v.parse(letterType, query.get('letterType'));

/** Nothing is owed on a closed card, so there is only one letter about it. */
const cardsFor = ({ customer: { books } }: ServiceCall, type: LetterType): readonly Account[] => [
  ...books.accounts('card'),
  ...(type === 'CardClearance' ? books.closedAccounts('card') : []),
];

const describe = (card: Account) => ({
  cardNo: card.id,
  name: card.name,
  displayNumber: masked(card),
  isClosed: card.status === 'closed',
});

function prepare(call: ServiceCall): Answer<'letters/getCardClearanceDetail'> {
  const type = typeIn(call);
  const { books, name: customerName } = call.customer;
  // Picked from the same list that letters/getCards gives, so a closed card is on offer for a
  // clearance letter but not for a liability letter.
  const card = oneOf(cardsFor(call, type), call.uri[0]);
  // A debt is a negative balance: -120.50 becomes 120.50 owed, while 30 in the customer's favour
  // becomes 0. Each side of the card keeps its own currency.
  const owed = sidesOf(card).map((side) => {
    const balance = books.balance(side);
    return { currency: side.currency, amount: balance.lt(0) ? balance.neg() : new Big(0) };
  });
  // One side in debt is enough to refuse, whatever stands on the others.
  if (type === 'CardClearance' && owed.some(({ amount }) => amount.gt(0)))
    throw new Refusal('CARD_NOT_CLEARED', 'There is still something to pay on this card.');
  const detail = {
    customerName,
    card: describe(card),
    asOf: today(),
    owed: owed.map(({ currency, amount }) => ({
      currencyCode: currency,
      creditAmount: decimalText(amount, currency),
    })),
  };
  // The type is stored with the rest but left out of the answer; issue needs it to choose the
  // wording.
  return { controlFlowId: verified.review(call, { ...detail, type }), ...detail };
}

async function issue(call: ServiceCall) {
  const { customer, market, body } = call;
  // Parsed first, so a bad addressee ends the call before confirm is reached.
  const addressee = v.parse(addresseeLine, body['addressee']);
  const { type, customerName, card, asOf, owed } = verified.confirm(call, (one) => one);
  const amounts = owed.map(({ currencyCode, creditAmount }) => moneyText(creditAmount, currencyCode, market));
  const reference = referenceFrom('L', customer.books.newId());
  const isClear = type === 'CardClearance';
  const letter = await pdfBinary(isClear ? 'Card clearance letter' : 'Card liability letter', [
    addressee,
    '',
    `We confirm that on ${asOf} ${customerName} ${isClear ? 'owed nothing' : `owed ${amounts.join(' and ')}`}`,
    `on the card ${card.name} ${card.displayNumber}.`,
    '',
    `Reference ${reference}`,
  ]);
  // Comes after the PDF, so nothing is written when making it fails.
  writeTo(customer, addressee, type, { reference, card: card.cardNo });
  return { reference, pdfBinary: letter };
}

/** What the bank confirms about a card to whoever the customer names. */
export const cardLetters: Answers = {
  ways: [
    {
      group: 'Services',
      label: 'Letters from the bank',
      key: 'LUMORA_LETTERS',
      shows: 'Letters from the bank',
    },
  ],
  documents: {
    '/public/letters-terms.pdf': () =>
      pdfOf('Terms for letters from the bank', [
        'A letter says how things stand on the day on which it is written.',
        'You decide who gets it. We send it to nobody.',
      ]),
  },
  services: {
    'letters/getCards': (call) => cardsFor(call, typeIn(call)).map(describe),
    'letters/getCardClearanceDetail': protect('authentication/lettersProceed', prepare),
    'letters/issue': issue,
  },
};
