/*
 * Draws the first generation's row in one of two shapes: a block to choose when itemDisplayType is
 * "iconSelect" or "buttonSelect", otherwise a row of texts and controls with an optional icon at
 * its end. A button of the full width can follow either. The getters prepare what the template
 * reads at each rendering, such as the icon, the pieces of the phone sentence and the tap handler.
 * Buttons report directly and texts and icons through handlers from tap(), while switchToggle and
 * componentClicked first change switchValue or selected on the component itself.
 */
import { Component, inject, Input } from '@angular/core';
import { Checkbox } from '../../../primitives/checkbox/checkbox';
import type { Aria } from '../../../primitives/core/aria';
import type { State } from '../../../primitives/core/uiux-base';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { FitText } from '../../../primitives/directives/fit-text';
import { Toggle } from '../../../primitives/toggle/toggle';
import { basics } from '../../core/basics';
import type { ButtonRecord } from '../../core/button-record';
import type { TapHandler } from '../../core/taps';
import { LumoraWidgetBase } from '../../core/widget-base';
import { type ActionIcon, prepareActionIcon } from '../action-icon';
import { HAS_NOTCH } from '../notch';

/**
 * The names this row can report, given to the base class as its type argument. One name can have
 * several sources: buttonClicked comes from actionButton and actionButton1,
 * fullActionButtonClicked from actionButton2 and the button of the full width, imageClicked from
 * the description text as well as from icons. A listener that must tell them apart needs more than
 * the name.
 */
type FirstRowEvent =
  | 'buttonClicked'
  | 'componentClicked'
  | 'fullActionButtonClicked'
  | 'iconClicked'
  | 'imageClicked'
  | 'itemClicked'
  | 'labelClicked'
  | 'linkClicked'
  | 'phoneNumberClicked'
  | 'switchToggle';

