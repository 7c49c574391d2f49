import { setGlobals } from '#base/page-globals';

/** Whoever comes next has not followed an alert from his accounts. */
export const makeAlertsFalse = (): void =>
  setGlobals({ isAccountSummaryAlertClicked: false, isAccountLedgerAlertClicked: false });
