import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What the customer has chosen of its options; none until he has replied. */
const chosen = { responseSequenceNumber: number };

/** What companies ask of those who hold their shares and bonds. */
export const corporateActions = {
  /** Of all accounts: what waits for a reply, and what has one. */
  'corporateActions/entitlements': {
    reply: {
      entitlements: [
        {
          ...chosen,
          entitlementNumber: id,
          /** Of a bond. */
          isinCode: text,
          /** Holds the security. */
          encryptedAccountNumber: text,
          securityType: word('Equities', 'Bonds'),
          /** "buyBack": the issuer would pay a bond back early. "consent": he wants its terms to change. */
          actionType: word('rights', 'dividend', 'buyBack', 'consent'),
          oldSecurityName: text,
          /** The last day for a reply. */
          responseDate: text,
        },
      ],
    },
  },

  /** One of these with its options, and with the customer's reply if he has given one. */
  'corporateActions/viewEntitlement': {
    /** "N": he has had no warning yet. */
    body: { entitlementNumber: text, warningIndicator: text },
    /** Amounts are the nominal of a bond, or a number of shares. */
    reply: {
      ...chosen,
      description: text,
      oldSecurityName: text,
      oldSecurityCurrencyCode: text,
      /** "ZERO_COUPON", or another kind of coupon. */
      securitySubtype: text,
      /** In percent a year. */
      couponRate: amount,
      maturityDate: text,
      /** The debt is never due. */
      perpetualFlag: flag,
      /** Of a share. */
      marketName: text,
      currentHoldings: amount,
      /** For so much he can reply, in steps of `lotSize`. */
      nominalAmount: amount,
      lotSize: amount,
      options: [
        {
          optionSequenceNumber: number,
          optionDescription: text,
          /** "Y": the customer says for how much of what he holds. */
          optionPartialIndicator: text,
          /** In which it is paid, where there are several. */
          optionCurrencyCode: text,
        },
      ],
      doc: [{ documentName: text, documentUrl: text }],
      /** Of his reply, where he has said for how much. */
      responseQuantity: amount,
      remarks: text,
    },
  },

  /** The customer's reply, in place of an earlier one. */
  'corporateActions/replyEntitlement': {
    body: {
      entitlementNumber: text,
      optionSequenceNumber: number,
      quantity: maybe(amount),
      remarks: maybe(text),
      termsAndConditionAgreementFlag: flag,
    },
  },
} as const satisfies ServiceRows;
