import type { Answers } from '#stand-ins/bank/answer';

/** Customers look up what they have ordered of shares: `stocks.ts` answers. */
export const placedStockOrders: Answers = {
  rules: { lumora: { functionsEligible: { eBrokerageLumoraRule: { disableDisclaimer: true } } } },
  markets: { HK: { lumora: { functionsEligible: { eBrokerageLumoraRule: { isEbrkNewDisclaimer: true } } } } },
  ways: [
    { group: 'Wealth', label: 'Share orders', key: 'TRADESTATUS', shows: 'Share orders' },
    { group: 'Wealth', label: 'Trade status', key: 'LUMORA_TRADESTATUS', shows: 'Trade status' },
  ],
};
