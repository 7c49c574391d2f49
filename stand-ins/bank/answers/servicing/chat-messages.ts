/*
 * Switches messages in the chat app on and off for a customer and tells the app how things stand.
 * The choice is remembered per customer and starts as off; the number shown is the mobile one from
 * the contact details, masked.
 */
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { maskPhone } from '#stand-ins/bank/code-by-message';
import { remember } from '#stand-ins/bank/sessions';

const known = remember(() => ({ isOptedIn: false }));

function status({ customer, market }: ServiceCall): Answer<'chatMessages/status'> {
  const { phoneCountryCode, phoneNumber } = contactDetailsOf(customer, market).numbers.get('Mobile') ?? {};
  return {
    isOptedIn: known(customer).isOptedIn,
    phoneNumber: `+${phoneCountryCode} ${maskPhone(phoneNumber ?? '')}`,
  };
}

/**
 * Makes the handler for either direction. The choice is stored before status runs, so the answer
 * shows the new state already.
 */
const set = (isOptedIn: boolean) => (call: ServiceCall) => {
  known(call.customer).isOptedIn = isOptedIn;
  return status(call);
};

/** The bank writes to customers in their chat app, if they want it. */
export const chatMessages: Answers = {
  ways: [
    {
      group: 'Services',
      label: 'Messages in your chat app',
      key: 'LUMORA_CHATOPTIN',
      shows: 'Messages in your chat app',
    },
    {
      group: 'Services',
      label: 'No more messages in your chat app',
      key: 'LUMORA_CHATOPTOUT',
      shows: "We don't write to you in your chat app",
      leave: ['Done'],
    },
  ],
  services: {
    'chatMessages/status': status,
    'chatMessages/optIn': set(true),
    'chatMessages/optOut': set(false),
  },
};
