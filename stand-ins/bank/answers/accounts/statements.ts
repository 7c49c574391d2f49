/*
 * Sorts accounts and cards into subjects, each with an id and the accounts that its statements
 * cover, and gives out their dates, balances and documents. A statement's id is the subject's id,
 * a slash and the date. It is put together when dates are listed and taken apart when a document
 * is asked for, so both sides must keep to that form. Before a document is given out, its id
 * decides whether the customer has to prove who he is.
 */
import type { Answer } from '#bank/calls';
import { addDays } from '#base/days';
import { spellDigitsForScreenReader } from '#base/text';
import { adviceOf, isAdvice } from '#stand-ins/bank/advices';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { childrenOf } from '#stand-ins/bank/books/families';
import type { Account } from '#stand-ins/bank/books/records';
import { onPaper } from '#stand-ins/bank/books/paper';
import { managerOf } from '#stand-ins/bank/books/relationship-managers';
import { accountWithDetails } from '#stand-ins/bank/ledger';
import { labelOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { balanceOn, periodsOf, statedAccounts, statementOf } from '#stand-ins/bank/statements';

/**
 * Derived from the answer's own type, with its optional fields made mandatory. A subject that
 * leaves one out does not compile.
 */
type StatementRelationship = Required<
  Omit<NonNullable<Answer<'eStatements/dates'>['relationship']>, 'productCode'>
>;

interface Subject extends StatementRelationship {
  readonly accounts: readonly Account[];
}

const typeOf = ({ kind }: Account) => (kind === 'card' ? 'CC' : kind === 'creditLine' ? 'OV' : 'BS');

const subjectFor = (account: Account, { name }: Customer): Subject => ({
  id: account.id,
  stmtType: typeOf(account),
  relationShipHeader: labelOf(account),
  relationShipName: name,
  RelationshipNumA11Y: `${account.name} ${spellDigitsForScreenReader(account.number.slice(-4))}`,
  isClosed: account.status === 'closed',
  accounts: [account],
});

/** All that the customer gets statements of. */
function subjectsOf(customer: Customer): Subject[] {
  const { books, name } = customer;
  const cards = books.accounts('card');
  // Relationships below share out these accounts, and the wealth subject joins them with the
  // cards.
  const rest = statedAccounts(books);
  // For subjects of several accounts. The customer's name stands on them unless another is passed,
  // as relationships do with their title.
  const several = (
    id: string,
    stmtType: Subject['stmtType'],
    relationShipHeader: string,
    accounts: readonly Account[],
    relationShipName = name,
  ): Subject => ({
    id,
    stmtType,
    relationShipHeader,
    relationShipName,
    RelationshipNumA11Y: relationShipHeader,
    isClosed: false,
    accounts,
  });
  // With two cards and a manager, the list has the relationships, one subject for both cards, one
  // for all the wealth, and then each card by itself. A single card gets no group, which would
  // only repeat it. The filter at the end drops relationships that have no account with
  // statements.
  return [
    ...books.relationships.map((relationship) =>
      several(
        relationship.id,
        'BS',
        relationship.isJoint ? 'Joint accounts' : 'Your accounts',
        rest.filter((account) => account.relationship === relationship),
        relationship.title,
      ),
    ),
    ...(cards.length > 1 ? [several('cards', 'VS', 'Your cards', cards)] : []),
    ...(managerOf(customer) ? [several('wealth', 'CS', 'Your wealth', [...rest, ...cards])] : []),
    ...[...cards, ...books.accounts('creditLine'), ...books.closedAccounts('card')].map((account) =>
      subjectFor(account, customer),
    ),
  ].filter(({ accounts }) => accounts.length > 0);
}

/** Also of a single account. */
const subjectOf = ({ customer }: ServiceCall, id: unknown): Subject =>
  subjectsOf(customer).find((one) => one.id === id) ??
  subjectFor(accountWithDetails(customer.books, id), customer);

/** Parents name the child, whose account it then is. */
function namedIn(call: ServiceCall): ServiceCall {
  // The match is by the child's number, so ids of subjects and accounts pass through with the call
  // unchanged. For a child, the copied call has the child as its customer and the first current
  // account as its id, and what follows runs on the child's books.
  const child = childrenOf(call.customer, call).find(({ number }) => number === call.body['id']);
  return child ? { ...call, customer: child, body: { id: child.books.accounts('current')[0]?.id } } : call;
}

/**
 * The accounts are records of the books and are not part of the answer, so they are taken out
 * here.
 */
const withoutAccounts = ({ accounts: _, ...relationship }: Subject): StatementRelationship => relationship;

async function documentOf(call: ServiceCall) {
  const statementId = String(call.body['statementId']);
  // Advices are sorted out first, because the rest reads the id as a subject and a date.
  if (isAdvice(statementId)) return { pdfBinary: await adviceOf(call, statementId) };
  // Only the first two parts are used, so a subject's id must not contain a slash itself.
  const [id, date] = statementId.split('/');
  return { pdfBinary: await statementOf(call, subjectOf(call, id).accounts, date) };
}

const protectedDocumentOf = protect('authentication/statementsPDF', documentOf);

/** Those of a card, and the latest of an account, are for everybody who has signed on. */
function isOpen(call: ServiceCall): boolean {
  const statementId = String(call.body['statementId']);
  // An advice is never open, so it goes through the proof.
  if (isAdvice(statementId)) return false;
  const [id, date] = statementId.split('/');
  const { stmtType, accounts } = subjectOf(call, id);
  // Relies on periodsOf giving the newest period first. If an account has statements for March and
  // February, March is open and February needs the proof. A group of several accounts is not open
  // even for its latest one, but a group of one counts as a single account.
  return stmtType === 'CC' || (accounts.length === 1 && periodsOf(call, accounts)[0]?.statementDate === date);
}

/** Statements of all accounts and cards. Whoever wants to read an older one of an account proves who he is. */
export const statements: Answers = {
  markets: {
    RU: { functionsEligible: { enableClosedCardStmt: true } },
    TW: { functionsEligible: { TWCOToggle: true, statement: { twStatement: true } } },
    HK: {
      lumora: {
        regionalDateFormatter: { dateFormatedLocale: 'zh-HK' },
        retailStatement: { isSupportedLocale: true },
      },
    },
  },
  ways: [
    { group: 'Accounts', label: 'All statements', key: 'ESTATEMENTS', shows: 'E-statements' },
    {
      group: 'Accounts',
      label: 'Statements by account',
      key: 'LUMORA_STATEMENTS',
      shows: 'E-statements',
    },
    { group: 'Accounts', label: 'Statements', key: 'LUMORA_ESTATEMENT', shows: 'Statements' },
  ],
  services: {
    'eStatements/relationships': ({ customer }) => ({
      relationships: subjectsOf(customer).map(withoutAccounts),
    }),
    'eStatements/dates': (asked) => {
      // Must come first, since both the subject and its periods depend on whose books are read.
      const call = namedIn(asked);
      const subject = subjectOf(call, call.body['id']);
      // A period whose statement is missing is listed all the same, with a status that says so.
      const statements = periodsOf(call, subject.accounts).map(({ statementDate, isMissing }) => ({
        statementId: `${subject.id}/${statementDate}`,
        statementDate,
        ...(isMissing && { statementOnDemandStatus: 'PDF_NOT_AVL_ON_DEMAND' }),
      }));
      return { relationship: withoutAccounts(subject), statements };
    },
    /** What an account's latest statement comes to. */
    'eStatements/current': (call) => {
      const account = accountWithDetails(call.customer.books, call.body['id']);
      // An account without any period leaves this undefined, and current is then undefined too.
      const [latest] = periodsOf(call, [account]);
      // The opening balance is that of the day before the period starts: for a start on 1 March,
      // the last day of February. The closing balance is that of the statement's own date.
      return {
        relationship: withoutAccounts(subjectFor(account, call.customer)),
        current: latest && {
          statementId: `${account.id}/${latest.statementDate}`,
          statementDate: latest.statementDate,
          currencyCode: account.currency,
          openingBalance: balanceOn(call, account, addDays(latest.startDate, -1)),
          closingBalance: balanceOn(call, account, latest.statementDate),
        },
      };
    },
    /** The customer reads the statements of his cards in the app, and gets none by post. */
    'eStatements/enrolment': ({ customer }) => ({
      isStatementEnabled: String(!onPaper(customer).has('CARDS')),
    }),
    'eStatements/statement': (call) => (isOpen(call) ? documentOf(call) : protectedDocumentOf(call)),
  },
};
