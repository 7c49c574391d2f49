import { Directive, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Percent } from '../../../primitives/core/percent';
import type { ImageSize } from '../../../primitives/image/image';
import type { ColorMaps } from '../../../primitives/multi-colour-icon/multi-colour-icon';
import type { ButtonRecord } from '../../core/button-record';
import { TickableWidget } from '../../core/tickable';

export type RowEvent =
  | 'actionButton2Clicked'
  | 'buttonClicked'
  | 'checkboxChanged'
  | 'contentLinkClicked'
  | 'deeplink'
  | 'fullActionButtonClicked'
  | 'iconClicked'
  | 'imageClicked'
  | 'imageIconClicked'
  | 'labelClicked'
  | 'midIconClicked'
  | 'rangeSlideEnd'
  | 'sliderValueChanged'
  | 'switchToggle'
  | 'titleClicked'
  | 'titleIconClicked';

export interface TitleTag {
  readonly tag?: string;
  readonly tagVariation?: string;
  readonly tagAria?: Aria;
  /** Becomes a class of the tag. */
  readonly currency?: string;
}

export interface SmallIcon {
  readonly src?: string;
  readonly iconColor?: string;
  readonly svgAria?: Aria;
}

export interface ListRow {
  readonly label?: string;
  readonly labelAria?: Aria;
  readonly link?: string;
  readonly linkAria?: Aria;
  /** Tells the page which link was tapped. */
  readonly tag?: string;
}

/** What a page can give the row. Each content is followed by the inputs that style it. */
@Directive()
export abstract class RowInputs extends TickableWidget<RowEvent> {
  // Before the texts

  /** An icon. */
  @Input() imageIcon?: string;
  @Input() imageVariation?: string;
  @Input() imageColor?: string;
  /** Icons fill their boxes to the edges. */
  @Input() adjustViewBox?: boolean;
  /** A picture by its address, as it is. */
  @Input() imageSrc?: string;
  @Input() imageCssClass?: string;
  /** A picture that may come in Base64. */
  @Input() preImage?: string;
  @Input() b64IconType?: string;
  @Input() b64IconImageType?: string;
  @Input() specificImageFolder?: string;
  /** A picture in one of the usual sizes. */
  @Input() imgSrc?: string;
  @Input() imgVariation?: string;
  @Input() imgCssClass?: string;
  /** The size of the last two. */
  @Input() imgSize?: ImageSize;
  /** An icon in two colours. */
  @Input() mcImageIcon?: string;
  @Input() mcImageVariation?: string;
  @Input() mcImageIconClass?: string;
  @Input() colorMap?: ColorMaps;
  /** A ring that is filled so far. */
  @Input() circularProgessBarPercent?: Percent;
  @Input() circularProgressRadius?: number | string;
  @Input() strokeWidth?: number | string;
  @Input() gradientType?: string;
  @Input() hidePercentage?: boolean;
  @Input() prgMeterVariation?: string;
  @Input() prgMeterCssClass?: string;
  @Input() progressBarCss?: string;
  @Input() textSizeCss?: string;
  /** An icon inside it, in place of the figure. */
  @Input() rewardsImageIcon?: string;
  @Input() prgMeterCssClassImage?: string;
  @Input() adjustColor?: boolean;
  /** A word or two under the picture. */
  @Input() imgTitle?: string;
  @Input() imageTitleVariation?: string;
  /** A tick says that the row's matter is done. */
  @Input() ifTickmark?: boolean;
  /** The row is this attachment: it shows a document in place of a picture. */
  @Input() attachID?: string;

  // The title

  /** A tag above it. */
  @Input() titleTagTop?: string;
  @Input() titleTagTopVariation?: string;
  @Input() titleTagTopCssClass?: string;
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  /** An icon after it. */
  @Input() titleIcon?: string;
  @Input() titleIconVariation?: string;
  @Input() titleIconColor?: string;
  @Input() titleIconCssClass?: string;
  /** One tag after it, or several. */
  @Input() titleTag?: string;
  @Input() titleTags?: readonly TitleTag[];
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  @Input() multiTagCssClass?: string;
  @Input() cardNumberText?: string;
  @Input() cardNumberVariation?: string;
  /** A second text in the title's style. */
  @Input() textValue?: string;
  @Input() textValueVariation?: string;
  @Input() displayInlineTextValue?: boolean;
  /** A remark with an icon that can be tapped. */
  @Input() tagMidValue?: string;
  @Input() tagMidValueVariation?: string;
  @Input() tagMidValueCssClass?: string;
  @Input() midIcon?: string;
  @Input() midIconSize?: string;
  @Input() midIconColor?: string;
  @Input() isMidIcon?: boolean;

