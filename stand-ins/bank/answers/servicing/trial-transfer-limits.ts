import type { Answers, Call } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** At the first market's prices. */
const usual = {
  DOMXFERONL: 500_000,
  FASTTRANDL: 200_000,
  SMEDAYCAS: 50_000,
  WZDK_DLY: 500_000,
  OVERSEADL: 250_000,
  RBPLIMIT: 100_000,
  TAXPAY: 300_000,
  ADHOC: 20_000,
  WITHDRAWAL: 10_000,
};

const changed = remember(() => new Map<string, string>());

const limitsOf = ({ customer, market: { priceLevel } }: Call) =>
  Object.entries(usual).map(([limitType, amount]) => ({
    limitType,
    current: changed(customer).get(limitType) ?? String(amount * priceLevel),
    minLimit: String(1000 * priceLevel),
    maxLimit: String(4 * amount * priceLevel),
  }));

/** For the trial pages, which only the journeys' site has: so there is no way to them, and payments ignore the limits. */
export const transferLimits: Answers = {
  services: {
    'transferLimits/inquiry': limitsOf,
    'transferLimits/update': protect('authentication/manageTransferLimit', (call) => {
      const limit = limitsOf(call).find(({ limitType }) => limitType === call.body['limitType']);
      const amount = plainDecimal(call.body['amount'], 0);
      if (!limit || amount.lt(limit.minLimit) || amount.gt(limit.maxLimit))
        throw new Refusal('BAD_LIMIT', 'The bank offers no such limit.');
      if (changed(call.customer).has(limit.limitType))
        throw new Refusal('COOL_OFF', 'It has just been changed.');
      changed(call.customer).set(limit.limitType, amount.toFixed());
      return {};
    }),
  },
};
