import { inject } from '@angular/core';
import { bannerImage } from '#business/banner-image';
import { CardInHand } from '#domains/cards/manage-cards/public';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { childText, parentText } from './texts';

/** Why somebody can only look at a card's days abroad: the child while parental control is on, else the parent. */
export class OverseasParentFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly childText = this.texts(childText);
  private readonly text = this.texts(parentText);

  getBannerImage = () => {
    const { txt_BannerImage: file, txt_BannerImageAria: alt } = this.childText;
    return bannerImage(this.commonService, file, alt);
  };

  /** Which card this is about. */
  getConsentContent = () => this.childText.txt_Header + this.inHand.card.number;

  getOverseasChildContent = () =>
    this.inHand.isChilds ? this.childText.txt_ParentalAssistDisable : this.text.childStaticPageContent;

  getOverseasParentHeaderContent = () => this.text.txt_ParentHeaderContent + this.inHand.card.number;

  getOverseasParentfooterConsent = () =>
    this.inHand.isChilds ? this.text.txt_ParentFooterContent : this.text.childFooterContent;
}
