import { spellDigitsForScreenReader } from '#base/text';
import type { StatementRelationship } from '#domains/accounts/statements/relationship';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { managerOf } from '#stand-ins/bank/books/relationship-managers';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { periodsOf, statementOf } from '#stand-ins/bank/statements';

interface Subject extends StatementRelationship {
  readonly accounts: readonly Account[];
}

/** All that the customer gets statements of. */
function subjectsOf(customer: Customer): Subject[] {
  const { books, name } = customer;
  const cards = books.accounts('card');
  const rest = books.accounts('current', 'savings', 'deposit', 'investment', 'loan');
  const one = (account: Account): Subject => ({
    id: account.id,
    stmtType: account.kind === 'card' ? 'CC' : 'OV',
    relationShipHeader: `${account.name} ${masked(account)}`,
    relationShipName: name,
    RelationshipNumA11Y: `${account.name} ${spellDigitsForScreenReader(account.number.slice(-4))}`,
    isClosed: account.status === 'closed',
    accounts: [account],
  });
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
    ...[...cards, ...books.accounts('creditLine'), ...books.closedCards].map(one),
  ].filter(({ accounts }) => accounts.length > 0);
}

function subjectOf({ customer }: ServiceCall, id: unknown): Subject {
  const subject = subjectsOf(customer).find((one) => one.id === id);
  if (!subject) throw new Refusal('NO_STATEMENT', 'There is no such statement.');
  return subject;
}

/** Statements of all accounts and cards. Whoever wants to read one proves who he is. */
export const statements: Answers = {
  markets: { RU: { functionsEligible: { enableClosedCardStmt: true } } },
  ways: [{ group: 'Accounts', label: 'All statements', key: 'ESTATEMENTS', shows: 'E-statements' }],
  services: {
    'eStatements/relationships': ({ customer }) => ({
      relationships: subjectsOf(customer).map(({ accounts: _, ...relationship }) => relationship),
    }),
    'eStatements/dates': (call) => {
      const { id, accounts } = subjectOf(call, call.body['id']);
      const statements = periodsOf(call, accounts).map(({ statementDate }) => ({
        statementId: `${id}/${statementDate}`,
        statementDate,
      }));
      return { statements };
    },
    'eStatements/statement': protect('authentication/statementsPDF', async (call) => {
      const [id, date] = String(call.body['statementId']).split('/');
      return { pdfBinary: await statementOf(call, subjectOf(call, id).accounts, date) };
    }),
  },
};
