import type { RecurringMerchant } from '#business/cards/trans-service';
import type { Decimal } from '#base/money';
import type { Answers, Call } from '#stand-ins/bank/answer';
import type { Account } from '#stand-ins/bank/books/records';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const merchant = (merchantName: string, amount: string): RecurringMerchant => ({
  merchantName,
  pwpEnrolledAmount: amount as Decimal,
});

/** Where the points of a card pay by themselves. */
const enrolments = remember((_: Account) => [
  merchant('Corner Grocer', '500.00'),
  merchant('Juniper Coffee', '100.00'),
]);

const merchantsOf = ({ customer }: Call, cardId: unknown) => {
  const card = customer.books.account(cardId);
  if (card.kind !== 'card' || card.points === 0) throw new Refusal('NO_POINTS', 'This card earns no points.');
  return enrolments(card);
};

/** Points that pay at some shops without being asked each time. */
export const recurringPoints: Answers = {
  services: {
    'rewardsRedeem/recurringPWPMerchantList': (call) => ({ merchantDetails: merchantsOf(call, call.uri[0]) }),
    'rewardsRedeem/recurringPWPDeenrollment': (call) => {
      const merchants = merchantsOf(call, call.body['cardId']);
      const place = merchants.findIndex(({ merchantName }) => merchantName === call.body['merchantName']);
      if (place < 0) throw new Refusal('NOT_ENROLLED', 'Points do not pay at this shop.');
      merchants.splice(place, 1);
      return {};
    },
  },
};
