/** The step-up of the legacy flows: the bank interrupts a flow with its question. */
import { isCode } from '../soft-token';
import { tokenSerial, tokensIn } from './activation';
import type { FormCall, FormStep, Visitor } from './answer';
import { tooOften } from './guesses';
import { standing } from './proofs';
import { Refusal } from './refusal';
import { remember, type Session } from './sessions';

export const codeByMessage = '246810';
/** For a few operations. */
export const longCodeByMessage = '2468101214';

export const isSent = (code?: string): boolean => code === codeByMessage;

const messages = remember((_: Session): { latest?: string } => ({}));

/** It reaches the phone at once. */
export const sendMessage = (session: Session, code = codeByMessage): void =>
  void (messages(session).latest = code);

/** What the phone has not read yet. */
export function takeMessage(session: Session): string | undefined {
  const { latest } = messages(session);
  delete messages(session).latest;
  return latest;
}

/** "••••0142". */
export const maskPhone = (number: string): string => `••••${number.slice(-4)}`;

const byMessage = '2';
const dudiVezo = {
  mfaType: '4',
  mfaTypeHeader: 'DudiVezo',
  question: [{ questionID: 'token-1', questionText: 'The PIN of my phone' }],
};
const digipass = { mfaType: '15', question: [{ questionID: 'token-2' }] };

const allowedFailures = 3;

interface Proof {
  readonly question: object;
  readonly isRight: (call: FormCall) => boolean;
  readonly wrong: Refusal;
  readonly goOn: () => object;
}

interface Waiting extends Proof {
  failures: number;
}

const kept = remember((): { waiting?: Waiting } => ({}));

function ask(flow: object, proof: Proof): object {
  kept(flow).waiting = { ...proof, failures: 0 };
  return proof.question;
}

/** Where a code by message goes unless the customer has chosen. */
export const mobileOf = (customer?: Visitor): string =>
  customer ? `Mobile ${maskPhone(customer.contact.phone)}` : 'Mobile';

/** How this phone makes codes for whoever is signed on, if it does. */
function tokenFor(session: Session) {
  const { customer } = session.visit;
  const tokens = tokensIn(session);
  if (!customer) return undefined;
  if (tokens.dudiVezo === customer) return dudiVezo;
  return tokens.digipass === customer ? digipass : undefined;
}

/**
 * Asks the customer for a code by message, or for one that his phone makes. Who names a phone wants the message. `goOn`
 * runs once he has given it, and its fields are the reply.
 */
export function askForCode(
  { session, flow, customer }: FormCall<Visitor>,
  goOn: () => object,
  phone?: string,
): object {
  const token = phone ? undefined : tokenFor(session);
  if (!token) sendMessage(session);
  const message = {
    mfaType: byMessage,
    mfaTypeHeader: 'Message',
    question: [{ questionID: 'sms-1', questionText: phone ?? mobileOf(customer) }],
  };
  const isHere = token === digipass ? 'Y' : 'N';
  const question = {
    transID: 'mfaenterOTP',
    defaultMfa: token?.mfaType ?? byMessage,
    mfaDetails: token ? [token, message] : [message],
    dP_activeReg: isHere,
    dP_deviceIDMatch: isHere,
  };
  return ask(flow, {
    question,
    isRight: ({ fields: { actualOTP, otpQuestionText = '' } }) =>
      isSent(otpQuestionText) || (token !== undefined && isCode(actualOTP ?? otpQuestionText, tokenSerial)),
    wrong: new Refusal('1018', 'This is not right. Please try again.'),
    goOn() {
      standing(session.visit).sessionInterdictionDone = true;
      return goOn();
    },
  });
}

/** Has the customer type his password, in the same way: he may have signed on with a finger. */
export const askForPassword = ({ flow, customer }: FormCall, goOn: () => object): object =>
  ask(flow, {
    question: { transID: 'highRiskTransaction' },
    isRight: ({ secret }) => secret('password') === customer.password,
    wrong: new Refusal('WRONG_PASSWORD', 'This is not your password. Please try again.'),
    goOn,
  });

/** Whether a flow's answer is the question for a proof. */
export const asksForCode = (flow: object, answer: object): boolean => kept(flow).waiting?.question === answer;

/** While a flow waits for a proof, none of its own steps is taken. */
export function takeStep(step: FormStep, call: FormCall): ReturnType<FormStep> {
  const { session, flow, event, fields } = call;
  const { waiting } = kept(flow);
  if (!waiting) return step(call);
  if (event === 'generateOTP') {
    const defaultMfa = fields['mfaType'] === dudiVezo.mfaType ? dudiVezo.mfaType : byMessage;
    if (defaultMfa === byMessage) sendMessage(session);
    Object.assign(waiting.question, { defaultMfa });
  }
  if (event !== 'submit' && event !== 'cancel') return waiting.question;
  const isWrong = event === 'submit' && !waiting.isRight(call);
  if (isWrong && ++waiting.failures < allowedFailures) {
    const { code, message } = waiting.wrong;
    throw new Refusal(code, message, { details: waiting.question });
  }
  delete kept(flow).waiting;
  if (isWrong) throw tooOften();
  return event === 'cancel' ? {} : waiting.goOn();
}
