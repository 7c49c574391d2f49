import {
  type AfterContentChecked,
  type AfterViewInit,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  InjectionToken,
  Input,
  NgZone,
  type OnChanges,
  type OnDestroy,
  Output,
  ViewChild,
} from '@angular/core';
import type Swiper from 'swiper';
import type { SwiperOptions } from 'swiper/types';
import { isSame } from '#base/same';
import { Scope } from '#base/scope';
import { fillIn } from '#base/text';
import type { CarouselOptions } from '#core/domains/page';
import { EngineTexts } from '#lumora/texts';
import type { Changes } from '../core/changes';
import { Icon } from '../icon/icon';

/** The library's options for all carousels; each one's `config` holds over them. */
export const CAROUSEL_DEFAULTS = new InjectionToken<SwiperOptions>('carousel defaults', {
  factory: () => ({ watchOverflow: true }),
});

/** So many dots show at once; of more, those around the selected one. */
const dotWindow = 5;

/** Each child is a slide. Without its library, dots and buttons still turn them. */
@Component({
  selector: 'swiper',
  imports: [Icon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    role: 'group',
    'aria-roledescription': 'carousel',
    '[hidden]': 'hidden',
    '[attr.aria-label]': 'options.swiperAria?.ariaLabel',
    '[attr.data-variation]': 'options.swiperVariation',
    '(pointerdown)': 'stopPlaying()',
    '(focusin)': 'stopPlaying()',
  },
  template: `
    <div #track class="swiper" (focusin)="follow($event)">
      <div
        #wrapper
        class="swiper-wrapper"
        [class.single-swiper]="singleSwiper && slidesCount === 1"
        [style.--in-view]="inView"
        [style.translate]="swiper ? null : (-100 * index) / inView + '%'"
      >
        <ng-content />
      </div>
    </div>
    @if (stops > 1) {
      @if (showScrollbar) {
        <div class="scrollbar">
          <div [style.width.%]="100 / stops" [style.translate]="100 * index + '%'"></div>
        </div>
      }
      <div class="dots" [class]="dotsInView">
        @if (hasButtons) {
          <button
            type="button"
            class="icon-button"
            [class.disabled]="isAtFirst"
            [attr.aria-disabled]="isAtFirst"
            [attr.aria-label]="options.swiperAria?.leftBtnAria?.ariaLabel || texts().Lbl_PreviousSlide"
            (click)="turn(index - 1)"
          >
            <lumora-uiux-v2-image-loader-component src="c-chevron-left" />
          </button>
        }
        @for (dot of dots; track dot) {
          <button
            type="button"
            class="dot"
            [attr.aria-current]="dot === index"
            [attr.aria-label]="labelOf(dot)"
            (click)="turn(dot)"
          ></button>
        }
        @if (hasButtons) {
          <button
            type="button"
            class="icon-button"
            [class.disabled]="isAtLast"
            [attr.aria-disabled]="isAtLast"
            [attr.aria-label]="options.swiperAria?.rightBtnAria?.ariaLabel || texts().Lbl_NextSlide"
            (click)="turn(index + 1)"
          >
            <lumora-uiux-v2-image-loader-component src="c-chevron-right" />
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .swiper {
      overflow: hidden;
      touch-action: pan-y;
    }

    .swiper-wrapper {
      display: flex;
      transition-property: transform;
    }

    .swiper-wrapper ::ng-deep > .swiper-slide {
      flex: none;
      width: calc(100% / var(--in-view));
    }

    .single-swiper {
      justify-content: center;
    }

    .scrollbar {
      margin-top: var(--space-2);
      border-radius: 2px;
      background: var(--line);
    }

    .scrollbar > div {
      height: 4px;
      border-radius: inherit;
      background: var(--action);
      transition: translate var(--calm) var(--ease);
    }

    .dots {
      display: flex;
      justify-content: center;
    }

    .icon-button {
      color: var(--action);
    }

    .icon-button:first-child {
      margin-inline-end: auto;
    }

    .icon-button:last-child {
      margin-inline-start: auto;
    }

    .disabled {
      color: var(--line);
      cursor: default;
    }

    .dot {
      display: grid;
      place-items: center;
      width: var(--space-5);
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
    }

    .dot::after {
      content: '';
      width: var(--space-2);
      height: var(--space-2);
      border-radius: var(--space-2);
      background: var(--ink-soft);
      opacity: 0.4;
      transition: width var(--calm) var(--ease);
    }

    [aria-current='true']::after {
      width: var(--space-4);
      background: var(--action);
      opacity: 1;
    }
  `,
})
export class Carousel implements OnChanges, AfterContentChecked, AfterViewInit, OnDestroy {
  private readonly zone = inject(NgZone);
  private readonly detector = inject(ChangeDetectorRef);
  private readonly defaults = inject(CAROUSEL_DEFAULTS);
  protected readonly texts = inject(EngineTexts).current;
  @ViewChild('track', { static: true }) private track!: ElementRef<HTMLElement>;
  @ViewChild('wrapper', { static: true }) private wrapper!: ElementRef<HTMLElement>;

