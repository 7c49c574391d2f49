/*
 * Lends against the limit of a card, with insurance if the customer wants it, in a series of forms
 * from the choice of a card to the confirmation. The steps up to the review work out card, amount
 * and offer afresh from the fields of the form, so a changed field takes effect at once. The
 * review stores the finished loan in `loans`, and confirm books what is stored there. checkLimit
 * is applied to the loan alone when offers are made, and to loan and premiums together at the
 * review and again at the booking.
 */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText, rounded, sum, writtenAmountOf } from '#stand-ins/bank/books/amounts';
import type { Party } from '#stand-ins/bank/books/books';
import { accountsToBorrowOn, leastLoan, leftToBorrow, loanPurposes } from '#stand-ins/bank/books/card-loans';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { chosenOf, lend, type Offer, offersFor, scheduleOf } from '#stand-ins/bank/books/instalments';
import { insurer } from '#stand-ins/bank/books/past';
import { type Cover, takeOut } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * One choice in a list of the form. `value` is what the form sends back, `label` is what the
 * customer reads.
 */
interface Value {
  readonly value: string;
  readonly label: string;
  readonly note?: string;
}

/** `price` is in percent of the loan, and paid once. */
const insurances: readonly (Value & { readonly price: string })[] = [
  { value: 'LIFE', label: 'Life cover', price: '0.8', note: 'Pays back the loan if you die.' },
  {
    value: 'INCOME',
    label: 'Income cover',
    price: '1.2',
    note: 'Pays six instalments if you lose your job.',
  },
];

const insuranceTerms = [
  'The insurance begins on the day on which the loan is paid out, and ends with the last instalment.',
  'You can cancel it within 30 days, and get back what you have paid for it.',
  'Nothing is paid for an illness, or a notice from your employer, that you knew of before you took the loan.',
];

const cardsToBorrowOn = (call: Call): readonly Account[] =>
  accountsToBorrowOn(call).filter(({ kind }) => kind === 'card');

/**
 * Searches only the cards that can be borrowed on, so an id from the form cannot reach another
 * account. A missing field ends in the same refusal.
 */
function cardOf(call: FormCall): Account {
  const card = cardsToBorrowOn(call).find(({ id }) => id === call.fields['cardId']);
  if (!card) throw new Refusal('NO_LOAN_HERE', 'We cannot offer you a loan on this card at present.');
  return card;
}

/** What shows of a card before it is chosen. */
const view = (call: Call, card: Account) => ({
  cardId: card.id,
  cardName: labelOf(card),
  currency: card.currency,
  minimum: decimalText(leastLoan(call.market), card.currency),
  maximum: decimalText(leftToBorrow(call.customer.books, card), card.currency),
});

/**
 * The card is looked up from the form unless the caller has it already, as begin does when there
 * is just one.
 */
const setUp = (call: FormCall, card = cardOf(call)) => ({
  ...view(call, card),
  fieldList: [
    { fieldKey: 'AMOUNTOFLOAN' },
    { fieldKey: 'LOANDURATION' },
    {
      fieldKey: 'PAYOUTOPTION',
      values: cashAccounts(call, card.currency).map((account) => ({
        value: account.id,
        label: labelOf(account),
      })),
    },
    { fieldKey: 'LOANPURPOSE', values: loanPurposes },
    { fieldKey: 'INSURANCE', values: insurances, terms: insuranceTerms },
  ] as const,
});

/**
 * Returns the refusal and leaves the throwing to begin. A locked card is mentioned first, as the
 * customer can unlock it himself.
 */
function noCard(call: FormCall): Refusal {
  const locked = cardsInUse(call).find(({ status }) => status === 'locked');
  const why = locked
    ? `Your ${locked.name} is locked. Please unlock it in its settings first.`
    : 'You have no card on which you can borrow at present.';
  return new Refusal('NO_CARD', why);
}

/**
 * A single card leads straight to its fields. With several the reply carries `cards` instead, and
 * the choice comes back through selectCard.
 */
function begin(call: FormCall) {
  const cards = cardsToBorrowOn(call);
  const [card] = cards;
  if (!card) throw noCard(call);
  return cards.length === 1 ? setUp(call, card) : { cards: cards.map((one) => view(call, one)) };
}

/**
 * Reads the amount as the customer wrote it, by the rules of the market. The limit is tested
 * without insurance here, as that is only added at the review.
 */
function offersIn(call: FormCall): readonly Offer[] {
  const card = cardOf(call);
  const amount = writtenAmountOf(call.fields['amount'], call.market);
  if (amount.lt(leastLoan(call.market)))
    throw new Refusal('BAD_LOAN', 'We cannot lend you this amount on this card.');
  checkLimit(call, card, amount);
  return offersFor('loan', card, amount);
}

/**
 * Goes through offersIn, so each step that needs the chosen offer repeats the tests of card,
 * amount and limit.
 */
const offerIn = (call: FormCall) => chosenOf(offersIn(call), call.fields['duration']);

/** Amounts as replies carry them. */
const told = (card: Account, amounts: Readonly<Record<string, Big>>) =>
  Object.fromEntries(
    Object.entries(amounts).map(([name, amount]) => [name, decimalText(amount, card.currency)]),
  );

const priceOf = ({ card, months, rate, amount, instalment, interest, total }: Offer) => ({
  months,
  rate,
  ...told(card, { amount, instalment, interest, total }),
});

