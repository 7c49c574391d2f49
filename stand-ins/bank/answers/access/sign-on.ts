/*
 * Signs visitors on and off, for the legacy pages and the container alike. A password or a phone's
 * token first shows who the customer is; then he passes a row of hurdles: another device, new
 * terms, a password that has run out, a code. A hurdle that needs an answer leaves an open
 * question in the flow, and the answering event picks the customer up from there and goes through
 * the row again. Wrong passwords are counted by session and user ID, and too many of them close
 * the way by finger or face as well.
 */
import type { StepAnswer } from '#bank/calls';
import { type Day, showDay, today } from '#base/days';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { type Customer, customerNamed } from '#stand-ins/bank/books/customers';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { demoPassword } from '#stand-ins/bank/books/people';
import { awaitCode } from '#stand-ins/bank/code-entry';
import { biometrics, renewal } from '#stand-ins/bank/credentials';
import { digipassSteps } from '#stand-ins/bank/digipass';
import { publicPage } from '#stand-ins/bank/http';
import { awaitTerms, otherDevice, question, terms } from '#stand-ins/bank/open-question';
import { profileOf } from '#stand-ins/bank/profile';
import { standing } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { pageKey } from '#stand-ins/bank/secrets';
import { type NextScreen, screenStep, type StepCall } from '#stand-ins/bank/screen-flows';
import { remember, type Session, signCustomerOff, signCustomerOn } from '#stand-ins/bank/sessions';

type SignOnCall = FormCall<Visitor>;
type LetIn = StepAnswer<'signon/authenticate', ''>;

const allowedFailures = 3;
/** By browser, so that whoever tries the demo out locks nobody else out. */
const failures = remember(() => new Map<string, { readonly count: number; readonly password?: string }>());
/**
 * Due at the first sign-on of this one customer; `letIn` switches it off once he has got in.
 */
const balancesOffer = remember(({ userId }: Customer) => ({ isDue: userId === 'demo-balances' }));

/** How he has said who he is in this flow, and whether the page can take a code. */
const means = remember(() => ({ isBiometric: false, takesCode: false }));

/** What the customer can answer, and what comes of it. */
const answers = {
  // The keys are the events that the pages send. Each answer changes the very state that stopped
  // him, so that `letIn` gets past that hurdle the next time.
  terminatePrevSessionAndContinue: (customer: Customer) => (otherDevice(customer).isSignedOn = false),
  authOTPPreProcessAgree: (customer: Customer) => (terms(customer).areAccepted = true),
};

const changes = [
  {
    title: 'Faster payments',
    text: "Payments to other banks now arrive within seconds. Once sent, they can't be called back.",
  },
  { title: 'Your data', text: 'We keep your sign-on records for 12 months, in place of 24.' },
  {
    title: 'Lost phone',
    text: 'Tell us within one day, and you are not liable for payments that you did not make.',
  },
];
/**
 * Built from the same list that the container gets as data, so a change to the list reaches both
 * kinds of page.
 */
const newTerms = `<p>Please read what is new. You can go on once you have accepted it.</p><ul>${changes.map(({ text }) => `<li>${text}</li>`).join('')}</ul>`;

