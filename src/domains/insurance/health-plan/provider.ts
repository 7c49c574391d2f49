/*
 * Adds to the shared cover provider what differs for the health plan: its text group, page ids,
 * product name and analytics. The tag methods pass the current product name to the builders in the
 * tags module, so the tags follow the name that the bank sends.
 */
import type { Selection } from '#lumora/primitives/core/selection';
import { CoverProvider } from '../shared/cover-provider';
import { clicksOn, landingView, quoteView } from './tags';
import { text } from './texts';

/** Sells a partner's health plan. */
export class InsurancePurchaseFdm extends CoverProvider {
  protected readonly group = 'healthPlan';
  protected readonly pages = {
    cards: 'lvq-pg-healthplan-cards-100',
    accounts: 'lvq-pg-healthplan-accounts-100',
    summary: 'lvq-pg-healthplan-show-summary-100',
  } as const;
  private readonly text = this.texts(text);

  /**
   * The bank's name wins once the content is there; until then, or if it has no name, the app's
   * own text stands in. Only null and undefined lead to the fallback.
   */
  productName = (): string => this.road.state.content?.productName ?? this.text.Hdr_Product;

  getInsuranceSiteCatalyst = () => landingView(this.productName());
  getPersonalisedQuoteSiteCatalyst = () => quoteView(this.productName());

  getStartedSiteCatalyst = () => this.clicks.getStarted;
  getbenifitslinkSiteCatalyst = () => this.clicks.benefitsRead;
  getLandingproductSiteCatalyst = () => this.clicks.summaryOnLanding;
  healthySiteCatalyst = () => this.clicks.healthy;
  conditionSiteCatalyst = () => this.clicks.condition;
  getproductSiteCatalyst = () => this.clicks.summaryOnPlan;
  getLumorapaymentSiteCatalyst = () => this.clicks.toPayment;
  getLumorareviewSiteCatalyst = () => this.clicks.toReview;
  getReviewproductSiteCatalyst = () => this.clicks.summaryOnReview;
  getpaybuttonSiteCatalyst = () => this.clicks.toTerms;
  getsubmitbuttonSiteCatalyst = () => this.clicks.submit;
  LumorachatsubmitPage = () => this.clicks.ask;

  /**
   * The selection carries a chip's value, but the tag needs its name, hence the lookup. If no chip
   * has that value, the result is undefined and no tag is built.
   */
  getpayfreqSiteCatalyst({ clickedItem }: Selection) {
    const chosen = this.frequencyChips().find(({ value }) => value === clickedItem);
    return chosen && this.clicks.frequency(chosen.name);
  }

  /**
   * A getter, so that the tags are built anew on each use. Kept in a field, they would hold on to
   * the product name known at construction.
   */
  private get clicks() {
    return clicksOn(this.productName(), this.text);
  }
}
