/*
 * Draws a heading over a strip of flash cards, one for each record in `flashCards`. The look is
 * shared by the cards, while texts, pictures, payload and aria come from the record. A card's
 * event arrives through `fcFromFlashCard` at `flashCardClicked`, which notes the card's place in
 * `selectedIndex` and relays the event as the list's own.
 */
import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../../../primitives/core/aria';
import { listsFor } from '../../../primitives/core/tap-list';
import type { WidgetEvent } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { FlashCardV2 } from '../flash-card-v2/flash-card-v2';
import type { FlashCardEvent } from '../flash-card-v2/inputs';

/**
 * The card inputs that a record may set. The template binds them one by one, so a name added here
 * has no effect until it is bound there as well.
 */
type Shown =
  | 'productCatLabel'
  | 'offerDesc'
  | 'offerTitle'
  | 'adjustWidth'
  | 'overlapImg'
  | 'isProductCard'
  | 'imgSrc'
  | 'buttonText'
  | 'payload';

/** Without a `payload` a card is its own. */
export interface Card extends Readonly<Pick<FlashCardV2, Shown>> {
  /**
   * Bound to the card's `a11yAria`, and the next one to its `a11yUIUXAria`.
   */
  readonly flashCardAria?: Aria;
  readonly flashCardUIUXAria?: FlashCardV2['a11yUIUXAria'];
}

/** A heading over a row of flash cards that scrolls sideways. */
@Component({
  selector: 'lumora-widget-basic-v2-flash-card-list',
  imports: [AriaAttributes, FlashCardV2, LabelIconGroupV2],
  template: `
    @if (title || value || imgSrc) {
      <lumora-widget-basic-v2-label-icon-group
        [title]="title"
        [value]="value"
        [imgSrc]="imgSrc"
        [variation]="labelIconVariation"
        [layoutVariation]="labelIconLayoutVariation"
        [a11yAria]="labelIcnGrpAria?.a11yAria"
        [a11yUIUXAria]="labelIcnGrpAria?.a11yUIUXAria"
        [whitelistedClickEvents]="listsFor(whitelistedClickEvents, 'labelIconGroup')"
      />
    }
    <div class="lv-strip" [lumoraAria]="stripAria">
      @for (card of flashCards; track $index) {
        <lumora-widget-basic-v2-flash-card
          [nestedIn]="this"
          [variation]="fcVariation"
          [layoutVariation]="fcLayoutVariation"
          [productCatLabel]="card.productCatLabel"
          [offerDesc]="card.offerDesc"
          [offerTitle]="card.offerTitle"
          [adjustWidth]="card.adjustWidth"
          [overlapImg]="card.overlapImg"
          [isProductCard]="card.isProductCard"
          [imgSrc]="card.imgSrc"
          [buttonText]="card.buttonText"
          [payload]="card.payload ?? card"
          [a11yAria]="card.flashCardAria"
          [a11yUIUXAria]="card.flashCardUIUXAria"
          (fcFromFlashCard)="flashCardClicked($event, $index)"
        />
      }
    </div>
  `,
  styles: `
    /* The edge of the next card shows that there is one. */
    .lv-strip > * {
      flex: 1 0 82%;
    }
  `,
})
export class FlashCardListV2 extends LumoraWidgetBase<FlashCardEvent> {
  /** The heading, which is a general row. */
  @Input() title?: string;
  /**
   * Any one of title, value and picture is enough to draw the heading; without all three it is
   * left out.
   */
  @Input() value?: string;
  @Input() imgSrc?: string;
  @Input() labelIconVariation?: string;
  @Input() labelIconLayoutVariation?: string;
  /**
   * May be left out, as the template reads both of its parts with `?.`.
   */
  @Input() labelIcnGrpAria?: Pick<LabelIconGroupV2, 'a11yAria' | 'a11yUIUXAria'>;
  /** The cards, and the look of all. */
  @Input() flashCards?: readonly Card[];
  @Input() fcVariation?: string;
  @Input() fcLayoutVariation?: string;

  /** The place of the card that the last event came from. */
  selectedIndex?: number;

  /**
   * A template can call members of its class but not imported functions, so the function is made a
   * member. The heading's part of `whitelistedClickEvents` is found with it.
   */
  protected readonly listsFor = listsFor;

  /** Where no card takes the focus, the row does, so that the keyboard can scroll it. */
  protected get stripAria(): Aria {
    // Other events do not count here: a strip that hears nothing but 'linkClicked' still takes the
    // focus itself.
    const takesTaps = this.hears('actionClicked') || this.hears('cardClicked');
    // The page's record is spread last and so wins: a `tabindex` of -1 in `a11yAria` replaces the
    // 0.
    return { tabindex: takesTaps ? undefined : 0, ...this.a11yAria };
  }

  /**
   * The index is the record's position in `flashCards`, counted from 0.
   */
  protected flashCardClicked(event: WidgetEvent<FlashCardEvent>, index: number): void {
    // Stored before the event goes on, so that a listener which then reads `selectedIndex` finds
    // this card's place and not the previous one.
    this.selectedIndex = index;
    this.relay(event);
  }
}