/** Signing on and off: the legacy pages call the flow's pages, the container the same steps by name. */
export const signOn: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Sign on in the legacy pages',
      key: 'SIGNONLINK',
      isLegacy: true,
      shows: 'Sign On',
      leave: [],
      markets: ['RU'],
      visitor: 'only',
    },
  ],
  rules: {
    globalConfig: { siteTandCOption: '1' },
    legacy: { pageTexts: { 'sign-on': { newTerms } } },
    texts: { signon: { terms: { Txt_Changes: changes } } },
  },
  documents: {
    '/public/terms': publicPage('Terms', 'Keep your password to yourself.'),
  },
  forms: {
    /** Whoever is signed on comes by here from pages that he leaves. */
    'authenticate/ktro_common_noForm': { '': (call) => ({ transID: 'accsummary', ...greet(call) }) },
    'authenticate/ktro_digipassConfirm': digipassSteps,
  },
  visitors: {
    services: {
      'signon/submitDisagreeTC': screenStep(decline),
      'signon/loginReturnAgree': screenStep(thinkAgain),
    },
    forms: {
      'signon/begin': { '': greet },
      'signon/authenticate': {
        '': authenticate,
        terminatePrevSessionAndContinue: authenticate,
        authOTPPreProcessAgree: authenticate,
        // The page's plain submit stands for accepting the terms, so it is passed on under the
        // name that `answers` knows.
        submit: (call) => authenticate({ ...call, event: 'authOTPPreProcessAgree' }),
      },
      'signon/signOff': { '': leave },

      'signon/ktro_common_noForm': { '': () => ({ transID: 'signon' }) },
      'halvCustNoLogin/ktro_signonauthenticate': { '': recognise },
      'authenticate/ktro_signonauthenticate': {
        '': (call) => ({ ...authenticate(call), errorMsg: expiryOf(call.session.visit.customer) }),
        terminatePrevSessionAndContinue: authenticate,
        authOTPPreProcessAgree: authenticate,
      },
      'changeLanguage/ktro_common_noForm': { '': () => ({ transID: 'languages' }) },
      'signOff/ktro_signoff': { '': leave },
    },
    pages: {
      signon: {
        action: 'QVJ/signon/signon.action',
        transitions: [{ name: 'signon', view: 'kettro-SignOn', is_default: true }],
        markup: () =>
          '<div data-role="page" id="kettro-SignOn" tabindex="0"><div id="signonPageTarget"></div></div>',
      },
      authenticate: {
        action: 'QVJ/signon/authenticate.action',
        formName: 'authenticateForm',
        transitions: [
          { name: 'accsummary', view: 'kettro-account-summary' },
          { name: 'tindrelEnrollment', view: 'kettro-tindrel' },
        ],
      },
      halvCustNoLogin: {
        action: 'QVJ/signon/customerNumber.action',
        formName: 'authenticateForm',
      },
      changeLanguage: {
        action: 'QVJ/signon/changeLanguage.action',
        transitions: [{ name: 'languages', view: 'kettro-changeLanguage' }],
      },
      signOff: { action: 'QVJ/signon/signoff.action' },
    },
  },
};

/** Hands out the key for secrets, and says who is there. */
function greet({ session, customer, market }: SignOnCall) {
  // Without a customer the answer has the key and mode '1'. Mode '3' goes with a customer who is
  // signed on, here as in `letIn`.
  if (!customer) return { ...pageKey, appMode: '1' };
  return { ...pageKey, appMode: '3', ...standing(session.visit), ...profileOf(customer, market) };
}

function recognise({ customers, fields }: SignOnCall) {
  const known = customers.find(({ number }) => number === fields['userid']);
  if (!known) throw new Refusal('UNKNOWN_NUMBER', "We don't know this customer number. Please check it.");
  // Hides the characters inside a word and leaves its first: 'Ann Lee' becomes 'A•• L••'.
  return {
    customerName: known.name.replace(/\B\w/g, '•'),
    errorMsg: mustRenew(known) ? 'Your access key runs out today.' : undefined,
  };
}

/**
 * Serves two kinds of call: an event found in `answers` settles the open question, and other
 * events are a fresh try with name and password or token. Both end in `letIn`, which decides what
 * the customer sees next.
 */
