/*
 * Shows what issuers ask the holders of shares and bonds, and records the replies. Two kinds of
 * pages use it: legacy forms, which see the shares of one account and market and name an option by
 * its id, and newer pages, which see all investment accounts and name a choice by its place in a
 * list. Both ways end in replyTo, so they share one reply for each action. The numbering of
 * choices must come out the same when they are shown, when a reply is read back and when a new one
 * arrives.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, FormCall, ServiceCall } from '#stand-ins/bank/answer';
import { type Bond, bonds } from '#stand-ins/bank/books/bonds';
import {
  actionOf,
  type ActionOption,
  actionsIn,
  type CorporateAction,
  isBond,
  replyTo,
} from '#stand-ins/bank/books/corporate-actions';
import { placeOf } from '#stand-ins/bank/books/stocks';
import { pdfOf } from '#stand-ins/bank/pdf';
import { Refusal } from '#stand-ins/bank/refusal';

// On legacy pages, which show one account and market at a time, and shares only

const eventsFor = ({ customer: { books }, fields }: FormCall) =>
  actionsIn(books, books.account(fields['accountUuid']))
    .filter(({ security }) => !isBond(security) && security.market === fields['marketId'])
    .map(({ number, type, about, replyBy, security, available, options, reply }) => ({
      eventId: number,
      eventType: type,
      about,
      replyBy,
      stockName: security.name,
      availableQuantity: available.toFixed(),
      optionList: options.map(({ id, name, isPartial, currencies = [] }) => ({
        optionId: id,
        optionName: name,
        hasQuantity: isPartial === true,
        currencyList: currencies,
      })),
      reply: reply && {
        optionId: reply.option.id,
        quantity: reply.quantity?.toFixed(),
        optionCurrency: reply.currency,
      },
    }));

/**
 * The legacy form sends the option and its currency as they are, so no place has to be translated.
 * The fields go to replyTo as text, and the checks are left to it.
 */
function reply({ customer: { books }, fields }: FormCall) {
  const { eventId, optionId, quantity, optionCurrency: currency } = fields;
  replyTo(actionOf(books, eventId), { optionId, quantity, currency });
  return {};
}

// On pages

/** An option that can be paid in several currencies is one for each. */
const choicesOf = ({ options }: CorporateAction) =>
  options.flatMap((option): readonly { readonly option: ActionOption; readonly currency?: string }[] =>
    option.currencies ? option.currencies.map((currency) => ({ option, currency })) : [{ option }],
  );

/**
 * The place of the reply among the choices, counted from 1. If option A pays in USD or HKD and
 * option B has no currencies, the choices are A in USD, A in HKD and B: a reply of A in HKD gives
 * 2, and one of B gives 3, since both currencies are undefined there. No match gives 0.
 */
const chosenIn = (action: CorporateAction): number =>
  1 +
  choicesOf(action).findIndex(
    ({ option, currency }) => option.id === action.reply?.option.id && currency === action.reply.currency,
  );

/**
 * Without a reply this is undefined, and spreading it into an answer adds no field at all. That is
 * how the pages tell an open action from an answered one.
 */
const saidIn = (action: CorporateAction) => action.reply && { responseSequenceNumber: chosenIn(action) };

/**
 * One line of the list. The entitlementNumber is what the page sends back to see the details or to
 * reply.
 */
const entryOf = (action: CorporateAction) => ({
  ...saidIn(action),
  entitlementNumber: action.number,
  isinCode: isBond(action.security) ? action.security.isin : undefined,
  encryptedAccountNumber: action.account.id,
  securityType: isBond(action.security) ? ('Bonds' as const) : ('Equities' as const),
  actionType: action.type,
  oldSecurityName: action.security.name,
  responseDate: action.replyBy,
});

/**
 * Also makes the keys under which the documents are served below, so the link in the details and
 * the address of the PDF can't drift apart.
 */
const paperOf = ({ code }: Pick<Bond, 'code'>) => ({
  documentName: 'Offer document',
  documentUrl: `/bond-documents/${code}-offer.pdf`,
});

/**
 * The details of one action. Bonds and shares fill different fields: a bond without an end date is
 * marked as perpetual, a share names its market instead.
 */
