/** The page for a one-time code, to which the sign-on and other roads of visitors lead. */
import { isCode } from '../soft-token';
import { tokenSerial } from './activation';
import type { Customer } from './books/customers';
import { isSent, maskPhone, sendMessage } from './code-by-message';
import { standing } from './proofs';
import { Refusal } from './refusal';
import type { NextScreen, StepCall } from './screen-flows';
import { remember, signCustomerOn } from './sessions';

/** The little device that makes codes, for those who have one. */
const hardwareSerial = 'QH-200-2026';
const hasHardwareToken = ({ userId }: Customer) => userId === 'demo-wealth';

interface Waiting {
  readonly customer: Customer;
  readonly goOn: (call: StepCall) => NextScreen;
  isSent: boolean;
  failures: number;
}

const allowedFailures = 3;
const kept = remember((): { waiting?: Waiting } => ({}));

/** What the page offers. `goOn` runs once the code is right; as a rule the customer is signed on. */
export function awaitCode(
  flow: object,
  customer: Customer,
  goOn: Waiting['goOn'] = ({ session }) => {
    signCustomerOn(session, customer);
    return { screenId: 'Dashboard' };
  },
): NextScreen {
  kept(flow).waiting = { customer, goOn, isSent: false, failures: 0 };
  return {
    screenId: 'CodeEntry',
    maskedMobilePhone: maskPhone(customer.contact.phone),
    // Nobody has set one up before he could sign on.
    hasSoftwareToken: customer.isRegistered,
    hasHardwareToken: hasHardwareToken(customer),
  };
}

function find({ flow }: StepCall): Waiting {
  const { waiting } = kept(flow);
  if (!waiting) throw new Refusal('NO_CODE_WANTED', 'Please start again.');
  return waiting;
}

export function sendCode(call: StepCall): NextScreen {
  find(call).isSent = true;
  sendMessage(call.session);
  return { screenId: 'CodeEntry' };
}

export function showHardwareToken(call: StepCall): NextScreen {
  if (!hasHardwareToken(find(call).customer)) throw new Refusal('NO_TOKEN', 'You have no such token.');
  return { screenId: 'CodeEntry' };
}

export function takeCode(call: StepCall): NextScreen {
  const { flow, session } = call;
  const waiting = find(call);
  if (!isRight(call, waiting)) {
    if (++waiting.failures < allowedFailures)
      throw new Refusal('WRONG_CODE', 'The OTP you have entered is invalid');
    delete kept(flow).waiting;
    return { screenId: 'SignOff', signoffLink: 'signoff' };
  }
  delete kept(flow).waiting;
  const next = waiting.goOn(call);
  standing(session.visit).sessionInterdictionDone = true;
  return next;
}

function isRight({ field }: StepCall, { customer, isSent: hasMessage }: Waiting): boolean {
  if (field('softwareTokenPin')) return isCode(field('softwareTokenPin'), tokenSerial);
  if (field('hardwareTokenPin'))
    return hasHardwareToken(customer) && isCode(field('hardwareTokenPin'), hardwareSerial);
  return hasMessage && isSent(field('secureTxnCode'));
}
