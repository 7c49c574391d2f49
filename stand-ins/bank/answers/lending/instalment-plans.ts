/*
 * Answers the forms with which a customer looks at instalment plans and turns a card purchase into
 * one. A visit, remembered for the flow, carries the chosen account, card and listed purchases
 * from one form to the next. So the purchases have to be listed before verify can find the one
 * picked by its index, and verify has to put the conversion up for review before book can confirm
 * it. Between the two, confirm asks for a code or a retyped password. The books do the arithmetic
 * and the booking, while this code turns their results into the fields of the pages.
 */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { decimalText, writtenAmountOf } from '#stand-ins/bank/books/amounts';
import {
  bookPlan,
  chosenOf,
  convertible,
  convertibleOn,
  instalmentsAfter,
  kindOf,
  leastConvertible,
  notConvertible,
  offersFor,
  notYetDue,
} from '#stand-ins/bank/books/instalments';
import type { Account, InstalmentPlan } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

interface Visit {
  /** The one from which the customer has come; empty: all of his. */
  accountIndex?: string;
  /** Whose purchases he looks at. */
  card?: Account;
  /**
   * Kept in the order shown, since the customer sends back an index and no reference.
   */
  purchases?: ReturnType<typeof purchasesOn>;
}

const visit = remember((_flow: object): Visit => ({}));

const purchasesOn = ({ customer: { books }, market }: Call, card: Account) =>
  convertibleOn(books, card, market);

/**
 * A non-empty accountIndex is stored in the visit and so still holds for later forms that leave it
 * out. An empty or missing one adds nothing to the assignment and leaves the earlier choice alone.
 */
function cardsIn({ customer: { books }, flow, fields }: FormCall): readonly Account[] {
  const { accountIndex } = Object.assign(
    visit(flow),
    fields['accountIndex'] && { accountIndex: fields['accountIndex'] },
  );
  return accountIndex ? [books.account(accountIndex)] : books.accounts('card', 'creditLine');
}

function describe(plan: InstalmentPlan) {
  const { card, description, amount, months, instalment } = plan;
  // With 12 months and 9 instalments ahead, 3 count as paid. Once none is ahead, paid equals
  // months and nextDueOn is undefined.
  const ahead = instalmentsAfter(plan, today());
  return {
    cardName: labelOf(card),
    currency: card.currency,
    transDesc: description,
    transAmount: money(amount, card),
    outstandingAmount: money(notYetDue(plan, today()), card),
    months,
    instalment: money(instalment, card),
    paid: months - ahead.length,
    nextDueOn: ahead[0]?.dueOn,
  };
}

function plans(call: FormCall) {
  const cards = cardsIn(call);
  return {
    // The latest first.
    plans: call.customer.books.plans
      .filter(({ card }) => cards.includes(card))
      .map(describe)
      .reverse(),
    canConfigure: cards.some((card) => purchasesOn(call, card).length > 0),
  };
}

function configure(call: FormCall) {
  // Cards without convertible purchases drop out. A single one left goes straight to its
  // purchases, while two or more are offered for choice with their number of purchases.
  const cards = cardsIn(call).filter((card) => purchasesOn(call, card).length > 0);
  const [card] = cards;
  if (!card) throw notConvertible();
  return cards.length === 1
    ? transactions(call, card)
    : {
        cards: cards.map((one) => ({
          cardIndex: one.id,
          cardName: labelOf(one),
          purchases: purchasesOn(call, one).length,
        })),
      };
}

function transactions(call: FormCall, card: Account) {
  const purchases = purchasesOn(call, card);
  // Overwrites what an earlier card left here, so that verify takes card and purchases from the
  // same listing.
  Object.assign(visit(call.flow), { card, purchases });
  return {
    cardName: labelOf(card),
    currency: card.currency,
    least: money(leastConvertible(call.market), card),
    eppEligibleTransList: purchases.map((purchase) => ({
      transDesc: purchase.description,
      transAmount: money(purchase.amount.neg(), card),
      transDate: purchase.date,
      eppType: kindOf(purchase) === 'partner' ? ('partner' as const) : ('purchase' as const),
    })),
  };
}

