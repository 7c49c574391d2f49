/*
 * Registers the holder of a card: he proves the card, gives it a PIN if it is inactive, chooses a
 * user ID and password, and signs on. The proof leaves customer and card in a record kept by flow,
 * and the later steps fetch them through one guard that refuses whoever has proved nothing.
 * Signing on then compares the user ID with the one that registering stored.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { cardOf, type Customer, customerNamed, holderOf } from '#stand-ins/bank/books/customers';
import { onPaper } from '#stand-ins/bank/books/paper';
import { awaitCode } from '#stand-ins/bank/code-entry';
import { checkNewPassword, checkNewPin } from '#stand-ins/bank/credentials';
import { isBirthday, recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { type NextScreen, screenStep, type StepCall } from '#stand-ins/bank/screen-flows';
import { remember, signCustomerOn } from '#stand-ins/bank/sessions';

interface Progress {
  customer?: Customer;
  card?: ReturnType<typeof cardOf>;
}

const progress = remember((): Progress => ({}));

const byPin = ({ secret }: StepCall, card: Progress['card']) => secret('pin') === card?.pin;
/**
 * The card goes unused here; the parameter is there so that both tests fit the shape that `prove`
 * calls.
 */
const byCvv = ({ field, secret }: StepCall, _: Progress['card'], holder: Customer) =>
  secret('cvv2') === cardPrint.cvv && isBirthday(field('dateOfBirth'), holder);

/**
 * Builds the step for either way of proving a card. The two differ in their test alone; terms,
 * recognition and the code are the same for both.
 */
const prove = (isProved: (call: StepCall, card: Progress['card'], holder: Customer) => boolean) =>
  screenStep((call) => {
    const { customers, field, flow } = call;
    if (field('agree') !== 'Y') throw new Refusal('NO_TERMS', 'Please accept the terms first.');
    const named = holderOf(customers, field('cin'));
    const card = named && cardOf(named, field('cin'));
    // The test runs when the card number has a holder. No holder and a failed test both hand
    // undefined to `recognised`.
    const holder = recognised(call, named && isProved(call, card, named) ? named : undefined);
    if (holder.isRegistered)
      throw new Refusal('REGISTERED', 'You have a user ID already. Sign on with it, or reset your password.');
    const codeEntry = awaitCode(flow, holder, () => {
      // Filled in by the callback, so the later steps stay closed until the code entry has called
      // it. An inactive card needs a PIN first; the others go straight to the user ID.
      Object.assign(progress(flow), { customer: holder, card });
      return { screenId: card?.status === 'inactive' ? 'NewPin' : 'UserIdPassword' };
    });
    // Paperless statements are offered to a holder who still gets something on paper.
    return { ...codeEntry, enrollEStatementSupport: onPaper(holder).size > 0 };
  });

function provenIn({ flow }: StepCall) {
  const { customer, card } = progress(flow);
  if (!customer || !card) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  return { customer, card };
}

/** A card that comes with another one is activated together with that. */
function setPin(call: StepCall): NextScreen {
  const { card } = provenIn(call);
  checkNewPin(call.secret('pin'), call.secret('pinConfirm'));
  // Comes after the check of the PIN but before the change, so such a card keeps its PIN and
  // status. The customer goes on to his user ID through `cardactivationfailed`.
  if ('name' in card && card.name.endsWith('for Two')) return { screenId: 'CardNotActivated' };
  Object.assign(card, { pin: call.secret('pin'), status: 'active' });
  return { screenId: 'UserIdPassword' };
}

function register(call: StepCall): NextScreen {
  const { customer } = provenIn(call);
  const [username, password] = [call.field('username'), call.secret('password')];
  // Between 4 and 15 characters without white space: 'abc' is refused, 'abcd' is not.
  if (!/^\S{4,15}$/.test(username)) throw new Refusal('BAD_USER_ID', 'Please choose another user ID.');
  if (customerNamed(call.customers, username)) throw new Refusal('TAKEN', 'This user ID is taken.');
  if (password !== call.secret('confirmPassword'))
    throw new Refusal('PASSWORDS_DIFFER', 'The two passwords differ.');
  checkNewPassword(password);
  // Written once every check above has passed, so a refused try leaves the customer unregistered
  // and free to try again.
  Object.assign(customer, { chosenId: username, password, isRegistered: true });
  // Counts for the boolean true alone; a missing value or the text 'true' leaves his papers as
  // they are.
  if (call.body['enrollEStatement'] === true) onPaper(customer).clear();
  return { screenId: 'Summary', firstname: customer.firstName };
}

function signOn(call: StepCall): NextScreen {
  const { customer } = provenIn(call);
  // `register` stores the chosen ID, so this holds back whoever skips that step or sends another
  // name.
  if (customer.chosenId !== call.field('username')) throw new Refusal('NO_USER_ID', 'Please register first.');
  signCustomerOn(call.session, customer);
  return { screenId: 'Dashboard' };
}

/** The registration of a card's holder in design-system pages. */
export const lumoraRegistration: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Register with a card',
      key: 'LUMORA_REGISTER',
      shows: 'Register',
      visitor: 'only',
    },
  ],
  visitors: {
    services: {
      'registration/submitCardNumber': screenStep(() => ({ screenId: 'CardDetails' })),
      'registration/submitCardNumberVerification': prove(byPin),
      'registration/submitcardcvvdob': prove(byCvv),
      'registration/submitATMPin': screenStep(setPin),
      'registration/cardactivationfailed': screenStep((call) => {
        // Called for its refusal: without a proven card there is no way on to the user ID.
        provenIn(call);
        return { screenId: 'UserIdPassword' };
      }),
      'registration/getUserIdavailabilityapi': ({ customers, body }) => ({
        unameAvailableCode: customerNamed(customers, String(body['username'])) ? '1' : '0',
      }),
      'registration/submitcredentials': screenStep(register),
      'registration/submitLoginviaregistration': screenStep(signOn),
    },
  },
};
