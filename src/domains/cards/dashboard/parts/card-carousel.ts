/*
 * Lays the cards out in a list that scrolls sideways and keeps its scroll position in step with an
 * index owned by the parent. Swipes, dots and the Home and End keys only emit indexChange; the new
 * index then comes back as an input, and ngOnChanges scrolls if the list is not there yet.
 * Positions are counted in strides, the distance from one slide to the next, and the loan tile, if
 * there is one, takes the place after the last card.
 */
import { AsyncPipe } from '@angular/common';
import {
  afterNextRender,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Injector,
  Input,
  NgZone,
  type OnChanges,
  Output,
  type SimpleChanges,
  ViewChild,
} from '@angular/core';
import { fillInName } from '#base/text';
import type { Card } from '#business/cards/records';
import { AppStore } from '#core/stores/app-store';
import { setCardStatus } from '#domains/cards/shared/card-state';
import { FaceColour } from '#domains/cards/shared/face-colour';
import { loadTexts } from '../texts';
import { CardFace } from './card-face';

/** Milliseconds without a move until the card in the middle counts as chosen. */
const rest = 120;

/** The customer's cards side by side. He swipes to one, or taps its dot. */
@Component({
  selector: 'card-carousel',
  imports: [AsyncPipe, CardFace, FaceColour],
  template: `
    @if (texts$ | async; as texts) {
      <ul
        #slides
        tabindex="0"
        [attr.aria-label]="texts.Lbl_Cards"
        (keydown.home)="turnTo(0)"
        (keydown.end)="turnTo(loan ? cards.length : cards.length - 1)"
      >
        @for (card of cards; track card.encodedCardNumber) {
          <li>
            <card-face
              [card]="card"
              [face-colour]="card"
              [isInFront]="$index === index"
              [state]="setCardStatus(card, rules)"
              [texts]="texts"
              (act)="act.emit(card)"
            />
          </li>
        }
        @if (loan) {
          <li class="loan">
            @if (isCreditLine) {
              <h2>{{ texts.Txt_DashboardPCL_Desc1 }}</h2>
              <p>
                {{ texts.Txt_DashboardPCL_Desc2 }} {{ texts.Txt_DashboardPCL_Desc3 }}
                <strong>{{ loan }}</strong>
              </p>
            } @else {
              <h2>{{ texts.Txt_DashboardUVROBkTandrill }}</h2>
              <p>
                {{ texts.Txt_DashboardUVROBkDesc1 }} <strong>{{ loan }}</strong>
                {{ texts.Txt_DashboardUVROBkDesc10 }}
              </p>
            }
            <button type="button" [tabIndex]="index === cards.length ? 0 : -1" (click)="borrow.emit()">
              {{ texts.Btn_GetItNow }}
            </button>
          </li>
        }
      </ul>
      @if (cards.length > 1 || loan) {
        <nav>
          @for (card of cards; track card.encodedCardNumber; let place = $index) {
            <button
              type="button"
              [attr.aria-label]="fillInName(texts.Lbl_ShowCard, { name: card.cardName })"
              [attr.aria-current]="place === index || null"
              (click)="indexChange.emit(place)"
            ></button>
          }
          @if (loan) {
            <button
              type="button"
              [attr.aria-label]="texts.Lbl_ShowLoan"
              [attr.aria-current]="index === cards.length || null"
              (click)="indexChange.emit(cards.length)"
            ></button>
          }
        </nav>
      }
    }
  `,
  styles: `
    ul {
      display: flex;
      gap: var(--space-3);
      overflow-x: auto;
      overscroll-behavior-x: contain;
      padding: var(--space-2) var(--space-5) var(--space-4);
      scroll-padding: 0 var(--space-5);
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    @media (prefers-reduced-motion: no-preference) {
      ul {
        scroll-behavior: smooth;
      }
    }

    :focus-visible {
      outline-color: currentcolor;
      outline-offset: -3px;
    }

    .loan > :focus-visible {
      outline-color: var(--action);
    }

    ul::-webkit-scrollbar {
      display: none;
    }

    li {
      flex: 0 0 100%;
      scroll-snap-align: center;
      scroll-snap-stop: always;
    }

    .loan {
      display: flex;
      flex-direction: column;
      align-items: flex-start;
      justify-content: space-between;
      gap: var(--space-2);
      padding: var(--space-5);
      border: 1.5px dashed currentcolor;
      border-radius: var(--radius-l);
    }

    .loan > button {
      min-height: var(--touch);
      padding: 0 var(--space-5);
      border: 0;
      border-radius: var(--touch);
      background: var(--paper);
      color: var(--ink);
      font-weight: 600;
      cursor: pointer;
    }

    nav {
      display: flex;
      justify-content: center;
    }

    nav > button {
      display: grid;
      place-items: center;
      width: 1.75rem;
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      cursor: pointer;
    }

    nav > button::before {
      content: '';
      width: 0.5rem;
      height: 0.5rem;
      border-radius: 0.25rem;
      background: currentcolor;
      opacity: 0.45;
      transition: var(--quick) var(--ease);
      transition-property: width, opacity;
    }

    nav > button[aria-current]::before {
      width: 1.25rem;
      opacity: 1;
    }
  `,
})
export class CardCarousel implements OnChanges {
  /**
   * Needed because afterNextRender is called in the slides setter, which runs outside an injection
   * context.
   */
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  /**
   * The timer that each scroll event starts afresh; when it runs out, the list has come to rest.
   */
  private settling?: ReturnType<typeof setTimeout>;

