/*
 * Lets a customer enrol utility accounts with merchants and pay their bills with the points of a
 * card. Enrolling ties a merchant, an account number and a card to a bill, listing the enrolments
 * renews paid bills when the next is near, and paying moves money and points and marks the bill.
 * Bills and enrolments are kept by customer and share the same bill objects, so a change to a bill
 * shows in both.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, addMonths, today } from '#base/days';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { decimalText, moneyText, rounded } from '#stand-ins/bank/books/amounts';
import { notYours } from '#stand-ins/bank/books/books';
import { payerIn } from '#stand-ins/bank/books/cash-accounts';
import { pointsRate, takePoints } from '#stand-ins/bank/books/points';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Merchant {
  readonly merchantNumber: string;
  readonly merchantDescription: string;
  readonly merchantType: 'Telco' | 'Town Council';
  /**
   * The exact length of an account number with this merchant, which enrolling checks.
   */
  readonly accountDigits: number;
  /** What each bill comes to, at the first market's prices. */
  readonly bill: number;
}

const telco = { merchantType: 'Telco', accountDigits: 8 } as const;
const council = { merchantType: 'Town Council', accountDigits: 10 } as const;
const merchants: readonly Merchant[] = [
  { ...telco, merchantNumber: '4101', merchantDescription: 'Bluebell Mobile', bill: 650 },
  { ...council, merchantNumber: '5101', merchantDescription: 'Elm Court Town Council', bill: 784 },
  { ...council, merchantNumber: '5102', merchantDescription: 'Harbour Hills Town Council', bill: 712.5 },
  { ...telco, merchantNumber: '4102', merchantDescription: 'Skylark Broadband', bill: 449 },
];

/**
 * Its fields are changed in place on payment and renewal. Replacing the object instead would part
 * the enrolment from the map of bills.
 */
interface Bill {
  billId: string;
  dueOn: string;
  isPaid: boolean;
}

/** Between the day on which a bill comes and that on which it is due. */
const daysToPay = 9;

/**
 * The fields can't be reassigned, but the bill that it points to does change.
 */
interface Enrolment {
  readonly merchant: Merchant;
  readonly accountNumber: string;
  readonly card: Account;
  readonly bill: Bill;
}

/** By merchant and account number: whoever enrols with them again finds the same bill. */
const bills = remember((_: Customer) => new Map<string, Bill>());

function billFor({ customer }: Call, { merchantNumber }: Merchant, accountNumber: string): Bill {
  // The account number is part of the key, so two accounts with the same merchant have separate
  // bills.
  const [all, key] = [bills(customer), `${merchantNumber} ${accountNumber}`];
  // A new id is drawn only if this account has no bill yet. One that exists comes back as it is,
  // paid or not, so enrolling again can't reset it.
  const bill = all.get(key) ?? {
    billId: customer.books.newId(),
    dueOn: addDays(today(), daysToPay),
    isPaid: false,
  };
  all.set(key, bill);
  return bill;
}

/** The latest enrolment with a merchant holds. */
const enrolments = remember((_: Customer) => new Map<Merchant, Enrolment>());

/** Each month brings a bill: the next one comes in time to be paid, in place of the one that has been. */
function enrolmentsOf(customer: Customer): readonly Enrolment[] {
  const all = [...enrolments(customer).values()];
  for (const { bill } of all) {
    const dueOn = addMonths(bill.dueOn, 1);
    // Only a paid bill moves on, and no sooner than nine days before the next due date. One due on
    // 10 May and paid becomes the bill due on 10 June from 1 June on. An unpaid bill stays, even
    // past its due date.
    if (bill.isPaid && addDays(dueOn, -daysToPay) <= today())
      Object.assign(bill, { billId: customer.books.newId(), dueOn, isPaid: false });
  }
  // The array is a copy, but the enrolments in it are the stored ones, so the renewal above lasts
  // beyond this call.
  return all;
}

/**
 * The price level scales the bill before it is rounded for the currency: at a level of 2, a bill
 * of 712.5 comes to 1425.
 */
const amountOn = ({ merchant }: Enrolment, { market }: Call) =>
  rounded(new Big(merchant.bill).times(market.priceLevel), market.currency);

/**
 * Part of a point counts as a whole one, so the points never fall short of the bill. At a rate of
 * 3 points for each unit of money, 712.5 gives 2137.5, and so 2138 points. The list and the
 * payment both use this, which keeps their numbers equal.
 */
const pointsOn = (enrolment: Enrolment, call: Call) =>
  amountOn(enrolment, call).times(pointsRate(call.market)).round(0, Big.roundUp).toNumber();

/**
 * At least one merchant has to be named. Account numbers stay text, so leading zeros survive and
 * their length can be checked.
 */
const enrolRequest = v.object({
  cardId: v.string(),
  merchants: v.pipe(
    v.array(
      v.object({ merchantNumber: v.string(), utilityAccountNumberFirst: v.pipe(v.string(), v.digits()) }),
    ),
    v.nonEmpty(),
  ),
});

/**
 * Each entry becomes a tile of its own, with the key as its name and the text as its description.
 * Questions and answers are therefore separate tiles, in the order written here.
 */
