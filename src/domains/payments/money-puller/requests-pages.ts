/*
 * Lays out the pages on which requests for payment are listed, reviewed and approved. One provider
 * gives them their data and actions, and the pages only say where each result leads: getListData
 * answers 'REQUESTS', openRequest may answer 'start', and approve answers 'APPROVED'. These keys
 * have to match what the methods return. The review and the account sheet read the same road, so
 * an account picked in one shows in the other.
 */
import {
  block,
  call,
  choice,
  close,
  details,
  enter,
  heading,
  menuPage,
  more,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  stay,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { back, closes, text } from './texts';

const approvals = provider('MoneyPullerRequests');
const start = open('lvq-pg-moneypuller-100');
const list = open('lvq-pg-moneypuller-requests');
/**
 * True only for a list that has come and is empty, so these words don't show before the bank has
 * answered.
 */
const isNone = { when: approvals.hasNoRequests };

/**
 * Loading more keeps the customer on the page, as the new entries join the list on the road. If
 * that fails, it leads to the same page as a failed first load.
 */
export const requests = menuPage({
  title: text.list.Hdr_MoneyPuller_Requests,
  header: back,
  entry: call(approvals.getListData, { REQUESTS: enter, error: open('lvq-pg-moneypuller-no-requests') }),
  rows: [
    heading(text.list.Txt_MYMoneyPuller_100_NoRequestsAvailable, isNone),
    paragraph(text.list.Txt_MYMoneyPuller_100_MessageText1, isNone),
    heading(text.list.Lbl_MoneyPuller_100_Pending, { when: approvals.hasRequests }),
    ways(approvals.requests, tell(approvals.payerClick, { then: open('lvq-pg-moneypuller-request') })),
    more(
      text.list.Btn_MoneyPuller_More,
      call(approvals.loadMoreRequests, { MORE: stay, error: open('lvq-pg-moneypuller-no-requests') }),
      { when: approvals.hasMoreRequests, look: 'secondary' },
    ),
  ],
  onBack: start,
});

/**
 * Retry leads to the list, whose entry asks the bank again, so this page needs no call of its own.
 */
export const noRequests = unavailablePage({
  title: text.list.Txt_MoneyPuller_100_UnableToLoad,
  iconLabel: text.aria.Txt_MoneyPuller_iconFailed,
  start: list,
  leave: start,
  also: [text.list.Link_MoneyPuller_100_Retry, list],
});

/**
 * Without a chosen request the entry leads to the start. The confirm button follows isPayable, so
 * it depends on both the account's balance and the declarations.
 */
export const request = reviewPage({
  title: text.recap.Hdr_MoneyPuller_Request,
  header: back,
  tag: approvals.recapTag,
  entry: call(approvals.openRequest, {
    ACCOUNTS: enter,
    NO_ACCOUNT: open('lvq-pg-moneypuller-no-account'),
    start,
    error: open('lvq-pg-moneypuller-unavailable'),
  }),
  details: approvals.recap,
  blocks: [
    choice(
      text.recap.Lbl_MoneyPuller_PayFrom,
      approvals.payingAccount,
      open('lvq-pg-moneypuller-request-accounts'),
    ),
    details(approvals.balance),
    ways(approvals.links, call(approvals.openLink, { LINK: open('lvq-pg-moneypuller-link') })),
    block('v2-input', {
      from: approvals.references,
      on: { valueChanged: tell(approvals.enterReference, { kv: true }) },
    }),
  ],
  confirm: [
    text.recap.Btn_MoneyPuller_Approve,
    call(approvals.approve, {
      APPROVED: replace('lvq-pg-moneypuller-approved'),
      refused: open('lvq-pg-moneypuller-failed'),
      unknown: start,
    }),
    { enabled: approvals.isPayable },
  ],
});

/**
 * Picking only puts the account on the road and closes the sheet; nothing is sent until the
 * approval.
 */
export const accounts = pickerSheet({
  title: text.recap.Lbl_MoneyPuller_PayFrom,
  header: closes,
  entry: onlyIf(approvals.hasRequest, start),
  options: approvals.accountOptions,
  onPick: tell(approvals.chooseAccount, { then: close() }),
});

/**
 * Shows only once an approval has left its lines in `done`; otherwise it leads to the start.
 */
export const approved = resultPage({
  title: text.result.Txt_MoneyPuller_700_Approved,
  iconLabel: text.aria.Txt_MoneyPuller_iconSuccess,
  entry: onlyIf(approvals.isDone, start),
  details: approvals.result,
  done: [text.result.Btn_Done, list],
});
