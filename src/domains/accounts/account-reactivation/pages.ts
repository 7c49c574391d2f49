/*
 * Declares the pages on which a customer picks dormant accounts, states his source of wealth and
 * sees the outcome, wired to the AccountReactivation provider. A provider call answers with a key,
 * and the map beside the call turns that key into the next page. The accounts page loads the state
 * that later pages read, so several of those guard their entry with onlyIf and name the start as
 * the way out.
 */
import { wealthForm, wealthFormText, wealthSheets } from '#domains/accounts/shared/public';
import {
  back,
  block,
  call,
  enter,
  errorSheet,
  formPage,
  into,
  leave,
  onlyIf,
  open,
  provider,
  resultPage,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { choiceText, errorText, nothingText, resultText } from './texts';

const reactivation = provider('AccountReactivation');
const start = open('lvq-pg-reactivation-accounts');
/**
 * Unlike the plain start, this passes on the entry point that the provider has kept, so a road
 * begun on the dashboard is still tagged as such after a restart.
 */
const startAgain = call(reactivation.startAgain, { accounts: start });
const noReactivation = open('lvq-pg-reactivation-unavailable');
/**
 * Const keeps this a pair, not an array of either kind, so finish[1] below is known to the types
 * as the way out and not as a label.
 */
const finish = [nothingText.Lbl_AcctReactv_Done, leave] as const;
const contact = [nothingText.Btn_Contact, toScreen('HELP')] as const;

/**
 * Entry runs two calls in a row: the accounts are fetched only once the address has passed. Of the
 * keys of findAccounts, just 'found' enters this page; the others lead to a page that explains why
 * there is nothing to pick.
 */
export const accounts = formPage({
  titleFrom: reactivation.accountsTitle,
  entry: call(reactivation.validateAddress, {
    'reactivate-mutiple-account': call(reactivation.findAccounts, {
      found: enter,
      none: open('lvq-pg-reactivation-all-active'),
      allInactive: open('lvq-pg-reactivation-all-inactive'),
      'account-error': noReactivation,
    }),
    'account-error': noReactivation,
  }),
  intro: reactivation.getAccountsListSelect,
  fields: [
    block('v2-option-picker', {
      from: into('options', reactivation.accountOptions),
      on: { itemClicked: tell(reactivation.selectedAccoutToReactivate) },
    }),
  ],
  submit: [
    choiceText.Btn_Continue,
    tagged(reactivation.getConfirmBtnSiteCatalyst, open('lvq-pg-reactivation-wealth')),
    { enabled: reactivation.hasChosen },
  ],
});

/**
 * Stays while the road holds an obstacle. Without one, isStopped answers 'again' and the accounts
 * page opens, where the address check runs anew.
 */
export const unavailable = unavailablePage({
  title: errorText.Txt_AccountReactivationInactiveStatusHeader,
  message: errorText.Txt_AccountReactivationInactiveStatusDesc1,
  entry: call(reactivation.isStopped, { stopped: enter, again: start }),
  blocks: [
    way(errorText.Btn_Address, toScreen('CONTACTDETAILS'), {
      icon: 'c-edit',
      when: reactivation.lacksAddress,
    }),
  ],
  start: startAgain,
  leave: finish[1],
});

/**
 * Has no guard on its entry because it reads nothing from the provider.
 */
export const allInactive = resultPage({
  kind: 'nothing',
  title: nothingText.Txt_AcctReactv_All_accounts_inactivate,
  message: nothingText.Txt_AcctReactv_All_accounts_inactivate_content,
  done: finish,
  also: contact,
});

/**
 * The guard asks for a list that was loaded and is empty; a list not yet loaded does not pass and
 * leads to the start.
 */
export const allActive = resultPage({
  title: nothingText.Hdr_NothingToDo,
  entry: onlyIf(reactivation.hasNothingToDo, start),
  message: nothingText.Txt_NothingToDo,
  done: finish,
});

/**
 * One refusal in a successful call is enough for 'unable-to-act-all': one account refused out of
 * three leads to the partly-done page, and so does three out of three. The failed sheet is for
 * calls that failed as a whole but still told of refusals.
 */
export const wealth = wealthForm(reactivation, {
  title: wealthFormText.headerTitle,
  entry: onlyIf(reactivation.hasChosen, start),
  intro: choiceText.Txt_Wealth,
  sheets: {
    one: open('lvq-pg-reactivation-option'),
    several: open('lvq-pg-reactivation-options'),
    day: open('lvq-pg-reactivation-day'),
  },
  answerTag: reactivation.accReacSowBtnClicked,
  cancel: [wealthFormText.txt_Back, back],
  onSubmit: call(reactivation.reactivate, {
    'reactivate-success': open('lvq-pg-reactivation-done'),
    'unable-to-act-all': open('lvq-pg-reactivation-partly-done'),
    refused: open('lvq-pg-reactivation-failed'),
    unknown: startAgain,
  }),
});

export const sheets = wealthSheets(reactivation, start);

/**
 * Where the failure named no refusals, outcomes gives undefined and the sheet has no details to
 * list.
 */
export const failed = errorSheet({
  title: resultText.Hdr_Failed,
  message: resultText.Txt_Failed,
  details: reactivation.outcomes,
});

export const done = resultPage({
  title: resultText.txt_successMsg,
  entry: onlyIf(reactivation.hasResult, start),
  details: reactivation.outcomes,
  done: finish,
});

/**
 * Shares its guard and details with the page above, but here the list holds at least one unchanged
 * account with the reason given for it.
 */
export const partlyDone = resultPage({
  kind: 'failure',
  title: resultText.Hdr_Partly,
  entry: onlyIf(reactivation.hasResult, start),
  details: reactivation.outcomes,
  done: finish,
  also: contact,
});
