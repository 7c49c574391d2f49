import { Directive, Input } from '@angular/core';
import type { Bar } from '../../../primitives/charts/bar-graph';
import type { Chip } from '../../../primitives/chips/chips';
import type { Aria } from '../../../primitives/core/aria';
import type { Percent } from '../../../primitives/core/percent';
import type { Share } from '../../../primitives/core/series';
import type { State } from '../../../primitives/core/uiux-base';
import type { Length } from '../../../primitives/core/variations';
import type { ImageSize } from '../../../primitives/image/image';
import type { RatioValues } from '../../../primitives/progress-bar/ratio-progress-bar';
import type { ButtonRecord } from '../../core/button-record';
import { TickableWidget } from '../../core/tickable';
import type { SmallIcon } from '../label-icon-group-v2/inputs';

export type CardRowEvent =
  | 'buttonClicked'
  | 'checkboxChanged'
  | 'fullActionButtonClicked'
  | 'innerIconClicked'
  | 'itemClicked'
  | 'onTitleImageClick'
  | 'phoneNumberClicked'
  | 'rangeSlideEnd'
  | 'rightIconClicked'
  | 'seeLess'
  | 'seeMore'
  | 'selectBar'
  | 'selectionUpdated'
  | 'sliderValueChanged'
  | 'switchToggle'
  | 'textLinkClicked';

interface InfoPair {
  readonly value?: string;
  readonly subValue?: string;
  readonly infoListArrayAria?: { readonly value?: Aria; readonly subValue?: Aria };
}

interface DescriptionRow {
  readonly descImage?: string;
  readonly descImageColor?: string;
  readonly descValue?: string;
  /** The text has the colour of an error. */
  readonly displayDescErrorMessage?: boolean;
  readonly a11yUIUXAria?: { readonly descImage?: Aria; readonly descValue?: Aria };
}

/** What a page can give the card row. Each content is followed by the inputs that style it. */
@Directive()
export abstract class CardRowInputs extends TickableWidget<CardRowEvent> {
  /** The texts are markup, but for the main title and the value. */
  @Input() enableHtml?: boolean;

  // Before the texts

  /** The check box's id, for a label that stands elsewhere. */
  @Input() a11yCheckboxUiuxId?: string;
  /** A picture; its `type` can say that it comes in Base64. */
  @Input() imgSrc?: string;
  @Input() type?: string;
  @Input() imgSize?: ImageSize;
  @Input() imgVariation?: string;
  @Input() imgCssClass?: string;
  /** An icon. */
  @Input() icon?: string;
  @Input() iconSize?: string;
  @Input() iconColor?: string;
  @Input() imgldrCssClass?: string;
  /** A sign that the row is a link: beside that icon with `isdescLink`, else at the row's end. */
  @Input() linkIcon?: string;
  @Input() linkIconSize?: string;
  @Input() linkIconColor?: string;
  @Input() imgldr01Class?: string;
  @Input() isdescLink?: boolean;

  // Titles and value

  @Input() maintitle?: string;
  @Input() maintitleVariation?: string;
  /** `titleCls` is for the text, `titleCssClass` for its line. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCls?: string;
  @Input() titleCssClass?: string;
  @Input() isTitleEllipsis?: boolean;
  /** A tag: right after the title, or at the end of its line unless the row has a bookmark. */
  @Input() titleTag?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  @Input() tagAfterTitle?: boolean;
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;

  // Descriptions

  /** A description, and an icon after it. */
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descSecIcon?: string;
  /** A line of news: a count or word in a bubble, a share, some words and a link. */
  @Input() notificationOption?: string | number;
  @Input() percent?: string;
  @Input() endContent?: string;
  @Input() descSec?: string;
  @Input() descSecVariation?: string;
  @Input() descSecCss?: string;
  @Input() infoMsgCssClass?: string;
  /** A sentence around a number to call. */
  @Input() descHeader?: string;
  @Input() supportNo?: string;
  @Input() supportNoVariation?: string;
  @Input() descFooter?: string;
  @Input() descFooterVariation?: string;
  @Input() descFooterCssClass?: string;
  /** When false, that number and the rows of `textArray` keep some room above them. */
  @Input() isCheckboxBtn?: boolean;
  /** A number that is only shown. */
  @Input() phoneNo?: string;
  @Input() phoneNoVariation?: string;
  @Input() phoneNoCss?: string;
  /** A long description, which folds with `enableShowMore`, and the links that open and fold it. */
  @Input() descSeeMore?: string;
  @Input() descSeeMoreVariation?: string;
  @Input() descSeeMoreCssClass?: string;
  @Input() descSeeMorePadding?: string;
  @Input() enableShowMore?: boolean;
  @Input() descSeeMoreText?: string;
  @Input() descSeeLessText?: string;
  @Input() descSeeMoreTextVariation?: string;

  // Lists

