import { randomInt, randomUUID } from 'node:crypto';
import type { Answer } from '#bank/calls';
import { codeByMessage, longCodeByMessage, maskPhone, sendMessage } from '#stand-ins/bank/code-by-message';
import { isCode } from '#stand-ins/soft-token';
import { tokenSerial, tokensIn } from '#stand-ins/bank/activation';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { notePassed, standing } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember, signCustomerOff } from '#stand-ins/bank/sessions';
import { blockAccess } from './sign-on';

/** Leads to the legacy payments. One yes is enough for the visit: asked at each tap, nobody would read it any more. */
const toPayments = 'authentication/changePayBillSettings';

/** What stands before an operation, by "group/screen". One that is not listed needs a code. */
const rules: Readonly<Record<string, Type | 'nothing'>> = {
  'authentication/viewMoreTransactions': 'nothing',
  'authentication/tradeNow': 'nothing',
  // Whoever orders there proves it then.
  'authentication/wdBuyCoffrel': 'nothing',
  'authentication/wdBuyMutualFunds': 'nothing',
  'authentication/wdOrderDetails': 'nothing',
  'authentication/wdTimeDeposit': 'nothing',
  'Interdiction/MassChat': 'nothing',
  'authentication/PayToBill': 'DIGIPASS',
  'authentication/TollwaySetup600': 'DIGIPASS',
  'authentication/wdTradeSecurities': 'DIGIPASS',
  [toPayments]: 'HRT',
  'authentication/flashDcUnlock': 'HRT',
  'authentication/CardSettings200': 'HRT',
};

/** Operations whose code by message is the long one. */
const withLongCode: ReadonlySet<string> = new Set(['authentication/DemoUpdate200']);

/** Operations for which no soft token will do: they make one. */
const byMessageOnly: ReadonlySet<string> = new Set(['authentication/DigipassSetup']);

const codes = { DEFAULT_MFA_OTP: codeByMessage, DEFAULT_MFA_OTP_10: longCodeByMessage } as const;
/** Wrong codes in a row, and lost challenges in a visit. */
const allowedFailures = 3;

type Type = 'OTP' | 'DIGIPASS' | 'HRT';

interface Pending {
  readonly id: string;
  readonly operation: string;
  readonly type: Type;
  readonly option: keyof typeof codes;
  /** What the soft token signs. */
  readonly toSign: string;
}

/** One at a time: a new challenge takes the place of the one before, and inherits its wrong codes. */
const kept = remember((): { pending?: Pending; failures: number; lost: number; mayPay?: true } => ({
  failures: 0,
  lost: 0,
}));

/** The step-up before protected operations. */
export const stepUp: Answers = {
  services: {
    'interdiction/start': (call) => {
      const operation = `${String(call.body['group'])}/${String(call.body['screen'])}`;
      const isKnown = operation === toPayments && kept(call.session.visit).mayPay;
      const type = isKnown
        ? 'nothing'
        : (bodyInstead(call) ?? rules[operation] ?? usualCode(call, operation));
      if (type === 'nothing') {
        notePassed(call, operation);
        return { challenge: { type: 'NONE' } };
      }
      return open(call, {
        id: randomUUID(),
        operation,
        type,
        option: withLongCode.has(operation) ? 'DEFAULT_MFA_OTP_10' : 'DEFAULT_MFA_OTP',
        toSign: String(randomInt(100_000, 1_000_000)),
      });
    },
    'interdiction/change': (call) => {
      const pending = find(call);
      const type = call.body['way'] === 'DIGIPASS' ? 'DIGIPASS' : 'OTP';
      if (type === 'DIGIPASS' && byMessageOnly.has(pending.operation))
        throw new Refusal('NO_SUCH_WAY', 'This takes a code by message.');
      return open(call, { ...pending, id: randomUUID(), type });
    },
    'interdiction/answer': (call) => {
      const pending = find(call);
      const tries = kept(call.session.visit);
      const isPassed = isRight(pending, String(call.body['code']));
      if (!isPassed && ++tries.failures < allowedFailures)
        throw new Refusal('WRONG_CODE', 'The code is wrong.');
      delete tries.pending;
      // The phone's own check takes no code, so it makes up for none.
      if (pending.type !== 'HRT') tries.failures = 0;
      if (!isPassed) throw lose(call);
      notePassed(call, pending.operation);
      if (pending.operation === toPayments) tries.mayPay = true;
      if (pending.type === 'OTP') standing(call.session.visit).sessionInterdictionDone = true;
      return {};
    },
  },
};

/** Who has signed on with his finger or his face, and wants fewer codes, pays a new company's bill in the same way. */
const bodyInstead = ({ session, body }: ServiceCall): Type | undefined =>
  body['transactionKind'] === 'ADHOCBILLPAY_NORMAL' && standing(session.visit).isHRTLogin ? 'HRT' : undefined;

const usualCode = ({ session, customer }: ServiceCall, operation: string): Type =>
  tokensIn(session).digipass === customer && !byMessageOnly.has(operation) ? 'DIGIPASS' : 'OTP';

function open({ session, customer }: ServiceCall, pending: Pending): Answer<'interdiction/start'> {
  kept(session.visit).pending = pending;
  const { id, type, option, toSign } = pending;
  if (type === 'OTP') {
    sendMessage(session, codes[option]);
    return {
      challenge: {
        type,
        id,
        option,
        maskedMobilePhone: maskPhone(customer.contact.phone),
        alternatives: byMessageOnly.has(pending.operation) ? [] : ['DIGIPASS'],
      },
    };
  }
  if (type === 'DIGIPASS')
    return {
      challenge: { type, id, option: 'DEFAULT_MFA_DIGIPASS', challengeCode: toSign, alternatives: ['OTP'] },
    };
  return { challenge: { type, id } };
}

function lose({ session, customer }: ServiceCall): Refusal {
  const message = 'Too many codes were wrong.';
  if (++kept(session.visit).lost < allowedFailures) return new Refusal('CHALLENGE_OVER', message);
  blockAccess(session, customer);
  signCustomerOff(session);
  return new Refusal('MFA_LOCKED', message, { status: 401 });
}

function find({ session, body }: ServiceCall): Pending {
  const { pending } = kept(session.visit);
  if (!pending || pending.id !== body['id']) throw new Refusal('CHALLENGE_OVER', 'Nothing is pending.');
  return pending;
}

function isRight({ type, option, toSign }: Pending, code: string): boolean {
  if (type === 'OTP') return code === codes[option];
  return type === 'HRT' || isCode(code, tokenSerial, toSign);
}
