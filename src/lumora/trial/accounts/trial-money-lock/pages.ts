/*
 * Describes the pages on which a customer locks an amount in an account: intro, choice of account,
 * amount, confirmation and result. The pages keep no state of their own but refer to members of
 * the provider, and the outcome that a provider call returns selects the next step from the map
 * given to `call`. Steps that depend on earlier ones name a condition in `entry`, with the intro
 * page as the alternative.
 */
import {
  back,
  call,
  click,
  close,
  confirmSheet,
  errorSheet,
  faqPage,
  field,
  formPage,
  header,
  heading,
  headline,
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

const lock = provider('TrialMoneyLock');
/**
 * Serves as the fallback of the guarded pages and as the way on when the outcome of the lock is
 * unknown.
 */
const start = open('trial-moneylock-intro');

const name = withCountryCode('MobileApp|Lumora|Money Lock');
const amountName = `${name}|Amount to lock Up`;
const confirmName = `${name}|Confirm Lock Amount Overlay`;
const flow = { pagecat: 'wesl account services', flow_name: 'Money Lock' };

/**
 * The keys have to match the strings that `getHoldingAccount` returns, capitals included.
 */
const findAccounts = call(lock.getHoldingAccount, {
  Accountselection: open('trial-moneylock-accounts'),
  Noaccount: open('trial-moneylock-no-account'),
  error: open('trial-moneylock-failed'),
});

export const intro = menuPage({
  title: text.Hdr_MoneyLock,
  tag: milestone(name, ['transaction', 'start', 'Money Lock Initiated'], flow),
  rows: [
    headline('c-lock', text.Hdr_Intro, text.Txt_Intro),
    way(text.Hdr_Questions, open('trial-moneylock-questions'), { icon: 'c-question' }),
    way(text.Lbl_Terms, tell(lock.openPDFViewer), { icon: 'c-document' }),
  ],
  footer: [text.Btn_GetStarted, tagged(click(name, 'Get Started'), findAccounts)],
});

export const questions = faqPage({
  header: header(text.Hdr_Questions, 'back'),
  questions: [
    { question: text.Txt_Question_Unlock, answer: text.Txt_Answer_Unlock },
    { question: text.Txt_Question_Bills, answer: text.Txt_Answer_Bills },
  ],
});

export const noAccount = errorSheet({
  title: text.Hdr_NoAccount,
  tag: pageView(withCountryCode('MobileApp|Lumora|No Accounts Eligible For Money Lock'), flow),
  message: text.Txt_NoAccount,
});

/**
 * A tap first stores the account through `choose` and then opens the amount page, whose `entry`
 * asks for that account.
 */
export const accounts = menuPage({
  title: text.Hdr_Accounts,
  entry: onlyIf(lock.hasAccounts, start),
  intro: text.Txt_Accounts,
  rows: [ways(lock.accountRows, tell(lock.choose, { then: open('trial-moneylock-amount') }))],
});

/**
 * Continue depends on `hasAmount`, and the provider stores an amount only while it is above zero
 * and within the available balance.
 */
export const amount = formPage({
  title: text.Hdr_Amount,
  entry: onlyIf(lock.hasAccount, start),
  fields: [
    heading(lock.accountName),
    field(text.Lbl_Amount, lock.amountField, tell(lock.enterAmount), { kind: 'amount' }),
  ],
  note: text.Txt_Unlock,
  submit: [
    text.Btn_Continue,
    tagged(click(amountName, 'Amount to Lock Up:Continue'), open('trial-moneylock-confirm')),
    { enabled: lock.hasAmount },
  ],
  cancel: [text.Btn_Cancel, tagged(click(amountName, 'Amount to Lock Up:Cancel'), back)],
});

/**
 * Success and `unknown` are returned by `updateHoldingAmount` itself. A refusal replaces the
 * confirmation instead of opening on top of it.
 */
const send = call(lock.updateHoldingAmount, {
  NegativeToSuccess: open('trial-moneylock-locked'),
  refused: replace('trial-moneylock-failed'),
  unknown: start,
});

/**
 * Checking the amount is enough here: `enterAmount` needs an account to store one, and choosing
 * another account clears it.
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
 * Shows the same `summary` as the confirmation, which has one more row with the total once the
 * lock has succeeded.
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
  done: [text.Btn_Done, tell(lock.finish)],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
