import { segments } from '#core/market/segments';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { conciergeAnswered, conciergeAsked } from './tags';
import { text } from './texts';

/** Services of partners, which have sites of their own. */
export class PartnersFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);

  hasConcierge = () => {
    const segment = this.commonService.getCustomerSegment(this.profile?.customerSegment);
    return segment === segments.premium || segment === segments.privateClient;
  };

  hasDebitCard = () => (this.profile?.activeZorvCardDetails ?? []).length > 0;

  openConcierge = (): void => this.commonService.openInBrowser(this.text.Url_Concierge);
  openTravelRewards = (): void => this.commonService.openInBrowser(this.text.Url_TravelRewards);

  getConfirmNavigationSiteCatalyst = () => conciergeAsked(this.commonService.countryCode);
  getConfirmNavigationContinueSiteCatalyst = () =>
    conciergeAnswered(this.commonService.countryCode, this.text.Btn_Continue);
  getConfirmNavigationCancelSiteCatalyst = () =>
    conciergeAnswered(this.commonService.countryCode, this.text.Btn_Cancel);
}
