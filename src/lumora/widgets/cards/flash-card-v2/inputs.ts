import { Directive, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Percent } from '../../../primitives/core/percent';
import type { Length } from '../../../primitives/core/variations';
import { LumoraWidgetBase } from '../../core/widget-base';
import type { RowRecord } from '../../lists/row-list';
import type { RowEvent } from '../../rows/label-icon-group-v2/inputs';

export type FlashCardEvent =
  | 'actionClicked'
  | 'cardClicked'
  | 'linkClicked'
  | 'loadMoreEvents'
  | 'readMore'
  | 'topIconClicked'
  | 'videoIconClicked'
  | RowEvent;

/** Some words of a paragraph, and the link that follows them. */
export interface Phrase {
  readonly text?: string;
  readonly link?: string;
  readonly linkAria?: Aria;
}

/** All that a flash card can be given, from its top to its bottom. */
@Directive()
export abstract class FlashCardInputs extends LumoraWidgetBase<FlashCardEvent> {
  /** The band at the top. The icon's variation names its colour. */
  @Input() headerIcon?: string;
  @Input() headerIconVariation?: string;
  @Input() headerContent?: string;
  @Input() headerContentVariation?: string;
  @Input() headerTag?: string;
  @Input() headerContainer?: string;
  @Input() bgCssClass?: string;
  /** The picture. */
  @Input() imgSrc?: string;
  /** The sign of a film, which lies on the picture. */
  @Input() videoIcon?: string;
  @Input() videoIconSize?: string;
  @Input() videoIconColor?: string;
  @Input() videoSrcFolder?: string;
  @Input() videoContainerCss?: string;
  @Input() videoCssClass?: string;
  /** What kind of offer it is: an icon and a tag. */
  @Input() flashCardIcon?: string;
  @Input() flashCardIconColorVariation?: string;
  @Input() flashCardIconVariation?: string;
  @Input() flashCardCss?: string;
  @Input() cardIconCssClass?: string;
  @Input() productCatLabel?: string;
  @Input() productCatLabelVariation?: string;
  @Input() productLblCssCls?: string;
  /** The offer, and an icon behind its description. */
  @Input() offerTitle?: string;
  @Input() offerDesc?: string;
  @Input() offerDescVariation?: string;
  @Input() offerDescCss?: string;
  @Input() offDescCssClass?: string;
  @Input() descIcon?: string;
  @Input() descIconColor?: string;
  @Input() descIconVariation?: string;
  @Input() descIconCssClass?: string;
  /** The ring beside the offer. */
  @Input() circularProgessBarPercent?: Percent;
  @Input() gradientType?: string;
  @Input() progressBarValueText?: string;
  @Input() prgMeterVariation?: string;
  @Input() circularProgressRadius?: number | string;
  @Input() strokeWidth?: number | string;
  /** The drawing beside the offer, and its width in percent of the card's. */
  @Input() overlapImg?: string;
  @Input() imageVariation?: string;
  @Input() flashCardImgColorVariation?: string;
  @Input() adjustWidth?: Length;
  /** There is a bar under the offer. */
  @Input() progressBar?: boolean;
  @Input() progessBarPercent?: Percent;
  @Input() showAnimation?: boolean;
  @Input() progressVariation?: string;
  @Input() progressBarMinValue?: string | number;
  @Input() progressBarMaxValue?: string | number;
  /** General rows, and what they have in common. */
  @Input() labelIconGrpItemsData?: readonly RowRecord[];
  @Input() labelIconGrpUIField?: RowRecord;
  @Input() productListIconClass?: string;
  @Input() listContainerCss?: string;
  /** More about the offer: a text, paragraphs with links, and the small print. */
  @Input() offerDescSec?: string;
  @Input() textArrayMultilinks?: readonly (readonly Phrase[])[];
  @Input() linkVariation?: string;
  @Input() offerDescSecDetails?: string;
  @Input() offerDescSecDetailsVariation?: string;
  @Input() offerDescSecDetailsCss?: string;
  /** Says what a tap on the card does. */
  @Input() tapIcon?: string;
  @Input() tapIconColorVariation?: string;
  @Input() tapIconVariation?: string;
  @Input() tapIconCssClass?: string;
  @Input() tapdetails?: string;
  @Input() tapDescVariation?: string;
  @Input() tapLabelCss?: string;
  /** The two texts of the bottom row, which a product's card does not have. */
  @Input() offerTextBold?: string;
  @Input() offerTextBoldVariation?: string;
  @Input() offerTextNormal?: string;
  @Input() offerTextNormalVariation?: string;
  @Input() isProductCard?: boolean;
  @Input() bottomContainerCssClass?: string;
  @Input() bottomContainerCss?: string;
  /** The button. */
  @Input() buttonText?: string;
  @Input() buttonCssCls?: string;
  /** There is more to read than the text or the paragraphs, behind a second button of this caption. */
  @Input() readMoreTextFlag?: boolean;
  @Input() buttonTextVideo?: string;
  /** A tap on the texts or the buttons is a tap on the card. Icons and links keep theirs. */
  @Input() isFullCardClicked?: boolean;
  /** Screen readers pass over the card. */
  @Input() a11yHide?: boolean;
}
