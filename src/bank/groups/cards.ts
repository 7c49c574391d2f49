import { amount, anything, flag, id, loose, maybe, number, text, word } from '../fields';
import { planCosts } from '../records/instalment-plan';
import type { ServiceRows } from '../rows';

/** Whether it can be paid in instalments, or is already. */
const eligibleForEqualPaymentPlan = word('ELIGIBLE', 'KT_CONVERTED', 'NOT_ELIGIBLE');

/** What the customer turns on or off on a card. With contactless payments goes the most that one takes. */
const turn = {
  body: { cardId: text, isOn: flag, limit: maybe(amount) },
} as const;

/** What he does with a card in one step. With `createPin` goes the new PIN, encrypted. */
const act = { body: { cardId: text, pin: maybe(text) } } as const;

/** Credit cards, by the cloaked number that the customer's profile has for them. */
export const cards = {
  /** The customer's credit cards: what he can spend and owes, and what he has switched on. */
  'cards/cardListing': {
    reply: {
      cardDetails: [
        {
          /** The card's id in all requests. */
          encodedCardNumber: id,
          cardName: text,
          /** "NOC": new, "LOCK": locked, and others. What has none of these is in use. */
          cardStatus: text,
          /** False: it was reported lost, and no other has taken its place. */
          lostStolenReplacedFlag: loose,
          /** True: the customer has the card itself, and not just its number. */
          plasticActivatedFlag: loose,
          /** "NEWLY_ONBOARDED_CARD": it takes the place of no other. */
          cardIssueReason: text,
          /** Of a card that somebody else has let the customer use: his profile doesn't have it. */
          cardId: id,
          productName: text,
          subCardType: word('CREDIT', 'DEBIT'),
          cardHolderType: word('PRIMARY', 'SUPPLEMENTARY', 'COMPANION'),
          IbanAccountNo: text,
          /** The currencies between which the customer can switch. */
          dualCurrencyList: [text],
          /** He looks at the card in its second one. */
          alternateCurrencyDisplayed: loose,
          /** One for each currency, the card's own first. */
          sides: [
            {
              currencyCode: text,
              creditLimit: amount,
              /** What the customer owes; below zero when he has paid too much. */
              balance: amount,
              availableCredit: amount,
              cashLimit: amount,
              availableCash: amount,
            },
          ],
          /** All cards on its account, the holder's first; missing where there is only that one. */
          accountCards: [{ cloakId: id, cardNumber: text, cardMember: text }],
          /** What its holder turns on and off, as far as the market has it: "ON", "OFF" or "NOT_ALLOWED". */
          switches: { contactless: text, quickPass: text, overseas: text },
          /** The most that one payment takes while contactless is on. */
          contactlessUpperLimit: amount,
          /** When it can be used abroad. Without a last day, that has no end. */
          abroad: { deStartDate: text, deEndDate: text },
          /** Its limit is higher for a while: how much it is, and the last day. */
          raise: { currentCreditLimit: amount, tcliExpireDate: text },
        },
      ],
    },
  },

  /** Whether a card pays without contact. */
  'cards/contactless': turn,
  /** Whether a card pays by QuickPass. */
  'cards/quickPass': turn,
  /** Whether a card can be used abroad. */
  'cards/overseasUsage': turn,

  /** Takes a new card into use. */
  'cards/activate': act,
  /** The card pays nothing until the customer unlocks it. */
  'cards/lock': act,
  /** The card pays again. */
  'cards/unlock': act,
  /** Gives a card its PIN for cash machines. */
  'cards/createPin': act,

  /** The contract of a card, as a PDF in Base64. */
  'cards/creditAgreement': { body: { cardId: text }, reply: { pdfBinary: text } },

  /** For the desktop site, after the step-up "flashDigitalCard": the masked number of a card, then the whole one. */
  'cards/accountNumber': { body: { cloakedAccountNo: text }, reply: [{ value: text }] },

  /** Whether the customer may ask for a higher limit for good. */
  'cards/pcliEligibility': { reply: { eligibilityFlag: loose } },

  /** A yes, where it is the security code on the card. It comes encrypted, and names the key itself. */
  'cards/verifyCvv': { body: { cardId: text, cvv: text } },

  /** One page of what was paid with cards, the latest first. */
  'cards/transactions': {
    body: {
      cardIds: [text],
      /** Empty: the card's own. */
      currencyCode: maybe(text),
      /** What was paid, or what the bank has turned down in one of the two directions. */
      kind: maybe(word('POSTED', 'INCOMING', 'OUTGOING')),
      /** Of a page after the first. */
      startIndex: maybe(text),
      transactionReferenceId: maybe(text),
      /** Both days are included. */
      startDate: maybe(text),
      endDate: maybe(text),
      /** "A": with any card of the account, "P": with the holder's, "S": with an additional one, which `cardIds` names. */
      cardType: maybe(word('A', 'P', 'S')),
      leastAmount: maybe(amount),
      mostAmount: maybe(amount),
      /** What was spent, or what came in. */
      direction: maybe(word('DEBIT', 'CREDIT')),
    },
    reply: {
      transactions: [
        {
          transactionReferenceId: text,
          transactionDate: text,
          transactionDescription: text,
          /** Above zero what was spent, below what came in. */
          transactionAmount: amount,
          currencyCode: text,
          transactionStatus: word('PENDING', 'UNDER_REVIEW', 'POSTED', 'REJECTED'),
          rejectionReason: text,
          /** Only transactions of one category go into one plan. */
          transactionCategory: text,
          /** Who has paid, where several have a card. */
          cardMember: text,
          /** Of one that the central bank looks into. */
          centralBankTransactionReferenceId: text,
          /** There is a report of this payment. */
          hasDocument: loose,
          eligibleForEqualPaymentPlan,
          /** The plan by which it is paid. */
          chosenEPPPlan: { ...planCosts, monthlyInstallments: amount, totalRepaymentAmountRepay: amount },
          /** Of a purchase in another currency. Only the first counts. */
          conversion: [
            {
              transactionAmountInRefCurrency: amount,
              referenceCurrencyCode: text,
              conversionCurrencyCode: text,
              conversionRate: amount,
            },
          ],
          /** Points that stand for 1 of the currency. Missing: points can't pay it. */
          programConversionRate: amount,
          /** The least that points can pay of it. */
          minimumRedemptionAmount: amount,
          /** Points that pay all of a journey, which are fewer than for other purchases. */
          discountedTwpRequiredPoints: number,
        },
      ],
      /** Of the next page; missing or empty when this is the last. */
      nextStartIndex: text,
    },
  },

  /** Whether the customer can dispute a transaction. */
  'cards/disputeEligibility': {
    body: { cardId: text, transactionReferenceId: text },
    reply: {
      eligibilityFlag: loose,
      /** The customer has disputed it before. */
      duplicateDisputeFlag: loose,
    },
  },

  /** Cancels a transaction that the bank still looks into. */
  'cards/cancelTransaction': { body: { cardId: text, transactionReferenceId: text } },

  /** The bank's report of a payment, as a PDF in Base64. Without any data there is none. */
  'cards/transactionDocument': {
    body: { transactionDocument: word('PAYMENT_ORDER'), cloakedAcctNo: text, txnRefId: text },
    reply: { pdfFileName: text, pdfBinary: text },
  },

  /** The statements of cards: those of one month, "2026-11", or all that the bank has kept. */
  'cards/statements': {
    body: {
      statementSummaryRequest: [
        {
          cardId: text,
          /** Empty: from the latest. */
          nextStartIndex: text,
          /** The latest, as the bank has told it before, or null. */
          statementList: [anything],
          /** Empty: the card's own. */
          currencyCode: text,
        },
      ],
      period: maybe(text),
    },
    reply: {
      creditCardStatementSummary: [
        {
          cardId: id,
          /** The latest first. */
          creditCardStatement: [
            {
              statementDate: text,
              statementStartDate: text,
              paymentDueDate: text,
              currencyCode: text,
              /** What the customer owed when it closed. */
              statementBalance: amount,
              /** Paid and credited since, until the next one closed. */
              paymentAndCreditReceived: amount,
              /** What is left to pay of it. */
              outstandingBalance: amount,
              minimumDueAmount: amount,
              /** The account from which the bank collects it, where that is agreed on. */
              directDebitFrom: text,
              isOverdue: loose,
              currentMonthEarnedRewardPoint: number,
              currentMonthEarnedRewardPointUnit: word(
                'MILES',
                'M',
                'POINTS',
                'P',
                'SMRT_DOLLARS',
                'S',
                'CASH',
                'C',
              ),
              /** Only the first counts. */
              eligibleForEqualPaymentPlans: [
                { eligibleForEqualPaymentPlan, minimumAmount: amount, maximumAmount: amount },
              ],
            },
          ],
        },
      ],
    },
  },
} as const satisfies ServiceRows;
