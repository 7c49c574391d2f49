import type { Reply } from '#bank/calls';
import { needed } from '#core/calls/reply';
import type { MfaOption } from '#core/stores/values';

const codeWays = ['OTP', 'DIGIPASS'] as const;
/** How the customer can get a code. */
export type CodeWay = (typeof codeWays)[number];

interface CodeChallenge {
  readonly id: string;
  /** Other ways that the bank takes as well. */
  readonly alternatives: readonly CodeWay[];
}

interface MessageChallenge extends CodeChallenge {
  readonly type: 'OTP';
  readonly option: MfaOption;
  /** Where the code went, as far as the customer may see it. */
  readonly sentTo?: string;
}

interface TokenChallenge extends CodeChallenge {
  readonly type: 'DIGIPASS';
  readonly option: string;
  /** What the soft token signs; without it, any code of the token will do. */
  readonly toSign?: string;
}

/**
 * What the bank wants of the customer before a protected operation: a one-time code, a code of the soft token,
 * or a confirmation that this is really wanted.
 */
export type Challenge = MessageChallenge | TokenChallenge | { readonly type: 'HRT'; readonly id: string };

/** What one type of challenge is made of. */
export type ChallengeOf<Type extends Challenge['type']> = Extract<Challenge, { readonly type: Type }>;

/** Nothing: the bank wants nothing. It has to say so; a reply that leaves it open is a failure. */
export function challengeIn({ challenge }: Reply<'interdiction/start'>): Challenge | undefined {
  const { type, option = '', alternatives = [], ...more } = needed(challenge);
  if (type === 'NONE') return undefined;
  const id = needed(more.id);
  const code = { id, alternatives: codeWays.filter((way) => alternatives.includes(way)) };
  switch (type) {
    case 'HRT':
      return { type: 'HRT', id };
    case 'DIGIPASS':
      return { type: 'DIGIPASS', option, toSign: more.challengeCode, ...code };
    case 'OTP':
      return {
        type: 'OTP',
        option: option === 'DEFAULT_MFA_OTP_10' ? 'DEFAULT_MFA_OTP_10' : 'DEFAULT_MFA_OTP',
        sentTo: more.maskedMobilePhone,
        ...code,
      };
    default:
      return needed(undefined);
  }
}