function repayments(call: FormCall) {
  const offer = offerIn(call);
  // Whatever a row holds besides `dueOn` goes to told, which formats amounts and nothing else.
  const rows = scheduleOf(offer).map(({ dueOn, ...amounts }) => ({ dueOn, ...told(offer.card, amounts) }));
  return { repayments: rows };
}

/**
 * A loan ready to be booked. `to` is an account here, or a text that names one at another bank;
 * `premium` is the sum over `covers`.
 */
interface Loan {
  readonly offer: Offer;
  readonly to: Party;
  readonly covers: readonly Cover[];
  readonly premium: Big;
  /** As the customer reviews it. */
  readonly facts: object;
}

const loans = orders<Loan>();

/** What the loan is insured against until its last instalment. */
const coverFor = (
  { customer: { name } }: FormCall,
  offer: Offer,
  { value, label, price }: (typeof insurances)[number],
): Cover => ({
  productCode: `LOAN_${value}`,
  productName: label,
  insurer,
  insuredPersons: [name],
  sumAssured: offer.amount,
  currency: offer.card.currency,
  premium: rounded(offer.amount.times(price).div(100), offer.card.currency),
  frequency: 'once',
  startsOn: today(),
  endsOn: scheduleOf(offer).at(-1)?.dueOn ?? today(),
});

/** The loan and its insurance are booked both or not at all. */
function checkLimit({ customer, market }: FormCall, card: Account, amount: Big): void {
  // A loan may use up the limit to the last unit. With 5000 left, 4960 and its life cover of 39.68
  // come to 4999.68 and pass. A loan of 4980 gets its offers, but with a cover of 39.84 it comes
  // to 5019.84 and is refused at the review.
  const left = leftToBorrow(customer.books, card);
  if (amount.lte(left)) return;
  const most = moneyText(left, card.currency, market);
  throw new Refusal('OVER_LIMIT', `This card has ${most} left, for a loan and its insurance.`);
}

function review(call: FormCall): object {
  const { fields } = call;
  const offer = offerIn(call);
  const { card } = offer;
  const purpose = loanPurposes.find(({ value }) => value === fields['loanPurpose']);
  // An empty field means no insurance. Without this test, split would return one empty value,
  // which matches no cover and would be refused.
  const insured = fields['INSURANCE'] ? fields['INSURANCE'].split(',') : [];
  const insurance = insurances.filter(({ value }) => insured.includes(value));
  // Fewer covers than values means that a value is unknown or repeated: 'LIFE,LIFE' finds one
  // cover for two values.
  if (!purpose || insurance.length < insured.length)
    throw new Refusal('BAD_CHOICE', 'Please choose one of what we offer.');

  // Premiums are rounded one by one and then added, so their sum is exactly what the covers are
  // taken out for.
  const covers = insurance.map((one) => coverFor(call, offer, one));
  const premium = sum(covers.map((one) => one.premium));
  checkLimit(call, card, offer.amount.plus(premium));
  const to = payeeIn(call, card);
  const facts = {
    ...priceOf(offer),
    ...told(card, { premium }),
    cardName: labelOf(card),
    firstDueOn: scheduleOf(offer)[0]?.dueOn,
    payout: typeof to === 'string' ? to : labelOf(to),
    purpose: purpose.label,
    insurance: insurance.map(({ label }) => label).join(', '),
  };
  loans.review(call, { offer, to, covers, premium, facts });
  return facts;
}

/** One of his accounts here, or his own at another bank. */
function payeeIn(call: FormCall, card: Account): Party {
  // The id of an account here wins, and the bank and number are read only when it matches none.
  // The defaults let missing fields fail the test below like empty ones.
  const { payoutAccount, payoutBank = '', payoutNumber = '' } = call.fields;
  const account = cashAccounts(call, card.currency).find(({ id }) => id === payoutAccount);
  if (account) return account;
  if (!payoutBank.trim() || !/^[A-Z\d]{8,34}$/.test(payoutNumber))
    throw new Refusal('NO_SUCH_ACCOUNT', 'Please check the account that we should pay to.');
  // Sets the number in groups of four: 'AB12345678' becomes 'AB12 3456 78'. The lookahead wants
  // another character after the group, so no space is left at the end.
  return `${payoutBank.trim()}, ${payoutNumber.replace(/.{4}(?=.)/g, '$& ')}`;
}

/**
 * The booking sits inside the callback of askForCode, and works on the stored loan, not on the
 * fields of this call.
 */
const confirm = (call: FormCall): object =>
  askForCode(call, () =>
    loans.confirm(call, ({ offer, to, covers, premium, facts }) => {
      // The limit may have shrunk since the review. Testing loan and premiums together before lend
      // means that a refusal leaves neither of them booked.
      checkLimit(call, offer.card, offer.amount.plus(premium));
      lend(call.customer.books, offer, to);
      for (const cover of covers) takeOut(call.customer, cover, offer.card);
      return facts;
    }),
  );

/** Loans against the limit of a card. */
export const cardLoan: Answers = {
  ways: [{ group: 'Cards', label: 'Loan on card', key: 'UVRO', isLegacy: true, shows: 'Loan on card' }],
  forms: {
    'uvro/ktro_uvro_landing': { '': begin },
    'uvro/ktro_uvro_selectCard': { selectCard: (call) => setUp(call) },
    'uvro/ktro_uvro_durations': {
      durations: (call) => ({ durations: offersIn(call).map(priceOf) }),
    },
    'uvro/ktro_uvro_repayments': { repayments },
    'uvro/ktro_uvro_recap': { recap: review },
    'uvro/ktro_uvro_confirm': { confirm },
  },
  pages: { uvro: { action: 'QXZ/uvro/loan.action' } },
};
