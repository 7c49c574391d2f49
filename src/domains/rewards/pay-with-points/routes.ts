/** What the customer does at each address. */
export const payWithPoints = {
  choosePurchases: 'pay-with-points/pay-with-points-200',
  recurring: 'pay-with-points/pay-with-points-300',
  result: 'pay-with-points/pay-with-points-700',
} as const;

/** Without a card, the first two take the one that the customer has chosen last. */
export const withCard = (route: string, cardId: string): string =>
  `${route}?cardId=${encodeURIComponent(cardId)}`;
