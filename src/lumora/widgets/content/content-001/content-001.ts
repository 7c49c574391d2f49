/*
 * Builds running text out of separate pieces, with a picture, further lines, a progress bar and an
 * icon around it. One content template serves both layouts: a plain row, or a framed row with a
 * box when there are checkbox inputs. A second template draws a linked entry, for
 * textArrayMultilinks as well as for the objects in textArray. Each link or tag asks follow() for
 * a tap handler while it is drawn and may get none. A tap that is handled goes out through both
 * `events` and dataFromContenTpl.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Percent } from '../../../primitives/core/percent';
import type { Length } from '../../../primitives/core/variations';
import type { ImageSize } from '../../../primitives/image/image';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { OptionRow } from '../../choices/option-row';
import { basics } from '../../core/basics';
import type { Entry, WidgetEvent } from '../../core/event-types';
import type { TapHandler } from '../../core/taps';
import { TickableWidget } from '../../core/tickable';
import type { LinkedText } from './linked-text';

/**
 * All documents share link3Clicked, so a listener tells them apart by the entry and index in the
 * payload.
 */
export type ContentLink =
  'colorTagClicked' | 'colorTagOneClicked' | 'link2Clicked' | 'link3Clicked' | 'linkClicked';

/**
 * The fields go to the image one by one. The size is not among them; it comes from imgSize.
 */
export interface Picture {
  readonly image?: string;
  readonly type?: string;
  readonly imageType?: string;
  readonly specificImageFolder?: string;
}

