import Big from 'big.js';
import * as v from 'valibot';
import type { Answer, EntryOf } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded, sum } from '#stand-ins/bank/books/amounts';
import { logoOf } from '#stand-ins/bank/books/card-print';
import {
  type AnyCard,
  block,
  cardWith,
  hasPlastic,
  isCredit,
  isSupplementary,
  replace,
} from '#stand-ins/bank/books/card-replacement';
import { addressView, letterboxOf } from '#stand-ins/bank/books/contact-details';
import { replaceCard } from '#stand-ins/bank/books/pay-later';
import { supplementaryCards } from '#stand-ins/bank/books/supplementary-cards';
import { countryOf } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { cardCodes, describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const cardIds = v.pipe(v.array(v.string()), v.nonEmpty(), v.maxLength(5));
const request = v.variant('replacementIndicator', [
  v.object({ replacementIndicator: v.literal('BLOCK'), cardIds }),
  v.object({ replacementIndicator: v.literal('REPLACE'), controlFlowId: v.string() }),
  v.object({ replacementIndicator: v.literal('BLOCK_AND_TRANSFER'), cardId: v.string() }),
]);

type CardListing = Answer<'manageCard/cardListing'>;
type CardDetails = EntryOf<CardListing['cardDetails']>;
type CardResults = Pick<Answer<'manageCard/reportLostReplace'>, 'results'>;
type Delivery = Answer<'manageCard/replacementAddressFee'>;

interface Replacement {
  readonly id: string;
  readonly fee: Big;
}
const replacements = orders<readonly Replacement[]>();

function describe(card: AnyCard): CardDetails {
  const account = isSupplementary(card) ? card.account : card;
  const isNew = isCredit(card) ? !card.replaces : !isSupplementary(card);
  return {
    cardId: card.id,
    cardName: isCredit(account) ? account.name : describeDebitCard(account).accountName,
    cardNumber: masked(card),
    cardImageName: `100_${isCredit(account) ? logoOf(account) : '201'}`,
    subCardType: isSupplementary(card) ? 'SUPPLEMENTARY' : isCredit(card) ? 'CREDIT' : 'DEBIT',
    ...(isSupplementary(card) && {
      cardMember: card.cardMember,
      ...(card.limit && {
        spendingLimit: {
          amount: decimalText(card.limit, card.account.currency),
          currencyCode: card.account.currency,
        },
      }),
    }),
    cardStatus: cardCodes[card.status],
    localCardActivationIndicator: card.status === 'inactive' ? 'INACTIVE' : 'ACTIVE',
    ...(card.status === 'inactive' && isNew && { cardIssueReason: 'NEWLY_ONBOARDED_CARD' }),
    plasticActivatedFlag: hasPlastic(card),
    ...(card.status === 'blocked' && { lostStolenReplacedFlag: false }),
    cardFunctionsAllowed: [{ cardFunction: 'REPORT_LOST_STOLEN' }],
  };
}

function list(call: ServiceCall): CardListing {
  const { books } = call.customer;
  const others = call.body['withSupplementary'] === true ? supplementaryCards(books) : [];
  const migrates = countryOf(call.market) === 'HK' ? 'Y' : 'N';
  return {
    cardMigrationEligibilityIndicator: migrates,
    migrationIndicator: migrates,
    cardDetails: [...books.debitCards, ...books.accounts('card'), ...others].map(describe),
  };
}

/** A card that can't be helped does not keep the others from it. */
const forEach = <One extends { readonly id: string }>(
  cards: readonly One[],
  help: (card: One) => AnyCard,
): CardResults => ({
  results: cards.map((card) => {
    try {
      return { cardId: card.id, resultCode: 'SUCCESS', newCard: { displayCardNumber: masked(help(card)) } };
    } catch (error) {
      if (error instanceof Refusal) return { cardId: card.id, resultCode: error.code };
      throw error;
    }
  }),
});

/** A card that wears out is replaced for nothing. */
const feeFor = ({ market }: ServiceCall, card: AnyCard): Big =>
  rounded(new Big(card.status === 'blocked' ? 500 : 0).times(market.priceLevel), market.currency);

function deliver(call: ServiceCall): Delivery {
  const { customer, market, body } = call;
  const { books } = customer;
  const cards = v.parse(cardIds, body['cardIds']).map((id) => cardWith(books, id));
  const money = (amount: Big) => decimalText(amount, market.currency);
  const ordered = cards.map((card) => ({ id: card.id, fee: feeFor(call, card) }));
  const { address, isAbroad } = letterboxOf(customer, market);
  return {
    controlFlowId: replacements.review(call, ordered),
    currencyCode: market.currency,
    totalDeliveryCost: money(sum(ordered.map(({ fee }) => fee))),
    deliveryPeriod: isAbroad ? '15 working days' : '5 working days',
    cards: ordered.map(({ id, fee }) => ({
      cardId: id,
      fee: money(fee),
      address: addressView(address),
      overseas: isAbroad,
    })),
  };
}

/** Lost, stolen and damaged cards, and those that take their place. */
export const lostAndReplace: Answers = {
  rules: {
    functionsEligible: { enableReportReplaceFlow: true },
    texts: {
      postlogin: {
        ReportLost_400: {
          Lbl_ReportLostTermsnConditions:
            "You can't undo this. A card that turns up again stays blocked. For payments that you haven't made yourself, you owe nothing from now on.",
          Txt_ReportLostOctopusNotificationDesc2:
            'Its Octopus function ends within six hours. What is stored on it is paid into your card account.',
        },
        ReplaceCard_400: {
          Txt_ReplaceCardUnableToDeliverDesc1:
            "Within the country, cards come by post in 5 working days. We can't deliver to post office boxes.",
        },
      },
    },
  },
  markets: {
    HK: {
      featureRules: {
        commonRule_enableOctopusCardReportLost: true,
        commonRule_enableReportLostVisaMigration: true,
      },
      globalConfig: { logosToRestrictBlockFunct: ['988'] },
    },
    SG: {
      featureRules: { enableReportLostLvq: true },
      texts: { reportlost: { 'Reportlostcard-102': { btnCancel: 'Cancel' } } },
    },
    UK: { featureRules: { commonRule_enableReportLostCardExpiryVisaToMC: true } },
  },
  ways: [
    {
      group: 'Cards',
      label: 'Report a lost or stolen card',
      key: 'REPORTLOST',
      shows: 'Which cards are missing?',
    },
    {
      group: 'Cards',
      label: 'Replace a card',
      key: 'REPLACECARD',
      shows: 'Which cards do you want to replace?',
    },
  ],
  documents: {
    '/public/report-lost-terms.pdf': () =>
      pdfOf('Lost Octopus cards', [
        'We block the credit card and its Octopus function within six hours of your report.',
        'Until then, money that is stored on the card can still be spent.',
        'What is left on it is paid into your card account within 12 working days.',
      ]),
  },
  services: {
    'manageCard/cardListing': list,
    // In Hong Kong all credit cards move to another network, elsewhere this one alone.
    'manageCard/visaMigration': ({ customer: { books }, market }) =>
      books.accounts('card').map((card) => ({
        primaryCardNumber: masked(card),
        migrationIndicator:
          countryOf(market) === 'HK' || card.name === 'Cashback Card' ? 'ELIGIBLE' : 'NOT_ELIGIBLE',
      })),
    'manageCard/replacementAddressFee': protect('authentication/ReplaceCard400', deliver),
    'manageCard/reportLostReplace': (call) => {
      const { books } = call.customer;
      const asked = v.parse(request, call.body);
      switch (asked.replacementIndicator) {
        case 'BLOCK':
          return forEach(
            asked.cardIds.map((id) => ({ id })),
            ({ id }) => block(cardWith(books, id)),
          );
        case 'REPLACE':
          return replacements.confirm(call, (ordered) =>
            forEach(ordered, ({ id, fee }) => replace(books, cardWith(books, id), fee, call.market.currency)),
          );
        case 'BLOCK_AND_TRANSFER': {
          const account = books.account(asked.cardId);
          replaceCard(account);
          return { newCard: { displayCardNumber: masked(account) } };
        }
      }
    },
  },
};
