import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { cardHolder } from '#stand-ins/bank/card-holder';
import { credentials } from '#stand-ins/bank/credentials';
import { customer } from '#stand-ins/bank/customer';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const known = remember(() => ({ isRecognised: false }));

/** For customers who have forgotten the user id or the password. */
export const recovery: Answers = {
  visitors: { forms: { 'recovery/verifyCard': verifyCard, 'recovery/setPassword': setPassword } },
};

function verifyCard({ flow, fields, secret }: FormCall): object {
  const { cardNumber, cvv, expiry, bornOn } = cardHolder;
  const isSeen = fields['cvvNo'] ? secret('cvvNo') === cvv : fields['dateofExp'] === expiry;
  if (secret('cardNo') !== cardNumber || !isSeen || fields['dateOfBirth'] !== bornOn)
    throw new Refusal('CARD_NOT_RECOGNISED', "These details don't match our records. Please check them.");
  known(flow).isRecognised = true;
  return { userId: customer.userId };
}

function setPassword({ session, flow, secret }: FormCall): object {
  if (!known(flow).isRecognised) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('password');
  if (!/^(?=.*\d)(?=.*\p{L}).{8,20}$/u.test(password))
    throw new Refusal('WEAK_PASSWORD', 'Use 8 to 20 characters, with a letter and a digit at least.');
  credentials(session).password = password;
  return {};
}
