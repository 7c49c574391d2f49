/** What the customer should know of the account, and pages that he is led to from there and that lead back. */
import { openEntry } from '#legacy/runtime/links/entries';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import type { Account } from '#legacy/runtime/profile/profile';
import { bind } from '#legacy/toolkit/elements';
import { openAccount } from './open-account';
import { texts } from './texts';

interface Alert {
  readonly text: string;
  readonly action: string;
  readonly open: () => void;
}

export function followAlert(entry: 'CRDA' | 'PSN'): void {
  window.isAccountLedgerAlertClicked = true;
  openEntry(entry);
}

/** By the bank's code for the state of a card, or of an account. */
const states: Readonly<Record<string, Alert>> = {
  NOC: { text: texts.cardIsNew, action: texts.activateCard, open: () => followAlert('CRDA') },
  DORM: { text: texts.cardSleeps, action: texts.seeAccounts, open: HomeIconClick },
  DORMANT: {
    text: texts.accountSleeps,
    action: texts.useAgain,
    open: () =>
      openEntry('AccountReactivation', { extra: { accountId: openAccount().details?.account.accountId } }),
  },
};

export const alertOf = (account?: Account): Alert | undefined =>
  states[account?.productAccountStatusCode ?? ''];

bind(document, { 'tap #accountAlert': () => alertOf(openAccount().details?.account)?.open() });
