/*
 * Lists, shows, sets up and ends the direct debits that pay a customer's cards. What is agreed is
 * kept on the record that repaymentOf gives for a card, one at most: setUp replaces it and end
 * clears it. Detail, setUp and end all find their card through cardWith, which refuses a reference
 * that is not the current one. The two calls that change something are behind protect.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { bankWithCode } from '#stand-ins/bank/books/banks';
import { type CardRepayment, isPending, repaymentOf } from '#stand-ins/bank/books/card-repayments';
import { notYours, oneOf, referenceFrom } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** What is owed on a card has to be paid also while it is blocked, or a new one is on its way. */
const cardsOf = ({ customer }: ServiceCall) => customer.books.accounts('card');

/**
 * Worked out anew at each call and not stored with the agreement, so isPending alone decides it.
 */
const statusOf = (agreed: CardRepayment) => (isPending(agreed) ? 'PENDING' : 'ACTIVE');

/**
 * A card without a direct debit gives an empty array, which flatMap drops. The accounts to debit
 * are told even if no card has one.
 */
const list = (call: ServiceCall): Answer<'eddaServices/enrollList'> => ({
  enrollList: cardsOf(call).flatMap((card) => {
    const { agreed } = repaymentOf(card);
    if (!agreed) return [];
    return [
      {
        registrationReferenceId: agreed.id,
        registrationStatus: statusOf(agreed),
        // The bank doesn't name the card of one that waits for another bank.
        ...(!isPending(agreed) && { creditorDetails: { accountId: card.id } }),
        productName: card.name,
        displayCardNumber: masked(card),
      },
    ];
  }),
  debitAccounts: cashAccounts(call).map(({ id }) => ({ accountId: id })),
});

/** The card, whose direct debit has to be the one that the customer has looked at. */
function cardWith(call: ServiceCall, accountId: unknown, registrationReferenceId: unknown) {
  // One that is pending is listed without its card, so a caller may know the reference only. The
  // card is then found by searching for it.
  const card = accountId
    ? oneOf(cardsOf(call), accountId)
    : cardsOf(call).find((one) => repaymentOf(one).agreed?.id === registrationReferenceId);
  if (!card) throw notYours();
  const { agreed } = repaymentOf(card);
  // Two undefined values match: a card without a direct debit passes if no reference is sent,
  // which is how a first one is set up. If the card has one, leaving the reference out is refused
  // like a wrong one. So agreed can be undefined in what is returned.
  if (agreed?.id !== registrationReferenceId)
    throw new Refusal(
      'WRONG_STATE',
      'This direct debit has changed in the meantime. Please look at it again.',
    );
  return { card, agreed };
}

function detail(call: ServiceCall): Answer<'eddaServices/retrieveDirectDebitFulfillmentArrangementDetail'> {
  const { accountId, registrationReferenceId } = call.body;
  const { card, agreed } = cardWith(call, accountId, registrationReferenceId);
  // Needed because cardWith lets a card without a direct debit through.
  if (!agreed) throw new Refusal('WRONG_STATE', 'This card is not paid by direct debit.');
  const { part, limit, from } = agreed;
  // A part of 25 goes out as STATEMENT_PERCENTAGE with 25, while 'all' and 'least' carry no
  // percentage. The maximum is told only for an account here.
  return {
    registrationReferenceId: agreed.id,
    // Of one that waits the bank says so in the list only.
    ...(!isPending(agreed) && { registrationStatus: statusOf(agreed) }),
    paymentPlan: {
      amountPaymentOption:
        part === 'all'
          ? 'CURRENT_AMOUNT_DUE'
          : part === 'least'
            ? 'MINIMUM_DUE_AMOUNT'
            : 'STATEMENT_PERCENTAGE',
      ...(typeof part === 'number' && { paymentPercentage: part }),
    },
    ...('bank' in from
      ? {
          otherBank: {
            bankIdentifierCode: from.bank.code,
            bankName: from.bank.name,
            accountNumber: from.number,
          },
        }
      : { debitAccountId: from.id, maximumAmount: decimalText(limit, card.currency) }),
  };
}

/**
 * The fields of debitFrom tell an account here from one at another bank; if both sets are sent,
 * the first shape wins. Percentages run from 1 to 100 without leading zeros, so '0', '05' and
 * '101' fail.
 */
