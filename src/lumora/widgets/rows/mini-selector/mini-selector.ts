/*
 * Shows a chosen item in two forms that share their inputs through ChosenItem: a field with a
 * prompt, an error and a bubble, and a plain row with a picture. The field hands its texts,
 * loading records and list of codes to a first-generation row and relays that row's events as its
 * own. It keeps one piece of changing state, showAlertBox, which its icon sets and the bubble's
 * closing clears. The plain form draws its second-generation row only when at least one text or
 * the title's icon is given. It relays nothing from that row, since none of the inputs it passes
 * on takes taps there.
 */
import { Component, Directive, inject, Input } from '@angular/core';
import { EngineTexts } from '../../../texts';
import { Tooltip001 } from '../../content/tooltip-001/tooltip-001';
import { basics } from '../../core/basics';
import type { EventType } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';
import {
  LabelMultipleIcon,
  LabelMultipleIconV2,
  type PictureRowEvent,
} from '../label-multiple-icon/label-multiple-icon';

/** Something that was chosen: a row of texts, and its picture. */
@Directive()
abstract class ChosenItem<Type extends EventType> extends LumoraWidgetBase<Type> {
  /** What the row shows. */
  @Input() title?: string;
  /**
   * The two texts and the icon between them make a title of their own, as in USD, c-exchange, EUR.
   * Any one of them is enough for ImageLinkV2 to draw its row.
   */
  @Input() titleTextLeft?: string;
  @Input() titleImageMid?: string;
  @Input() titleTextRight?: string;
  @Input() titleTag?: string;
  @Input() value?: string;
  /** The picture. */
  @Input() imgLink?: string;
  /**
   * Styles the picture alone. In both forms the picture stands outside the inner row and reports
   * imageClicked itself, under the code img.
   */
  @Input() imgCssClass?: string;
}

