import { randomUUID } from 'node:crypto';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { biometrics, phoneWithFinger } from '#stand-ins/bank/credentials';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What a flow waits for: the phone that has yet to take its token, or the customer's password. */
const waiting = remember((): { token?: string; needsPassword?: boolean } => ({}));

const overview = (customer: Customer) => ({
  transID: 'touchID',
  isTouchIDEnrolled: biometrics(customer).touchID !== undefined,
});

const handOut = (call: FormCall) =>
  askForCode(call, () => {
    const touchIDToken = randomUUID();
    waiting(call.flow).token = touchIDToken;
    return { touchIDToken };
  });

/** By the `TouchIDMode` that the customer wants. */
const wishes: Readonly<Record<string, FormStep>> = {
  '1'(call) {
    const { customer, session } = call;
    if (biometrics(customer).touchID && phoneWithFinger(customer).session !== session)
      throw new Refusal('TID_OTHER_DEVICE', 'You sign on with your finger on another phone.');
    return handOut(call);
  },
  '2'({ flow }) {
    waiting(flow).needsPassword = true;
    return { transID: 'highRiskTransaction' };
  },
  '4': handOut,
};

function checkPassword({ customer, flow, event, secret }: FormCall): object {
  if (event === 'submit' && secret('password') !== customer.password)
    throw new Refusal('WRONG_PASSWORD', 'This is not your password. Please try again.', {
      details: { transID: 'highRiskTransaction' },
    });
  delete waiting(flow).needsPassword;
  if (event !== 'submit') return {};
  delete biometrics(customer).touchID;
  return {};
}

const change = (call: FormCall) => {
  const { customer, session, flow, event, fields } = call;
  const { token, needsPassword } = waiting(flow);
  if (needsPassword) return checkPassword(call);
  if (event === 'complete' && token) {
    biometrics(customer).touchID = token;
    phoneWithFinger(customer).session = session;
    return {};
  }
  return (wishes[fields['TouchIDMode'] ?? ''] ?? (() => overview(customer)))(call);
};

const page = (action: string) => ({
  action,
  formName: 'tidform',
  transitions: [{ name: 'touchID', view: 'kettro-touchID' }],
  step: change,
});

/** How customers let their finger sign them on in the legacy pages: from the menu, or when they are offered it. */
export const legacyBiometrics: Answers = {
  ways: [
    {
      group: 'Security',
      label: 'Touch ID sensor',
      key: 'TIDSETTING',
      isLegacy: true,
      shows: 'Touch ID sensor',
    },
  ],
  pages: {
    touchIDEnrollFromSetting: page('QXZ/touchid/settings.action'),
    touchIDEnroll: page('QXZ/touchid/enroll.action'),
  },
};
