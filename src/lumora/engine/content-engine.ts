import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  type OnDestroy,
  type OnInit,
  Output,
  ViewChild,
  ViewContainerRef,
} from '@angular/core';
import type { Subscription } from 'rxjs';
import { memberAt } from '#base/member-at';
import { session } from '#base/session';
import type { PreparedWidget } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import { AccordionView } from './accordion-view';
import { classesIn, inDisplayOrder, type Values } from './binding';
import { BlockFailure } from '../primitives/block-failure/block-failure';
import { BlockSource, type Content } from './block-source';
import { CarouselView } from './carousel-view';
import { Failures } from './failures';
import { ListView } from './list-view';
import { PageFrame } from './page-frame';
import { Redraw } from './redraw';
import { Row } from './row';
import { BlockShimmer } from './shimmer';
import { TabsView } from './tabs-view';

/** What is drawn beside, or in place of, the block's own widgets. */
type View = 'shimmer' | 'failure' | 'list' | NonNullable<PreparedWidget['viewmode']>;

/** Only such entries have a page of their own at this path. */
const pagesIn = {
  accordionBody_layoutName: 'accordion',
  'items.0.accordionBody_layoutName': 'accordion',
  'item.layoutId': 'tabs',
} as const;

/** The view of a list whose block names none, as in pages that the bank serves. */
function viewIn(value: object): PreparedWidget['viewmode'] {
  const list: readonly unknown[] = Array.isArray(value) ? value : [];
  return Object.entries(pagesIn).find(([path]) => list.some((entry) => memberAt(entry, path)))?.[1];
}

/**
 * Draws one block for as long as it lives: a placeholder, then its widgets with their values. A record fills them
 * once, a list once for each item, in the view that the block names.
 */
@Component({
  selector: 'lumora-widget-content-engine, lumora-widget-content-engine-child',
  imports: [AccordionView, BlockFailure, BlockShimmer, CarouselView, ListView, TabsView],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'lv-cw' },
  template: `
    <ng-container #widgets />
    @switch (view) {
      @case ('shimmer') {
        <lv-core-shimmer />
      }
      @case ('failure') {
        @if (failureTemplate) {
          <lumora-widget-content-engine [config]="failureTemplate" />
        } @else {
          <lumora-block-failure (retry)="start()" />
        }
      }
      @case ('list') {
        <lumora-list-view [block]="config" [items]="items" (retry)="start()" />
      }
      @case ('scroller-x-view') {
        <lumora-list-view
          class="lumora-scroller"
          tabindex="0"
          [block]="config"
          [items]="items"
          (retry)="start()"
        />
      }
      @case ('accordion') {
        <lumora-accordion-view [block]="config" [items]="items" [heading]="heading" />
      }
      @case ('tabs') {
        <lumora-core-tabs [block]="config" [items]="items" />
      }
      @case ('horizontal-view') {
        <lumora-carousel-view [block]="config" [items]="items" />
      }
    }
  `,
  styles: ':host(:not([hidden])) { display: block; }',
})
export class ContentEngine implements OnInit, OnDestroy {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly detector = inject(ChangeDetectorRef);
  private readonly frame = inject(PageFrame);
  private readonly source = inject(BlockSource);
  private readonly providers = inject(FdmApiService);
  private readonly failures = inject(Failures);
  private readonly session = session.scope;
  @ViewChild('widgets', { read: ViewContainerRef, static: true }) private container!: ViewContainerRef;

  /** One engine draws one block: for another, make another. */
  @Input({ required: true }) config!: PreparedWidget;
  /** The block has got values (true), or has turned out to have none (false). */
  @Output() readonly componentDataBinded = new EventEmitter<boolean>();

  protected view?: View;
  protected items: readonly Values[] = [];
  /** Of an accordion whose list stands in a record. */
  protected heading?: Values;
  protected failureTemplate?: PreparedWidget;
  private row?: Row;
  private content?: Subscription;
  /** Not before the start is through: the page draws what is there by then. */
  private redraw?: Redraw;

  ngOnInit(): void {
    const { id, cssClass = '', cwHostAria = {}, bsContent } = this.config;
    this.element.id = `${this.frame.uniqueLayoutID}--${id}`;
    this.element.classList.add(...classesIn([cssClass]));
    for (const [name, value] of Object.entries(cwHostAria)) this.element.setAttribute(name, String(value));
    if (bsContent) this.element.setAttribute('bs_content', 'body');
    this.start();
    this.redraw = new Redraw(() => this.detector.detectChanges());
  }

  ngOnDestroy(): void {
    this.content?.unsubscribe();
    this.redraw?.stop();
    const { destroy } = this.config['layout-lifecycle'];
    // After a sign-off the provider is gone, and the next customer's has nothing to clear.
    if (!destroy || this.session.hasEnded) return;
    this.providers
      .getData(destroy)
      .subscribe({ error: (error: unknown) => this.failures.log(destroy, error) });
  }

  protected start(): void {
    this.content?.unsubscribe();
    this.content = this.source.contentOf(this.config, this.frame).subscribe((content) => this.show(content));
  }

  private show(content: Content): void {
    const isOff = content.status === 'off';
    if (this.element.hidden !== isOff) this.element.hidden = isOff;

    if (content.status === 'bound') this.bind(content.value);
    else if (content.status === 'failed') this.fail(content.code);
    else if (isOff) this.change(undefined);
    else this.wait();

    if (content.status !== 'waiting') this.componentDataBinded.emit(content.status === 'bound');
  }

  private wait(): void {
    const drawOwnPlaceholders = this.config['layout-structure'].widget.some(
      ({ shimmerStatus }) => shimmerStatus,
    );
    if (drawOwnPlaceholders) this.placeWidgets();
    else this.change('shimmer');
  }

  private bind(value: object): void {
    const viewmode = this.config.viewmode ?? viewIn(value);
    const isAccordion = viewmode === 'accordion';
    const inside = isAccordion ? memberAt(value, 'items') : undefined;
    // A record by itself is an accordion's only entry.
    const list = inside ?? (isAccordion ? [value].flat() : value);
    if (Array.isArray(list)) {
      this.heading = inside ? (value as Values) : undefined;
      this.items = inDisplayOrder(list, this.config);
      this.change(viewmode ?? 'list');
    } else if (this.row) this.row.rebind(value as Values);
    else this.placeWidgets(value as Values);
  }

  private fail(code: string): void {
    const { widgetOnFailure } = this.config;
    this.failureTemplate = widgetOnFailure[Object.hasOwn(widgetOnFailure, code) ? code : 'error'];
    this.change('failure');
  }

  private placeWidgets(item?: Values): void {
    this.change(undefined);
    this.row = new Row({ block: this.config, container: this.container, element: this.element }, item);
  }

  private change(view: View | undefined): void {
    this.row?.destroy();
    this.row = undefined;
    this.view = view;
    this.redraw?.soon();
  }
}
