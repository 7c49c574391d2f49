/*
 * Lays out the pages of the money lock and the ways between them. The road runs from the intro
 * through the choice of an account, which is skipped if one is known already, to the amount, the
 * confirmation and the result. Pages that build on earlier steps check at entry that the provider
 * still has what they need, and otherwise go back to the start. What is typed and chosen lives in
 * the provider, so the pages pass nothing on to each other.
 */
import {
  back,
  call,
  click,
  close,
  confirmSheet,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  leave,
  menuPage,
  milestone,
  onlyIf,
  open,
  pageView,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const lock = provider('MoneyLock');
/**
 * Also the way out wherever a page lacks its data. The intro calls `begin` at entry, so going
 * there starts the road anew.
 */
const start = open('lvq-pg-moneylock-intro');

const name = withCountryCode('MobileApp|Lumora|Money Lock');
const amountName = `${name}|Amount to lock Up`;
const confirmName = `${name}|Confirm Lock Amount Overlay`;
const flow = { pagecat: 'wesl account services', flow_name: 'Money Lock' };

/**
 * The keys are the outcomes that `getHoldingAccount` returns, and must be spelled like them.
 */
const findAccounts = call(lock.getHoldingAccount, {
  Accountselection: open('lvq-pg-moneylock-accounts'),
  chosen: open('lvq-pg-moneylock-amount'),
  Noaccount: open('lvq-pg-moneylock-no-account'),
  error: open('lvq-pg-moneylock-unavailable'),
});

export const intro = menuPage({
  title: text.Hdr_MoneyLock,
  entry: call(lock.begin, { begun: enter }),
  tag: milestone(name, ['transaction', 'start', 'Money Lock Initiated'], flow),
  rows: [
    headline('c-lock', text.Hdr_Intro, text.Txt_Intro),
    way(text.Lbl_Terms, tell(lock.openPDFViewer), { icon: 'c-document' }),
  ],
  note: text.Txt_Unlock,
  footer: [text.Btn_GetStarted, tagged(click(name, 'Get Started'), findAccounts)],
});

/**
 * Has no check at entry, as it shows nothing from the road.
 */
export const noAccount = errorSheet({
  title: text.Hdr_NoAccount,
  tag: pageView(withCountryCode('MobileApp|Lumora|No Accounts Eligible For Money Lock'), flow),
  message: text.Txt_NoAccount,
});

export const unavailable = errorSheet({ title: text.Hdr_Unavailable, message: text.Txt_Unavailable });

/**
 * `choose` has to store the account before the amount page opens, because that page checks for it.
 */
export const accounts = menuPage({
  title: text.Hdr_Accounts,
  entry: onlyIf(lock.hasAccounts, start),
  intro: text.Txt_Accounts,
  rows: [ways(lock.accountRows, tell(lock.choose, { then: open('lvq-pg-moneylock-amount') }))],
});

/**
 * Each change is stored by `enterAmount`, so Continue only opens the next page. It stays disabled
 * until `hasAmount` accepts the amount.
 */
export const amount = formPage({
  title: text.Hdr_Amount,
  entry: onlyIf(lock.hasAccount, start),
  fields: [
    heading(lock.accountName),
    field(text.Lbl_Amount, lock.amountField, tell(lock.enterAmount), {
      kind: 'amount',
      onLeave: tagged(click(amountName, 'Preferred Amount:Edit')),
    }),
  ],
  note: text.Txt_Bills,
  submit: [
    text.Btn_Continue,
    tagged(click(amountName, 'Amount to Lock Up:Continue'), open('lvq-pg-moneylock-confirm')),
    { enabled: lock.hasAmount },
  ],
  cancel: [text.Btn_Cancel, tagged(click(amountName, 'Amount to Lock Up:Cancel'), back)],
});

/**
 * A refusal takes the place of the confirmation instead of opening on top of it. With an unknown
 * end the customer returns to the start, where the accounts are read again before anything else
 * can be locked.
 */
const send = call(lock.updateHoldingAmount, {
  NegativeToSuccess: open('lvq-pg-moneylock-locked'),
  refused: replace('lvq-pg-moneylock-failed'),
  unknown: start,
});

/**
 * Checks the amount once more, as this is the only page from which the lock is sent.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  tag: pageView(confirmName, flow),
  entry: onlyIf(lock.hasAmount, start),
  details: lock.summary,
  note: text.Txt_Unlock,
  confirm: [text.Btn_Confirm, tagged(click(confirmName, 'Confirm Lock Amount:Confirm'), send)],
  cancel: [text.Btn_Decline, tagged(click(confirmName, 'Confirm Lock Amount:Decline'), close())],
});

/**
 * Shown only once the order is done. `summary` is the same as on the confirmation, but can now
 * include the total from the reply.
 */
export const locked = resultPage({
  title: text.Hdr_Locked,
  tag: milestone(
    `${name}|Preferred Amount Locked Successfully`,
    ['transaction', 'complete', 'Money Lock Success'],
    flow,
  ),
  entry: onlyIf(lock.isLocked, start),
  details: lock.summary,
  note: text.Txt_Unlock,
  done: [text.Btn_Done, leave],
});

export const failed = errorSheet({
  title: text.Hdr_Failed,
  message: text.Txt_Failed,
  also: [text.Btn_Again, start],
});