  // The value

  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  /** What it will be. */
  @Input() nextValue?: string;
  /** What it was, and the words that stand beside that. */
  @Input() strikeValue?: string;
  @Input() strikeValueVariation?: string;
  @Input() strikeValueCssClass?: string;
  @Input() titleArray?: readonly string[];
  @Input() valueTag?: string;
  @Input() valueTagVariation?: string;
  /** An amount under it, in the value's look unless it has its own. */
  @Input() amountTag?: string;
  @Input() amountTagVariation?: string;

  // Descriptions

  /** Markup. */
  @Input() desc?: string;
  @Input() descCssClass?: string;
  /** It stands out as a message. */
  @Input() isCustomMessage?: boolean;
  /** The icon before it. */
  @Input() actionIconName?: string;
  @Input() descIconVariation?: string;
  @Input() descIconColor?: string;
  /** The icon after it. */
  @Input() actionRgtIconName?: string;
  @Input() descRgtIconVariation?: string;
  @Input() descRgtIconColor?: string;
  /** A line of icon and text. */
  @Input() descValue?: string;
  @Input() descValVariation?: string;
  @Input() descValCssClass?: string;
  @Input() descValCntrCssClass?: string;
  @Input() descImage?: string;
  @Input() descImageVariation?: string;
  @Input() descImgCssClass?: string;
  /** Further lines. */
  @Input() textArray?: readonly string[];
  /** A line of icons. */
  @Input() multipleIcons?: readonly SmallIcon[];
  @Input() multipleIconCss?: string;
  /** A bar that is filled so far; below 0 there is none. */
  @Input() progessBarPercent?: Percent;
  @Input() progressVariation?: string;
  /** A sentence around a link; `isChild` makes it a remark. */
  @Input() text?: string;
  @Input() link?: string;
  @Input() subText?: string;
  @Input() contentLinkVariation?: string;
  @Input() contentLinkLayoutVariation?: string;
  @Input() isChild?: boolean;
  /** Points, one under the other. */
  @Input() descList?: readonly { readonly label?: string }[];
  @Input() descListVariation?: string;
  /** Lines that may end in a link. */
  @Input() list?: readonly ListRow[];
  @Input() listVariation?: string;
  @Input() listCssClass?: string;
  @Input() linkVariation?: string;
  @Input() linkCssClass?: string;
  /** Their placeholders end in one of an icon. */
  @Input() enableNextIcon?: boolean;

  // At the row's end

  @Input() icon?: string;
  @Input() iconSize?: string;
  @Input() iconColor?: string;
  /** "open", "close", "next", "next-white" or "success" in place of an icon; "disabled" says that the row leads nowhere. */
  @Input() actionIconVariation?: string;
  @Input() actionButton?: ButtonRecord;
  @Input() disableBtn?: boolean;
  /** The check box's id, for a label that stands elsewhere. */
  @Input() a11yCheckboxUiuxId?: string;
  /** A tap on the row ticks it, too. */
  @Input() isCheckbox?: boolean;
  /** A switch, which a tap on the row flips, too. */
  @Input() isSwitch?: boolean;
  @Input() switchValue?: boolean;
  @Input() toggleDisabled?: boolean;

  // Under the row

  /** A slider, which shows once it has its maximum; `adjustedValue` follows the handle. */
  @Input() maxValue?: number | string;
  @Input() minValue?: number | string;
  @Input() stepValue?: number | string;
  @Input() adjustedValue?: number | string;
  @Input() currency?: string;
  @Input() formatMinValue?: string;
  @Input() formatMaxValue?: string;
  @Input() slideOnTouch?: boolean;
  @Input() sliderVariation?: string;
  @Input() actionButton1?: ButtonRecord;
  @Input() actionButton2?: ButtonRecord;
  @Input() buttonLineClass?: string;
  @Input() actionButton3?: ButtonRecord;
  /** A button of the full width. It shows once `isBlocked` is either true or false. */
  @Input() fullButtonText?: string;
  @Input() fullButtonVariation?: string;
  @Input() fullButtonCssClass?: string;
  @Input() cardButtonIconName?: string;
  @Input() isBlocked?: boolean;

  // The row as a whole

  /** The descriptions stand above the title. */
  @Input() ifFlexReverse?: boolean;
  /** It is the chosen one; its full button rests, unless it is blocked. */
  @Input() isHighlight?: boolean;
  /** It is only a line that names a document. */
  @Input() isShowPdfLine?: boolean;
  /** A tap on it does nothing. */
  @Input() isDisabled?: boolean;
  /** When false, a tap on the row does nothing. */
  @Input() allowClick?: boolean;
  /** A tap on it counts as one on its button. */
  @Input() isCellClickable?: boolean;
}
