import { beforeEach, expect, it, vi } from 'vitest';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { ledger } from '#legacy/runtime/navigation/home';
import { Sandbox } from '#legacy/runtime/page/hub';
import { profileChanged, updateCProfile } from '#legacy/runtime/profile/profile';
import { transactionView } from '#legacy/runtime/profile/transaction-list';
import { minimumPaymentRows } from './minimum-payment';
import { open } from './open';
import { type AccountDetails, postingsIn } from './details';
import { balanceOf, factsOf } from './facts';
import { endAccount } from './open-account';
import { displaySearchOpt } from './search/criteria';

beforeEach(() => {
  endAccount();
  loadRecord({ isSearchByStatement: true });
});

const cards = ['Robin', 'Kim', 'Kim'].map((cardMember, place) => ({
  cardId: String(place),
  cardNumber: `••••000${place}`,
  cardMember,
}));

const detailsOf = (more: Partial<AccountDetails> = {}, productType = 'CREDIT_CARD'): AccountDetails => ({
  account: { accountId: productType, accountName: productType, productType },
  objAccountDetails: { dateInfo: [{ statementDate: '2026-12-05' }] },
  pendingTransactions: [],
  transactions: [],
  paginationFlag: 'N',
  ...more,
});

const [statement, type, card, member, order] = [
  'accSearchByStmt',
  'searchTransType',
  'accSearchByCardNo',
  'cardMemberFilterParam',
  'sortByType',
];

it.each<[string, AccountDetails, readonly (string | undefined)[]]>([
  ['a card', detailsOf(), [statement, type, order]],
  ['an account', detailsOf({}, 'CHECKING'), [type, order]],
  ['several cards', detailsOf({ listOfCards: cards }), [statement, type, card, member, order]],
  [
    'cards that cannot be told apart',
    detailsOf({ listOfCards: cards, flagCLW: [] }),
    [statement, type, member, order],
  ],
])('offers for %s what there is to choose', (_, details, offered) => {
  expect(displaySearchOpt(details).map(({ id }) => id)).toEqual(offered);
});

it.each([
  ['EMP_WITHOUT_SPEND_CARD_IND', false],
  [undefined, true],
])('looks for fees of a holder with the role %s: %s', (userRoleType, isOffered) => {
  const types = displaySearchOpt(detailsOf({ userRoleType })).find(({ id }) => id === type)?.options;
  expect(types?.some(({ value }) => value === 'Fees')).toBe(isOffered);
});

it.each([
  [
    ['11', '21', '12', '22'],
    ['1_1', '2_1', '1_2', '2_2'],
  ],
  [
    ['11', '21', '31', '110', '210'],
    ['1_1', '2_1', '3_1', '1_10', '2_10', '3_10'],
  ],
])('puts the values %j into the cells %j', (keys, cells) => {
  const minPymtDetails = keys.map((key) => ({ key, value: null }));
  const rows = minimumPaymentRows({ minPaymentDue: '1', paymentDueDate: '2026-12-30', minPymtDetails });
  expect(rows.flat()).toEqual(cells.map((cell) => ({ id: `min_pay_grid_${cell}`, value: '' })));
});

it.each([
  ['both, in any order', ['AVAILABLE_BALANCE', 'CURRENT_BALANCE'], /^18\s430,20$/],
  ['only what can still be borrowed', ['AVAILABLE_BALANCE'], /^–$/],
])('says what is owed on a card where the bank tells %s', (_, told, owed) => {
  const amounts: Readonly<Record<string, string>> = {
    AVAILABLE_BALANCE: '281569.80',
    CURRENT_BALANCE: '18430.20',
  };
  const balInfo = told.map((balanceId) => ({ balanceId, balanceValue: amounts[balanceId] }));
  const details = detailsOf({ account: { productType: 'CREDIT_CARD', balInfo } });
  expect(balanceOf(details).balance).toMatch(owed);
  expect(factsOf(details)[0]?.value).toMatch(/^281\s569,80$/);
});

it.each([
  ['USD', /^RUB\s\+9\s000,00$/],
  ['RUB', /^\+9\s000,00$/],
])('names the currency of money that comes from elsewhere into an account in %s', (own, amount) => {
  const planned = { refNo: '', tranDesc: '', tranAmt: '9000', tranCurrency: 'RUB' };
  expect(transactionView(planned, undefined, own).amount).toMatch(amount);
});

it("reads the bank's figures as the market's customers do", () => {
  loadRecord({ uiDateFormat: 'MM/dd/yyyy', ADADateFormat: 'D MMM YYYY' });
  const movement = { refNo: '', tranDesc: '', tranAmt: '1', tranCurrency: 'USD', trnPostDate: '05/12/2026' };
  expect(transactionView(movement).day).toBe('12 May 2026');
});

const name = () => document.querySelector('h1')?.textContent;

it('leaves alone what the customer looks at where a refresh brings no news', async () => {
  withoutStepUp();
  document.body.innerHTML = `<div data-role="page" id="${ledger}"></div>`;
  const bank = scriptBank({
    page_name: 'accountDetails',
    transitions: [{ name: 'accountDetails', view: ledger }],
  });
  const refreshed = { ...detailsOf() };
  bank.replies(
    { serverRandomNo: 'first', ...detailsOf() },
    { serverRandomNo: 'second', ...refreshed },
    { ...refreshed, account: { accountName: 'Renamed' } },
  );
  open({ accountId: 'CREDIT_CARD' });
  await vi.waitFor(() => expect(name()).toBe('CREDIT_CARD'));
  const main = document.querySelector('main');
  const refresh = () => new Sandbox().publish(profileChanged);
  refresh();
  await vi.waitFor(() => expect(bank.sent).toHaveLength(2));
  await settled();
  expect(main?.isConnected).toBe(true);
  refresh();
  await vi.waitFor(() => expect(name()).toBe('Renamed'));
});

