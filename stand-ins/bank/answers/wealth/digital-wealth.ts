import type { Answers } from '#stand-ins/bank/answer';

/** Customers join digital wealth in the phone's own pages. */
export const digitalWealth: Answers = {
  rules: {
    featureRules: { isBrimlowEnable: true },
    texts: {
      krqintro: { Onboarding_110: { Txt_Card: 'It has no yearly fee.' } },
    },
  },
  markets: { SG: { featureRules: { isIntroEnabled: true } } },
  ways: [
    { group: 'Wealth', label: 'Join digital wealth', key: 'KRQONBOARDING', shows: 'Digital wealth' },
    { group: 'Wealth', label: 'Begin to invest', key: 'INVESTMENTSELECTOR', shows: 'Begin to invest' },
  ],
};
