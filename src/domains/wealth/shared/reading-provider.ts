import { inject } from '@angular/core';
import type { Day } from '#base/days';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView } from '#lumora/providers/views';
import { FundPapers } from './fund-papers';
import type { FundDocument } from './fund-records';
import { type Refusal, refusalShown } from './fund-tags';
import { termsText } from './order-terms';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    mutualFundLumoraRule?: {
      /** Investors read the key facts before each order, and the terms before they change a savings plan. */
      readonly keyfactFlag?: boolean;
      /** Whoever comes to the explorer by a link need not prove who he is. What was ordered shows without a tap. */
      readonly disabledReviewAndConfirm?: boolean;
      /** On the desktop site, customers open on the way the fund account that an order needs, for all orders, ... */
      readonly accountOpeningFlag?: boolean;
      /** ... or for single orders or savings plans only. */
      readonly accountOpeningSingleFlag?: boolean;
      /** Who invests across the border opens no fund account on the way. */
      readonly checkGBAForAOFlag?: boolean;
      /** Whoever chooses for whom he buys a fund reads what funds risk. */
      readonly showRelationshipScreenDisclaimer?: boolean;
      /** The page on which a savings plan is changed is named for the way of investing. */
      readonly disabledDate?: boolean;
      /** Who reviews an order reads elsewhere what he says by confirming it. */
      readonly enableThreeTabForSG?: boolean;
      /** Off: the button that sends an order stands at its end, and not always in sight. */
      readonly showfundDetailsfooterButton?: boolean;
      /** A fund's page says what holds for all of them. */
      readonly showfunddetailstooltip?: boolean;
    };
    /** Off: nobody hears that a fund is too risky for him before the bank says so. */
    enableCustomerRiskRating?: boolean;
    /** A savings plan that ends on this day goes on until the customer cancels it. */
    rspUntilCancelledDate?: Day;
  }
}

/** For pages that lead on once the customer says that he has read something. Each visit asks anew, also on the way back. */
export abstract class ReadingProvider extends LumoraProviderBase {
  protected readonly papers = inject(FundPapers);
  private readonly termsText = this.texts(termsText);
  private readonly reading = this.pageRoad(() => ({ hasRead: false }));

  hasRead = () => this.reading.live(({ hasRead }) => hasRead);

  acknowledge({ payload: { checked: hasRead } }: BoxTap): void {
    this.reading.set({ hasRead });
  }

  forgetReading(): void {
    this.reading.set({ hasRead: false });
  }

  openDocument({ payload: document }: Tap<FundDocument>): void {
    this.papers.open(document);
  }

  /** Of who switches, or changes a savings plan. */
  termsConsent = () => this.readingConsent(this.termsText.Txt_MFBuy_Terms_By_txt);

  getMFUAESwitchTermsText(): void {
    const { label: title, url } = this.termsText.Txt_MFBuy_Terms_By_linkPage;
    this.papers.open({ title, url });
  }

  /** Where the button stands that sends the order: always in sight, ... */
  ordersInSight = () =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.showfundDetailsfooterButton !== false;
  /** ... or below all that there is to read. */
  ordersBelow = () => !this.ordersInSight();

  protected get hasKeyFacts(): boolean {
    return this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.keyfactFlag === true;
  }

  protected readingConsent(text: string) {
    return this.reading.live(({ hasRead }) => consentView(text, hasRead));
  }

  /** What the bank's analytics hear of an order that can't go on. */
  protected refusalTag(refusal?: Refusal) {
    const { customerType } = this.commonService;
    return refusal && refusalShown(refusal, { customerType, cCSID: this.profile?.customerID });
  }
}
