/*
 * Loads the rebate account and keeps it for the rebate pages. One reply fills two states: the
 * account itself goes into the visit, for the guard and the tags, and its currency and entries go
 * into the inherited earned state, from which the rows are made.
 */
import { inject } from '@angular/core';
import { FeatureLinks } from '#business/feature-links';
import { MoneyBackFdm } from '../shared/money-back-provider';
import { accountStatus, RebateApi, type RebateAccount } from './rebate';
import { landingView, monthTapped } from './tags';
import { tagging, text } from './texts';

export class MastercardRebateFdm extends MoneyBackFdm {
  private readonly api = inject(RebateApi);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(text);
  private readonly tagging = this.texts(tagging);
  private readonly visit = this.pageRoad((): { readonly masterCardDetails?: RebateAccount } => ({}));

  /**
   * Only status 2 gives 'eligible-no'; status 1, another code or none at all gives 'eligible-yes'.
   * Both states are filled before the outcome is returned, so the page that follows can read them
   * at once.
   */
  getEligiblePage() {
    return this.load(this.api.getMasterCardCustAccDetails(), {
      ok: (masterCardDetails) => {
        const { accountStatusId, currencyCode, entries } = masterCardDetails;
        this.visit.begin({ masterCardDetails });
        this.earned.begin({ currencyCode, entries });
        return accountStatusId === accountStatus.notEligible ? 'eligible-no' : 'eligible-yes';
      },
      failed: () => 'error',
    });
  }

  isOpen = () => this.visit.has('masterCardDetails');
  allRows = () => this.rowsOf(this.earned.state.entries);
  /**
   * Before a load the entries are undefined, which is not equal to 0, so the note about an empty
   * list waits for a reply that really brought none.
   */
  hasNoneYet = () => this.earned.state.entries?.length === 0;

  openSite = (): void => this.commonService.openInBrowser(this.text.Url_Website);
  manageCards = (): Promise<void> => this.features.open('managecards');

  getMastercardDebitRebateSiteCatalyst = () =>
    landingView(this.tagging, this.visit.state.masterCardDetails?.accountStatusId === accountStatus.eligible);
  getMastercardMonthButtonSiteCatalyst = ({ clickedItem = '' }) =>
    monthTapped(this.tagging, this.getMonthName(clickedItem));
}