  /** Lines of text. They are a stock's figures with `isStocks`, or when each has a look of its own. */
  @Input() textList?: readonly string[];
  @Input() textListVariation?: string;
  @Input() textListCssClass?: string;
  @Input() textVariationArray?: readonly string[];
  @Input() isStocks?: boolean;
  @Input() stocksCssCls?: string;
  /** Figures side by side, each with a word under it. */
  @Input() infoList?: readonly InfoPair[];
  @Input() valueVariationArray?: readonly string[];
  @Input() subValueVariationArray?: readonly string[];
  @Input() subValueCssClass?: string;
  /** Points, one under the other. */
  @Input() descList?: readonly { readonly label?: string }[];
  @Input() descListVariation?: string;
  /** Lines of icon and text. `specialChar` stands before each text. */
  @Input() textArray?: readonly DescriptionRow[];
  @Input() specialChar?: string;
  @Input() descImageVariation?: string;
  @Input() imageColor?: string;
  @Input() descImgCssClass?: string;
  @Input() adjustViewBox?: boolean;
  @Input() descValVariation?: string;
  @Input() descValCssClass?: string;
  @Input() descSecCssClass?: string;
  /** A line of icons. */
  @Input() multipleIcons?: readonly SmallIcon[];
  @Input() multipleIconCss?: string;
  @Input() multipleIconAria?: { readonly imgIconAria?: Aria };
  /** A line of tags. */
  @Input() bottomTagsList?: readonly { readonly title?: string; readonly tagVariation?: string }[];

  // At the row's end

  @Input() rightText?: string;
  @Input() rightTextVariation?: string;
  @Input() rightTextCSSClass?: string;
  @Input() rightIconCSSClass?: string;
  @Input() rightIcon?: string;
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;
  /** The row is the chosen one: a bar takes the place of that icon. */
  @Input() highlight?: boolean;
  /** The row bears a bookmark. */
  @Input() isBookmark?: boolean;
  /** A switch, which shows once it is either on or off. With `eventPreventDefault` a tap only asks. */
  @Input() switchValue?: boolean;
  @Input() toggleDisabled?: boolean;
  @Input() toggleButtonState?: State;
  @Input() eventPreventDefault?: boolean;
  @Input() toggleBtnCssClass?: string;
  /** A button of the full width under the row; with an `actionButtonVariation`, a compact one at its end. */
  @Input() actionButton?: ButtonRecord;
  @Input() actionButtonVariation?: string;
  @Input() actionButtonIconColor?: string;
  @Input() actionButtoncssClass?: string;

  // Charts and meters: each shows once it has its figures

  @Input() ratioPrgBarValues?: RatioValues;
  @Input() ratioPrgBarVariation?: string;
  /** Upright bars, of which one can be chosen. */
  @Input() barGraphInput?: readonly Bar[];
  @Input() barGraphVariation?: string;
  @Input() preSelectTabIndex?: number;
  @Input() getGridLineNo?: number;
  /** Lying bars. */
  @Input() barchartData?: readonly Share[];
  @Input() valuesIn?: string;
  @Input() barChartSizeVarition?: string;
  /** A doughnut. */
  @Input() elementsList?: readonly Share[];
  @Input() contents?: readonly string[];
  @Input() bonusAmtValue?: string;
  @Input() doughnutVariation?: string;
  @Input() chatCssClass?: string;
  /** A ring before the texts. */
  @Input() circularProgessBarPercent?: Percent;
  @Input() circularProgressRadius?: number;
  @Input() strokeWidth?: number;
  @Input() gradientType?: string;
  @Input() hidePercentage?: boolean;
  @Input() prgMeterVariation?: string;
  @Input() prgMeterCssClass?: string;
  /** A bar. */
  @Input() progessBarPercent?: Percent;
  @Input() progessBarAnimationEnable?: boolean;
  @Input() progessBarAnimationTiming?: Length;
  @Input() progressBarVariation?: string;
  @Input() progressBarClass?: string;
  /** A slider. `adjustedValue` follows the customer's finger. */
  @Input() maxValue?: number | string;
  @Input() minValue?: number | string;
  @Input() stepValue?: number | string;
  @Input() adjustedValue?: number | string;
  @Input() formatMinValue?: string;
  @Input() formatMaxValue?: string;
  @Input() currency?: string;
  @Input() slideOnTouch?: boolean;
  @Input() sliderVariation?: string;

  // A picture with two rows of chips

  @Input() subContainerClass?: string;
  /** "disabled" dims them. */
  @Input() state?: State;
  @Input() imageSrc?: string;
  @Input() imageSrcType?: string;
  @Input() imageType?: string;
  @Input() imgWidth?: Length;
  @Input() imgHeight?: Length;
  @Input() imageSrcVariation?: string;
  @Input() imageSrcCssClass?: string;
  @Input() options?: readonly Chip[];
  @Input() chipsVariation?: string;
  @Input() chipsLayoutVariation?: string;
  @Input() chipsAggregateClass?: string;
  @Input() options1?: readonly Chip[];
  @Input() chipsVariation1?: string;
  @Input() chipsLayoutVariation1?: string;
}
