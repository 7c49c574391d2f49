import type { Answers } from '#stand-ins/bank/answer';
import { pdfOf } from '#stand-ins/bank/pdf';

/** What all who buy funds may read. */
const papers = {
  selection: [
    'How we select funds',
    'We offer funds of several houses, and compare their costs and returns.',
  ],
  costs: ['What investing costs', 'You pay a fee when you buy. Each fund also has running costs.'],
  notes: ['Important notes on funds', 'What a fund is worth can fall as well as rise.'],
  terms: [
    'Terms for fund orders',
    'Orders that reach us before the cut-off time are carried out on the same day.',
  ],
} as const;

/** Customers search funds. What they find stands with the funds. */
export const fundSearchWays: Answers = {
  markets: { HK: { featureRules: { isMFTalvaneSupported: true } } },
  ways: [
    { group: 'Wealth', label: 'Search for funds', key: 'MUTUALFUNDSEARCH', shows: 'Before you start' },
    {
      group: 'Wealth',
      label: 'Fund explorer',
      key: 'KRQMUTUALFUNDSEARCH',
      shows: 'Fund explorer',
      customer: 'demo-wealth',
    },
  ],
  documents: Object.fromEntries(
    Object.entries(papers).map(([name, [title, text]]) => [
      `/public/funds/${name}.pdf`,
      () => pdfOf(title, [text]),
    ]),
  ),
};
