import { inject } from '@angular/core';
import { trusted } from '#base/addresses';
import { fillIn } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { refused } from '#lumora/providers/views';
import { PartnerProvider } from '../shared/partner-provider';
import type { Section } from '../shared/section';
import { type IncomeGuardContent, IncomeGuardApi, partnerDomain } from './income-guard';
import { clicksOn, sectionChosen } from './tags';
import { text } from './texts';

/** Presents a partner's income guard, and hands the customer over to the partner. */
export class IncomeGuardFdm extends PartnerProvider<IncomeGuardContent> {
  protected readonly group = 'incomeGuard';
  private readonly api = inject(IncomeGuardApi);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(text);

  getIncomeGuard = () => this.show();

  ownPolicy = () => {
    const { policyNumber: number } = this.content;
    return number && fillIn(this.text.Txt_HasPolicy, { number });
  };

  /** Without a word of who reads it. */
  openExternalLinkChild(): void {
    const address = trusted(this.content.whyLink);
    if (address) this.phone.openChildBrowser(address, '', {});
  }

  /** The link is asked for at the tap, and goes to the phone at once: the road never has it. */
  getExternalURLForAndroid() {
    const { AIA_DOMAIN, consumerOrgCode } = this.content;
    const domain = partnerDomain(AIA_DOMAIN, this.appStore.getCustStore('envName'));
    return this.load(this.api.getJWTtokenForAndroid(this.profile ?? {}, domain, consumerOrgCode), {
      ok: ({ externalLink }) => {
        if (!trusted(externalLink)) return { key: 'refused', args: { reason: this.text.Txt_NoLink } };
        this.commonService.openInBrowser(externalLink);
        return 'opened';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_NoLink),
    });
  }

  getHalcyraSectionSiteCatalyst = ({ name }: Section) => sectionChosen(name);
  getCoverageSiteCatalyst = ({ title }: Section) => this.clicks.benefit(title);
  getVhisSiteCatalyst = () => this.clicks.link(this.text.Lnk_Why);
  getRemarkSiteCatalyst = () => this.clicks.link(this.text.Lnk_Consent);
  getPrimeSchemeSpeakSiteCatalyst = () => this.clicks.button(this.say.Btn_Talk);
  getButtonSiteCatalyst = () => this.clicks.button('Get your preliminary quotation');
  getPersonalisedQuoteClickSiteCatalyst = () => this.clicks.proceed(this.text.Btn_Proceed);

  private get clicks() {
    return clicksOn(this.name());
  }
}
