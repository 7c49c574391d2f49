/** The step-up of the legacy flows: the bank interrupts a flow with its question. */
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

/**
 * Sends the customer a code by message, to the phone of his choice if he has one. `goOn` runs once he has given it back,
 * and its fields are the reply.
 */
export function askForCode(
  { session, flow, customer }: FormCall<Visitor>,
  goOn: () => object,
  phone = customer ? `Mobile ${maskPhone(customer.contact.phone)}` : 'Mobile',
): object {
  const question = {
    transID: 'mfaenterOTP',
    defaultMfa: '2',
    mfaDetails: [{ mfaType: '2', question: [{ questionID: 'sms-1', questionText: phone }] }],
  };
  sendMessage(session);
  return ask(flow, {
    question,
    isRight: ({ fields }) => isSent(fields['otpQuestionText']),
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
  const { session, flow, event } = call;
  const { waiting } = kept(flow);
  if (!waiting) return step(call);
  if (event === 'generateOTP') sendMessage(session);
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
