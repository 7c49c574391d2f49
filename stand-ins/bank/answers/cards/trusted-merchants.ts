import { holdsWords } from '#base/text';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { shopsPaidBy } from '#stand-ins/bank/card-shops';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** The customer has paid there so often with the card. */
const often = 3;

/** Shops that the customer no longer trusts with a card. */
const removedFrom = remember((_: object) => new Set<string>());

function merchantsOf(call: ServiceCall): readonly string[] {
  const card = call.customer.books.card(call.body['cardId']);
  return shopsPaidBy(card, often, call).filter((shop) => !removedFrom(card).has(shop));
}

/** Shops in which a card pays without a further question. */
export const trustedMerchants: Answers = {
  services: {
    'viewAndDeleteTrustedMerchant/viewMerchantList': (call) => {
      const { merchantName = '' } = call.body;
      const found = merchantsOf(call).filter((name) => holdsWords(name, String(merchantName)));
      // Where there is none, one without a name stands for that.
      const merchantDetails = found.length > 0 ? found.map((name) => ({ merchantName: name })) : [{}];
      return { cardDetails: [{ cardId: call.body['cardId'], merchantDetails }] };
    },
    'viewAndDeleteTrustedMerchant/deleteMerchant': (call) => {
      const name = merchantsOf(call).find((one) => one === call.body['merchantName']);
      if (!name) throw new Refusal('NOT_TRUSTED', 'This shop is not among those that you trust.');
      removedFrom(call.customer.books.card(call.body['cardId'])).add(name);
      return {};
    },
  },
};
