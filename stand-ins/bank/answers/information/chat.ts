import { randomUUID } from 'node:crypto';
import type { ChatAccess } from '#domains/information/help/help-chat';
import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { managerOf } from '#stand-ins/bank/books/relationship-managers';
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
    'liveChat/begin': begin(({ customer }): ChatAccess => {
      const token = randomUUID();
      waiting(customer).add(token);
      return { token, talvaneSupported: managerOf(customer) !== undefined };
    }),
    'phone/chat': ({ customer, body }) => {
      if (!waiting(customer).delete(String(body['token'])))
        throw new Refusal('WRONG_TOKEN', 'This chat is not open.');
      return { customer: customer.name, partner: managerOf(customer)?.name ?? 'Quenlo service' };
    },
  },
};