/** The first generation's general row. Layouts: "stacked" puts the value under the title, "header" keeps clear of a notch. */
@Component({
  selector: 'lumora-widget-basic-label-icon-group',
  imports: [basics, Checkbox, FitText, Toggle],
  host: { '[class.notched]': 'isNotch()' },
  template: `
    @if (itemDisplayType === 'iconSelect' || itemDisplayType === 'buttonSelect') {
      <div
        class="lv-row choice"
        [class]="itemDisplayType"
        [class.selected]="selected"
        [class.rounded]="roundedCorner"
        [class.lumora-mr-2]="!noRightMrg"
        [attr.aria-checked]="choiceAria.role === 'checkbox' ? !!selected : null"
        [attr.aria-pressed]="choiceAria.role === 'button' ? !!selected : null"
        [lumoraAria]="choiceAria"
        (lumoraUiuxActionClick)="componentClicked($event)"
      >
        @if (itemDisplayType === 'iconSelect') {
          <lumora-uiux-image-loader-component
            *shows="field('icon', 'img-ldr1')"
            [src]="icon"
            [variation]="iconSize ?? 'large'"
            [color]="iconColor ?? 'tap'"
            [adjustViewBox]="adjustViewBox"
          />
        } @else if (isCheckbox) {
          <!-- The whole block is the box; this one only shows its state. -->
          <lumora-uiux-checkbox inert [checkBoxInputs]="[{ checked: selected }]" />
        }
        <lumora-uiux-label
          *shows="field('title', 'lbl1')"
          class="lumora-align-items-btnselect"
          [class]="titleCssClass"
          [contentValue]="title"
          [variation]="titleVariation"
        />
        <lumora-uiux-label
          *shows="field('titleTag', 'ttag')"
          [contentValue]="titleTag"
          variation="tag-info"
        />
      </div>
    } @else {
      <div class="lv-row lv-body" [lumoraAria]="a11yAria" [taps]="bodyTap">
        @if (showPdfline) {
          <lumora-uiux-image-loader-component src="c-document" color="tap" />
        } @else if (attachID) {
          <lumora-uiux-image image="c-document" [id]="attachID" />
        }
        <div class="lv-stack lv-fill" [class.flex-column-reverse]="ifFlexReverse">
          @if (showPdfline) {
            <lumora-uiux-label
              *shows="field('title', 'lbl1')"
              [contentValue]="title"
              [variation]="titleVariation ?? 'tap'"
            />
          } @else if (showWidget) {
            <div class="lv-cluster heading">
              <lumora-uiux-label
                *shows="field('title', 'lbl1')"
                class="lv-title"
                [class]="titleCssClass"
                [contentValue]="title"
                [class.text-ellipsis]="isTruncationReq"
                [variation]="titleVariation"
                [enableHtml]="enableHtml"
                [lumoraUiuxFittext]="title"
                [extraCondition]="!enableHtml && !isTruncationReq"
              />
              <lumora-uiux-label
                *shows="field('value', 'lbl2')"
                [class]="valueCssClass"
                [contentValue]="value"
                [variation]="valueVariation"
                [enableHtml]="enableHtml"
              />
              <lumora-uiux-label
                *shows="field('amountTag', 'lbl3')"
                class="lv-figure"
                [contentValue]="amountTag"
                [variation]="amountTagVariation ?? valueVariation"
              />
            </div>
            <div class="lv-row lv-note line">
              <lumora-uiux-image-loader-component
                *shows="field('iconHeader', 'img-ldr2')"
                [class]="iconHeaderCss"
                [src]="iconHeader"
                [variation]="imageVariation ?? 'xsmall'"
                [color]="imageColor"
                [adjustViewBox]="adjustViewBox"
                [taps]="tap('imageClicked', 'ldr2')"
              />
              <lumora-uiux-label
                *shows="field('descHeader1', 'lbl4')"
                [class]="descCssClass"
                [contentValue]="descHeader1"
                [class.text-ellipsis]="isTruncationReq"
                [variation]="descVariation"
                [enableHtml]="enableHtml"
              />
            </div>
            <div class="lv-row lv-note line">
              <lumora-uiux-label
                *shows="field('desc', 'lbl5')"
                [class]="descCssClass"
                [contentValue]="desc"
                [class.text-ellipsis]="isTruncationReq"
                [variation]="descVariation"
                [enableHtml]="enableHtml"
                [taps]="tap('imageClicked', 'lbl5')"
              />
              <lumora-uiux-image-loader-component
                *shows="field('actionIconName', 'img-ldr3')"
                [src]="actionIconName"
                [variation]="descIconVariation ?? 'xsmall'"
                [color]="descIconColor"
                [adjustViewBox]="adjustViewBox"
                [taps]="tap('imageClicked', 'ldr3')"
              />
            </div>
            @if (sentence.length > 0) {
              <p class="lv-note">
                @for (piece of sentence; track $index) {
                  <lumora-uiux-label
                    [class]="hook('lbl6', $index)"
                    [contentValue]="piece.text"
                    [variation]="piece.isNumber ? (phoneVariation ?? 'strong-tap') : descVariation"
                    [class.number]="piece.isNumber"
                    [displayInline]="true"
                    [taps]="piece.isNumber ? tap('phoneNumberClicked', 'lbl6', piece.text) : undefined"
                  />
                  &ngsp;
                }
              </p>
            }
            @for (entry of list; track $index) {
              <div class="lv-cluster">
                <lumora-uiux-label
                  class="lumora-list"
                  [class]="classes(hook('lbl7', $index), listCssClass)"
                  [contentValue]="entry.label"
                  [variation]="listVariation"
                  [enableHtml]="enableHtml"
                  [taps]="entry.id === undefined ? undefined : tap('itemClicked', 'lbl7', entry.id)"
                />
                @if (entry.link) {
                  <lumora-uiux-link [taps]="tap('linkClicked', 'link', entry.id ?? entry.link)">{{
                    entry.link
                  }}</lumora-uiux-link>
                }
              </div>
            }
          }
          <lumora-uiux-link *shows="field('linkInText')" [taps]="tap('linkClicked', 'link')">{{
            linkInText
          }}</lumora-uiux-link>
        </div>
        @if (showWidget && !showPdfline) {
          <lumora-uiux-button
            *shows="field('actionButton', 'btn', { state: state })"
            usualVariation="secondary-small"
            [record]="actionButton"
            (action)="report('buttonClicked', $event)"
          />
          @if (switchValue === true || switchValue === false) {
            <lumora-uiux-toggle-button
              [class]="hook('tgl')"
              [switchValue]="switchValue"
              [toggleDisabled]="toggleDisabled"
              [toggleButtonAria]="ariaOf('toggleButton') ?? { ariaLabel: title }"
              (toggleValue)="switchToggle($event)"
            />
          }
        }
        @if (actionIcon.icon) {
          <lumora-uiux-image-loader-component
            [class]="
              classes(
                hook('img-ldr4'),
                actionIconVariation && actionIconVariation + '-icon',
                iconBgColor && iconBgColor + '-icon'
              )
            "
            [class.lumora-opacity]="isOpacity"
            [src]="actionIcon.icon"
            [variation]="actionIcon.iconSize"
            [color]="actionIcon.iconColor"
            [backgroundColor]="iconGround"
            [svgAria]="ariaOf('icon')"
            [adjustViewBox]="adjustViewBox"
          />
        }
      </div>
      @if (showWidget && !showPdfline) {
        <div class="lv-buttons">
          <lumora-uiux-button
            *shows="field('actionButton1', 'btn1', { state: actionButton1?.state })"
            class="lumora-apple-btn"
            [record]="actionButton1"
            (action)="report('buttonClicked', $event)"
          />
          <lumora-uiux-button
            *shows="field('actionButton2', 'btn2', { state: actionButton2?.state })"
            class="lumora-apple-btn"
            usualVariation="secondary"
            [record]="actionButton2"
            (action)="report('fullActionButtonClicked', $event)"
          />
        </div>
      }
    }
    <div class="lv-buttons">
      <lumora-uiux-button
        *shows="field('fullButtonActionValue', 'btn3')"
        variation="tertiary"
        [text]="fullButtonActionValue"
        (action)="report('fullActionButtonClicked', $event)"
      />
    </div>
  `,
  styles: `
    .heading {
      align-items: baseline;
      justify-content: space-between;
    }

    :host([data-layout*='stacked']) .heading {
      display: grid;
    }

    .line {
      gap: var(--space-2);
    }

    .number {
      white-space: nowrap;
    }

    .choice {
      min-height: var(--touch);
      padding: var(--space-2) var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-s);
      background: var(--paper);
    }

    .iconSelect {
      flex-direction: column;
      gap: var(--space-2);
      padding-block: var(--space-4);
      text-align: center;
    }

    .rounded {
      border-radius: var(--radius-l);
    }

    .selected {
      border-color: var(--action);
      background: var(--brand-soft);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    :host(.notched[data-layout*='header']) {
      padding-top: max(var(--space-6), env(safe-area-inset-top));
    }
  `,
})
export class LabelIconGroup extends LumoraWidgetBase<FirstRowEvent> {
  /**
   * It also names the toggle for assistive technology when ariaOf('toggleButton') gives nothing.
   */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  /** An amount after the value, in its look unless it has its own. */
  @Input() amountTag?: string;
  @Input() amountTagVariation?: string;
  /** A line of icon and text above the description. */
  @Input() iconHeader?: string;
  @Input() iconHeaderCss?: string;
  @Input() imageVariation?: string;
  @Input() imageColor?: string;
  @Input() descHeader1?: string;
  /** The description, and the icon after it. */
  @Input() desc?: string;
  /**
   * Also the look of descHeader1 and of the words around the phone numbers.
   */
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  @Input() actionIconName?: string;
  @Input() descIconVariation?: string;
  @Input() descIconColor?: string;
  /** A sentence around one or two numbers to call. */
  @Input() descHeader?: string;
  @Input() phoneNo?: string;
  @Input() descFooter?: string;
  @Input() phoneNo2?: string;
  /**
   * Left out unless phoneNo2 is set.
   */
  @Input() descEnd?: string;
  /**
   * Falls back to "strong-tap".
   */
  @Input() phoneVariation?: string;
  /** Lines that can be tapped if they have an `id`, and may end in a link. */
  @Input() list?: readonly {
    readonly label?: string;
    /**
     * Compared with undefined and not tested for truth, so 0 is a usable id and is reported as 0
     * with itemClicked.
     */
    readonly id?: string | number;
    /**
     * A tap on it reports linkClicked with the line's id or, where there is none, with this text:
     * "key facts" for { label: 'Read the', link: 'key facts' }.
     */
    readonly link?: string;
  }[];
  @Input() listVariation?: string;
  @Input() listCssClass?: string;
  /** A link under the texts. */
  @Input() linkInText?: string;
  /** The texts are markup. */
  @Input() enableHtml?: boolean;
  /** Title and descriptions keep to one line each. */
  @Input() isTruncationReq?: boolean;
  /** The descriptions stand above the title. */
  @Input() ifFlexReverse?: boolean;

