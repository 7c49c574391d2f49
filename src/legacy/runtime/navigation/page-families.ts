import { KT } from '../../record/record';

/** The record with what the pages of signed-on customers add to it. They may not be there. */
export const families = KT as typeof KT & {
  readonly accDetails?: { closeLedgerView(from: 'allAccountsClick'): unknown };
  readonly contactus?: { xjzChildMenuOpen(onPress: (event: Event) => void): void };
  readonly opinionLab?: {
    setNavigationFeedback(name: 'feedbackCountFlag', value: 'true'): void;
    getOpinionlabUrl(open: boolean): void;
  };
  readonly pnt?: { callPnt(request: { readonly page: string }): void };
  pntTabSelector?: string;
};
