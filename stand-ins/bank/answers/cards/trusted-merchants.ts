import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { accountWithDetails, transactionsOf } from '#stand-ins/bank/ledger';

/** The customer has paid there so often with the card. */
const often = 4;

function merchantsOf({ customer: { books }, market }: ServiceCall, cardId: unknown): readonly string[] {
  const shops = transactionsOf(books, accountWithDetails(books, cardId), market)
    .filter(({ tranType }) => tranType === 'Purchases')
    .map(({ counterpart }) => counterpart);
  return [...new Set(shops)].filter((shop) => shops.filter((one) => one === shop).length >= often).sort();
}

/** Shops in which a card pays without a further question. */
export const trustedMerchants: Answers = {
  services: {
    'viewAndDeleteTrustedMerchant/viewMerchantList': (call) => {
      const { cardId, merchantName = '' } = call.body;
      const part = String(merchantName).toLowerCase();
      const found = merchantsOf(call, cardId).filter((name) => name.toLowerCase().includes(part));
      // Where there is none, one without a name stands for that.
      const merchantDetails = found.length > 0 ? found.map((name) => ({ merchantName: name })) : [{}];
      return { cardDetails: [{ cardId, merchantDetails }] };
    },
  },
};
