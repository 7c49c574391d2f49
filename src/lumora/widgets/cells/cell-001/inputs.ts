import { Directive, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Percent } from '../../../primitives/core/percent';
import type { State } from '../../../primitives/core/uiux-base';
import type { Length } from '../../../primitives/core/variations';
import type { ImageSize } from '../../../primitives/image/image';
import type { ButtonRecord } from '../../core/button-record';
import { LumoraWidgetBase } from '../../core/widget-base';
import type { DescImage, LineEntry } from './entry-line';

type CellEvent =
  | 'actionButtonClicked'
  | 'buttonClicked'
  | 'buttonListClicked'
  | 'closeAlertBox'
  | 'iconImageclicked'
  | 'labelClicked'
  | 'switchToggle'
  | 'toolTipEvent'
  | 'topIconClicked'
  | 'viewStatementclicked';

interface MainImage {
  readonly mainImage?: string;
  readonly mainImageSize?: ImageSize;
  readonly mainImageAria?: Aria;
}

interface TitleImage {
  readonly titleImage?: string;
  readonly titleImageSize?: ImageSize;
  readonly titleImageAria?: Aria;
}

/** What it leaves open, the cell's input of the same name says. */
interface RowButton {
  readonly text: string;
  readonly generateVariation?: string;
  readonly showIcon?: string;
  readonly iconColors?: string;
  readonly buttonCssClass?: string;
  readonly state?: State;
  readonly buttonAria?: Aria;
}

/** What a page can give the cell. Each content is followed by the inputs that style it. */
@Directive()
export abstract class CellInputs extends LumoraWidgetBase<CellEvent> {
  // Before the texts

  /** A picture at the very start; `detailsCard` widens the gap after it. */
  @Input() outsideLeftIcon?: string;
  @Input() imgSize?: ImageSize;
  @Input() outSideLeftImgCssClass?: string;
  @Input() detailsCard?: boolean;
  /** The classes that draw a small card, and a lock over it. */
  @Input() cardMiniImgClass?: string;
  @Input() cardMiniCssClass?: string;
  @Input() overlayImage?: boolean;
  /** An icon. Its colour and classes are also those of the icon before the value. */
  @Input() imageIcon?: string;
  @Input() imageVariation?: string;
  @Input() imageColor?: string;
  @Input() imgCssClass?: string;
  @Input() leftImage?: string;
  @Input() leftImageWidth?: Length;
  @Input() leftImageHeight?: Length;
  @Input() leftImageCssClass?: string;

  // Titles

  @Input() headerText?: string;
  @Input() headerTextVariation?: string;
  @Input() headerTextCssClass?: string;
  /** The product's name; with `enableHtml` it is markup, and so is `currencyAdd`. */
  @Input() productType?: string;
  @Input() productTypeCssClass?: string;
  @Input() titleVariation?: string;
  @Input() enableHtml?: boolean;
  /** A flag before it. */
  @Input() currencyIcon?: string;
  @Input() isCurrencyShown?: boolean;
  /** "titleNext" puts an arrow after it. Any word becomes a class of the two action icons. */
  @Input() actionIconVariation?: string;
  /** The card's own name. */
  @Input() title?: string;
  @Input() cardTitleCssClass?: string;
  /** A tag, which either flag marks as that of an open accordion. */
  @Input() titleTag?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  @Input() isHideTagOnAccordionExpand?: boolean;
  @Input() isDataSpeakLabel?: boolean;
  @Input() badgeValue?: number | string;
  /** A line of pictures. */
  @Input() mainImages?: readonly MainImage[];
  /** Another, after an icon. Where the limit cuts it short, the tag follows. */
  @Input() titleImage?: readonly TitleImage[];
  @Input() titleImgLimiter?: number;
  @Input() titleImgTag?: string | number;
  @Input() titleIcon?: string;
  @Input() titleIconVariation?: string;
  @Input() titleIconColor?: string;

  // Values

