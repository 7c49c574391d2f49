/*
 * Shows a block's records as slides and tells the page which one the customer has settled on. The
 * shown place changes at once with a swipe, while the events, the tag and the request for more
 * about the slide wait until the swiping pauses. A new list goes through ngOnChanges, which picks
 * the place, puts the slides back to the bare records and asks for the current one's further
 * values. Both ways end in the same stream of requests, whose answers are merged into the slide
 * they were asked for.
 */
import { ChangeDetectionStrategy, Component, inject, Input, type OnChanges, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, debounceTime, EMPTY, map, Subject, switchMap } from 'rxjs';
import type { PreparedWidget } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import type { Values } from './binding';
import { Carousel } from '../primitives/carousel/carousel';
import { EventRunner } from './event-runner';
import { Failures } from './failures';
import { ListRow } from './list-row';
import { Tags } from './tags';

/** Milliseconds on a slide before the page hears of it: those that the customer swipes past cost no request. */
const rest = 200;

/** A list whose items are slides. It starts at the one that `isSelected`. */
@Component({
  selector: 'lumora-carousel-view',
  imports: [Carousel, ListRow],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <swiper [options]="block.swiper ?? {}" [index]="index()" (indexChange)="turn($event)">
      @for (slide of slides(); track $index) {
        @let isSelected = $index === index();
        <lumora-list-row
          [class.lumora-slide-active]="isSelected"
          [class.lumora-slide-unactive]="!isSelected"
          [inert]="!isSelected"
          [unspoken]="!isSelected"
          [block]="block"
          [item]="slide"
          [index]="$index"
        />
      }
    </swiper>
  `,
})
export class CarouselView implements OnChanges {
  private readonly runner = inject(EventRunner);
  private readonly providers = inject(FdmApiService);
  private readonly failures = inject(Failures);
  private readonly tags = inject(Tags);

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items: readonly Values[] = [];

  protected readonly index = signal(0);
  /** The items, with what has been fetched for each. */
  protected readonly slides = signal<readonly Values[]>([]);
  private readonly turns = new Subject<number>();
  private readonly wanted = new Subject<number>();
  /** The slide that the page last heard of, and the one that its list last named. */
  private reported = 0;
  private named = -1;

  constructor() {
    // Both streams are subscribed here because a plain subject keeps nothing for latecomers, and
    // the first ngOnChanges already sends to `wanted`.
    this.turns.pipe(debounceTime(rest), takeUntilDestroyed()).subscribe((index) => this.report(index));
    // switchMap drops an unanswered request once another place is wanted or a new list comes, so
    // late values for an old list cannot land on a slide of the new one.
    this.wanted
      .pipe(
        switchMap((index) => this.fetch(index)),
        takeUntilDestroyed(),
      )
      .subscribe(([index, further]) =>
        this.slides.update((slides) =>
          slides.map((slide, place) => (place === index ? { ...slide, ...further } : slide)),
        ),
      );
  }

  /** A new list moves the carousel only when it names another slide than the one before did. */
  ngOnChanges(): void {
    const named = this.items.findIndex(({ isSelected }) => isSelected);
    // Keeps the place within the new list: place 5 in a list cut to three items becomes 2, and an
    // empty list gives 0 rather than -1.
    const stay = Math.max(0, Math.min(this.index(), this.items.length - 1));
    // `reported` moves along, so that coming to rest on this slide announces nothing: the page has
    // named it itself.
    if (named >= 0 && named !== this.named) this.index.set((this.reported = named));
    else this.index.set(stay);
    this.named = named;
    this.slides.set(this.items);
    this.wanted.next(this.index());
  }

  protected turn(index: number): void {
    this.index.set(index);
    this.turns.next(index);
  }

  private report(index: number): void {
    if (index === this.reported) return;
    this.reported = index;
    for (const type of ['slideChange', 'indexChange']) {
      const metaEvent = this.block['layout-event'][type];
      const event = { type, payload: index };
      if (metaEvent) this.runner.run(metaEvent, { event });
    }
    const { sitecatalystOption } = this.block.swiper ?? {};
    this.tags.triggerSiteCatalyst('ACTION', sitecatalystOption, { event: { payload: { index } } });
    this.wanted.next(index);
  }

  private fetch(currentIndex: number) {
    const { swiperIndexChange } = this.block['layout-lifecycle'];
    if (!swiperIndexChange || !this.items[currentIndex]) return EMPTY;
    return this.providers.getData(swiperIndexChange, [{ currentIndex }]).pipe(
      map((further) => [currentIndex, further as Values | undefined] as const),
      catchError((error: unknown) => {
        // Caught inside the request, so the failure ends this one alone. Let through, it would end
        // the subscription to `wanted`, and no later slide would be filled.
        this.failures.log(swiperIndexChange, error);
        return EMPTY;
      }),
    );
  }
}