const questions = {
  Txt_QuadrelleQ1: 'Which points pay?',
  Txt_QuadrelleQ1A: 'Those of the card that you have chosen for the bill.',
  Txt_QuadrelleQ2: 'Can I pay a part of a bill?',
  Txt_QuadrelleQ2A: 'No. Points pay a bill <b>as a whole</b>.',
  Txt_QuadrelleQ3: 'How do I see that a bill is paid?',
  Txt_QuadrelleQ3A: 'The bill stands among the payments of your card, with the points that have paid it.',
};

/** Bills that the points of a card can pay. */
export const billsByPoints: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Pay bills with points',
      key: 'LUMORA_QUADRELLE',
      shows: 'Pay bills with points',
      countries: ['SG'],
    },
  ],
  services: {
    'rewardsQuadrelle/questions': () => ({
      carouselItems: Object.entries(questions).map(([tileDisplayName, tileDisplayDescription]) => ({
        tile: { tileDisplayName, tileDisplayDescription },
      })),
    }),
    'rewardsQuadrelle/getQuadrelleMerchantList': (call) => {
      if (call.body.merchantType !== 'QUADRELLE_MERCHANT' || call.body.merchantStatus !== 'ACTIVE')
        throw new Refusal('BAD_REQUEST', 'There is no such list.', { status: 400 });
      // The base price is left out, since the bill with its scaled amount comes with the
      // enrolments.
      return { merchantList: merchants.map(({ bill, ...merchant }) => merchant) };
    },
    'rewardsQuadrelle/enrolments': (call) => ({
      enrollmentDetails: enrolmentsOf(call.customer).map((enrolment) => ({
        merchantNumber: enrolment.merchant.merchantNumber,
        merchantDescription: enrolment.merchant.merchantDescription,
        utilityAccountNumberFirst: enrolment.accountNumber,
        cardId: enrolment.card.id,
        bill: enrolment.bill.isPaid
          ? undefined
          : {
              billId: enrolment.bill.billId,
              amount: decimalText(amountOn(enrolment, call), call.market.currency),
              points: pointsOn(enrolment, call),
              dueOn: enrolment.bill.dueOn,
            },
      })),
    }),
    'rewardsQuadrelle/enrol': protect('authentication/quadrelleEnrol', (call) => {
      const request = v.parse(enrolRequest, call.body);
      const card = payerIn(cardsInUse(call), request.cardId);
      // All the accounts are checked before the first is stored, so one wrong number leaves the
      // enrolments as they were.
      const wanted = request.merchants.map(({ merchantNumber, utilityAccountNumberFirst: accountNumber }) => {
        const merchant = merchants.find((one) => one.merchantNumber === merchantNumber);
        // An unknown merchant has no digits to compare and fails here too. For merchant 4101 an
        // account number of 8 digits passes and one of 10 is refused.
        if (merchant?.accountDigits !== accountNumber.length)
          throw new Refusal('NO_SUCH_ACCOUNT', 'One of the merchants knows no such account number.');
        return { merchant, accountNumber };
      });
      const all = enrolments(call.customer);
      // The merchant object is the key, so a second account with the same merchant takes the place
      // of the first, also within one request.
      for (const { merchant, accountNumber } of wanted)
        all.set(merchant, { merchant, accountNumber, card, bill: billFor(call, merchant, accountNumber) });
      return {};
    }),
    'rewardsQuadrelle/payBill': (call) => {
      const { books } = call.customer;
      // This reads the stored enrolments without renewing them, so a bill keeps the id that the
      // customer was shown until the list is asked for again.
      const enrolment = [...enrolments(call.customer).values()].find(
        ({ bill: { billId } }) => billId === call.body.billId,
      );
      if (!enrolment) throw notYours();
      const { merchant, accountNumber, card, bill } = enrolment;
      const points = pointsOn(enrolment, call);
      if (bill.isPaid) throw new Refusal('PAID_ALREADY', 'This bill has been paid already.');
      // The number sent is only compared. What is taken is the number worked out here, so a
      // changed price or rate stops the payment.
      if (points !== call.body.points)
        throw new Refusal('BAD_AMOUNT', 'The bill has changed. Please open it again.');
      if (card.points < points)
        throw new Refusal('NOT_ENOUGH_POINTS', 'This card no longer has enough for this bill.');
      // The credit and the bill are equal, so together they ask nothing more of the card, hence
      // the zero.
      books.checkFunds(card, new Big(0));

      const [amount, biller] = [amountOn(enrolment, call), merchant.merchantDescription];
      // The credit goes in before the bill goes out, so the card has the money when the biller is
      // paid.
      books.post({ from: 'Quenlo Rewards', to: card, amount, description: `Points for ${biller}` });
      const reference = books.post({ from: card, to: biller, amount, description: `Bill ${accountNumber}` });
      takePoints(
        card,
        points,
        biller,
        `Bill ${accountNumber} ${moneyText(amount, card.currency, call.market)}`,
      );
      // This comes last, so a posting that throws leaves the bill unpaid. It also starts the
      // renewal in enrolmentsOf.
      bill.isPaid = true;
      return { reference, pointsLeft: card.points };
    },
  },
};
