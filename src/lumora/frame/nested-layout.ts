/*
 * Draws a page inside another frame and passes on what belongs to that frame. The layout id goes
 * to the runner, and the answer moves the `page` signal from waiting to content, to nothing, or to
 * failed, from where a retry runs the same load again. Bindings, pull state, z-index, arrival and
 * chosen tabs are taken from the surrounding frame, so a chain of nested pages shares them.
 */
import {
  ChangeDetectionStrategy,
  Component,
  inject,
  Input,
  type OnChanges,
  type OnInit,
  signal,
} from '@angular/core';
import { defaultIfEmpty, ReplaySubject } from 'rxjs';
import { during } from '#core/session/during';
import { RelatedAccordions } from '../engine/accordion-item';
import type { Instructions } from '../engine/binding';
import { BlockFailure } from '../primitives/block-failure/block-failure';
import { Failures } from '../engine/failures';
import { PageFrame } from '../engine/page-frame';
import type { PlacedWidget } from '../engine/placed-widget';
import { BlockShimmer } from '../engine/shimmer';
import type { PreparedPage } from '../metadata/prepare';
import type { LayoutMetadata } from '../providers/calls';
import { Blocks } from './blocks';
import { Frame } from './frame';

/** A page that holds itself would never end. */
const deepest = 8;

/** A page inside a page: below a tab or an accordion's entry, for an entry of a repeater, or included by an event. */
@Component({
  selector: 'lumora-widget-layout-engine-child',
  imports: [BlockFailure, Blocks, BlockShimmer],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [
    RelatedAccordions,
    { provide: Frame, useExisting: NestedLayout },
    { provide: PageFrame, useExisting: NestedLayout },
  ],
  template: `
    @let content = page();
    @if (content === 'waiting') {
      <lv-core-shimmer />
    } @else if (content === 'failed') {
      <lumora-block-failure (retry)="ngOnInit()" />
    } @else if (content) {
      <lumora-blocks [blocks]="content.preparedWidgets" />
      <lumora-blocks [blocks]="content.footer" />
    }
  `,
  styles: ':host { display: block; }',
})
export class NestedLayout extends Frame implements OnInit, OnChanges {
  /**
   * This component provides itself as `Frame`. Without `skipSelf` the lookup would end at this
   * very instance instead of the frame outside. The fields below read `around` while they are
   * initialised, so it has to stay above them.
   */
  private readonly around = inject(Frame, { skipSelf: true });
  private readonly failures = inject(Failures);

  @Input({ required: true }) layoutId!: string;
  @Input() groupLayoutId?: string;
  @Input() handedDown?: object;

  /**
   * Counts nested layouts only: the first inside an ordinary frame has 1, one inside that has 2.
   * Depth 8 still loads, 9 is turned away in `ngOnInit`.
   */
  private readonly depth: number = this.around instanceof NestedLayout ? this.around.depth + 1 : 1;
  override readonly bindings = this.around.bindings;
  override readonly isPulled = this.around.isPulled;
  readonly zIndex = this.around.zIndex;
  readonly isSheet = false;
  readonly isChild = true;
  readonly arrival = this.around.arrival;
  readonly chosenTabs = this.around.chosenTabs;
  /**
   * Replays the latest value, so a widget that subscribes only once the page is drawn still gets
   * what was handed down before.
   */
  readonly inheritData = new ReplaySubject<unknown>(1);
  protected readonly page = signal<PreparedPage | 'waiting' | 'failed' | undefined>('waiting');

  get $metadata$(): LayoutMetadata {
    // Put together at each read. An own group id replaces the outer one, and a missing or empty
    // one lets the outer one through.
    return { ...this.around.$metadata$, ...(this.groupLayoutId && { groupLayoutId: this.groupLayoutId }) };
  }

  ngOnChanges(): void {
    this.inheritData.next(this.handedDown);
  }

  ngOnInit(): void {
    if (this.depth > deepest) {
      this.failures.log(`LE:${this.layoutId}`, new Error('Pages lie inside one another without end'));
      // Undefined matches no branch of the template, so nothing is drawn and no retry is offered.
      this.page.set(undefined);
      return;
    }
    this.page.set('waiting');
    // A runner that completes without a page yields undefined here, which ends the shimmer instead
    // of leaving it up.
    this.runner
      .admit(this.layoutId)
      .pipe(defaultIfEmpty(undefined), during(this.scope))
      .subscribe({
        next: (page) => {
          this.page.set(page);
          if (page) this.begin(page);
        },
        error: (error: unknown) => {
          this.failures.log(`LE:${this.layoutId}`, error);
          this.page.set('failed');
          this.bindings.next();
        },
      });
  }

  /** The theme is the whole page's. */
  override widgetBound(widget: PlacedWidget, instructions: Instructions, isWhole: boolean): void {
    this.around.widgetBound(widget, instructions, isWhole);
  }
}
