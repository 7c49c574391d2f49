import type { AddedLater } from '../../record/added-later';
import { KT } from '../../record/record';
import { withAllFamilies } from '../page/on-demand';
import { showAjaxErrorPopup } from '../page/network';

/** What the runtime asks of the families of signed-on customers. Each adds the rest of its names itself. */
declare module '../../record/added-later' {
  interface AddedLater {
    accDetails: AccDetails;
    contactus: ContactUs;
    opinionLab: OpinionLab;
    pnt: Pnt;
    pntTabSelector?: string;
  }
  interface AccDetails {
    closeLedgerView(from: 'allAccountsClick'): unknown;
  }
  interface ContactUs {
    xjzChildMenuOpen(onPress: (event: Event) => void): void;
  }
  interface OpinionLab {
    setNavigationFeedback(name: 'feedbackCountFlag', value: 'true'): void;
    getOpinionlabUrl(open: boolean): void;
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
