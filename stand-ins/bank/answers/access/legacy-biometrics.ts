import { randomUUID } from 'node:crypto';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { biometrics } from '#stand-ins/bank/biometrics';
import { askForCode, withCodes } from '#stand-ins/bank/code-by-message';
import { credentials } from '#stand-ins/bank/credentials';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember, type Session } from '#stand-ins/bank/sessions';

/** What a flow waits for: the phone that has yet to take its token, or the customer's password. */
const waiting = remember((): { token?: string; needsPassword?: boolean } => ({}));

const overview = (session: Session) => ({
  transID: 'touchID',
  isTouchIDEnrolled: biometrics(session).touchID !== undefined,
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
    if (biometrics(call.session).touchID)
      throw new Refusal('TID_OTHER_DEVICE', 'You sign on with your finger on another phone.');
    return handOut(call);
  },
  '2'({ flow }) {
    waiting(flow).needsPassword = true;
    return { transID: 'highRiskTransaction' };
  },
  '4': handOut,
};

function checkPassword({ session, flow, event, secret }: FormCall): object {
  if (event === 'submit' && secret('password') !== credentials(session).password)
    throw new Refusal('WRONG_PASSWORD', 'This is not your password. Please try again.', {
      details: { transID: 'highRiskTransaction' },
    });
  delete waiting(flow).needsPassword;
  if (event === 'submit') delete biometrics(session).touchID;
  return {};
}

const change = withCodes((call) => {
  const { session, flow, event, fields } = call;
  const { token, needsPassword } = waiting(flow);
  if (needsPassword) return checkPassword(call);
  if (event === 'complete' && token) {
    biometrics(session).touchID = token;
    return {};
  }
  return (wishes[fields['TouchIDMode'] ?? ''] ?? (() => overview(session)))(call);
});

const page = (action: string) => ({
  action,
  formName: 'tidform',
  transitions: [{ name: 'touchID', view: 'kettro-touchID' }],
  step: change,
});

/** How customers let their finger sign them on in the legacy pages: from the menu, or when they are offered it. */
export const legacyBiometrics: Answers = {
  pages: {
    touchIDEnrollFromSetting: page('QXZ/touchid/settings.action'),
    touchIDEnroll: page('QXZ/touchid/enroll.action'),
  },
};
