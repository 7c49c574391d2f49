/*
 * Supplies the share-browsing part of the bank's answers: texts with offers, settings for each
 * market, two entries under Wealth, and public pages. The markets are built by mapping over
 * `allMarkets`, so a market added there gets its settings here without further work.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { publicPage } from '#stand-ins/bank/http';
import { allMarkets } from '#stand-ins/bank/markets';

/**
 * Both payloads repeat paths that are keys of `documents` below. Change a path in both places, or
 * the offer leads to a page that is not defined here.
 */
const offers = {
  InfoCenter_Promotions_CurrentLink: [
    {
      title: 'Bring your shares from another bank',
      imageIcon: 'c-offer',
      payload: '/public/shares/transfer',
    },
  ],
  InfoCenter_Promotions_OtherLink: [
    { title: 'Evenings with our researchers', imageIcon: 'c-external', payload: '/public/shares/evenings' },
  ],
};

/** Investors look around on the markets, and among the shares that they hold. */
export const stockBrowse: Answers = {
  rules: {
    texts: { stockservice: { InfoCenter: offers } },
  },
  markets: Object.fromEntries(
    allMarkets.map(({ name, currency }) => {
      // Those of the exchanges, and his own.
      const supportedAlternateCurrency = [...new Set([currency, 'HKD', 'USD', 'SGD', 'CNY'])];
      // The set drops repeats and keeps the order of insertion, so the market's own currency comes
      // first: 'SGD' gives SGD, HKD, USD, CNY. The menu flag is true for 'AE' alone.
      return [
        name,
        {
          featureRules: { isStockServiceTRMenuShowInMenuPage: name === 'AE' },
          lumora: { functionsEligible: { eBrokerageLumoraRule: { supportedAlternateCurrency } } },
        },
      ];
    }),
  ),
  ways: [
    {
      group: 'Wealth',
      label: 'Browse shares',
      key: 'LVQ_STOCKSERVICES_BROWSE',
      shows: 'Browse shares',
    },
    {
      group: 'Wealth',
      label: 'Your shares',
      key: 'LVQ_STOCKSERVICES_STOCKHOLDINGS',
      shows: 'Your shares',
    },
  ],
  documents: {
    '/public/shares/transfer': publicPage(
      'Bring your shares from another bank',
      'We pay what the other bank takes for it.',
    ),
    '/public/shares/evenings': publicPage(
      'Evenings with our researchers',
      'Once a month they say what they expect of the markets.',
    ),
    '/public/shares/videos/first-order': publicPage(
      'Place your first order',
      'Three minutes, from the search to the result.',
    ),
    '/public/shares/videos/quote': publicPage('Read a quote', 'Two minutes on prices, lots and volumes.'),
  },
};