/** Running text with links and tags, of both generations. With `checkboxInputs` it is a card that can be ticked. */
@Component({
  selector: 'lumora-widget-basic-v2-content-template-001, lumora-widget-basic-content-template-001',
  imports: [basics, NgTemplateOutlet, OptionRow, ProgressBar],
  host: { '[class.lv-note]': 'isChild' },
  template: `
    @if (has('checkboxInputs')) {
      <lumora-option-row
        [framed]="true"
        [tick]="{
          box: checkboxInputs,
          type: checkboxType,
          aria: ariaOf('checkbox'),
          id: a11yCheckboxId,
          state: stateOf('checkboxInputs'),
        }"
        [lumoraAria]="a11yAria"
        (ticked)="checkboxChanged()"
      >
        <ng-container [ngTemplateOutlet]="content" />
      </lumora-option-row>
    } @else {
      <div class="lv-row" [lumoraAria]="a11yAria"><ng-container [ngTemplateOutlet]="content" /></div>
    }

    <ng-template #content>
      <lumora-uiux-v2-image
        *shows="field('imageSrc', 'img')"
        [class]="imgCssClass"
        [image]="imageSrc?.image"
        [type]="imageSrc?.type"
        [imageType]="imageSrc?.imageType"
        [specificImageFolder]="imageSrc?.specificImageFolder"
        [width]="imgSize?.[0]"
        [height]="imgSize?.[1]"
      />
      <div class="lv-stack lv-fill">
        <lumora-uiux-v2-label
          *shows="field('title', 'lbl1')"
          class="lv-title"
          [contentValue]="title"
          [enableHtml]="enableHtml"
        />
        <div class="prose">
          <lumora-uiux-v2-label
            *shows="field('text', 'lbl11')"
            [class]="textCssClass"
            [contentValue]="text"
            [variation]="textVariation"
            [displayInline]="displayInline?.text ?? flows"
            [enableHtml]="enableHtml"
          />
          <lumora-uiux-v2-label
            *shows="field('colorTag', 'lbl12')"
            [contentValue]="colorTag"
            [variation]="colorTagVariation ?? 'tag-info'"
            [displayInline]="true"
            [enableHtml]="enableHtml"
            [taps]="follow('colorTagClicked', 'lb12')"
          />
          <lumora-uiux-v2-label
            *shows="field('link', 'lbl13')"
            class="lv-link"
            [contentValue]="link"
            [variation]="linkVariation ?? link2Variation"
            [displayInline]="true"
            [enableHtml]="enableHtml"
            [taps]="follow('linkClicked')"
          />
          <lumora-uiux-v2-label
            *shows="field('subText', 'lbl14')"
            [class]="subTextCssClass"
            [class.joined]="joins(subText)"
            [contentValue]="subText"
            [variation]="textVariation"
            [displayInline]="displayInline?.subText ?? flows"
            [enableHtml]="enableHtml"
          />
          <lumora-uiux-v2-label
            *shows="field('link2', 'lbl15')"
            class="lv-link lumora-link-terms"
            [class]="link2CssClass"
            [contentValue]="link2"
            [variation]="link2Variation"
            [displayInline]="true"
            [enableHtml]="enableHtml"
            [taps]="follow('link2Clicked', 'lb15')"
          />
          <lumora-uiux-v2-label
            *shows="field('subText2', 'lbl16')"
            [class]="subText2CssClass"
            [class.joined]="joins(subText2)"
            [contentValue]="subText2"
            [variation]="textVariation"
            [displayInline]="true"
            [enableHtml]="enableHtml"
          />
          <lumora-uiux-v2-label
            *shows="field('colorTag1', 'lbl20')"
            [contentValue]="colorTag1"
            [variation]="colorTagVariation1 ?? 'tag-info'"
            [displayInline]="true"
            [enableHtml]="enableHtml"
            [taps]="follow('colorTagOneClicked', 'lb20')"
          />
        </div>
        <div class="prose">
          @for (item of textArrayMultilinks; track $index) {
            <span [class]="multiLinkCntrCssClass">
              <ng-container *ngTemplateOutlet="linked; context: { item, index: $index }" />
            </span>
          }
        </div>
        <div class="lv-stack lv-note" [class]="valueVariationClass">
          @for (item of textArray; track $index) {
            @if (typeof item === 'string') {
              <lumora-uiux-v2-label
                [class]="hook('lbl21', $index)"
                [contentValue]="item"
                [variation]="textVariationList"
                [state]="stateOf('textArray')"
                [labelAria]="ariaOf('textArrayAria', $index)"
                [enableHtml]="enableHtml"
              />
            } @else {
              <div><ng-container *ngTemplateOutlet="linked; context: { item, index: $index }" /></div>
            }
          }
        </div>
        <lumora-uiux-v2-progress-bar
          *shows="field('progessBarPercent', 'bar', { aria: 'progressBarAria' })"
          [class]="progressBarCssClass"
          [progessPercent]="progessBarPercent"
          [variation]="progressBarVariation"
          [barBGVariation]="barBGVariation"
          [showAnimation]="progessBarAnimationEnable"
          [animationTiming]="progessBarAnimationTiming"
        />
      </div>
      <lumora-uiux-v2-image-loader-component
        *shows="field('rightIcon', 'img-ldr1')"
        [class]="rightIconCssClass"
        [class.lumora-icon-pr]="isTextArray"
        [src]="rightIcon"
        [variation]="rightIconSize"
        [color]="rightIconColor"
      />
    </ng-template>

    <ng-template #linked let-item="item" let-index="index">
      @if (item.title) {
        <lumora-uiux-v2-label
          [class]="hook('lbl17', index)"
          [class.joined]="joins(item.title)"
          [contentValue]="item.title"
          [variation]="enableMultiLinkVariation ? multiLinkTitleVariation : textVariation"
          [labelAria]="item.titleAria"
          [displayInline]="true"
          [enableHtml]="enableHtml"
        />
      }
      @if (item.pdfTitle) {
        <lumora-uiux-v2-label
          class="lv-link"
          [class]="classes(hook('lbl18', index), linkStyle)"
          [contentValue]="item.pdfTitle"
          [variation]="linkVariation ?? link2Variation"
          [labelAria]="item.pdfAria"
          [displayInline]="true"
          [enableHtml]="enableHtml"
          [taps]="follow('link3Clicked', '', { item, index })"
        />
      }
      @if (item.subText) {
        <lumora-uiux-v2-label
          [class]="hook('lbl19', index)"
          [class.joined]="joins(item.subText)"
          [contentValue]="item.subText"
          [variation]="textVariation"
          [displayInline]="true"
          [enableHtml]="enableHtml"
        />
      }
    </ng-template>
  `,
  styles: `
    .prose:not(:has(lumora-uiux-v2-label)) {
      display: none;
    }

    /* At the start of a line the space takes no room. */
    lumora-uiux-v2-label.inline:not(.joined)::before {
      content: ' ';
    }

    .lumora-icon-pr {
      margin-inline: var(--space-2);
    }
  `,
})
export class Content001 extends TickableWidget<ContentLink> {
  /** A picture before the texts. */
  @Input() imageSrc?: Picture;
  /**
   * Width first, then height: [64, 40] is 64 wide and 40 high. It can be left out, and the picture
   * still shows.
   */
  @Input() imgSize?: ImageSize;
  @Input() imgCssClass?: string;
  @Input() title?: string;
  /** The sentence, in the order of its pieces. */
  @Input() text?: string;
  @Input() textVariation?: string;
  @Input() textCssClass?: string;
  /**
   * Its place is right after `text`. The key that lets its tap through is lb12, whereas its hook
   * is lbl12.
   */
  @Input() colorTag?: string;
  /**
   * Left out, the tag is drawn as tag-info.
   */
  @Input() colorTagVariation?: string;
  /**
   * Its tap passes no key, so whitelistedClickEvents can't silence it.
   */
  @Input() link?: string;
  /**
   * Covers `link` and the document links, and falls back to link2Variation for both; link2 itself
   * takes no notice of it.
   */
  @Input() linkVariation?: string;
  @Input() subText?: string;
  @Input() subTextCssClass?: string;
  /**
   * Its tap goes by the key lb15 and its hook by lbl15.
   */
  @Input() link2?: string;
  @Input() link2Variation?: string;
  @Input() link2CssClass?: string;
  /**
   * Always inline, unlike `text` and `subText`, which follow displayInline.
   */
  @Input() subText2?: string;
  @Input() subText2CssClass?: string;
  /**
   * Closes the sentence, after subText2, and its tap goes by the key lb20.
   */
  @Input() colorTag1?: string;
  @Input() colorTagVariation1?: string;
  /** Without it the two texts flow into the links and tags, and have a line each where there are none. */
  @Input() displayInline?: { readonly text?: boolean; readonly subText?: boolean };
  /** A sentence with any number of links. */
  @Input() textArrayMultilinks?: readonly LinkedText[];
  @Input() multiLinkCntrCssClass?: string;
  /**
   * Takes effect only with enableMultiLinkVariation; otherwise the titles of linked entries use
   * textVariation.
   */
  @Input() multiLinkTitleVariation?: string;
  @Input() enableMultiLinkVariation?: boolean;
  /**
   * Holds classes, which are added to the hook of each document link.
   */
  @Input() linkStyle?: string;
  /** Lines under the sentences. */
  @Input() textArray?: readonly (string | LinkedText)[];
  /**
   * Applies to the plain strings only. Linked entries in the same list are drawn like those of a
   * sentence, with textVariation for their texts.
   */
  @Input() textVariationList?: string;
  /**
   * Set once, on the block around all the lines.
   */
  @Input() valueVariationClass?: string;
  /** A bar under all texts. */
  @Input() progessBarPercent?: Percent;
  @Input() progressBarVariation?: string;
  @Input() barBGVariation?: string;
  @Input() progessBarAnimationEnable?: boolean;
  @Input() progessBarAnimationTiming?: Length;
  @Input() progressBarCssClass?: string;
  /** An icon after them; `isTextArray` gives it more room. */
  @Input() rightIcon?: string;
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;
  @Input() rightIconCssClass?: string;
  @Input() isTextArray?: boolean;
  /** The id of the card's box. */
  @Input() a11yCheckboxId?: string;
  /** All texts are markup. */
  @Input() enableHtml?: boolean;
  /** It is a remark in another widget. */
  @Input() isChild?: boolean;
  /** Tells the widget around it of a tapped link, under the name of either generation. */
  @Output() readonly dataFromContenTpl = new EventEmitter<WidgetEvent<ContentLink>>();
  /**
   * The same emitter under a second name, so one emit reaches listeners of both, and `observed` on
   * one speaks for the other. It has to stand below dataFromContenTpl, because fields are set from
   * top to bottom.
   */
  @Output() readonly dataFromContentTemp = this.dataFromContenTpl;

