import { map, type OperatorFunction } from 'rxjs';
import * as v from 'valibot';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';

const id = v.string();
const ways = v.picklist(['OTP', 'DIGIPASS']);
/** Other ways that the bank takes as well. */
const alternatives = v.array(ways);

const challenge = v.variant('type', [
  v.object({
    type: v.literal('OTP'),
    id,
    option: v.picklist(['DEFAULT_MFA_OTP', 'DEFAULT_MFA_OTP_10']),
    /** Where the code went, as far as the customer may see it. */
    sentTo: v.string(),
    alternatives,
  }),
  v.object({
    type: v.literal('DIGIPASS'),
    id,
    option: v.string(),
    /** What the soft token signs; without it, any code of the token will do. */
    toSign: v.optional(v.string()),
    alternatives,
  }),
  v.object({ type: v.literal('HRT'), id }),
]);

/**
 * What the bank wants of the customer before a protected operation: a one-time code, a code of the soft token,
 * or a confirmation that this is really wanted.
 */
export type Challenge = v.InferOutput<typeof challenge>;

/** How the customer can get a code. */
export type CodeWay = v.InferOutput<typeof ways>;

const demand = v.object({ challenge: v.nullable(challenge) });

/** Null: the bank wants nothing. It has to say so; a reply that leaves it open is a failure. */
export const readChallenge: OperatorFunction<ServiceReply | null, Challenge | null> = map((reply) => {
  const read = v.safeParse(demand, rsData(reply));
  if (!read.success) throw new CallFailure(200, JSON.stringify(reply));
  return read.output.challenge;
});

/** What one type of challenge is made of. */
export type ChallengeOf<Type extends Challenge['type']> = Extract<Challenge, { readonly type: Type }>;
