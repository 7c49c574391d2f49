/*
 * Draws a card around a picture and reports what the customer taps. The parts take their data from
 * the inputs, and the button from a getter that picks between two of them. When the variation
 * becomes imageZoom, lvDataChange raises a flag, the template puts the picture into a ZoomViewer,
 * and each change of scale comes back through zoomed(), which reports the state of the icons. The
 * checkbox's inputs and handler come from the base class TickableWidget.
 */
import { Component, inject, Input } from '@angular/core';
import { Checkbox } from '../../../primitives/checkbox/checkbox';
import type { Changes } from '../../../primitives/core/changes';
import type { State } from '../../../primitives/core/uiux-base';
import type { ImageSize } from '../../../primitives/image/image';
import { EngineTexts } from '../../../texts';
import { basics } from '../../core/basics';
import type { ButtonRecord } from '../../core/button-record';
import type { WidgetEvents } from '../../core/event-types';
import { TickableWidget } from '../../core/tickable';
import { ZoomViewer } from './zoom-viewer';

/**
 * Classes for the block of picture and texts, by direction. The styles look for flex-column and
 * flex-column-reverse to centre the texts and to keep the block from wrapping, so a class renamed
 * here must be renamed there.
 */
const flows: Readonly<Record<string, string>> = {
  row: 'flex-row',
  rowReverse: 'flex-row-reverse',
  column: 'flex-column',
  columnReverse: 'flex-column-reverse',
};

