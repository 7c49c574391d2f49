import {
  call,
  choice,
  close,
  enter,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const approvals = provider('MoneyPullerRequests');
const start = open('lvq-pg-moneypuller-100');
const list = open('lvq-pg-moneypuller-requests');
const isNone = { when: approvals.hasNoRequests };

export const requests = menuPage({
  title: text.Hdr_MoneyPuller_Requests,
  entry: call(approvals.getListData, { REQUESTS: enter, error: open('lvq-pg-moneypuller-unavailable') }),
  rows: [
    heading(text.Txt_MYMoneyPuller_100_NoRequestsAvailable, isNone),
    paragraph(text.Txt_MYMoneyPuller_100_MessageText1, isNone),
    heading(text.Lbl_MoneyPuller_100_Pending, { when: approvals.hasRequests }),
    ways(approvals.requests, tell(approvals.payerClick, { then: open('lvq-pg-moneypuller-request') })),
  ],
  onBack: start,
});

export const request = reviewPage({
  title: text.Hdr_MoneyPuller_Request,
  entry: call(approvals.openRequest, {
    ACCOUNTS: enter,
    NO_ACCOUNT: open('lvq-pg-moneypuller-no-account'),
    start,
    error: open('lvq-pg-moneypuller-unavailable'),
  }),
  details: approvals.recap,
  blocks: [
    choice(
      text.Lbl_MoneyPuller_PayFrom,
      approvals.payingAccount,
      open('lvq-pg-moneypuller-request-accounts'),
    ),
    note(approvals.availableAmount),
  ],
  confirm: [
    text.Btn_MoneyPuller_Approve,
    call(approvals.approve, {
      APPROVED: replace('lvq-pg-moneypuller-approved'),
      refused: open('lvq-pg-moneypuller-failed'),
      unknown: start,
    }),
    { enabled: approvals.isPayable },
  ],
});

export const accounts = pickerSheet({
  title: text.Lbl_MoneyPuller_PayFrom,
  entry: onlyIf(approvals.hasRequest, start),
  options: approvals.accountOptions,
  onPick: tell(approvals.chooseAccount, { then: close() }),
});

export const approved = resultPage({
  title: text.Txt_MoneyPuller_700_Approved,
  entry: onlyIf(approvals.isDone, start),
  details: approvals.result,
  done: [text.Btn_Done, list],
});