const conversions = orders<ReturnType<typeof convertible>>();

function verify(call: FormCall) {
  const { card, purchases } = visit(call.flow);
  const { eligibleListIndex, eppBilledAmount } = call.fields;
  if (!card) throw new Refusal('NO_CARD', 'Please choose a card first.');
  // An index of 1 gives the reference of the second purchase listed. Outside the list the
  // reference is undefined, and convertible has to decide on that.
  const conversion = convertible(call.customer.books, card, call.market, {
    reference: purchases?.[Number(eligibleListIndex)]?.reference,
    amount: eppBilledAmount && writtenAmountOf(eppBilledAmount, call.market, card.currency),
  });
  // Later, book takes purchase and amount from what is kept here, so the final form adds the tenor
  // but cannot change either.
  conversions.review(call, conversion);
  const { purchase, amount } = conversion;
  return {
    cardName: labelOf(card),
    currency: card.currency,
    offers: offersFor(kindOf(purchase), card, amount).map(({ months, rate, instalment, total }) => ({
      months,
      rate,
      instalment: money(instalment, card),
      total: money(total, card),
    })),
  };
}

const book = (call: FormCall) =>
  conversions.confirm(call, ({ purchase, amount }) => {
    const { books } = call.customer;
    const { account: card, reference, description } = purchase;
    // A plan for the statement may pay for it by now.
    convertible(books, card, call.market, { reference, amount });
    // Worked out afresh, so that the tenor sent is matched against offers for this very purchase
    // and amount.
    const offers = offersFor(kindOf(purchase), card, amount);
    bookPlan(books, chosenOf(offers, call.fields['tenor']), {
      references: [reference],
      description,
    });
    return plans(call);
  });

/** Where the market asks for the password again, that is proof enough. */
function confirm(call: FormCall) {
  // The mere presence of the field decides, even if it is empty. checkRetyped has to throw on a
  // wrong password, since its result is not read before booking.
  if (!('epp_password' in call.fields)) return askForCode(call, () => book(call));
  checkRetyped(call, 'password');
  return book(call);
}

/**
 * One form serves three steps, told apart by their fields: a tenor means the last, a cardIndex the
 * choice of a card, neither of them the check of a purchase. The tenor is looked at first, so a
 * form that carries both is taken as the last step.
 */
function goOn(call: FormCall) {
  const { cardIndex, tenor } = call.fields;
  if (tenor) return confirm(call);
  return cardIndex ? transactions(call, call.customer.books.account(cardIndex)) : verify(call);
}

/** Card purchases that are paid in equal parts. */
export const instalmentPlans: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Instalment plans',
      key: 'EPPINQ',
      isLegacy: true,
      shows: 'Instalment plans',
    },
    {
      group: 'Cards',
      label: 'Pay purchases in instalments',
      key: 'EPP',
      isLegacy: true,
      shows: 'Pay in instalments',
    },
  ],
  markets: { RU: { legacy: { retypePasswordFieldSupportedEPP: 'true' } } },
  forms: {
    'eppService/ktro_epp_viewPayment': { viewepp: plans },
    'eppService/ktro_epp_configurePayment': { configure },
    'eppService/ktro_epp_continue': { continue: goOn },
  },
  pages: { eppService: { action: 'QXZ/epp/eppService.action' } },
  documents: {
    '/RUJQW/REST/kettro/documents/epp.pdf': () =>
      pdfOf('Terms for instalment plans', [
        'You pay the purchase back in equal monthly instalments, which appear on your card statements.',
        'The last instalment may differ by what rounding leaves over.',
        'A purchase can be converted once, and the plan cannot be changed afterwards.',
        'You can pay back the rest at any time. Interest is then charged up to that day.',
      ]),
  },
};
