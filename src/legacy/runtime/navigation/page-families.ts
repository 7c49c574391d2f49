import type { AddedLater } from '../../record/added-later';
import { KT } from '../../record/record';
import { withAllFamilies } from '../page/on-demand';
import { showAjaxErrorPopup } from '../page/network';

/** What families of signed-on customers offer the runtime and one another. Each adds the rest of its names itself. */
declare module '../../record/added-later' {
  interface AddedLater {
    accDetails: AccDetails;
    contactus: ContactUs;
    eppFlow: EppFlow;
    lbolanding: LboLanding;
    opinionLab: OpinionLab;
    pnt: Pnt;
    pntTabSelector?: string;
    privacy: Privacy;
    viewSchedule: ViewSchedule;
  }
  interface AccDetails {
    /** Shows an account or a card with its transactions. */
    openLedger(accountId: string): void;
    closeLedgerView(from: 'allAccountsClick'): unknown;
  }
  interface ContactUs {
    xjzChildMenuOpen(onPress: (event: Event) => void): void;
  }
  interface EppFlow {
    refreshEppObject(): void;
    readonly eppConstant: { readonly storeEppADAdata: Record<string, string> };
    /** The instalment plans of a card. */
    viewEqualPayment(accountId: string): void;
    /** Begins a new plan: for the purchase that was stored just before, or for one that the customer has yet to choose. */
    configurePayment(accountId: string, cardIndex?: string): void;
  }
  interface LboLanding {
    /** Shows offers that the phone has found near the customer, as a list or as JSON text. */
    makeLBOOfferCall(offers: unknown): void;
  }
  interface OpinionLab {
    /** Notes that this customer, whose session may be over, gives feedback as he leaves. */
    setNavigationFeedback(name: 'feedbackCountFlag', value: 'true', userId: string): void;
    /** Opens the survey. */
    getOpinionlabUrl(open: true): void;
  }
  interface Privacy {
    callPrivacyPage(): void;
    /** Opens the privacy page from the panel that asks for a password. */
    callPrivacyHalvaroPwdPage(): void;
  }
  interface ViewSchedule {
    /** Payments that are still to come: those of an account, or all; and one of them, by its reference. */
    open(accountId?: string, refNo?: string): void;
    /** The one that the account's details open as soon as they list it. */
    l3refNum?: string;
  }
  interface Pnt {
    callPnt(request: { readonly page: string }): void;
  }
}

/** Calls a family that may not be loaded yet. When it can't be had, or the app has none, the customer is told. */
export const withFamily = <Name extends keyof AddedLater>(
  name: Name,
  use: (family: AddedLater[Name]) => void,
): void =>
  withAllFamilies(() => {
    const families: Partial<AddedLater> = KT;
    const family = families[name];
    if (family) use(family);
    else showAjaxErrorPopup('', KT.getHttp404ErrorMsg());
  });
