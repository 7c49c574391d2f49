import type { Answers } from '#stand-ins/bank/answer';

/** How each market lists the statements of cards. What they hold is among the answers for cards and statements. */
export const cardStatements: Answers = {
  ways: [
    { group: 'Cards', label: 'Card statements', key: 'LUMORA_CARDSTATEMENTS', shows: 'Card statements' },
    {
      group: 'Borrowing',
      label: 'A statement in instalments',
      key: 'STATEMENTEPP',
      shows: 'Pay your statement in instalments',
    },
  ],
  markets: {
    RU: { functionsEligible: { statement: { enableEStatementEmea: true } } },
    HK: {
      functionsEligible: {
        statement: { lvqStatementErrNPSEnabled: true },
        isappRatingEnabledModule: { STATEMENTS: true },
      },
    },
  },
};
