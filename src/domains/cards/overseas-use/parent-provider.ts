import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { CardInHand } from '#domains/cards/manage-cards/public';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { childText, parentText } from './texts';

/** Why somebody can only look at a card's days abroad: the child while parental control is on, else the parent. */
export class OverseasParentFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly childText = this.texts(childText);
  private readonly text = this.texts(parentText);

  getOverseasChildContent = () =>
    this.inHand.isChilds ? this.childText.txt_ParentalAssistDisable : this.text.childStaticPageContent;

  getOverseasParentHeaderContent = () =>
    fillIn(this.text.txt_ParentHeaderContent, { card: this.inHand.card.number });

  getOverseasParentfooterConsent = () =>
    this.inHand.isChilds ? this.text.txt_ParentFooterContent : this.text.childFooterContent;
}
