import type { FormCall, FormStep } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

export const isSent = (code?: string): boolean => code === '246810';

const question = {
  transID: 'mfaenterOTP',
  defaultMfa: '2',
  mfaDetails: [{ mfaType: '2', question: [{ questionID: 'sms-1', questionText: 'Mobile •••• 42' }] }],
};

/** What follows the code, while the flow waits for it. */
const waiting = remember((): { goOn?: () => object } => ({}));

/** Sends the customer a code by message. The flow goes on once he has given it back. */
export function askForCode({ flow }: FormCall, goOn: () => object): object {
  waiting(flow).goOn = goOn;
  return question;
}

/** Lets the steps of a flow page ask for codes. */
export const withCodes =
  (step: FormStep): FormStep =>
  (call) => {
    const state = waiting(call.flow);
    const { goOn } = state;
    if (!goOn) return step(call);
    if (call.event !== 'submit' && call.event !== 'cancel') return question;
    if (call.event === 'submit' && !isSent(call.fields['otpQuestionText']))
      throw new Refusal('1018', 'This is not right. Please try again.', { details: question });
    delete state.goOn;
    return call.event === 'submit' ? goOn() : {};
  };
