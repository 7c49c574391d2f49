import type { Answers } from '#stand-ins/bank/answer';

/** Customers keep money that they don't need at once in the money market. */
export const moneyMarket: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Money market funds',
      key: 'COFFREL',
      shows: 'Money market funds',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Put your cash to work',
      key: 'LUMORA_MONEYMARKET',
      shows: 'Put your cash to work',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Sell money market funds',
      key: 'CoffrelSELL',
      shows: 'Sell money market funds',
      customer: 'demo-wealth',
    },
  ],
};