  /** What a page document says of it. */
  @Input() options: CarouselOptions = {};
  /** The library's options. Other values build it anew, on the same slide unless `initialSlide` is new among them. */
  @Input() config?: SwiperOptions;
  /** The selected slide. */
  @Input() index = 0;
  /** It is not shown, and keeps its slide. */
  @Input() hidden?: boolean;
  /** It cannot be swiped. */
  @Input() disabled?: boolean;
  /** A slide that is alone stands in the middle. */
  @Input() singleSwiper?: boolean;
  /** What stands under the slides; the dots do unless this or `options` says no. */
  @Input() showScrollbar?: boolean;
  @Input() showButtons?: boolean;
  @Input() showPagination?: boolean;
  /** The customer has turned to another slide, or it is the next one's time. */
  @Output() readonly indexChange = new EventEmitter<number>();

  protected swiper?: Swiper;
  protected slidesCount = 0;
  private Library?: typeof Swiper;
  private readonly life = new Scope();
  private readonly playing = this.life.child();

  protected get inView(): number {
    return Number(this.config?.slidesPerView ?? this.defaults.slidesPerView) || 1;
  }

  /** Where several slides show at once, the last ones never come first. */
  protected get stops(): number {
    return Math.ceil(this.slidesCount - this.inView) + 1;
  }

  protected get hasButtons(): boolean {
    return this.showButtons ?? this.options.swiperAria?.rightBtnAria !== undefined;
  }

  protected get isAtFirst(): boolean {
    return this.index <= 0;
  }

  protected get isAtLast(): boolean {
    return this.index >= this.stops - 1;
  }

  protected get dots(): readonly number[] {
    if ((this.showPagination ?? this.options.paginationEnabled) === false) return [];
    const length = Math.min(dotWindow, this.stops);
    const first = Math.max(0, Math.min(this.index - Math.floor(dotWindow / 2), this.stops - length));
    return Array.from({ length }, (_, place) => first + place);
  }

  /** Style sheets of the domains go by it, where there are more dots than show at once. */
  protected get dotsInView(): string {
    if (this.stops <= dotWindow) return '';
    const [behind, last] = [this.stops - 1 - this.index, dotWindow - 1];
    if (this.index <= last || behind > 1) return `swiper-active-index-${Math.min(this.index, last)}`;
    return behind === 1 ? 'swiper-active-index-last-before' : 'swiper-active-index-last';
  }

  private get slides(): Element[] {
    return [...this.wrapper.nativeElement.children];
  }

  ngOnChanges({ config }: Changes<Carousel>): void {
    if (config && !isSame(config.previousValue ?? {}, config.currentValue ?? {})) {
      if (config.previousValue?.initialSlide === undefined)
        this.index = this.config?.initialSlide ?? this.index;
      this.swiper?.destroy();
      this.swiper = undefined;
    }
    this.update();
  }

  ngAfterContentChecked(): void {
    const { slides } = this;
    const newcomers = slides.filter((slide) => !slide.classList.contains('swiper-slide'));
    if (newcomers.length === 0 && slides.length === this.slidesCount) return;
    for (const slide of newcomers) slide.classList.add('swiper-slide');
    this.slidesCount = slides.length;
    this.detector.markForCheck();
    this.update();
  }

  ngAfterViewInit(): void {
    this.life.during(import('swiper')).then(
      ({ default: Library }) => {
        this.Library = Library;
        this.update();
      },
      () => {},
    );
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches) this.play();
  }

  ngOnDestroy(): void {
    this.life.end();
    this.swiper?.destroy();
  }

  protected labelOf(dot: number): string {
    return fillIn(this.texts().Lbl_Slide, { number: dot + 1, count: this.stops });
  }

  protected turn(index: number): void {
    if (index === this.index || index < 0 || index >= this.stops) return;
    this.index = index;
    this.detector.markForCheck();
    this.update();
    this.indexChange.emit(index);
  }

  /** The keyboard brings a slide into view by turning to it; the browser would scroll, and leave the slides askew. */
  protected follow({ target }: FocusEvent): void {
    if (!(target instanceof Element) || !target.matches(':focus-visible')) return;
    this.track.nativeElement.scrollLeft = 0;
    this.turn(
      Math.min(
        this.slides.findIndex((slide) => slide.contains(target)),
        this.stops - 1,
      ),
    );
  }

  /** Who takes the carousel in hand reads at his own pace. */
  protected stopPlaying(): void {
    this.playing.end();
  }

  /** Brings the library into step, once the slides are drawn. */
  private update(): void {
    this.zone.runOutsideAngular(() =>
      queueMicrotask(() => {
        const { Library, index } = this;
        if (!Library || this.hidden || this.life.hasEnded) return;
        const swiper = this.swiper ?? this.build(Library);
        swiper.allowTouchMove = !this.disabled;
        swiper.update();
        swiper.slideTo(index, undefined, false);
      }),
    );
  }

  /** The library measures again by itself when the carousel comes back into sight. */
  private build(Library: typeof Swiper): Swiper {
    const swiper = new Library(this.track.nativeElement, {
      // A slider or a signature on a slide keeps the finger for itself.
      noSwipingSelector: '[data-gesture]',
      ...this.defaults,
      ...this.config,
      initialSlide: this.index,
    });
    swiper.on('slideChange', ({ activeIndex }) => {
      if (activeIndex !== this.index && !this.hidden) this.zone.run(() => this.turn(activeIndex));
    });
    this.swiper = swiper;
    this.detector.detectChanges();
    return swiper;
  }

  private play(): void {
    const { autoplayInterval } = this.options;
    if (!autoplayInterval) return;
    this.playing.after(autoplayInterval, () => {
      if (!this.hidden) this.turn((this.index + 1) % Math.max(this.stops, 1));
      this.play();
    });
  }
}
