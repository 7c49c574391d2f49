import type { Answers } from '#stand-ins/bank/answer';

/** What customers have invested, account by account. */
export const investments: Answers = {
  rules: {
    lumora: {
      investmentProducts: {
        config: [{ productType: 'INVESTMENT', statement: { titleContentId: 'Btn_Statements' } }],
      },
    },
  },
  ways: [
    {
      group: 'Wealth',
      label: 'Investments',
      key: 'LUMORA_INVESTMENTS',
      shows: 'Your investments',
      customer: 'demo-wealth',
    },
  ],
};
