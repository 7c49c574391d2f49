/*
 * Puts chips, a map, a message and a button together, and draws each only when its inputs call for
 * it. Inputs go down to the inner widgets, and their events come back through `report` or `relay`
 * as events of this one. It does no searching itself: a tap on the button is reported, and
 * markers, loader and message change through the inputs. While `showLoader` is set the map's area
 * is drawn even without a place, and the spinner shares the map's grid cell, so it lies on top and
 * moves nothing.
 */
import { Component, inject, Input, ViewChild } from '@angular/core';
import type { Chip } from '../../../primitives/chips/chips';
import type { Selection } from '../../../primitives/core/selection';
import type { State } from '../../../primitives/core/uiux-base';
import { EngineTexts } from '../../../texts';
import { ChipsV2 } from '../../choices/chips-v2/chips-v2';
import { basics } from '../../core/basics';
import type { CardRowEvent } from '../../rows/label-icon-group-001-v2/inputs';
import { LabelIconGroup001V2 } from '../../rows/label-icon-group-001-v2/label-icon-group-001-v2';
import { MapInputs } from '../map/inputs';
import { MapWidget } from '../map/map';

/** Finds cash machines and branches: what to look for, where they are, or why none was found. */
@Component({
  selector: 'lumora-widget-basic-v2-atm-locator',
  imports: [basics, ChipsV2, LabelIconGroup001V2, MapWidget],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      @if (options?.length) {
        <lumora-widget-basic-v2-chips
          class="lvq-attr-bw-atm-chips lumorav2-chips"
          [class]="chipsAggregateClass"
          [options]="options"
          [variation]="chipsVariation"
          [layoutVariation]="chipsLayoutVariation"
          [isChoiceChip]="isChoiceChip"
          (dataFromChips)="report('selectionUpdated', undefined, $event)"
        />
      }
      @if (hasPlace || showLoader) {
        <div class="area">
          <lumora-widget-basic-v2-map
            [markers]="markers"
            [mapCssClass]="mapCssClass"
            [lat]="lat"
            [lng]="lng"
            [zoom]="zoom"
            [a11yAria]="ariaOf('map')"
            (mapClickedEvent)="report('mapClicked', undefined, $event)"
            (markerClickedEvent)="report('markerClicked', undefined, $event)"
          />
          @if (showLoader) {
            <div class="searching">
              <span
                class="spinner"
                role="progressbar"
                [attr.aria-label]="ariaOf('showLoader')?.ariaLabel || texts().Txt_Loading"
                [attr.aria-hidden]="ariaOf('showLoader')?.ariaHidden"
              ></span>
            </div>
          }
        </div>
      }
      @if (title || desc || descHeader) {
        <div role="alert">
          <lumora-widget-basic-v2-label-icon-group-001
            [nestedIn]="this"
            [whitelistedClickEvents]="numberOnly"
            [title]="title"
            [descHeader]="descHeader"
            [descFooter]="descFooter"
            [desc]="desc"
            [supportNo]="supportNo"
            [icon]="icon"
            [variation]="labelVariation"
            [layoutVariation]="labelLayoutVariation"
            [a11yUIUXAria]="ariasOf('errorMsgA11yUIUXAria')"
            [a11yAria]="ariaOf('errorMsgA11yAria')"
            (events)="relay($event)"
          />
        </div>
      }
      <lumora-uiux-v2-button
        *shows="field('searchBtnTxt', '', { state: searchButtonState })"
        [text]="searchBtnTxt"
        (action)="report('searchButtonClicked', $event)"
      />
    </div>
  `,
  styles: `
    .lv-stack {
      gap: var(--space-4);
    }

    .area {
      display: grid;
      grid-template-columns: 100%;
    }

    .area > * {
      grid-area: 1 / 1;
    }

    .searching {
      z-index: 1;
      place-self: center;
      display: grid;
      padding: var(--space-3);
      border-radius: 50%;
      background: var(--paper);
      box-shadow: var(--shadow-card);
      color: var(--action);
    }
  `,
})
export class AtmLocatorV2 extends MapInputs<CardRowEvent | 'searchButtonClicked' | 'selectionUpdated'> {
  /** What can be looked for. */
  @Input() options?: readonly Chip[];
  /**
   * Handed to the chips unchanged, under the name `variation`; the prefix tells it from
   * `labelVariation`, which goes to the message.
   */
  @Input() chipsVariation?: string;
  @Input() chipsLayoutVariation?: string;
  @Input() isChoiceChip?: boolean;
  /**
   * Set on the chips' own element, beside its fixed classes.
   */
  @Input() chipsAggregateClass?: string;
  /** A search is under way. */
  @Input() showLoader?: boolean;
  /** Why nothing was found. The number to call stands between header and footer. */
  @Input() title?: string;
  /**
   * `title`, `desc` or `descHeader` brings up the message, in an element with the role 'alert', so
   * that screen readers announce it.
   */
  @Input() desc?: string;
  @Input() descHeader?: string;
  /**
   * Doesn't bring up the message by itself: without a title, description or header the number
   * stays hidden. A tap on it is reported as 'phoneNumberClicked', with the number as payload.
   */
  @Input() supportNo?: string;
  @Input() descFooter?: string;
  /**
   * Like `descFooter`, it shows only in a message that one of the other texts has brought up.
   */
  @Input() icon?: string;
  @Input() labelVariation?: string;
  @Input() labelLayoutVariation?: string;
  /** The button. */
  @Input() searchBtnTxt?: string;
  /**
   * Reaches the button through `field`. While it is 'disabled' a tap reports nothing; with
   * 'active' it reports 'searchButtonClicked'.
   */
  @Input() searchButtonState?: State;

  @ViewChild(ChipsV2) private readonly chips?: ChipsV2;

  /**
   * Called in the template, where its loading text names the spinner if the page gives no label
   * for it.
   */
  protected readonly texts = inject(EngineTexts).current;
  /** Of the message, only the number to call takes taps. */
  protected readonly numberOnly = ['lbl16'];

  /** What the customer has chosen of the chips that show. */
  get selection(): Selection | undefined {
    // Read from the chips at each access and not copied, so there is no second state to keep in
    // step. Without chips it is undefined, so callers must allow for that.
    return this.chips?.selection;
  }
}