  /** The icon at the row's end, or an action word in its place, and the colour behind it. */
  @Input() icon?: string;
  @Input() iconColor?: string;
  /**
   * In an "iconSelect" block an unset size becomes "large" and an unset colour "tap".
   */
  @Input() iconSize?: string;
  /**
   * It also gives the icon a class, so "next" yields next-icon.
   */
  @Input() actionIconVariation?: string;
  @Input() iconBgColor?: string;
  @Input() isOpacity?: boolean;
  /** Icons fill their boxes to the edges. */
  @Input() adjustViewBox?: boolean;
  /** A button at the row's end, and its state. */
  @Input() actionButton?: ButtonRecord;
  /**
   * For actionButton alone; the two buttons under the row bring their state in their own records.
   */
  @Input() state?: State;
  /** Two buttons under the row. */
  @Input() actionButton1?: ButtonRecord;
  /**
   * Reports fullActionButtonClicked, and not buttonClicked like the first.
   */
  @Input() actionButton2?: ButtonRecord;
  /** The caption of a button of the full width. */
  @Input() fullButtonActionValue?: string;
  /** A switch, which shows once it is either on or off. */
  @Input() switchValue?: boolean;
  @Input() toggleDisabled?: boolean;

  /** The row is only a line that names a document. */
  @Input() showPdfline?: boolean;
  /** The row is this attachment. */
  @Input() attachID?: string;
  /** "iconSelect" and "buttonSelect" make it something to choose, of which the rest tells. */
  @Input() itemDisplayType?: string;
  /**
   * Drawn in the blocks to choose; the ordinary row does not show it.
   */
  @Input() titleTag?: string;
  /**
   * A tap turns this over just for a check box. In a block with the role of a button it stays as
   * the parent set it and shows as aria-pressed.
   */
  @Input() selected?: boolean;
  /**
   * Sets the role in choiceAria and lets a tap flip `selected`. The small box is drawn for
   * "buttonSelect" alone and is inert, so the block around it takes both tap and focus.
   */
  @Input() isCheckbox?: boolean;
  /**
   * Works the other way round: unset, the block has the class lumora-mr-2, and true removes it.
   */
  @Input() noRightMrg?: boolean;
  @Input() roundedCorner?: boolean;

