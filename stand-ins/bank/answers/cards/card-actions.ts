/*
 * Carries out the one-step actions on a credit card: activate, lock, unlock and create a PIN. Each
 * handler is wrapped in protect under its own rule name, and then checks the state of the card
 * before it changes anything.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { logoOf, logosWithoutPin } from '#stand-ins/bank/books/card-print';
import { isNew, takeIntoUse } from '#stand-ins/bank/books/card-replacement';
import { cardInUse, creditCardIn, hasChanged, statusChange } from '#stand-ins/bank/cards';
import { checkNewPin } from '#stand-ins/bank/credentials';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { openSecret } from '#stand-ins/bank/secrets';

/**
 * Called with the status that a card must have and the one that it gets, so lock and unlock are
 * the same change in opposite directions.
 */
const change = statusChange(creditCardIn);

/** What customers do with their credit cards in one step. */
export const cardActions: Answers = {
  rules: { featureRules: { logosWithoutAtmPin: logosWithoutPin, commonRule_isFlashEnabled: true } },
  services: {
    'cards/activate': protect('authentication/CardActivation100', (call) => {
      const card = creditCardIn(call);
      // A card that is no longer new is refused before takeIntoUse can touch it.
      if (!isNew(card)) throw hasChanged();
      takeIntoUse(card);
      return {};
    }),
    'cards/lock': protect('authentication/LockCard100', change('active', 'locked')),
    'cards/unlock': protect('authentication/UnlockCard100', change('locked', 'active')),
    'cards/createPin': protect('authentication/CreatePin200', (call) => {
      const card = cardInUse(call);
      if (logosWithoutPin.includes(logoOf(card))) throw new Refusal('NO_PIN', 'This card needs no PIN.');
      const pin = openSecret(String(call.body['pin']));
      // The PIN arrives once, so it also stands in for its own repetition.
      checkNewPin(pin, pin);
      card.pin = pin;
      return {};
    }),
  },
};
