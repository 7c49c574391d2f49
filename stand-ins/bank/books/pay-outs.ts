/** Where what a customer borrows is paid out, for all kinds of loans. */
import * as v from 'valibot';
import type { Answer, EntryOf } from '#bank/calls';
import type { Call } from '../answer';
import { labelOf, masked } from '../profile';
import { Refusal } from '../refusal';
import { type Bank, bankOfBranch, ownBank } from './banks';
import { oneOf, type Party } from './books';
import { cashAccounts } from './cash-accounts';
import { listedUnder } from './directory';
import { isAbroad, payeeTypeOf } from './payees';
import { linkOf, proxiesOf } from './proxies';
import type { Payee } from './records';

type Owner = Pick<Call, 'customer' | 'market'>;
type Option = EntryOf<Answer<'loanPayOut/options'>['disbursementOptions']>;

export interface PayOut {
  /**
   * Either one of the customer's accounts, or a plain name where the money leaves his books: a
   * payee, another bank, or himself for a cheque.
   */
  readonly to: Party;
  /** As the customer reads it before he takes the loan. */
  readonly name: string;
}

/** There money finds the customer by his own mobile number. */
const paysOwnMobile = ({ market }: Owner) => market.lineage.includes('HK');

/** To whoever borrows there. */
const sendsCheques = ({ market }: Owner) => market.lineage.includes('SG');

/**
 * The first mobile number among his proxies, or undefined if he has registered none.
 */
const ownMobile = (owner: Owner) => proxiesOf(owner).find(({ kind }) => kind === 'mobile');

/** Somebody with an account in this country, in its own money. */
const getsLoans = ({ customer, market }: Owner, currency: string): readonly Payee[] =>
  currency === market.currency
    ? customer.books.payees.filter(
        (payee) =>
          payee.status === 'active' &&
          payee.kind === 'person' &&
          !payee.details &&
          !isAbroad(payeeTypeOf(payee)),
      )
    : [];

/**
 * The choices that can be made without typing anything. A bank code with an account number, or a
 * mobile number he enters, is taken by `payOutIn` but has no row here.
 */
export function payOutOptions(owner: Owner, currency: string): readonly Option[] {
  // False in other markets or for another currency, undefined without a registered number; both
  // leave the row out below.
  const mobile = paysOwnMobile(owner) && currency === owner.market.currency && ownMobile(owner);
  // Own accounts come first, then payees, then the mobile number and the cheque. A payee without a
  // bank shows his masked number alone, because `filter(Boolean)` drops the missing bank name
  // before the join.
  return [
    ...cashAccounts(owner, currency).map((account): Option => ({
      disbursement: { disbursalType: 'OWN_ACCOUNT', accountId: account.id },
      name: account.name,
      displayAccountNumber: masked(account),
    })),
    ...getsLoans(owner, currency).map((payee): Option => ({
      disbursement: {
        disbursalType: 'PAYEE_ACCOUNT',
        payeeId: payee.id,
        payeeName: payee.name,
        paymentType: payeeTypeOf(payee)?.code,
        bankCode: payee.bank?.code,
      },
      name: payee.name,
      displayAccountNumber: [payee.bank?.name, masked(payee)].filter(Boolean).join(' '),
    })),
    ...(mobile
      ? [
          {
            disbursement: { disbursalType: 'FPS_MOBILE' },
            name: owner.customer.name,
            displayAccountNumber: mobile.value,
          } as const,
        ]
      : []),
    ...(sendsCheques(owner)
      ? [
          {
            disbursement: { disbursalType: 'CHEQUE' },
            name: owner.customer.name,
            displayAccountNumber: '',
          } as const,
        ]
      : []),
  ];
}

const text = v.string();
/**
 * `disbursalType` picks the shape, and an unknown one fails in `v.parse`. Keys that a shape
 * doesn't name are dropped: an option may come back with its `payeeName` and `bankCode`, but only
 * `payeeId` is read.
 */
