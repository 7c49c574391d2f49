/*
 * Gives one summary of whatever a customer pays back in parts, whether bought with Pay Later,
 * converted on a card or borrowed. Each plan in the books passes through describe, which takes the
 * type code from typeOf and the remaining instalments from progressOf. The latter brings two ways
 * of counting into one shape, so describe needs no cases of its own. A second service looks up a
 * single plan by the id in the address and hands out its agreement.
 */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { instalmentsAfter, notYetDue, purposeOf } from '#stand-ins/bank/books/instalments';
import { dueOf, leftOf } from '#stand-ins/bank/books/pay-later';
import type { Account, InstalmentPlan } from '#stand-ins/bank/books/records';
import { accountView } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

/**
 * The test for Pay Later comes first, so such a plan is BNPL whatever its purpose. Loans are then
 * split by the kind of account, and what is neither loan nor statement ends as TEPP.
 */
function typeOf(plan: InstalmentPlan): string {
  if (plan.card.payLater) return 'BNPL';
  const purpose = purposeOf(plan);
  if (purpose === 'loan') return plan.card.kind === 'card' ? 'CCLOP' : 'OPLOP';
  return purpose === 'statement' ? 'SEPP' : 'TEPP';
}

/** Instalments stand on the card's statements. What was bought to be paid later has to be paid by itself. */
function progressOf(plan: InstalmentPlan) {
  if (!plan.card.payLater) return { left: notYetDue(plan, today()), ahead: instalmentsAfter(plan, today()) };
  // An instalment of 100 of which 40 is paid stays in the list with its open 60, while one paid in
  // full drops out.
  const ahead = dueOf(plan).filter(({ open }) => open.gt(0));
  return { left: leftOf(plan), ahead: ahead.map(({ dueOn, open: amount }) => ({ dueOn, amount })) };
}

function describe(plan: InstalmentPlan): object {
  const { id, card, description, amount, months, rate, bookedOn } = plan;
  // With nothing ahead, remainingTenor is 0 and both fields on the next instalment are undefined.
  const { left, ahead } = progressOf(plan);
  return {
    ...accountView(card),
    loanReferenceId: id,
    loanType: typeOf(plan),
    transactionDescription: description,
    currencyCode: card.currency,
    loanAmount: money(amount, card),
    outstandingAmount: money(left, card),
    annualRate: rate,
    bookingDate: bookedOn,
    tenor: months,
    remainingTenor: ahead.length,
    nextInstallmentDate: ahead[0]?.dueOn,
    nextInstallmentAmount: ahead[0] && money(ahead[0].amount, card),
  };
}

function planIn({ customer: { books }, uri: [id] }: ServiceCall): InstalmentPlan {
  const plan = books.plans.find((one) => one.id === id);
  if (!plan) throw new Refusal('NO_SUCH_PLAN', 'We do not know this plan.');
  return plan;
}

/** All that a customer pays back in equal parts, on whichever account. */
export const instalmentsInquiry: Answers = {
  ways: [
    { group: 'Borrowing', label: 'Your instalments', key: 'LUMORA_INSTALMENTS', shows: 'Your instalments' },
  ],
  rules: {
    featureRules: {
      installmentsInquiry: { enabled: true, showSettingsEntry: true },
      enableInstallmentsInquiryBNPL: true,
    },
  },
  services: {
    /** The latest first. */
    'cardsinstalments/loanSummary': ({ customer: { books } }) => ({
      instalments: books.plans.map(describe).reverse(),
    }),
    /** Empty where the customer has not had to sign any. */
    'cardsinstalments/userAgreement': (call) => ({ base64UAPDF: planIn(call).agreement ?? '' }),
  },
};