  protected override readonly hookKey = 'content-template-001';

  /**
   * True as soon as the sentence has one link or tag, with empty strings counting as none. The
   * template asks it only where displayInline says nothing, so an explicit false there still gives
   * a text its own line. Linked entries don't count, as they stand in a block of their own.
   */
  protected get flows(): boolean {
    return Boolean(this.colorTag || this.link || this.link2 || this.colorTag1);
  }

  /** A full stop stays with the link that it follows. */
  protected joins(piece = ''): boolean {
    // Only the first character matters. ". Both change" gives true and gets no space before it;
    // "and the" gives false, and the style puts a space in front. A missing piece becomes an empty
    // string and gives false.
    return /^[.,;:!?)]/.test(piece);
  }

  /**
   * Runs while the template is drawn, so listeners and keys are looked at then and not at the tap.
   * The entry is passed only for documents, to be sent in place of the widget's payload.
   */
  protected follow(type: ContentLink, key?: string, entry?: Entry): TapHandler | undefined {
    // One listener is enough, whether it is on the widget's events or on either name of the
    // output.
    const isHeard = this.hears(type) || this.dataFromContenTpl.observed;
    // With whitelistedClickEvents set to ['lb12'], the key lb12 gets a handler, while lb15 and
    // lb20 get undefined. A missing or empty key is falsy and skips the question, which is how
    // documents stay tappable whatever the list says.
    if (!isHeard || (key && this.mutes(key))) return undefined;
    return ({ eventData }) => {
      // The payload is read at the tap, so a value that changed since the drawing is the one sent.
      const event = {
        type,
        originalEvent: eventData,
        payload: entry ?? this.payload,
      } as WidgetEvent<ContentLink>;
      // Both outputs get the same object, so a listener on both hears one tap twice, and a change
      // made to the event by one would be seen by the other.
      this.events.emit(event);
      this.dataFromContenTpl.emit(event);
    };
  }
}