function detailsOf(action: CorporateAction): Answer<'corporateActions/viewEntitlement'> {
  const { security, about, held, available, lot, hasPaper, reply: said } = action;
  return {
    ...saidIn(action),
    description: about,
    oldSecurityName: security.name,
    oldSecurityCurrencyCode: security.currency,
    ...(isBond(security)
      ? {
          securitySubtype: security.coupon,
          couponRate: String(security.rate),
          maturityDate: security.maturesOn,
          perpetualFlag: !security.maturesOn,
        }
      : { marketName: placeOf(security.market).name }),
    currentHoldings: held.toFixed(),
    nominalAmount: available.toFixed(),
    lotSize: lot.toFixed(),
    options: choicesOf(action).map(({ option, currency }, place) => ({
      optionSequenceNumber: place + 1,
      optionDescription: option.name,
      optionPartialIndicator: option.isPartial ? 'Y' : 'N',
      optionCurrencyCode: currency,
    })),
    doc: hasPaper && [paperOf(security)],
    responseQuantity: said?.quantity?.toFixed(),
    remarks: said?.remarks,
  };
}

/**
 * A reply must carry the flag for the terms even when it is false. The quantity and the remarks
 * may be missing, and remarks end at 140 characters.
 */
const sent = v.object({
  entitlementNumber: v.string(),
  optionSequenceNumber: v.number(),
  quantity: v.optional(v.string()),
  remarks: v.optional(v.pipe(v.string(), v.maxLength(140))),
  termsAndConditionAgreementFlag: v.boolean(),
});

function replyOnPage({ customer: { books }, body }: ServiceCall) {
  // What remains in terms is the agreement flag alone.
  const { entitlementNumber, optionSequenceNumber, quantity, remarks, ...terms } = v.parse(sent, body);
  // Comes before the action is looked up, so nothing is recorded without agreement.
  if (!terms.termsAndConditionAgreementFlag)
    throw new Refusal('NOT_AGREED', 'Please agree to the terms first.');
  const action = actionOf(books, entitlementNumber);
  // Turns the place shown, which begins at 1, back into an index. A place outside the list, such
  // as 0, finds nothing, and replyTo is then called without an option or a currency.
  const choice = choicesOf(action)[optionSequenceNumber - 1];
  replyTo(action, { optionId: choice?.option.id, currency: choice?.currency, quantity, remarks });
  return {};
}

/** Companies ask the holders of their shares and bonds, and keep what these reply. */
export const corporateActions: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Corporate actions',
      key: 'EBRK_CorporateActions',
      isLegacy: true,
      shows: 'Corporate Actions',
    },
    {
      group: 'Wealth',
      label: 'Replies to issuers',
      key: 'LUMORA_CORPORATEACTION',
      shows: 'Select corporate action',
    },
  ],
  rules: { featureRules: { isBondCorporateActionEnhancementEnabled: true } },
  forms: {
    'ebrkCorporateActions/ktro_ebrk_corporateactions': {
      // The account and the market come from the fields of the form, so the page asks again
      // whenever one of them changes.
      getEvents: (call) => ({ corporateEventList: eventsFor(call) }),
    },
    'ebrkCorporateActions/ktro_common_noForm': { replyEvent: reply },
  },
  pages: { ebrkCorporateActions: { action: 'EBRK/corporateActions/flow.action' } },
  services: {
    'corporateActions/entitlements': ({ customer: { books } }) => ({
      entitlements: books
        .accounts('investment')
        .flatMap((account) => actionsIn(books, account))
        .map(entryOf),
    }),
    'corporateActions/viewEntitlement': ({ customer: { books }, body }) =>
      detailsOf(actionOf(books, body.entitlementNumber)),
    'corporateActions/replyEntitlement': replyOnPage,
  },
  documents: Object.fromEntries(
    bonds.map((bond) => [
      paperOf(bond).documentUrl,
      () =>
        pdfOf(`${bond.name}: offer to pay the bond back`, [
          `ISIN ${bond.isin}, issued by ${bond.issuer}`,
          `The issuer pays 101 for 100 of the bond, and the interest that its holder has earned.`,
          'Who does not reply keeps the bond.',
        ]),
    ]),
  ),
};
