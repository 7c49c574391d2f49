/** The customer's accounts and cards. Each leads to its details, or says why they are not shown. */
import '#legacy/runtime/page/failed';
import { whyUnused } from '#base/account-states';
import { sendPageEvent } from '#base/page-events';
import { isNo } from '#base/told';
import { KT } from '#legacy/record/record';
import { r47CanToggleQJV } from '#legacy/runtime/links/container-checks';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { accountView } from '#legacy/runtime/profile/account-list';
import { type Account, type CustomerProfile, customerProfile } from '#legacy/runtime/profile/profile';
import { elementWithId } from '#legacy/toolkit/elements';
import accountSummaryTemplate from './accounts.hbs';
import { signOf } from './signs';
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

export function renderAccounts({ accountClusters = [] }: CustomerProfile) {
  const groups = accountClusters.map(({ catagoryCode, objAccountInfoTab = [] }) => ({
    ...(groupTitles[catagoryCode] ?? { title: texts.moreAccounts }),
    accounts: objAccountInfoTab.map((account, at) => rowOf(account, `${catagoryCode}-${at}`)),
  }));
  return accountSummaryTemplate({ groups, isEmpty: groups.length === 0 });
}

export const renderFailure = () => accountSummaryTemplate({ hasFailed: true });

/** What has no id can't be asked about: the bank would take the customer's first account for it. */
function rowOf(account: Account, place: string) {
  const state = whyUnused(account);
  return {
    ...accountView(account),
    id: account.accountId,
    reasonId: account.accountId ?? place,
    sign: signOf(account),
    state: state && texts[state],
    isSuppressed: !account.accountId || Boolean(account.inLineMsgNoDetailsContentId),
    reason:
      (!account.accountId ||
        (Boolean(account.isInlineMessageDisplay) && !isNo(account.isInlineMessageDisplay))) &&
      reasonFor(account),
  };
}

const reasonFor = ({ inLineMsgNoDetailsContentId: key = '' }: Account) =>
  KT.getInLineMsgNoDetailsContent()?.AcctSuppressedMsgs?.[key] ?? texts.noDetails;

/** A tap on an account. */
export function openAccount(row: HTMLElement): void {
  _AcctDtlSuppressedMsg(row);
  const { account = '' } = row.dataset;
  if (row.matches('.ada-suppressed-msg')) return;
  if (account && r47CanToggleQJV(customerProfile(), undefined, account)) openInContainer(account);
  else withFamily('accDetails', (accDetails) => accDetails.openLedger(account));
}

/** The container begins with the card that it knows as the chosen one. */
function openInContainer(card: string): void {
  sendPageEvent(document, 'container:KTCommunication', {
    type: 'customerStore',
    key: 'selectedCardId',
    value: card,
  });
  void KT.getR47Flow().r47FlowV2();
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