function authenticate(call: SignOnCall): LetIn {
  const { session, customers, flow, event, fields, secret } = call;
  const { open } = question(flow);
  // Taken out before it is looked at, so a question can be answered once, and a fresh try drops
  // the one left from before. `letIn` may open another.
  delete question(flow).open;
  if (Object.hasOwn(answers, event)) {
    // The event must be the one the question waits for. After declining he has to go through
    // `thinkAgain` before he can accept.
    if (open?.awaits !== event || open.isDeclined)
      throw new Refusal('NO_OTHER_SESSION', 'Please sign on first.');
    // The customer comes from the question and not from the call, since he isn't signed on yet.
    // Whoever has dealt with the other device can be stopped by the next hurdle in this same call.
    answers[open.awaits](open.from);
    // Kept so that `decline` can still take back an acceptance when the question itself is gone.
    question(flow).answered = open;
    return letIn(call, open.from);
  }
  // Empty texts are passed over as well as missing fields, so a blank finger name falls through to
  // the typed ID.
  const name = fields['touchIDUName'] || fields['userid'] || fields['username'] || '';
  const named = customerNamed(customers, name);
  const token = fields['touchIDToken'] ? 'touchIDToken' : undefined;
  // Kept for the flow because `letIn` reads both again after an answer, and that call skips these
  // lines.
  means(flow).isBiometric = token !== undefined;
  means(flow).takesCode = Boolean(fields['deviceprint']) && !token;
  return letIn(
    call,
    token
      ? checkToken(session, named, secret(token))
      : checkPassword(
          session,
          named?.userId ?? name,
          named,
          fields['accesskey'] ? secret('accesskey') : fields['password'] ? secret('password') : '',
        ),
  );
}

/** Until when these customers can sign on with their first password. */
const lastDays: Readonly<Partial<Record<string, Day>>> = {
  'demo-renew': fromFirstDay(-1),
  'demo-later': fromFirstDay(5),
};
/**
 * The last day hangs on the first password. Once he has chosen a different one it no longer
 * applies, and neither the warning nor the forced renewal comes up.
 */
const lastDayOf = ({ userId, password }: Customer) =>
  password === demoPassword ? lastDays[userId] : undefined;

/** He gets in, and hears until then that he has to choose another password soon. */
function expiryOf(customer?: Customer) {
  const lastDay = customer && lastDayOf(customer);
  return lastDay && `Your password runs out on ${showDay(lastDay)}.`;
}

/**
 * The last day itself still counts: a day that was yesterday forces a renewal, today's does not.
 * Customers without a last day get today's date, which is not before itself.
 */
const mustRenew = (customer: Customer) => (lastDayOf(customer) ?? today()) < today();

/** The customer is who he says. While the bank wants something else of him, he is not signed on. */
function letIn({ session, market, flow }: SignOnCall, customer: Customer): LetIn {
  // The order matters, as an answer brings him through here from the top: the device question has
  // to be settled before terms, renewal and code get their turn.
  if (otherDevice(customer).isSignedOn) {
    question(flow).open = { awaits: 'terminatePrevSessionAndContinue', from: customer };
    throw new Refusal(
      'MULTILOGINERROR',
      'You are signed on with another device. Do you want to continue here?',
    );
  }
  if (awaitTerms(flow, customer)) return { transID: 'termsAndConditions', appMode: '1' };
  if (mustRenew(customer)) {
    // He isn't signed on, so the visit has to remember for whom the new password will be.
    renewal(session.visit).customer = customer;
    return { transID: 'resetPassword', appMode: '1' };
  }
  // Everybody else gives it when he first needs it.
  if (means(flow).takesCode) return { transID: 'mfaenterOTP', appMode: '1', ...awaitCode(flow, customer) };
  signCustomerOn(session, customer);
  standing(session.visit).isHRTLogin = means(flow).isBiometric;
  // Read before the next line clears it, so the offer shows once and later sign-ons lead to the
  // summary.
  const transID = balancesOffer(customer).isDue ? 'tindrelEnrollment' : 'accsummary';
  balancesOffer(customer).isDue = false;
  return { transID, appMode: '3', ...profileOf(customer, market) };
}

