import { flag, id, loose, maybe, text } from '../fields';
import { pendingDocuments } from '../records/investor';
import type { ServiceRows } from '../rows';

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
export const ebrokerageAcctOpening = {
  /** Whether the customer may open an account for shares, or trade on a further market. */
  'ebrokerageAcctOpening/stockAcctEligibility': {
    query: { isForFATCAValidation: flag, eligibilityCheckRequiredFlag: maybe(flag) },
    reply: { eligibleFlag: loose },
    refuses: ['HARD_BLOCK'],
  },

  /** For whom the customer can open an account, alone or with others, or add markets to theirs. */
  'ebrokerageAcctOpening/relationshipList': {
    reply: {
      relationshipList: [
        {
          relationshipId: id,
          relationshipName: text,
          /** Missing where they have no securities account yet. */
          accountId: text,
          /** Where they can still begin to trade. */
          stockMarketList: [{ stockMarket: id, currencyCode: text }],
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
} as const satisfies ServiceRows;
