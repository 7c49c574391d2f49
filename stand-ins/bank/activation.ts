/** The bank's side of the activation of a soft token, for all flows that lead through it. */
import { isCode, makeActivation } from '../soft-token';
import type { FormCall } from './answer';
import type { Customer } from './books/customers';
import { Refusal } from './refusal';
import { remember, type Session } from './sessions';

/** Every customer's token: the step-up takes its codes. */
export const tokenSerial = 'QT-100-2026';

export const activation = remember(() => makeActivation(tokenSerial));

type Activation = ReturnType<typeof makeActivation>;

/** What a flow calls the fields with the phone's answers. */
type Names = Readonly<Record<'clientKey' | 'serverNonce' | 'signature', string>>;

interface Step {
  /** Whether the phone's answer to the part before will do. */
  readonly isRight: (fields: FormCall['fields'], sent: Activation, names: Names) => boolean;
  readonly next: (sent: Activation) => object;
}

const steps: Readonly<Record<string, Step>> = {
  licenseActivation: {
    isRight: (fields, { activationPwd }, { clientKey }) => isCode(fields[clientKey] ?? '', activationPwd),
    next: ({ licence }) => licence,
  },
  instanceActivation: {
    isRight: (fields, { licence }, { serverNonce }) =>
      isCode(fields[serverNonce] ?? '', tokenSerial, licence.serverNonces),
    next: ({ instance }) => instance,
  },
  tokenVerify: {
    isRight: (fields, { instance }, { signature }) =>
      isCode(fields[signature] ?? '', tokenSerial, instance.activationMessage2),
    next: ({ registration }) => registration,
  },
  registerNotify: {
    isRight: ({ vascoOtp = '', transactionSigningOTP = '' }, { registration }) =>
      isCode(vascoOtp, tokenSerial) &&
      isCode(transactionSigningOTP, tokenSerial, registration.authorizationCode),
    next: () => ({}),
  },
};

/** Whose tokens the phone holds. He is asked for their codes there, and no longer for those by message. */
export const tokensIn = remember(
  (_: Session): { digipass?: Customer; /** Of the legacy pages only. */ dudiVezo?: Customer } => ({}),
);

/** Takes the phone's answer that the event brings, and gives the next part. */
export function takeAnswer(
  { session, customer, flow, fields }: FormCall,
  event: string,
  names: Names,
): object {
  const step = steps[event];
  if (!step?.isRight(fields, activation(flow), names))
    throw new Refusal('WRONG_ANSWER', 'Your phone and the bank do not understand each other.');
  if (event === 'tokenVerify') tokensIn(session).digipass = customer;
  return step.next(activation(flow));
}