/** Who declines the new terms may think again, once. */
function decline({ flow, customer }: StepCall): NextScreen {
  const { open, answered } = question(flow);
  // He had accepted them, and has come back from the code.
  if (!open && !customer && answered?.awaits === 'authOTPPreProcessAgree') {
    // The question was already answered, so there is nothing left to decline but the acceptance
    // itself, which is withdrawn.
    terms(answered.from).areAccepted = false;
    return { screenId: 'SignOff' };
  }
  if (open?.awaits !== 'authOTPPreProcessAgree') throw new Refusal('NO_TERMS', 'Please sign on first.');
  // The first decline marks the question and shows 'Disagree'. If he declines again while it is
  // marked, the question goes, and the screen below becomes 'SignOff'.
  if (open.isDeclined) delete question(flow).open;
  else open.isDeclined = true;
  return { screenId: question(flow).open ? 'Disagree' : 'SignOff' };
}

function thinkAgain({ flow }: StepCall): NextScreen {
  const { open } = question(flow);
  if (!open) throw new Refusal('NO_TERMS', 'Please sign on first.');
  // Lifts the mark, without which `authenticate` would refuse his acceptance.
  open.isDeclined = false;
  return { screenId: 'TermsAndConditions' };
}

function failuresOf(session: Session, userId: string, named: Visitor): number {
  // The count holds for the password that was valid when it was made. After two failures and a
  // change of password the two differ, and he starts again from 0.
  const last = failures(session).get(userId);
  // A new password makes up for the wrong ones before it.
  return last && last.password === named?.password ? last.count : 0;
}

/**
 * For a name that nobody has, the ID is the name as typed, so those tries are counted and blocked
 * in the same way. No password can match there, because the stored one is undefined.
 */
function checkPassword(session: Session, userId: string, named: Visitor, password: string): Customer {
  const failed = failuresOf(session, userId, named);
  // The count is tested along with the password: after three failures even the right one is
  // refused, until a new password resets the count.
  if (failed < allowedFailures && password === named?.password) {
    failures(session).delete(userId);
    // Starts the time anew in which a finger or face will do.
    passwordGiven(named).at = new Date();
    return named;
  }
  failures(session).set(userId, { count: failed + 1, password: named?.password });
  // `failed` is the count before this try. With 0 or 1 he is told to try again; with 2 this is the
  // third failure, and access is blocked.
  throw failed + 1 < allowedFailures
    ? new Refusal(
        'WRONG_PASSWORD',
        'Information you have entered is not recognized. Please try again. Your password will be blocked after three failed login attempts.',
      )
    : accessBlocked();
}

/** Until he has chosen a new password. */
export const blockAccess = (session: Session, { userId, password }: Customer): unknown =>
  failures(session).set(userId, { count: allowedFailures, password });

const accessBlocked = () =>
  new Refusal(
    'ACCESS_BLOCKED',
    'Online access is blocked for your protection. Choose a new password to get in again, or call customer service.',
  );

/** Until the bank sees his finger or face for the first time, he has always signed on by password. */
const passwordGiven = remember(({ signOns: [last = new Date()] }: Customer) => ({ at: last }));
/** So long can he do without, in milliseconds. */
const passwordLasts = 30 * 86_400_000;

/** What the phone gives out for the customer's finger or face. */
function checkToken(session: Session, named: Visitor, token: string): Customer {
  // The token may be the one for the finger or the one for the face. An unknown name gets the same
  // refusal as a wrong token.
  if (!named || !Object.values(biometrics(named)).includes(token))
    throw new Refusal('EOS00_TI_651', 'Please sign on with your password.');
  // Shares the count with `checkPassword`, so that a blocked password can't be got round by
  // finger.
  if (failuresOf(session, named.userId, named) >= allowedFailures) throw accessBlocked();
  // Measured from the last password given, for 2,592,000,000 milliseconds or 30 days. Signing on
  // by token doesn't move that time, so the password is asked for again in the end.
  if (Date.now() > passwordGiven(named).at.getTime() + passwordLasts)
    throw new Refusal('EOS00_TI_306', 'Please sign on with your password this time.');
  return named;
}

function leave({ session }: SignOnCall) {
  signCustomerOff(session);
  return { transID: 'signon', appMode: '1' };
}