/** A field that shows what was chosen in it. The choice itself is made elsewhere: a tap reports "labelClicked". */
@Component({
  selector: 'lumora-widget-basic-mini-selector',
  imports: [basics, LabelMultipleIcon, Tooltip001],
  template: `
    <div
      class="lv-row field-box"
      [class.focused]="isFocused"
      [class.failed]="showErrorMsg"
      [lumoraAria]="a11yAria"
      [taps]="tap('labelClicked')"
    >
      @if (showDefaultDesc) {
        <lumora-uiux-label
          *shows="field('defaultDesc', 'lbl1')"
          class="lv-fill"
          [contentValue]="defaultDesc"
          variation="neutral"
        />
        <lumora-uiux-image-loader-component src="c-16-chevron-down" />
      } @else {
        <lumora-widget-basic-label-multiple-icon
          class="lv-fill"
          [nestedIn]="this"
          [title]="title"
          [titleVariation]="titleVariation"
          [titleTextLeft]="titleTextLeft"
          [titleTextRight]="titleTextRight"
          [titleImageMid]="titleImageMid"
          [titleImageMidIconVariation]="titleImageMidIconVariation"
          [titleImageMidIconColor]="titleImageMidIconColor"
          [titleTag]="titleTag"
          [titleTagVariation]="titleTagVariation"
          [titleTagCssClass]="titleTagCssClass"
          [value]="value"
          [valueVariation]="valueVariation"
          [shimmerProps]="shimmerProps"
          [a11yUIUXAria]="a11yUIUXAria"
          [whitelistedClickEvents]="whitelistedClickEvents"
          (events)="relay($event)"
        />
        <lumora-uiux-image
          *shows="field('imgLink', 'lvq-attr-lumora-mini-seletor-img')"
          class="lumora-mini-selector-img"
          [class]="imgCssClass"
          [image]="imgLink"
          variation="card"
          [taps]="tap('imageClicked', 'img')"
        />
      }
      <span #opener class="lv-row">
        @if (!showDefaultDesc) {
          <lumora-uiux-image-loader-component
            *shows="field('actionIconName', 'img-ldr1', { spoken: alertMsg && texts().Btn_MoreAbout })"
            [src]="actionIconName"
            [variation]="actionIconVariation"
            [color]="actionIconFill"
            [isTouchTargetSupport]="true"
            [lumoraUiuxActionClickDisable]="!alertMsg || mutes('ldr1')"
            (lumoraUiuxActionClick)="triggerAlertBox()"
          />
        }
      </span>
    </div>
    @if (showErrorMsg) {
      <p class="field-error lumora-mt-1" role="alert">{{ errorMsg }}</p>
    }
    @if (alertMsg) {
      <lumora-widget-basic-tooltip-template-001
        [content]="alertMsg"
        [enableHtml]="enableHtml"
        [showAlertBox]="showAlertBox"
        [parentElement]="opener"
        [boxCssClass]="boxCssClass"
        [arrowCssClass]="arrowCssClass"
        [crossCssClass]="crossCssClass"
        [layoutCssClass]="tooltipLayoutCssClass"
        (closeAlertBox)="closeAlert($event)"
      />
    }
  `,
  styles: `
    .field-box {
      align-items: center;
      gap: var(--space-3);
      padding-top: var(--space-2);
    }

    .focused {
      border-color: var(--action);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    .failed {
      border-color: var(--bad);
      box-shadow: inset 0 0 0 1px var(--bad);
    }
  `,
})
export class MiniSelector extends ChosenItem<PictureRowEvent | 'closeAlertBox' | 'labelClicked'> {
  /** The looks of the row's texts. */
  @Input() titleVariation?: string;
  /**
   * These looks are passed to the inner row unchanged, and its own defaults, such as xsmall for
   * this one, apply when they are undefined.
   */
  @Input() titleImageMidIconVariation?: string;
  @Input() titleImageMidIconColor?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  @Input() valueVariation?: string;
  /** What it says while nothing is chosen. */
  @Input() defaultDesc?: string;
  /**
   * This flag alone chooses between the prompt and the choice. While it is true the row, the
   * picture and the action icon are left out, even if their inputs are set; without it the row is
   * drawn, even if it has no texts.
   */
  @Input() showDefaultDesc?: boolean;
  /** The customer is at this field. */
  @Input() isFocused?: boolean;
  /** What is wrong with the choice. */
  @Input() errorMsg?: string;
  /**
   * Drives both the field's marking and the message below it, so errorMsg alone changes nothing.
   * The message is inserted as text, and markup in it is not interpreted.
   */
  @Input() showErrorMsg?: boolean;
  /** An icon that opens a bubble. */
  @Input() actionIconName?: string;
  /**
   * Colours the icon. Its click is disabled when there is no alertMsg or when ldr1 is muted. The
   * inner row gets the same list and uses ldr1 for its title icon, so that one code governs both.
   */
  @Input() actionIconFill?: string;
  @Input() actionIconVariation?: string;
  /** That bubble. */
  @Input() alertMsg?: string;
  /**
   * Applies to the bubble's content only and is not passed to the inner row.
   */
  @Input() enableHtml?: boolean;
  /**
   * Written by the page and by this component. Angular sets an input again only when the bound
   * value changes, so a page that keeps true bound does not reopen a bubble the customer closed;
   * its value has to go to false first. closeAlertBox tells it when.
   */
  @Input() showAlertBox?: boolean;
  @Input() boxCssClass?: string;
  /**
   * The bubble is given the span around the action icon as its parentElement. That span stands
   * outside the conditions in the template, so the reference exists even while no icon is drawn.
   */
  @Input() arrowCssClass?: string;
  @Input() crossCssClass?: string;
  @Input() tooltipLayoutCssClass?: string;

  protected override readonly hookKey = 'mini-selector';
  /**
   * Kept as a function and called in the template, so the wording is read when the view is checked
   * and not fixed at construction. inject works here because field initializers run while Angular
   * creates the component.
   */
  protected readonly texts = inject(EngineTexts).current;

  protected triggerAlertBox(): void {
    // Opens and never toggles: a second tap on the icon leaves the bubble open. Nothing is
    // reported.
    this.showAlertBox = true;
  }

  protected closeAlert(event: Event): void {
    // Cleared before the report, so a listener that runs during it finds the bubble already marked
    // as closed.
    this.showAlertBox = false;
    this.report('closeAlertBox', event);
  }
}

/** A plain row that shows what was chosen, without a field around it, in the second generation. */
@Component({
  selector: 'lumora-widget-basic-v2-image-link',
  imports: [basics, LabelMultipleIconV2],
  template: `
    <div class="lv-row" [lumoraAria]="a11yAria">
      @if (title || value || titleTextLeft || titleImageMid || titleTextRight || titleTag) {
        <lumora-widget-basic-v2-label-multiple-icon
          class="lv-fill"
          [title]="title"
          [titleTextLeft]="titleTextLeft"
          [titleImageMid]="titleImageMid"
          [titleTextRight]="titleTextRight"
          [titleTag]="titleTag"
          [value]="value"
          [a11yUIUXAria]="a11yUIUXAria"
        />
      }
      <lumora-uiux-v2-image
        *shows="field('imgLink', 'lvq-attr-lumora-mini-seletor-img')"
        [class]="imgCssClass"
        [image]="imgLink"
        variation="card"
        [taps]="tap('imageClicked', 'img')"
      />
    </div>
  `,
})
export class ImageLinkV2 extends ChosenItem<'imageClicked'> {}
