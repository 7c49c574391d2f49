/*
 * Hands out a token when a customer begins a chat, and trades it in when the phone opens that
 * chat. The tokens wait in a set that is looked up by customer, so begin has to come before the
 * phone's call.
 */
import { randomUUID } from 'node:crypto';
import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { canChatWithManager, managerOf } from '#stand-ins/bank/books/relationship-managers';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Tokens that no phone has shown yet. */
const waiting = remember((_: Customer) => new Set<string>());

const begin = openedBy('authentication/eChatHelpSupport');

/** Customers chat with whoever looks after them, or else with the bank's service. */
export const chat: Answers = {
  ways: [{ group: 'Help', label: 'Chat', key: 'CHATTERMS', shows: 'Before we chat' }],
  rules: { functionsEligible: { talvaneChatWithUs: { talvaneChatTncEligible: true } } },
  services: {
    'liveChat/begin': begin(({ customer }) => {
      const token = randomUUID();
      waiting(customer).add(token);
      return { token, talvaneSupported: canChatWithManager(customer) };
    }),
    'liveChat/relationshipManager': ({ customer }) => {
      const manager = managerOf(customer);
      return {
        talvaneSupported: canChatWithManager(customer),
        isBookAppointmentSupported: manager !== undefined,
        rmUserIDs: manager?.id,
        rmName: manager?.name,
      };
    },
  },
  phone: {
    chat: ({ customer, body }) => {
      // Deleting checks and uses up the token in one step: a second call with the same token finds
      // nothing and is refused.
      if (!waiting(customer).delete(String(body['token'])))
        throw new Refusal('WRONG_TOKEN', 'This chat is not open.');
      // The manager's name needs both the right to chat and a manager; otherwise the service is
      // the partner.
      return {
        customer: customer.name,
        partner: (canChatWithManager(customer) && managerOf(customer)?.name) || 'Quenlo service',
      };
    },
  },
};
