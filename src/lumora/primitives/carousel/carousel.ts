import {
  type AfterViewInit,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  type OnChanges,
  type OnDestroy,
  Output,
  ViewChild,
} from '@angular/core';
import type Swiper from 'swiper';
import { Scope } from '#base/scope';
import { fillIn } from '#base/text';
import type { CarouselOptions } from '#core/domains/page';
import { EngineTexts } from '#lumora/texts';

/** So many dots show at once; of more, those around the selected one. */
const dotWindow = 5;

/** Slides, one at a time. Its children have the class "swiper-slide". Without its library the dots still turn them. */
@Component({
  selector: 'swiper',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    role: 'group',
    'aria-roledescription': 'carousel',
    '[attr.aria-label]': 'options.swiperAria?.ariaLabel',
    '[attr.data-variation]': 'options.swiperVariation',
    '(pointerdown)': 'stopPlaying()',
    '(focusin)': 'stopPlaying()',
  },
  template: `
    <div #track class="swiper">
      <div class="swiper-wrapper" [style.translate]="swiper ? null : -100 * index + '%'"><ng-content /></div>
    </div>
    @if (options.paginationEnabled !== false && slidesCount > 1) {
      <div class="dots">
        @for (dot of dots; track dot) {
          <button
            type="button"
            [attr.aria-current]="dot === index"
            [attr.aria-label]="labelOf(dot)"
            (click)="indexChange.emit(dot)"
          ></button>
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
      width: 100%;
    }

    .dots {
      display: flex;
      justify-content: center;
    }

    button {
      display: grid;
      place-items: center;
      width: var(--space-5);
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
    }

    button::after {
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
export class Carousel implements OnChanges, AfterViewInit, OnDestroy {
  private readonly zone = inject(NgZone);
  private readonly detector = inject(ChangeDetectorRef);
  private readonly texts = inject(EngineTexts).current;
  @ViewChild('track', { static: true }) private track!: ElementRef<HTMLElement>;

  @Input() options: CarouselOptions = {};
  @Input() slidesCount = 0;
  @Input() index = 0;
  /** The customer has swiped or tapped a dot, or it is the next slide's time. */
  @Output() readonly indexChange = new EventEmitter<number>();

  protected swiper?: Swiper;
  private readonly life = new Scope();
  private readonly playing = this.life.child();

  protected get dots(): readonly number[] {
    const length = Math.min(dotWindow, this.slidesCount);
    const first = Math.max(0, Math.min(this.index - Math.floor(dotWindow / 2), this.slidesCount - length));
    return Array.from({ length }, (_, place) => first + place);
  }

  ngOnChanges(): void {
    // The slides themselves are drawn after this.
    queueMicrotask(() =>
      this.zone.runOutsideAngular(() => {
        this.swiper?.update();
        this.swiper?.slideTo(this.index, undefined, false);
      }),
    );
  }

  ngAfterViewInit(): void {
    this.life.during(import('swiper')).then(
      ({ default: Swiper }) => this.start(Swiper),
      () => {},
    );
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches) this.play();
  }

  ngOnDestroy(): void {
    this.life.end();
    this.swiper?.destroy();
    this.swiper = undefined;
  }

  protected labelOf(dot: number): string {
    return fillIn(this.texts().Lbl_Slide, { number: dot + 1, count: this.slidesCount });
  }

  /** Who takes the carousel in hand reads at his own pace. */
  protected stopPlaying(): void {
    this.playing.end();
  }

  /** The library measures again by itself when the carousel comes back into sight, and locks a single slide. */
  private start(Library: typeof Swiper): void {
    this.zone.runOutsideAngular(() => {
      this.swiper = new Library(this.track.nativeElement, { initialSlide: this.index, watchOverflow: true });
      this.swiper.on('slideChange', ({ activeIndex }) => {
        if (activeIndex !== this.index) this.zone.run(() => this.indexChange.emit(activeIndex));
      });
    });
    this.detector.detectChanges();
  }

  private play(): void {
    const { autoplayInterval } = this.options;
    if (!autoplayInterval) return;
    this.playing.after(autoplayInterval, () => {
      if (this.slidesCount > 1) this.indexChange.emit((this.index + 1) % this.slidesCount);
      this.play();
    });
  }
}