  protected override readonly hookKey = 'label-icon-group';
  /**
   * Injected while the field is initialised, as inject() requires. It holds a function, which the
   * host binding calls for the class notched; the styles use that class in "header" layouts.
   */
  protected readonly isNotch = inject(HAS_NOTCH);

  /** `showWidget` is about the row's texts and controls. What can stand without them stays. */
  protected override get isHidden(): boolean {
    // The document line, the attachment, the link and the button of the full width can do without
    // the other texts. The chain gives the first truthy value and not a boolean, which is enough
    // for the negation that follows.
    const others = this.showPdfline || this.attachID || this.linkInText || this.fullButtonActionValue;
    // The base class has to say hidden first. Then the row goes if it has none of the others, or
    // if disableComponent is set, which outweighs them. With showWidget false and linkInText
    // 'More', `others` is 'More', so the row stays as long as disableComponent is unset.
    return super.isHidden && (!others || Boolean(this.disableComponent));
  }

  /**
   * Read by the template to draw the icon and by bodyTap to name the event. Unlike the second
   * generation's row, this one hands on "next" without asking whether anybody hears iconClicked.
   */
  protected get actionIcon(): ActionIcon {
    return prepareActionIcon(this);
  }

  /** The tick of "success" is white. */
  protected get iconGround(): string | undefined {
    // A given iconBgColor wins. Without one, "success" yields "positive" unless the row has an
    // `icon` of its own: icon 'c-travel' with "success" gives undefined, and no background is
    // asked for.
    return (
      this.iconBgColor ?? (!this.icon && this.actionIconVariation === 'success' ? 'positive' : undefined)
    );
  }

