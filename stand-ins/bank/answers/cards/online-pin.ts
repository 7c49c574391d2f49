import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { checkNewPin } from '#stand-ins/bank/credentials';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { openEnvelope } from '#stand-ins/bank/secrets';
import { remember } from '#stand-ins/bank/sessions';

const online = remember((_: Customer): { pin?: string } => ({}));

/** The PIN with which a customer pays online by debit card. */
export const onlinePin: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'PIN for online payments',
      key: 'LUMORA_ONLINEPIN',
      shows: 'PIN for online payments',
    },
  ],
  services: {
    'eCommercePinSetUp/CreateIssuedDeviceAllocation3DsPinSet': protect(
      'authentication/ThreeDsPinReset',
      ({ customer, body }) => {
        if (!customer.books.debitCards.some(({ status, isAtmCard }) => status === 'active' && !isAtmCard))
          throw new Refusal('NO_CARD', 'You have no debit card that can pay online.');
        const { encryptedEcommercePinNumber, encryptedAesKey, encryptedInitVectorPinNumber } = body;
        const pin = openEnvelope(encryptedEcommercePinNumber, encryptedAesKey, encryptedInitVectorPinNumber);
        if (pin.length !== 6) throw new Refusal('BAD_PIN', 'The PIN has 6 digits.');
        checkNewPin(pin, pin);
        if (pin === online(customer).pin)
          throw new Refusal(
            'SAME_PIN',
            'You have this PIN already. For another one, please choose other digits.',
          );
        online(customer).pin = pin;
        return { status: 'success' };
      },
    ),
  },
};
