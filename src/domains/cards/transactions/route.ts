/**
 * All transactions of the current card. The query can name a card (`cardId`), a transaction to open
 * (`transactionId`), the days of a statement (`startDate`, `endDate`), or `view=rejected`.
 */
export const transactionsRoute = 'postlogin/transactions';