  /**
   * Cuts the sentence into pieces, so that the numbers can have their own look and their own tap,
   * which reports phoneNumberClicked with the piece's text. An empty result draws no paragraph.
   * The template's $index counts the pieces that are left, so with all five texts present the
   * second number is piece 3.
   */
  protected get sentence(): { text: string; isNumber: boolean }[] {
    // Without a second number the closing words go as well: 'Call', '1', 'or' and a descEnd of
    // 'now' read "Call 1 or".
    const end = this.phoneNo2 ? [this.phoneNo2, this.descEnd] : [];
    // The numbers stand at the odd places, phoneNo at 1 and phoneNo2 at 3. flatMap passes the
    // place in the full list, so a missing text does not shift the rest: without descHeader,
    // phoneNo still has index 1 and counts as a number. Filtering the list beforehand would move
    // it to 0 and make it a plain word. Missing texts return [] and so vanish.
    return [this.descHeader, this.phoneNo, this.descFooter, ...end].flatMap((text, index) =>
      text ? [{ text, isNumber: index % 2 === 1 }] : []
    );
  }

  /**
   * Makes the block focusable and gives it a role. The template reads the role back from here to
   * choose between aria-checked and aria-pressed, so the attribute fits the role in the end result
   * and not just isCheckbox.
   */
  protected get choiceAria(): Aria {
    // a11yAria is spread last, so a role or tabindex in it replaces the default. With a role other
    // than checkbox or button, neither aria-checked nor aria-pressed is set.
    return { role: this.isCheckbox ? 'checkbox' : 'button', tabindex: 0, ...this.a11yAria };
  }

  /**
   * The body stands for one event, not for several: iconClicked where the row ends in an icon,
   * else labelClicked. Parts such as the description or a phone number have handlers of their own.
   */
  protected get bodyTap(): TapHandler | undefined {
    return this.tap(this.actionIcon.icon ? 'iconClicked' : 'labelClicked');
  }

  /**
   * Takes the state that the toggle emits and does not work it out, so a repeated call with the
   * same value does no harm to switchValue. A tap on the row's body does not lead here.
   */
  protected switchToggle(wanted: boolean): void {
    // Stored before the report, so that the binding to the toggle carries the new state and a
    // listener that looks at the row finds it too.
    this.switchValue = wanted;
    // A switch that was true and is tapped reports false. The toggle gives no tap event, hence the
    // undefined.
    this.report('switchToggle', undefined, wanted);
  }

  /** Which one of several is chosen is for their group to say. */
  protected componentClicked(tap: UiuxActionEvent): void {
    // An unset `selected` counts as not chosen and turns to true. The template writes it as
    // !!selected, so aria-checked reads false before the first tap and not nothing.
    if (this.isCheckbox) this.selected = !this.selected;
    // The new state is not passed along: with a payload of 7 the report is componentClicked with
    // 7, whether the box was ticked or cleared.
    this.report('componentClicked', tap);
  }
}
