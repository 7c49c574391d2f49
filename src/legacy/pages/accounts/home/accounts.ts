/** The customer's accounts and cards. Each leads to its details, or says why they are not shown. */
import { KT } from '#legacy/record/record';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { accountView } from '#legacy/runtime/profile/account-list';
import type { Account, CustomerProfile } from '#legacy/runtime/profile/profile';
import { elementWithId } from '#legacy/toolkit/elements';
import accountSummaryTemplate from './accounts.hbs';
import { texts } from './texts';

interface Group {
  readonly title: string;
  /** Where a balance is not simply what the customer has. */
  readonly meaning?: string;
}

/** By the bank's category. */
const groupTitles: Readonly<Record<string, Group>> = {
  '1': { title: texts.accounts },
  '2': { title: texts.investments, meaning: texts.worthToday },
  '3': { title: texts.loans, meaning: texts.owed },
  '4': { title: texts.cards, meaning: texts.owed },
};

const wallet =
  'M17 8V6a1 1 0 0 0-1-1H6a2 2 0 0 0 0 4h12a1 1 0 0 1 1 1v8a1 1 0 0 1-1 1H6a2 2 0 0 1-2-2V7M15.5 14v.01';
const banknote = 'M3.5 7h17v10h-17zM12 9.7a2.3 2.3 0 1 0 0 4.6 2.3 2.3 0 0 0 0-4.6M6.5 10v.01M17.5 14v.01';
const padlock = 'M6 11h12v9H6zM8.5 11V8a3.5 3.5 0 0 1 7 0v3';

/** By product, as strokes on a square of 24. A card is drawn as one. */
const signs: Readonly<Record<string, string>> = {
  SAVINGS:
    'M5 7c0 1.4 3.1 2.5 7 2.5S19 8.4 19 7s-3.1-2.5-7-2.5S5 5.6 5 7v10c0 1.4 3.1 2.5 7 2.5s7-1.1 7-2.5V7M5 12c0 1.4 3.1 2.5 7 2.5s7-1.1 7-2.5',
  TIME_DEPOSIT: 'M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16M12 8v4l2.5 2',
  INVESTMENT: 'm4 17 5-5 4 3 7-8M15.5 7H20v4.5',
  LOAN: banknote,
  CREDIT_LINE: banknote,
  CREDIT_CARD: '',
};

/** What a customer should know of a card, by the bank's code. */
const states: Readonly<Record<string, string>> = { NOC: texts.isNew, DORM: texts.isAsleep };

export function renderAccounts({ accountClusters = [] }: CustomerProfile) {
  const groups = accountClusters.map(({ catagoryCode, objAccountInfoTab = [] }) => ({
    ...(groupTitles[catagoryCode] ?? { title: texts.moreAccounts }),
    accounts: objAccountInfoTab.map(rowOf),
  }));
  return accountSummaryTemplate({ groups, isEmpty: groups.length === 0 });
}

export const renderFailure = () => accountSummaryTemplate({ hasFailed: true });

const rowOf = (account: Account) => ({
  ...accountView(account),
  id: account.accountId,
  sign: account.inLineMsgNoDetailsContentId ? padlock : (signs[account.productType ?? ''] ?? wallet),
  state: states[account.productAccountStatusCode ?? ''],
  isSuppressed: Boolean(account.inLineMsgNoDetailsContentId),
  reason: account.isInlineMessageDisplay && reasonFor(account),
});

const reasonFor = ({ inLineMsgNoDetailsContentId: key = '' }: Account) =>
  KT.getInLineMsgNoDetailsContent()?.AcctSuppressedMsgs[key] ?? texts.noDetails;

/** A tap on an account. */
export function openAccount(row: HTMLElement): void {
  _AcctDtlSuppressedMsg(row);
  const { account = '' } = row.dataset;
  if (!row.matches('.ada-suppressed-msg'))
    withFamily('accDetails', (accDetails) => accDetails.openLedger(account));
}

/** Shows why there are no details, one account at a time. */
function _AcctDtlSuppressedMsg(row: HTMLElement): void {
  for (const open of document.querySelectorAll('.as-suppressed-msg-open')) setOpen(open, false);
  setOpen(row, true);
}

function setOpen(row: Element, isOpen: boolean): void {
  const message = elementWithId(row.getAttribute('aria-controls') ?? '', HTMLElement);
  if (!message) return;
  message.hidden = !isOpen;
  row.ariaExpanded = String(isOpen);
  row.classList.toggle('as-suppressed-msg-open', isOpen);
}
