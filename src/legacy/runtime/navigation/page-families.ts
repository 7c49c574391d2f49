import { KT } from '../../record/record';

/** The record with what page families add to it, as far as navigation needs it. Any of it may be missing. */
export const families = KT as typeof KT & {
  readonly accDetails?: { closeLedgerView(from: 'allAccountsClick'): unknown };
  readonly contactus?: { xjzChildMenuOpen(onPress: (event: Event) => void): void };
  readonly mfa?: { accountDeepDrop: boolean };
  readonly opinionLab?: {
    setNavigationFeedback(name: 'feedbackCountFlag', value: 'true'): void;
    getOpinionlabUrl(open: boolean): void;
  };
  readonly pnt?: { callPnt(): void };
  readonly rememberUserIdList?: {
    loadRememberUserData(): void;
    setSelectedUIDstatus(name: 'activeUserID', userId: string | null): void;
  };
  readonly signon?: { userId: string };
  readonly touchID?: { retrieveTouchIDItemCallbackScenaroID: string };
  pntTabSelector?: string;
};