const request = v.object({
  accountId: v.string(),
  /** Of the one that the new one takes the place of. */
  registrationReferenceId: v.optional(v.string()),
  debitFrom: v.union([
    v.object({ accountId: v.string(), maximumAmount: v.string() }),
    v.object({ bankIdentifierCode: v.string(), accountNumber: v.pipe(v.string(), v.regex(/^\d+$/)) }),
  ]),
  paymentPlan: v.variant('amountPaymentOption', [
    v.object({ amountPaymentOption: v.literal('CURRENT_AMOUNT_DUE') }),
    v.object({ amountPaymentOption: v.literal('MINIMUM_DUE_AMOUNT') }),
    v.object({
      amountPaymentOption: v.literal('STATEMENT_PERCENTAGE'),
      paymentPercentage: v.pipe(v.string(), v.regex(/^([1-9]\d?|100)$/)),
    }),
  ]),
});

/**
 * Detail turns this round when it tells the plan, so a new kind of part has to be added in both.
 */
function partOf(plan: v.InferOutput<typeof request>['paymentPlan']): CardRepayment['part'] {
  if (plan.amountPaymentOption === 'STATEMENT_PERCENTAGE') return Number(plan.paymentPercentage);
  return plan.amountPaymentOption === 'CURRENT_AMOUNT_DUE' ? 'all' : 'least';
}

/**
 * All checks come before the one write near the end, so a refused request leaves the earlier
 * direct debit in force.
 */
function setUp(call: ServiceCall): Answer<'eddaServices/directDebitSetup'> {
  const sent = v.parse(request, call.body);
  // Only the card is taken, as the earlier agreement is replaced whole and none of it is carried
  // over.
  const { card } = cardWith(call, sent.accountId, sent.registrationReferenceId);
  const { debitFrom } = sent;
  const isHere = 'accountId' in debitFrom;
  // For another bank no maximum is sent, so the card's own limit is kept and the next check passes
  // by itself.
  const limit = isHere ? amountOf(debitFrom.maximumAmount, card.currency) : card.limit;
  // A maximum equal to the limit is fine: with a limit of 5000, 5000 passes and 5001 is refused.
  if (limit.gt(card.limit)) throw new Refusal('OVER_LIMIT', 'This is more than the limit of your card.');
  // Seven digits are refused and eight pass. That they are digits was settled by the request's
  // pattern.
  if (!isHere && debitFrom.accountNumber.length < 8)
    throw new Refusal(
      'NO_SUCH_ACCOUNT',
      'The other bank knows no account with this number. Please check it.',
    );
  const from = isHere
    ? oneOf(cashAccounts(call), debitFrom.accountId)
    : { bank: bankWithCode(debitFrom.bankIdentifierCode), number: debitFrom.accountNumber };
  // Each setup gets a new id, so a reference from before it no longer matches in cardWith.
  const agreed = {
    id: referenceFrom('M', call.customer.books.newId()),
    from,
    part: partOf(sent.paymentPlan),
    limit,
    askedAt: Date.now(),
  };
  repaymentOf(card).agreed = agreed;
  return { registrationReferenceId: agreed.id, registrationStatus: statusOf(agreed) };
}

/**
 * The answer is the same if the card had no direct debit and no reference was sent; nothing
 * changes then.
 */
function end(call: ServiceCall): object {
  const { card } = cardWith(call, call.body['accountId'], call.body['registrationReferenceId']);
  repaymentOf(card).agreed = undefined;
  return {};
}

/**
 * Setting up and ending ask for the same proof.
 */
const proof = 'authentication/EddaCardRepayment';

/** Customers let the bank collect what they owe on a card. */
export const cardRepayment: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay a card by direct debit',
      key: 'LUMORA_CARDREPAYMENT',
      shows: 'Flexi AutoPay',
      markets: ['HK'],
    },
  ],
  services: {
    'eddaServices/enrollList': list,
    'eddaServices/retrieveDirectDebitFulfillmentArrangementDetail': detail,
    'eddaServices/directDebitSetup': protect(proof, setUp),
    'eddaServices/DeletedDirectDebitConfirmation': protect(proof, end),
  },
};
