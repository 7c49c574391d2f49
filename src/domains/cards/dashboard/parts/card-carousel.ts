import { AsyncPipe } from '@angular/common';
import {
  afterNextRender,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Injector,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
  ViewChild,
} from '@angular/core';
import { fillIn } from '#base/text';
import type { Card } from '#business/cards/records';
import { loadTexts } from '../texts';
import { CardFace } from './card-face';

/** Milliseconds without a move until the card in the middle counts as chosen. */
const rest = 120;

/** The customer's cards side by side. He swipes to one, or taps its dot. */
@Component({
  selector: 'card-carousel',
  imports: [AsyncPipe, CardFace],
  template: `
    @if (texts$ | async; as texts) {
      <ul #slides tabindex="0" [attr.aria-label]="texts.Lbl_Cards" (scroll)="follow()">
        @for (card of cards; track card.encodedCardNumber) {
          <li><card-face [card]="card" /></li>
        }
      </ul>
      @if (cards.length > 1) {
        <nav>
          @for (card of cards; track card.encodedCardNumber; let place = $index) {
            <button
              type="button"
              [attr.aria-label]="fillIn(texts.Lbl_ShowCard, { name: card.cardName })"
              [attr.aria-current]="place === index || null"
              (click)="scrollTo(place, 'smooth')"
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

    ul::-webkit-scrollbar {
      display: none;
    }

    li {
      flex: 0 0 100%;
      scroll-snap-align: center;
      scroll-snap-stop: always;
    }

    nav {
      display: flex;
      justify-content: center;
    }

    button {
      display: grid;
      place-items: center;
      width: 1.75rem;
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      cursor: pointer;
    }

    button::before {
      content: '';
      width: 0.5rem;
      height: 0.5rem;
      border-radius: 0.25rem;
      background: currentcolor;
      opacity: 0.45;
      transition: var(--quick) var(--ease);
      transition-property: width, opacity;
    }

    button[aria-current]::before {
      width: 1.25rem;
      opacity: 1;
    }
  `,
})
export class CardCarousel implements OnChanges {
  private readonly injector = inject(Injector);
  private settling?: ReturnType<typeof setTimeout>;

  protected readonly texts$ = loadTexts('cards');
  protected readonly fillIn = fillIn;

  @Input({ required: true }) cards!: readonly Card[];
  /** The card in the middle. */
  @Input({ required: true }) index!: number;
  @Output() readonly indexChange = new EventEmitter<number>();

  @ViewChild('slides') protected set slides(list: ElementRef<HTMLElement> | undefined) {
    if (list && !this.list) afterNextRender(() => this.scrollTo(this.index), { injector: this.injector });
    this.list = list?.nativeElement;
  }
  private list?: HTMLElement;

  ngOnChanges({ index }: SimpleChanges): void {
    if (index && !index.firstChange && this.placeInMiddle() !== this.index) this.scrollTo(this.index);
  }

  protected scrollTo(place: number, behavior: ScrollBehavior = 'instant'): void {
    const slide = this.list?.children[place];
    slide?.scrollIntoView({ behavior, block: 'nearest', inline: 'center' });
  }

  protected follow(): void {
    clearTimeout(this.settling);
    this.settling = setTimeout(() => {
      const place = this.placeInMiddle();
      if (place !== this.index) this.indexChange.emit(place);
    }, rest);
  }

  private placeInMiddle(): number {
    const { list } = this;
    const [first, second] = Array.from(list?.children ?? [], (slide) => (slide as HTMLElement).offsetLeft);
    return list && first !== undefined && second !== undefined
      ? Math.round(list.scrollLeft / (second - first))
      : 0;
  }
}
