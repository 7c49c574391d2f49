import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { biometrics } from '#stand-ins/bank/biometrics';
import { credentials } from '#stand-ins/bank/credentials';
import { customer } from '#stand-ins/bank/customer';
import { htmlPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { pageKey } from '#stand-ins/bank/secrets';
import {
  isSignedOn,
  remember,
  type Session,
  signCustomerOff,
  signCustomerOn,
} from '#stand-ins/bank/sessions';

const allowedFailures = 3;
const failures = remember(() => new Map<string, number>());
const otherDevice = remember(() => ({ isSignedOn: true }));
/** Stands for the user id in markets that ask for a number first. */
const customerNumber = '1002026';
/** The user id that finds new terms waiting. */
const userIdWithNewTerms = 'demo-terms';
/** The user id whose password has run out. */
const userIdToRenew = 'demo-renew';
/** The user id that is asked whether it wants to see its balances without a sign-on. */
const userIdToAsk = 'demo-balances';
const terms = remember(() => ({ areAccepted: false }));
/** What the flow wants to hear from the customer before it goes on. */
const question = remember((): { awaits?: Answer } => ({}));

/** What the customer can answer, and what comes of it. */
const answers = {
  terminatePrevSessionAndContinue: (session: Session) => (otherDevice(session).isSignedOn = false),
  acceptTermsAndConditions: (session: Session) => (terms(session).areAccepted = true),
};
type Answer = keyof typeof answers;

/** Signing on and off: the legacy pages call the flow's pages, the container the same steps by name. */
export const signOn: Answers = {
  rules: { globalConfig: { siteTandCOption: '1' } },
  documents: {
    '/public/terms': () =>
      htmlPage(
        '<!doctype html><html lang="en"><title>Terms</title><h1>Terms</h1><p>Keep your password to yourself.</p></html>',
      ),
  },
  visitors: {
    forms: { 'signon/begin': greet, 'signon/authenticate': authenticate, 'signon/signOff': leave },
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
        transitions: [
          { name: 'accountSummary', view: 'kettro-account-summary' },
          { name: 'tindrelEnrollment', view: 'kettro-tindrel' },
        ],
        step: authenticate,
      },
      halvCustNoLogin: {
        action: 'QVJ/signon/customerNumber.action',
        formName: 'authenticateForm',
        step: recognise,
      },
      signOff: { action: 'QVJ/signon/signoff.action', step: leave },
    },
  },
};

/** Hands out the key for secrets, and says who is there. */
function greet({ session }: FormCall): object {
  return {
    ...pageKey,
    ...(isSignedOn(session) ? { appMode: '3', ...customer.profile } : { appMode: '1' }),
  };
}

function recognise({ fields }: FormCall): object {
  if (fields['userid'] !== customerNumber)
    throw new Refusal('UNKNOWN_NUMBER', "We don't know this customer number. Please check it.");
  return { customerName: 'R•••• S•••••' };
}

function authenticate({ session, flow, event, fields, secret }: FormCall): object {
  if (Object.hasOwn(answers, event)) {
    if (question(flow).awaits !== event) throw new Refusal('NO_OTHER_SESSION', 'Please sign on first.');
    answers[event](session);
    return welcome(session);
  }
  const name = fields['touchIDUName'] || fields['userid'] || fields['username'] || '';
  const userId = name === customerNumber ? customer.userId : name;
  const token = ['biometricToken', 'touchIDToken'].find((field) => fields[field]);
  if (token) checkToken(session, secret(token));
  else checkPassword(session, userId, secret(fields['accesskey'] ? 'accesskey' : 'password'));
  if (userId === customer.userIdInUse && otherDevice(session).isSignedOn) {
    question(flow).awaits = 'terminatePrevSessionAndContinue';
    throw new Refusal(
      'MULTILOGINERROR',
      'You are signed on at another device. Do you want to continue here?',
    );
  }
  if (userId === userIdWithNewTerms && !terms(session).areAccepted) {
    question(flow).awaits = 'acceptTermsAndConditions';
    return { transID: 'termsAndConditions', appMode: '1' };
  }
  if (userId === userIdToRenew && credentials(session).password === customer.password)
    return { ...welcome(session), transID: 'resetPassword', appMode: '1' };
  if (userId === userIdToAsk) return { ...welcome(session), transID: 'tindrelEnrollment' };
  return welcome(session);
}

function checkPassword(session: Session, userId: string, password: string): void {
  const failed = failures(session).get(userId) ?? 0;
  const isKnown = [
    customer.userId,
    customer.userIdInUse,
    userIdWithNewTerms,
    userIdToRenew,
    userIdToAsk,
  ].includes(userId);
  if (failed < allowedFailures && isKnown && password === credentials(session).password) {
    failures(session).delete(userId);
    return;
  }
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

/** What the phone gives out for the customer's finger or face. */
function checkToken(session: Session, token: string): void {
  const { touchID, faceID } = biometrics(session);
  if (token !== touchID && token !== faceID)
    throw new Refusal('EOS00_TI_651', 'Please sign on with your password.');
}

function welcome(session: Session): object {
  signCustomerOn(session);
  return { transID: 'accountSummary', appMode: '3', ...customer.profile };
}

function leave({ session }: FormCall): object {
  signCustomerOff(session);
  return { transID: 'signon', appMode: '1' };
}