  @Input() outstandingAmount?: string;
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueLineClass?: string;
  @Input() valCss?: string;
  /** The icon before it. */
  @Input() leftValueIcon?: string;
  @Input() leftValueIconVariation?: string;
  /** The icon after it, which says how it has changed. */
  @Input() changeRightIcon?: string;
  @Input() changeRightIconSize?: string;
  @Input() changeRightIconColor?: string;
  @Input() valueDown?: string;
  @Input() valueDownVariation?: string;
  /** A line of icon, tag and text. */
  @Input() subValueIcon?: string;
  @Input() subValueIconSize?: string;
  @Input() subValueIconColor?: string;
  @Input() subValueIconCss?: string;
  @Input() titleTagInv?: string;
  @Input() titleTagInvVariation?: string;
  @Input() subValue?: string;
  @Input() subValueVariation?: string;
  @Input() subValueCssClass?: string;
  @Input() subValueCat?: string;
  @Input() subValueCatVariation?: string;
  @Input() subValueCatCssClass?: string;

  // Lines of short texts, each after an icon: under the titles, under the values, and under those

  @Input() leftArray?: readonly LineEntry[];
  @Input() leftDescImage?: DescImage;
  @Input() valueArray?: readonly LineEntry[];
  @Input() valueDescImage?: DescImage;
  @Input() rightArray?: readonly LineEntry[];
  @Input() rightDescImage?: DescImage;
  @Input() titleArrayCssClass?: string;
  @Input() valueArrayCssClass?: string;
  @Input() descImageVariation?: string;
  @Input() descImageCssClass?: string;

  // At the cell's end

  /** The switch shows once this is either true or false. */
  @Input() switchValue?: boolean;
  @Input() toggleDisabled?: boolean;
  @Input() toggleCssClass?: string;
  /** A button in its place. */
  @Input() buttonText?: string;
  @Input() switchButtonVariation?: string;
  /** An icon whose tap also opens the bubble. */
  @Input() actionIconName?: string;
  @Input() actionIconFill?: string;
  @Input() actionIconVar?: string;
  /** A second one that can be tapped. */
  @Input() icon?: string;
  @Input() iconColor?: string;
  @Input() iconSize?: string;
  /** One that cannot. */
  @Input() rightIcon?: string;
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;

  // Under the row

  /** The bubble. */
  @Input() alertMsg?: string;
  @Input() showAlertBox?: boolean;
  @Input() boxCssClass?: string;
  @Input() arrowCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** A bar, and the text after it. */
  @Input() progessBarPercent?: Percent;
  @Input() progressVariation?: string;
  @Input() progressBarClass?: string;
  @Input() progressPercent?: string;
  @Input() progressPercentVariation?: string;
  @Input() progressPercentCssClass?: string;
  /** A bar with a text at each end. */
  @Input() progessBarLeftPercent?: Percent;
  @Input() progressLeftVariation?: string;
  @Input() progressBarLeftClass?: string;
  @Input() minValue?: string;
  @Input() maxValue?: string;
  /** How both bars grow. */
  @Input() progessBarAnimationEnable?: boolean;
  @Input() progessBarAnimationTiming?: Length;
  /** Two buttons. Like those of the list, they are told apart by their texts. */
  @Input() actionLeftButton?: ButtonRecord;
  @Input() actionLeftButtonCssClass?: string;
  @Input() actionRightButton?: ButtonRecord;
  @Input() actionRightButtonCssClass?: string;
  @Input() buttonList?: readonly RowButton[];
  @Input() buttonLineClass?: string;
  @Input() buttonCssClass?: string;
  @Input() generateVariation?: string;
  @Input() showIcon?: string;
  @Input() iconColors?: string;
  /** A button of the full width. It shows once `isBlocked` is either true or false. */
  @Input() fullButtonText?: string;
  @Input() fullButtonVariation?: string;
  @Input() cardButtonIconName?: string;
  @Input() isBlocked?: boolean;
  /** Together they set it off as the card's foot. */
  @Input() fullButtonActionValue?: unknown;
  @Input() showCardIcon?: boolean;
  /** An offer and its button, which take taps as one. */
  @Input() addCurrencyText?: string;
  @Input() titleCssClass?: string;
  @Input() currencyAdd?: string;
  @Input() currencyAddVariation?: string;
}