/** A card around a picture. The variation "imageZoom" lets the customer enlarge the picture. */
@Component({
  selector: 'lumora-widget-basic-v2-image-label-group, lumora-widget-basic-image-label-group',
  imports: [basics, Checkbox, ZoomViewer],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      <div class="lv-row top">
        <lumora-uiux-v2-label
          *shows="field('hint', 'lbl1')"
          class="lv-note lv-fill"
          [class]="hintCssClass"
          [contentValue]="hint"
          [variation]="hintVariation"
        />
        <lumora-uiux-v2-image-loader-component
          *shows="field('icon', 'ldr1', { spoken: texts().Lbl_Close })"
          [class]="iconCssClass"
          [src]="icon"
          [variation]="iconSize ?? 'small'"
          [color]="iconColor"
          [isTouchTargetSupport]="true"
          [taps]="tap('closeIconClicked', 'ldr1')"
        />
      </div>
      <div class="lv-row content" [class]="containerCss">
        @if (has('imgSrc') || has('subImgSrc') || has('subBtnText')) {
          <div class="pictures" [class.whole]="enableZoomFeature || (!imgSize && !imgVariation)">
            @if (enableZoomFeature) {
              <lumora-zoom-viewer (zoomed)="zoomed($event.cause, $event.zoomIcons)">
                <lumora-uiux-v2-image
                  *shows="field('imgSrc', 'img1')"
                  [class]="imgCssClass"
                  [image]="imgSrc"
                  variation="full"
                  [width]="imgSize?.[0]"
                  [height]="imgSize?.[1]"
                />
              </lumora-zoom-viewer>
            } @else {
              <lumora-uiux-v2-image
                *shows="field('imgSrc', 'img1')"
                [class]="imgCssClass"
                [image]="imgSrc"
                [variation]="imgVariation ?? 'banner'"
                [width]="imgSize?.[0]"
                [height]="imgSize?.[1]"
              />
            }
            <lumora-uiux-v2-image
              *shows="field('subImgSrc', 'img2')"
              class="sub-image"
              [class]="subImgCssClass"
              [image]="subImgSrc"
              variation="small"
              [width]="subImgSize?.[0]"
              [height]="subImgSize?.[1]"
            />
            <lumora-uiux-v2-button
              *shows="field('subBtnText', 'btn1')"
              class="position-absolute"
              [class]="subBtnCssClass"
              [text]="subBtnText"
              [icon]="subBtnIcon"
              [variation]="subBtnVariation ?? 'tertiary-white-small'"
              (action)="report('subButtonClicked', $event)"
            />
          </div>
        }
        <div class="lv-row texts">
          <div class="lv-stack lv-fill">
            <lumora-uiux-v2-label
              *shows="field('title', 'lbl2')"
              class="lv-title"
              [class]="titleCssClass"
              [contentValue]="title"
              [variation]="titleVariation"
            />
            <lumora-uiux-v2-label
              *shows="field('txt', 'lbl3', { rule: 'content-first' })"
              [class]="txtCssClass"
              [contentValue]="txt"
              [variation]="txtVariation"
            />
            <div class="lv-cluster lv-note">
              <lumora-uiux-v2-image-loader-component
                *shows="field('subIcon', 'ldr2')"
                [class]="subIconCssClass"
                [src]="subIcon"
                [variation]="subIconSize ?? 'xsmall'"
                [color]="subIconColor"
              />
              <lumora-uiux-v2-label
                *shows="field('details', 'lbl4')"
                [class]="detailsCssClass"
                [contentValue]="details"
                [variation]="detailsVariation"
              />
            </div>
            <lumora-uiux-v2-label
              *shows="field('desc', 'lbl5')"
              class="lv-note"
              [class]="descCssClass"
              [contentValue]="desc"
              [variation]="descVariation"
            />
            <div class="lv-cluster">
              <lumora-uiux-v2-image-loader-component
                *shows="field('labelIcon', 'ldr3')"
                [src]="labelIcon"
                [variation]="labelIconSize ?? 'small'"
                [color]="labelIconColor"
              />
              <lumora-uiux-v2-label
                *shows="field('value', 'lbl6')"
                class="lv-figure"
                [class]="valueCssClass"
                [contentValue]="value"
                [variation]="valueVariation"
              />
            </div>
          </div>
          <lumora-uiux-v2-image-loader-component
            *shows="field('rightIcon', 'ldr4', { rule: 'content-first' })"
            [src]="rightIcon"
            [variation]="rightIconSize"
            [color]="rightIconColor"
          />
          <lumora-uiux-v2-checkbox
            *shows="box('hasCheckBox', title)"
            [checkboxType]="checkboxType"
            [checkBoxInputs]="[checkboxInputs]"
            (checkboxResult)="checkboxChanged()"
          />
        </div>
      </div>
      <div class="lv-buttons" [class]="buttonCssClass">
        <lumora-uiux-v2-button
          *shows="
            field('actionButtonConf', 'btn2', {
              aria: buttonAriaKey,
              state: actionButtonState ?? actionButtonConf?.state,
            })
          "
          [record]="actionButtonConf"
          (action)="report('buttonClicked', $event)"
        />
      </div>
    </div>
  `,
  styles: `
    .top {
      justify-content: flex-end;
      margin-bottom: var(--space-1);
    }

    .pictures {
      position: relative;
      display: grid;
      flex: none;
      max-width: 100%;
    }

    .whole {
      width: 100%;
    }

    /* A picture without a size of its own takes a line, and the texts the next. */
    .content:not(.flex-column, .flex-column-reverse):has(.whole) {
      flex-wrap: wrap;
    }

    .texts {
      flex: 1;
      min-width: 40%;
    }

    .texts:not(:has(lumora-uiux-v2-label, lumora-uiux-v2-image-loader-component, lumora-uiux-v2-checkbox)) {
      display: none;
    }

    :is(.flex-column, .flex-column-reverse) > .texts {
      align-self: stretch;
      text-align: center;
    }

    :is(.flex-column, .flex-column-reverse) .lv-cluster {
      justify-content: center;
    }

    .sub-image:not(:first-child) {
      position: absolute;
      inset: var(--space-2) auto auto var(--space-2);
    }

    .position-absolute {
      position: absolute;
      inset: auto var(--space-2) var(--space-2) auto;
    }
  `,
})
export class ImageLabelGroupV2 extends TickableWidget<
  'buttonClicked' | 'closeIconClicked' | 'subButtonClicked' | 'zoomOutEventClicked'
> {
  /** Above the picture: a remark, and the icon that closes the card. */
  @Input() hint?: string;
  @Input() hintVariation?: string;
  @Input() hintCssClass?: string;
  /**
   * A tap reports closeIconClicked; nothing in this class hides the card itself.
   */
  @Input() icon?: string;
  @Input() iconColor?: string;
  @Input() iconSize?: string;
  @Input() iconCssClass?: string;
  /** The picture. */
  @Input() imgSrc?: string;
  /**
   * Width, then height. With neither this nor imgVariation the block of pictures takes the whole
   * width and, unless the card runs in a column, sends the texts to the next line. The zoom does
   * the same whatever is given.
   */
  @Input() imgSize?: ImageSize;
  /**
   * Falls back to 'banner'. The zoom does not read it: there the picture is drawn as 'full'.
   */
  @Input() imgVariation?: string;
  @Input() imgCssClass?: string;
  /** How picture and texts follow one another: "row", "rowReverse", "column" or "columnReverse". */
  @Input() direction?: string;
  /** A small picture and a button that lie on it. */
  @Input() subImgSrc?: string;
  /**
   * Width, then height. The small picture lies on the corner only when another element comes
   * before it in the block; without a main picture it stands in the normal flow.
   */
  @Input() subImgSize?: ImageSize;
  @Input() subImgCssClass?: string;
  @Input() subBtnText?: string;
  /**
   * The button is asked for by subBtnText, not by its icon, and the block around it opens for
   * imgSrc, subImgSrc or subBtnText.
   */
  @Input() subBtnIcon?: string;
  @Input() subBtnVariation?: string;
  @Input() subBtnCssClass?: string;
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  @Input() txt?: string;
  @Input() txtVariation?: string;
  @Input() txtCssClass?: string;
  /** A line of icon and text. */
  @Input() subIcon?: string;
  @Input() subIconColor?: string;
  /**
   * Falls back to 'xsmall', where iconSize and labelIconSize fall back to 'small' and
   * rightIconSize to nothing.
   */
  @Input() subIconSize?: string;
  @Input() subIconCssClass?: string;
  @Input() details?: string;
  @Input() detailsVariation?: string;
  @Input() detailsCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** A line of icon and value. */
  @Input() labelIcon?: string;
  @Input() labelIconColor?: string;
  @Input() labelIconSize?: string;
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  /** An icon after the texts. */
  @Input() rightIcon?: string;
  @Input() rightIconColor?: string;
  @Input() rightIconSize?: string;
  /** The button that the data gives, else the one that the page does, and the state of either. */
  @Input() actionButton?: ButtonRecord;
  /**
   * Also filled by the actionButtonConf setter below. If a page binds both, the value set last
   * stays.
   */
  @Input() actionButtonConfig?: ButtonRecord;
  /**
   * Comes before the state inside the chosen record: with 'active' here, a record whose state is
   * 'disabled' can still be tapped.
   */
  @Input() actionButtonState?: State;
  @Input() buttonCssClass?: string;

  protected readonly texts = inject(EngineTexts).current;
  /**
   * Goes from false to true and is not set back in this class. If it followed the variation, a
   * change to another one would remove the ZoomViewer and with it the scale the customer had
   * reached.
   */
  protected enableZoomFeature = false;

  /** The button that shows. Pages of the first generation give theirs under this name. */
  @Input() set actionButtonConf(button: ButtonRecord | undefined) {
    // Fills the page's slot, not the data's, so reading the property back gives actionButton if
    // that is there too.
    this.actionButtonConfig = button;
  }

  /**
   * Picks one record whole and does not merge the two: with actionButton { text: 'Wait', state:
   * 'disabled' } and actionButtonConfig { text: 'Go' } the button says Wait and is disabled. With
   * neither it is undefined.
   */
  get actionButtonConf(): ButtonRecord | undefined {
    return this.actionButton ?? this.actionButtonConfig;
  }

  /**
   * The key follows the label, not the input that gave the button. A label under actionButton
   * therefore also reaches a button that came as actionButtonConf; with no such label the key is
   * actionButtonConf.
   */
  protected get buttonAriaKey(): string {
    return this.ariaOf('actionButton') ? 'actionButton' : 'actionButtonConf';
  }

  /**
   * The direction 'row' adds 'align-items-center flex-row' to d-flex. With no known direction flow
   * is undefined, and the && passes that on instead of building a class text with the word
   * undefined in it.
   */
  protected get containerCss(): string {
    const flow = flows[this.direction ?? ''];
    return this.classes('d-flex', flow && `align-items-center ${flow}`);
  }

  override lvDataChange(changes: Changes): void {
    // Reads the change and not the present variation. The ?. covers an update that leaves the
    // variation alone, where the key is missing.
    if (changes['variation']?.currentValue === 'imageZoom') this.enableZoomFeature = true;
  }

  /**
   * For the code 'ldr1' this gives lvq-attr-image-label-group-ldr1. The stem bears no v2 and is
   * the same under both selectors.
   */
  protected override hook(code: string): string {
    return `lvq-attr-image-label-group-${code}`;
  }

  /**
   * Runs for each change of scale, also for zooming in, resetting and pinching, in spite of the
   * event's name. The cause is the click or the pointer move behind it; a tap on a resting icon
   * never gets here.
   */
  protected zoomed(cause: Event, zoomIcons: WidgetEvents['zoomOutEventClicked']): void {
    // Takes the place of any payload the page gave, until something sets it anew.
    this.payload = zoomIcons;
    this.report('zoomOutEventClicked', cause, zoomIcons);
  }
}
