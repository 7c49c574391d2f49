/*
 * Tells which partner services a customer is offered, opens their sites in the browser, and
 * remembers by which way he came to the concierge. That way travels as a page argument from the
 * tapped entry to askBefore, which stores it for the three reports on the question.
 */
import { segments } from '#core/market/segments';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { conciergeAnswered, conciergeAsked, type EntryPoint, entryPointOf } from './tags';
import { conciergeText, text } from './texts';

/**
 * Gives back a function, so that each field below is a handler for a tap. The key has to match the
 * outcome "concierge" that pages map to a step.
 */
const conciergeFrom = (entryPoint: EntryPoint) => () => ({ key: 'concierge', args: { entryPoint } }) as const;

/** Services of partners, which have sites of their own. */
export class PartnersFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);
  private readonly conciergeText = this.texts(conciergeText);
  private readonly leaving = this.pageRoad((): { readonly entryPoint?: EntryPoint } => ({}));

  hasConcierge = () => {
    const segment = this.commonService.getCustomerSegment(this.profile?.customerSegment);
    return segment === segments.premium || segment === segments.privateClient;
  };

  /**
   * A missing profile or list counts as no card.
   */
  hasDebitCard = () => (this.profile?.activeZorvCardDetails ?? []).length > 0;

  /** Dashboards have two ways to the concierge, the marketplace has one. The reports tell them apart. */
  sovrainConcierge = conciergeFrom('aspire-entry-point-1');
  discoverExceptional = conciergeFrom('aspire-entry-point-2');
  fromMarketplace = conciergeFrom('aspire-entry-point-3');

  /**
   * An unknown entry point is stored as undefined and the question is asked all the same: the
   * customer goes on, just without reports.
   */
  askBefore({ params: { entryPoint } }: Entry) {
    this.leaving.begin({ entryPoint: entryPointOf(entryPoint) });
    return 'asked' as const;
  }

  openConcierge = (): void => this.commonService.openInBrowser(this.text.Url_Concierge);
  openTravelRewards = (): void => this.commonService.openInBrowser(this.text.Url_TravelRewards);

  getConfirmNavigationSiteCatalyst = () => conciergeAsked(this.place);
  getConfirmNavigationContinueSiteCatalyst = () =>
    conciergeAnswered(this.place, this.conciergeText.Lbl_Lbl_confirmNavigationContinue);
  getConfirmNavigationCancelSiteCatalyst = () =>
    conciergeAnswered(this.place, this.conciergeText.Lbl_Lbl_confirmNavigationCancel);

  /**
   * Put together anew for each report, so it has the entry point stored last.
   */
  private get place() {
    const { countryCode, customerType } = this.commonService;
    return { countryCode, customerType, entryPoint: this.leaving.state.entryPoint };
  }
}