const disbursement = v.variant('disbursalType', [
  v.object({ disbursalType: v.literal('OWN_ACCOUNT'), accountId: text }),
  v.object({ disbursalType: v.literal('PAYEE_ACCOUNT'), payeeId: text }),
  v.object({
    disbursalType: v.literal('BANK_ACCOUNT'),
    bsbCode: text,
    accountNumber: v.pipe(text, v.digits()),
  }),
  v.object({ disbursalType: v.literal('PROMPT_PAY_ACCOUNT_NUMBER'), accountNumber: text }),
  v.object({ disbursalType: v.literal('CHEQUE') }),
  v.object({ disbursalType: v.literal('FPS_MOBILE') }),
]);

/**
 * The bank behind a branch code, which must exist and must not be ours. The code may be of any
 * type, so it is made a string before the lookup.
 */
export function otherBankOf(bsbCode: unknown): Bank {
  const bank = bankOfBranch(String(bsbCode));
  if (!bank) throw new Refusal('NO_SUCH_BRANCH', 'No bank has this code.');
  // Compared by identity, so `bankOfBranch` has to give the very object that `ownBank` is.
  if (bank === ownBank)
    throw new Refusal('OWN_BANK', 'This is our own code. Please enter that of another bank.');
  return bank;
}

/** Where a request wants the money, or a refusal. */
export function payOutIn(owner: Owner, sent: unknown, currency: string): PayOut {
  const wish = v.parse(disbursement, sent);
  // There is no default: each shape of `disbursement` has its case, and a new one needs its own
  // here, or the function could end without a `PayOut`.
  switch (wish.disbursalType) {
    case 'OWN_ACCOUNT': {
      // Looked up only among his cash accounts for this currency, not among all accounts in his
      // books.
      const to = oneOf(cashAccounts(owner, currency), wish.accountId);
      return { to, name: labelOf(to) };
    }
    case 'PAYEE_ACCOUNT': {
      const payee = owner.customer.books.payee(wish.payeeId);
      // Knowing the id is not enough. The payee must still pass the test by which he was offered,
      // so one who is inactive, a biller or abroad is refused, and so is everybody when the loan
      // is not in the market's currency. `includes` compares the objects themselves.
      if (!getsLoans(owner, currency).includes(payee)) throw unable();
      return { to: payee.name, name: labelOf(payee) };
    }
    case 'BANK_ACCOUNT': {
      // The money goes to the bank by name; the account number survives only masked, in the text
      // that the customer reads.
      const { name } = otherBankOf(wish.bsbCode);
      return { to: name, name: `${name} ${masked({ number: wish.accountNumber })}` };
    }
    case 'PROMPT_PAY_ACCOUNT_NUMBER':
      return behindMobile(owner, wish.accountNumber);
    case 'CHEQUE':
      if (!sendsCheques(owner)) throw unable();
      return { to: owner.customer.name, name: 'Cheque by post' };
    case 'FPS_MOBILE': {
      // The number comes from his own proxies and not from the request, so `behindMobile` finds it
      // as his own and doesn't ask the directory.
      const mobile = paysOwnMobile(owner) && ownMobile(owner);
      if (!mobile) throw unable();
      return behindMobile(owner, mobile.value);
    }
  }
}

/**
 * Leaves only digits, so that '+12 34-5' and '12345' count as the same number. A country code
 * stays, and a number written without it does not match.
 */
const plain = (number: string) => number.replace(/\D/g, '');

/** The customer's own number leads to the account that he has linked it to. */
function behindMobile(owner: Owner, number: string): PayOut {
  // His own number is tried before the directory, so that the money can go straight to the linked
  // account. If none is linked, it goes out under his name, and he reads the number as he
  // registered it.
  const own = proxiesOf(owner).find(({ kind, value }) => kind === 'mobile' && plain(value) === plain(number));
  if (own) {
    const account = linkOf(own)?.account;
    return account ? { to: account, name: labelOf(account) } : { to: owner.customer.name, name: own.value };
  }
  // The directory gets the number as it was sent, with any spaces or signs.
  const listed = listedUnder(number);
  if (!listed) throw new Refusal('NOT_REGISTERED', 'No bank has registered this mobile number.');
  // Answered like any other place we can't pay to, without telling the customer that the number is
  // suspected.
  if (listed.isSuspicious) throw unable();
  return { to: listed.name, name: `${listed.name}, ${number}` };
}

/**
 * A function, so that each throw has a `Refusal` of its own.
 */
const unable = () =>
  new Refusal('UNABLE_TO_PROCEED', "We can't pay the money there. Please choose another account.");
