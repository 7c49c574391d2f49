/*
 * Answers the phone with session, market and customer data, and takes in what has been signed on
 * it. The calls under visitors can come before a customer is known, while a signature passes
 * through a shape check into the proofs.
 */
import * as v from 'valibot';
import { tokensIn } from '../activation';
import type { Answers } from '../answer';
import { takeMessage } from '../code-by-message';
import { cardListOf, profileOf, rewardAccountsOf } from '../profile';
import { noteSigned } from '../proofs';
import { signCustomerOff } from '../sessions';

const signature = v.object({ functionCode: v.string(), details: v.record(v.string(), v.unknown()) });

/** What the phone asks on its own account. */
export const phone: Answers = {
  visitors: {
    phone: {
      signingRule: ({ signingRule }) => signingRule,
      signOff: ({ session }) => {
        signCustomerOff(session);
        return {};
      },
      tokenRemoved: ({ session }) => {
        // Only this one token goes; the session's other tokens stay.
        delete tokensIn(session).digipass;
        return {};
      },
      message: ({ session }) => {
        const code = takeMessage(session);
        // Without a waiting message the falsy code itself is returned, not an object.
        return code && { code };
      },
      // Without a customer there is nothing to describe, so the answer is undefined.
      customer: ({ customer, market }) =>
        customer && {
          profile: profileOf(customer, market),
          money: market.money,
          cards: cardListOf(customer),
          rewardAccounts: rewardAccountsOf(customer),
        },
    },
  },
  phone: {
    sign: (call) => {
      const { functionCode, details } = v.parse(signature, call.body);
      noteSigned(call, functionCode, details);
      return {};
    },
  },
};
