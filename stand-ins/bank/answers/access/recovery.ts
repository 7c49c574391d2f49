/*
 * Helps a visitor who has lost his user ID or password in two calls. The first proves the card,
 * remembers its holder for the flow and tells his user ID; the second sets a new password for that
 * holder, and refuses if the first has not succeeded.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { type Customer, holderOf, userIdOf } from '#stand-ins/bank/books/customers';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { changePassword } from '#stand-ins/bank/credentials';
import { recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const known = remember((): { customer?: Customer } => ({}));

/** For customers who have forgotten the user id or the password. */
export const recovery: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Find your access',
      key: 'SIGNON',
      shows: 'Find your access',
      taps: ['Forgot user ID or password?'],
      visitor: 'only',
    },
  ],
  visitors: {
    forms: { 'recovery/verifyCard': { '': verifyCard }, 'recovery/setPassword': { '': setPassword } },
  },
};

function verifyCard(call: FormCall<Visitor>) {
  const { customers, flow, fields, secret } = call;
  const named = holderOf(customers, secret('cardNo'));
  // The CVV is checked if it is filled in, the expiry date otherwise. The birth date below must
  // match in both cases.
  const isSeen = fields['cvvNo']
    ? secret('cvvNo') === cardPrint.cvv
    : fields['dateofExp'] === cardPrint.expiry;
  const holder = recognised(call, isSeen && fields['dateOfBirth'] === named?.bornOn ? named : undefined);
  known(flow).customer = holder;
  return { userId: userIdOf(holder) };
}

function setPassword({ flow, secret }: FormCall<Visitor>) {
  const { customer } = known(flow);
  if (!customer) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('password');
  // Both lookaheads scan from the start, and `\p{L}` takes letters of other scripts too.
  // 'harbour7' passes with its 8 characters; 'harbours' lacks the digit.
  if (!/^(?=.*\d)(?=.*\p{L})\S{8,20}$/u.test(password))
    throw new Refusal(
      'WEAK_PASSWORD',
      'Use 8 to 20 characters without blanks, with a letter and a digit at least.',
    );
  changePassword(customer, password);
  return {};
}
