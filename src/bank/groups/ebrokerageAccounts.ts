import { flag, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What the bank still needs of who has opened an account: the US tax form, his tax residence, his proof of identity. */
const pendingDocuments = [word('W8BEN', 'CRS', 'PASSPORT')];

/** What pays for shares, by market. */
const settlementAccounts = [
  {
    stockMarket: text,
    settlementAccountId: text,
    settlementAccountProductCode: text,
    settlementAccountCurrencyCode: text,
  },
];

/** The accounts that hold shares: how customers open one, and what is due before and afterwards. */
export const ebrokerageAccounts = {
  /** Which accounts can pay for shares in each currency. Without any, no account can be opened. */
  'ebrokerage/getSecuBrokerageCurrencyCheckList': {
    reply: {
      currencyCodeList: [
        {
          currencyCode: text,
          eligibleProductDetails: [
            {
              /** The lower, the sooner it is used. */
              productPriorityCode: number,
              /** Missing for products that can't settle. */
              eligibleSettlementAccounts: [
                {
                  accountId: text,
                  /** Masked. */
                  displayAccountNumber: text,
                  accountProductCode: text,
                  accountCurrencyCode: text,
                },
              ],
            },
          ],
        },
      ],
    },
  },

  /** What the customer has applied for, until nothing is missing any more. No data: there is nothing of the kind. */
  'ebrokerage/getLiabilityPendingList': {
    reply: {
      applicationDetails: [
        {
          /** "AWAITING_DOC": the account is open, and waits for the tax form. "BOOKED": it waits for nothing. */
          applicationStage: word(
            'AWAITING_DOC',
            'BOOKED',
            'IN_PROGRESS',
            'LEGAL_CHECK_PENDING',
            'LEGAL_CHECK_FAILED',
          ),
          pendingDocuments,
        },
      ],
    },
  },

  /** Whether the customer may open an account for shares, or trade on a further market. */
  'ebrokerageAcctOpening/stockAcctEligibility': {
    query: { isForFATCAValidation: flag, eligibilityCheckRequiredFlag: maybe(flag) },
    reply: { eligibleFlag: loose },
    refuses: ['HARD_BLOCK', 'LOOKED_AT', 'NO_SETTLEMENT_ACCOUNT'],
  },

  /** For whom the customer can open an account, alone or with others, or add markets to theirs. */
  'ebrokerageAcctOpening/relationshipList': {
    reply: {
      relationshipList: [
        {
          relationshipId: text,
          relationshipName: text,
          /** Missing where they have no securities account yet. */
          accountId: text,
          /** Where they can still begin to trade. */
          stockMarketList: [{ stockMarket: text, currencyCode: text }],
        },
      ],
    },
    /** He may not trade in shares at all, as he is too young. */
    refuses: ['HARD_BLOCK'],
  },

  /** Until when the customer's proof of identity holds. No day: he has none that does. */
  'ebrokerageAcctOpening/getExpiryDateValidation': { reply: { expiryDate: text } },

  /** Opens the account, or has people look at the application first. */
  'ebrokerageAcctOpening/createBrokerageAccount': {
    body: {
      relationshipId: text,
      settlementAccounts,
      /** Of whoever works for a company that deals in securities. */
      employerName: maybe(text),
      /** Where the bank asks them in place of a review of his experience. */
      answers: maybe({
        invest_obj: text,
        invest_exp: text,
        product: [text],
        /** Of who knows some product. */
        knowledge: maybe(text),
        annual_income: text,
      }),
    },
    reply: {
      applicationId: text,
      /** "BOOKED": the account is open. */
      applicationStatus: text,
      pendingDocuments,
    },
  },

  /** An account can trade on further markets from now on. */
  'ebrokerageAcctOpening/addMarkets': {
    body: { accountId: text, settlementAccounts },
    reply: { pendingDocuments },
  },

  /** What the customer has learnt, worked in and traded: only what is true of him. */
  'servicing/submitCustomerAccountReview': {
    body: {
      financeQualification: maybe([text]),
      education: maybe({ highestEducationQualification: text, majorHighestEducationQualification: text }),
      tradingExperience: maybe(word('YES', 'NO')),
      workExperience: maybe({ work: text, employer: text }),
      onlineEducation: maybe({ assessmentDate: text, score: number }),
    },
    reply: { referenceNumber: text },
  },

  /** The application where the bank takes it on paper: the filled-in form, and what proves it. */
  'servicing/submitBrokerageForm': {
    body: { relationshipId: text, stockMarket: text, docIds: [text] },
    reply: { referenceNumber: text },
  },
} as const satisfies ServiceRows;
