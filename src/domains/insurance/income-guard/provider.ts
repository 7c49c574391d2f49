/*
 * Stands behind the income guard's pages and sends the customer on to the partner. The content,
 * loaded by `getIncomeGuard` and kept in the visit, decides what the pages offer: above all,
 * whether it has a policy number. There are two ways out of the app: `openExternalLinkChild` shows
 * a page of the partner's in a child browser, and `getExternalURLForAndroid` asks the bank for a
 * personal link and opens that in the browser. When the second fails, the content is fetched
 * again.
 */
import { inject } from '@angular/core';
import { trusted } from '#base/addresses';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { BridgeService } from '#core/bridge/bridge-service';
import { refused } from '#lumora/providers/views';
import { PartnerProvider } from '../shared/partner-provider';
import type { Section } from '../shared/section';
import { type IncomeGuardContent, IncomeGuardApi, partnerDomain } from './income-guard';
import { clicksOn, sectionChosen } from './tags';
import { landingText, planText, text } from './texts';

/** Presents a partner's income guard, and hands the customer over to the partner. */
export class IncomeGuardFdm extends PartnerProvider<IncomeGuardContent> {
  protected readonly group = 'incomeGuard';
  protected readonly answerPage = 'lvq-pg-secure-faq-details-list';
  private readonly api = inject(IncomeGuardApi);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(text);
  private readonly landingText = this.texts(landingText);
  private readonly planText = this.texts(planText);

  getIncomeGuard = () => this.show();
  protected getContent = () => this.api.getContent();

  protected get own() {
    const { Hdr_AIASIG_Header: name, Txt_Product: words } = this.landingText;
    return { name, words, documents: this.planText.Productdocuments.title };
  }

  /** Some have titles that the bank words by themselves. */
  protected override titleOf({ name, title }: Section): string {
    const { bottomlistvalue1, bottomlistvalue2, bottomlistvalue6, Renewals } = this.planText;
    // Keyed by the section's name, not its title: 'Case' shows `bottomlistvalue2`, while a name
    // outside these four keeps the title it came with.
    const titles = {
      Coverage: bottomlistvalue1,
      Case: bottomlistvalue2,
      'Prime Scheme': bottomlistvalue6,
      Renewals: Renewals.title,
    };
    return lookUp(titles, name, title);
  }

  ownPolicy = () =>
    this.visit.live(({ content }) => {
      // Before the content is there the empty object stands in for it, so the number is undefined
      // and there is no note.
      const { policyNumber: number } = content ?? {};
      return number && fillIn(this.text.Txt_HasPolicy, { number });
    });

  /**
   * True only once the content is there and has no policy number. While nothing is loaded it is
   * false, so the footer buttons do not show before it is known whether he has a policy.
   */
  hasNoPolicy = () => this.visit.live(({ content }) => content !== undefined && !content.policyNumber);

  /**
   * Renewals go by the title the customer sees; the other sections go by their name.
   */
  protected override partOf(section: Section): string {
    return section.name === 'Renewals' ? this.titleOf(section) : section.name;
  }

  /** Without a word of who reads it. */
  openExternalLinkChild(): void {
    const address = trusted(this.content.whyLink);
    // A missing address and one that `trusted` turns down end the same way: no browser opens, and
    // the customer gets a short message.
    if (address) this.phone.openChildBrowser(address, '', {});
    else this.toast(this.text.Txt_NoPage);
  }

  /** The link is asked for at the tap, and goes to the phone at once: the road never has it. */
  getExternalURLForAndroid() {
    const { AIA_DOMAIN, consumerOrgCode } = this.landingText;
    // In UAT2 only that environment's domain will do. If the texts have none, the request goes out
    // with the domain undefined and not with the general one.
    const domain = partnerDomain(AIA_DOMAIN, this.appStore.getCustStore('envName'));
    // Without a profile the empty object lets the API fill each of the customer's fields with its
    // default.
    return this.load(this.api.getJWTtokenForAndroid(this.profile ?? {}, domain, consumerOrgCode), {
      ok: ({ externalLink }) => {
        // Checked before anything opens: without an acceptable link the customer gets the refused
        // page with this reason, although the call itself went well.
        if (!externalLink || !trusted(externalLink))
          return { key: 'refused', args: { reason: this.text.Txt_NoLink } };
        // Only the word 'opened' goes back to the page, which closes the sheet on it; the link
        // ends here.
        this.commonService.openInBrowser(externalLink);
        return 'opened';
      },
      failed: (why) => {
        // He may have been there, and taken it out.
        this.visit.lookAgain(this.getContent(), (content) => ({ content }));
        return refused(why, this.text, this.text.Txt_NoLink);
      },
    });
  }

  getHalcyraSectionSiteCatalyst = ({ name }: Section) => sectionChosen(name);
  /**
   * Analytics hear the title as the customer reads it here, whereas the landing page's tag above
   * sends the bare name.
   */
  getCoverageSiteCatalyst = (section: Section) => this.clicks.benefit(this.titleOf(section));
  getVhisSiteCatalyst = () => this.clicks.link(this.planText.WhyVHISHead);
  getRemarkSiteCatalyst = () => this.clicks.link(this.planText.Txt_consent_link);
  getPrimeSchemeSpeakSiteCatalyst = () => this.clicks.button(this.planText.VHIS.Txt_Button);
  getButtonSiteCatalyst = () => this.clicks.button('Get your preliminary quotation');
  getPersonalisedQuoteClickSiteCatalyst = () =>
    this.clicks.proceed(this.landingText.Txt_Btn_Personalised_quote);

  /**
   * Built anew at each use, so that the clicks carry the product's name as it is then.
   */
  private get clicks() {
    return clicksOn(this.name());
  }
}
