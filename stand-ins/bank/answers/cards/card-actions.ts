import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Status } from '#stand-ins/bank/books/records';
import { creditCardIn } from '#stand-ins/bank/credit-card';
import { checkNewPin } from '#stand-ins/bank/credentials';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { openSecret } from '#stand-ins/bank/secrets';

const change = (from: Status, to: Status) => (call: ServiceCall) => {
  const card = creditCardIn(call);
  if (card.status !== from)
    throw new Refusal('WRONG_STATUS', 'Your card is in another state by now. Please have a look at it.');
  card.status = to;
  return {};
};

/** What customers do with their credit cards in one step. */
export const cardActions: Answers = {
  services: {
    'cards/activate': protect('authentication/CardActivation100', change('inactive', 'active')),
    'cards/lock': protect('authentication/LockCard100', change('active', 'locked')),
    'cards/unlock': protect('authentication/UnlockCard100', change('locked', 'active')),
    'cards/createPin': protect('authentication/CreatePin200', (call) => {
      const card = creditCardIn(call);
      if (card.status !== 'active')
        throw new Refusal('NOT_ACTIVE', 'Only a card that is in use can get a PIN.');
      const pin = openSecret(String(call.body['pin']));
      checkNewPin(pin, pin);
      card.pin = pin;
      return {};
    }),
  },
};