it('pages through the transactions of all cards only', async () => {
  withoutStepUp();
  document.body.innerHTML = `<div data-role="page" id="${ledger}"></div>`;
  const bank = scriptBank({
    page_name: 'accountDetails',
    transitions: [{ name: 'accountDetails', view: ledger }],
  });
  const reply = { ...detailsOf({ listOfCards: cards, paginationFlag: 'Y' }) };
  bank.replies(reply, { ...reply, pendingTransactions: [] });
  open({ accountId: 'CREDIT_CARD' });
  const more = () => document.getElementById('moreTransactions');
  await vi.waitFor(() => expect(more()).not.toBeNull());
  document.getElementById('cardSelection')?.click();
  document.querySelector<HTMLElement>('[data-option="1"]')?.click();
  await vi.waitFor(() => expect(more()).toBeNull());
});

it('keeps to the account that is open, and names it, where the bank says no more than yes', async () => {
  withoutStepUp();
  document.body.innerHTML = `<div data-role="page" id="${ledger}"></div>`;
  const bank = scriptBank({ page_name: 'accountDetails' });
  const objAccountInfoTab = [{ accountId: 'A' }, { accountId: 'B', accountName: 'Savings' }];
  const profile = { accountClusters: [{ catagoryCode: '1', objAccountInfoTab }] };
  updateCProfile({ status: 'success', errorCode: '0000', ...profile }, 'signon');
  bank.replies({ paginationFlag: 'Y' });
  open({ accountId: 'B' });
  await vi.waitFor(() => expect(name()).toBe('Savings'));
  // More than what? It has listed none.
  expect(document.getElementById('moreTransactions')).toBeNull();
  new Sandbox().publish(profileChanged);
  await vi.waitFor(() => expect(bank.sent[1]).toMatchObject({ accountId: 'B' }));
});

it('names the account of a deep link by its last digits, unless several have these', async () => {
  withoutStepUp();
  document.body.innerHTML = `<div data-role="page" id="${ledger}"></div>`;
  const numbers = { First: '•••• 1234', Savings: '•••• 7718', Twin: '•••• 0042', Other: '•••• 0042' };
  const objAccountInfoTab = Object.entries(numbers).map(([accountName, accountNumber]) => ({
    accountId: accountName,
    accountName,
    accountNumber,
  }));
  const profile = { accountClusters: [{ catagoryCode: '1', objAccountInfoTab }] };
  updateCProfile({ status: 'success', errorCode: '0000', ...profile }, 'signon');
  scriptBank({ page_name: 'accountDetails' }).replies({}, {});
  open({ accountNumber: 40817718 });
  await vi.waitFor(() => expect(name()).toBe('Savings'));
  open({ accountNumber: 40810042 });
  await vi.waitFor(() => expect(name()).toBe('Account'));
});

it('drops the answer for an account that the customer has left for another', async () => {
  withoutStepUp();
  document.body.innerHTML = `<div data-role="page" id="${ledger}"></div>`;
  let answerFirst = (_: object) => {};
  const first = new Promise<object>((answer) => (answerFirst = answer));
  const bank = scriptBank({
    page_name: 'accountDetails',
    transitions: [{ name: 'accountDetails', view: ledger }],
  });
  bank.replies(first, { ...detailsOf({}, 'SAVINGS') });
  open({ accountId: 'CHECKING' });
  await vi.waitFor(() => expect(bank.sent).toHaveLength(1));
  open({ accountId: 'SAVINGS' });
  await vi.waitFor(() => expect(name()).toBe('SAVINGS'));
  answerFirst({ ...detailsOf({}, 'CHECKING') });
  await settled();
  expect(name()).toBe('SAVINGS');
});

it.each([
  ['its place on the home page', 3, { accountId: 'C' }],
  ['its number', 40817810, { accountNumber: '40817810' }],
])('asks the bank for the account that a deep link names by %s', async (_, accountNumber, named) => {
  const bank = scriptBank({ page_name: 'accountDetails' });
  const cluster = (...ids: string[]) => ({
    catagoryCode: '1',
    objAccountInfoTab: ids.map((accountId) => ({ accountId })),
  });
  const profile = { accountClusters: [cluster('A', 'B'), cluster('C')] };
  updateCProfile({ status: 'success', errorCode: '0000', ...profile }, 'signon');
  open({ accountNumber });
  await vi.waitFor(() => expect(bank.sent).toMatchObject([named]));
});

it('knows each row by itself, also where references are shared or missing, and again in a list that comes anew', () => {
  const [shoes, fee, juice] = [{ tranDesc: 'Shoes' }, { tranDesc: 'Fee' }, { tranDesc: 'Juice' }] as const;
  const rows = (told: Parameters<typeof postingsIn>[0]) => postingsIn(told).map(({ rowId }) => rowId);
  const before = rows([{ ...shoes, refNo: '1' }, { ...fee, refNo: '1' }, juice, juice]);
  expect(new Set(before).size).toBe(4);
  // The page drops blanks around it.
  expect(before).toEqual(before.map((rowId) => rowId.trim()));
  expect(
    rows([
      { ...fee, refNo: '2' },
      { ...shoes, refNo: '1' },
    ]).at(1),
  ).toBe(before[0]);
});