  protected readonly texts$ = loadTexts('cards');
  protected readonly fillInName = fillInName;
  protected readonly setCardStatus = setCardStatus;
  protected readonly rules = inject(AppStore).getGlobalConfig().functionsEligible;

  @Input({ required: true }) cards!: readonly Card[];
  /** Of the card in the middle; the tile follows the last one. */
  @Input({ required: true }) index!: number;
  /** What can be borrowed, for the tile after the last card. Without it there is no tile. */
  @Input() loan?: string;
  /** The tile is about a credit line, and not about a loan on his cards. */
  @Input() isCreditLine = false;
  /**
   * A request and not a report of something done: the index input stays as it is until the parent
   * changes it.
   */
  @Output() readonly indexChange = new EventEmitter<number>();
  /** The card wants to be activated, or unlocked. */
  @Output() readonly act = new EventEmitter<Card>();
  @Output() readonly borrow = new EventEmitter<void>();

  /**
   * The list exists only once the texts have loaded, so the setup hangs on the query's setter. The
   * test of this.list makes it run once for each appearance of the list, and not add a second
   * listener when the query reports the same element again.
   */
  @ViewChild('slides') protected set slides(list: ElementRef<HTMLElement> | undefined) {
    if (list && !this.list) {
      // The slides have no measured place before they are rendered, and without a stride the jump
      // would end at 0. It is instant so that the carousel opens at the chosen card and does not
      // run past the others.
      afterNextRender(() => this.scrollTo(this.index, 'instant'), { injector: this.injector });
      // The page need not be checked for every step of a swipe.
      this.zone.runOutsideAngular(() => list.nativeElement.addEventListener('scroll', () => this.follow()));
    }
    this.list = list?.nativeElement;
  }
  private list?: HTMLElement;

  ngOnChanges({ index }: SimpleChanges): void {
    // The first index is left to the slides setter, as there is no list yet. An index that came
    // from a swipe already matches the place in the middle, so the list is not scrolled a second
    // time under the customer's finger.
    if (index && !index.firstChange && this.placeInMiddle() !== this.index) this.scrollTo(this.index);
  }

  /** In place of the page's own beginning or end. The arrows move the list by themselves. */
  protected turnTo(place: number): false {
    this.indexChange.emit(place);
    // Angular calls preventDefault when a listener in a template returns false, which keeps the
    // browser from handling the key as well.
    return false;
  }

  /** As quickly as the customer likes it, unless a speed is given. */
  private scrollTo(place: number, behavior: ScrollBehavior = 'auto'): void {
    // With auto, the stylesheet of the list decides, and that is smooth only where the customer
    // has not asked for less motion. Does nothing while there is no list.
    this.list?.scrollTo({ left: place * this.stride, behavior });
  }

  /**
   * Runs for every scroll event, also for those caused by scrollTo. After a tap on a dot the place
   * reached equals the index, so nothing is emitted.
   */
  private follow(): void {
    clearTimeout(this.settling);
    this.settling = setTimeout(() => {
      const place = this.placeInMiddle();
      // Behind another generation's pages no card is in the middle.
      if (this.stride && place !== this.index) this.zone.run(() => this.indexChange.emit(place));
    }, rest);
  }

  private placeInMiddle(): number {
    // Rounds to the nearest slide. With slides 300 wide and a gap of 12 the stride is 312, and a
    // scrollLeft of 650 gives 2.08, hence place 2. Without a list or a stride the answer is 0,
    // which also avoids a division by zero.
    return this.list && this.stride ? Math.round(this.list.scrollLeft / this.stride) : 0;
  }

  /** From one card to the next. */
  private get stride(): number {
    // Measured anew each time, so a turned phone or a resized window needs no handling. With a
    // single slide there is nothing to measure and the stride is 0, as it is when the list is
    // hidden and both offsets are 0.
    const [first, second] = Array.from(this.list?.children ?? []) as HTMLElement[];
    return first && second ? second.offsetLeft - first.offsetLeft : 0;
  }
}
