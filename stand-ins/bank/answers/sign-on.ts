/*
 * Signs the demo customer on and off, for the pages and for the forms alike. A right password
 * leads straight to the account summary, unless the user id is the one in use at another device;
 * then the flow stops with a question, and a second event answers it. Failed attempts and the
 * other device are remembered by session, the open question by flow.
 */
import type { Answers, FormCall } from '../answer';
import { customer } from '../customer';
import { Refusal } from '../refusal';
import { remember, type Session, signCustomerOff, signCustomerOn } from '../sessions';

const allowedFailures = 3;
const failures = remember(() => new Map<string, number>());
const otherDevice = remember(() => ({ isSignedOn: true }));
/** Whether the flow waits for the customer's word on the session at the other device. */
const question = remember(() => ({ isOpen: false }));

/** Signing on and off: the legacy pages call the flow's pages, the container the same steps by name. */
export const signOn: Answers = {
  visitors: {
    forms: { 'signon/authenticate': authenticate, 'signon/signOff': leave },
    pages: {
      signon: {
        action: 'QVJ/signon/signon.action',
        transitions: [{ name: 'signon', view: 'kettro-SignOn', is_default: true }],
        step: () => ({ transID: 'signon' }),
        markup: () =>
          '<div data-role="page" id="kettro-SignOn" tabindex="0"><div id="signonPageTarget"></div></div>',
      },
      authenticate: {
        action: 'QVJ/signon/authenticate.action',
        formName: 'authenticateForm',
        transitions: [{ name: 'accountSummary', view: 'kettro-account-summary' }],
        step: authenticate,
      },
      signOff: { action: 'QVJ/signon/signoff.action', step: leave },
    },
  },
};

function authenticate({ session, flow, event, fields, secret }: FormCall): object {
  // This event brings no password to check. It counts only in a flow where a right password has
  // already opened the question; elsewhere it is refused.
  if (event === 'terminatePrevSessionAndContinue') {
    if (!question(flow).isOpen) throw new Refusal('NO_OTHER_SESSION', 'Please sign on first.');
    otherDevice(session).isSignedOn = false;
    return welcome(session);
  }
  // With || an empty userid also falls back to username, which ?? would not do.
  const userId = fields['userid'] || fields['username'] || '';
  checkPassword(session, userId, secret('password'));
  // Reached only after checkPassword has returned, so a wrong password never reveals the other
  // session. Once that session is ended, later sign-ons in this session skip the question.
  if (userId === customer.userIdInUse && otherDevice(session).isSignedOn) {
    question(flow).isOpen = true;
    throw new Refusal(
      'MULTILOGINERROR',
      'You are signed on at another device. Do you want to continue here?',
    );
  }
  return welcome(session);
}

function checkPassword(session: Session, userId: string, password: string): void {
  const failed = failures(session).get(userId) ?? 0;
  const isKnown = userId === customer.userId || userId === customer.userIdInUse;
  // The count is tested along with the password, so after three failures even the right password
  // is refused. A success before that clears the count for this user id.
  if (failed < allowedFailures && isKnown && password === customer.password) {
    failures(session).delete(userId);
    return;
  }
  // Unknown user ids are counted like known ones and get the same messages. The first and second
  // failures give WRONG_PASSWORD; the third makes 3 < 3 false and gives ACCESS_BLOCKED, as does
  // each later one.
  failures(session).set(userId, failed + 1);
  throw failed + 1 < allowedFailures
    ? new Refusal(
        'WRONG_PASSWORD',
        'Information you have entered is not recognized. Please try again. Your password will be blocked after three failed login attempts.',
      )
    : new Refusal(
        'ACCESS_BLOCKED',
        'Online access is blocked for your protection. Please call customer service.',
      );
}

function welcome(session: Session): object {
  signCustomerOn(session);
  return { transID: 'accountSummary', appMode: '3', ...customer.profile };
}

function leave({ session }: FormCall): object {
  signCustomerOff(session);
  return { transID: 'signon', appMode: '1' };
}
