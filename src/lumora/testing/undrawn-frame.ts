/*
 * Works out what a customer would find on a page without rendering it, for use in tests. `begin`
 * subscribes to the content of each block; what arrives is kept per block in `contents`, and
 * blocks that hold other pages get frames of the same kind in `inner`. The public getters read
 * that tree recursively at the moment they are called. A subclass has to call `begin` itself once
 * it has the prepared page, and until then the frame has no blocks. Subscriptions are bound to the
 * scope handed in, and each inner page gets a child of it.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, defaultIfEmpty, type Observable } from 'rxjs';
import { memberAt } from '#base/member-at';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import type { MetaEvent } from '#core/domains/meta-event';
import type { Repeater } from '#core/domains/page';
import { during } from '#core/session/during';
import { inDisplayOrder, instructionsOf, type Values, valuesFor, wiringOf } from '../engine/binding';
import { BlockSource, type Content } from '../engine/block-source';
import type { EventRunner } from '../engine/event-runner';
import type { PageFrame } from '../engine/page-frame';
import type { AccordionEntry, RepeaterEntry, Tab } from '../engine/views';
import { pageEvent } from '../frame/frame';
import type { PreparedBlock, PreparedPage, PreparedWidget } from '../metadata/prepare';
import { WidgetTypes } from '../metadata/widget-types';
import { FdmApiService } from '../providers/fdm-api-service';

/** A widget as the customer finds it. */
export interface FoundWidget {
  readonly libRef: string;
  /** The same whenever the page shows. */
  readonly place: string;
  readonly values: Values;
  readonly events: Readonly<Record<string, MetaEvent>>;
  readonly kvPayload?: object;
}

/** A page to draw inside another one, for an entry of one of that one's lists. */
interface Inset {
  readonly page: string;
  readonly entry: object;
  /**
   * Ends up as `groupLayoutId` of the inner page. It also tells apart two entries that use the
   * same layout.
   */
  readonly id?: string;
}

/** The blocks of a page that nobody draws, with those of the pages inside it. */
export class UndrawnFrame implements PageFrame {
  /**
   * Reads a parameter property, so it relies on TypeScript assigning those before the field
   * initialisers run.
   */
  readonly uniqueLayoutID = this.layoutId;
  readonly zIndex = 0;
  readonly arrival = new Scope();
  readonly chosenTabs: PageFrame['chosenTabs'] = new Map();
  private readonly types = TestBed.inject(WidgetTypes);
  private readonly source = TestBed.inject(BlockSource);
  /**
   * A Map keeps a key where it was first inserted, so a block that gets new content holds its
   * position in `widgets`.
   */
  private readonly contents = new Map<PreparedBlock, Content>();
  private readonly inner = new Map<PreparedBlock, readonly InnerPage[]>();

  /** @param scope ends when the page goes. */
  constructor(
    readonly layoutId: string,
    readonly $metadata$: PageFrame['$metadata$'],
    readonly inheritData: Observable<unknown>,
    protected readonly runner: EventRunner,
    protected readonly scope: Scope,
  ) {
    // No drawing will ever finish here, so the arrival is ended at once.
    this.arrival.end();
  }

  widgetBound(): void {}

  /** A block still waits for its values. */
  get isWaiting(): boolean {
    return this.hasBlock('waiting') || this.innerPages.some((page) => page.isWaiting);
  }

  /** In place of their values some blocks say that these can't be shown. */
  get hasFailures(): boolean {
    return this.hasBlock('failed') || this.innerPages.some((page) => page.hasFailures);
  }

  /**
   * Only bound widgets count, while inner pages are asked whatever the block's own status is.
   * Places are prefixed on the way up: a widget at `c--w-0` in the second page of block `b` is
   * found at `b-1--c--w-0`.
   */
  get widgets(): readonly FoundWidget[] {
    return [...this.contents].flatMap(([block, content]) => [
      ...(content.status === 'bound' && isWidget(block) ? this.widgetsOf(block, content.value) : []),
      ...(this.inner.get(block) ?? []).flatMap((page, index) =>
        page.widgets.map((widget) => ({ ...widget, place: `${block.id}-${index}--${widget.place}` })),
      ),
    ]);
  }

  protected begin(page: PreparedPage): void {
    for (const block of [...page.pinned, ...page.preparedWidgets, ...page.footer].flatMap(contentOf)) {
      if (isWidget(block)) this.fill(block);
      else this.repeat(block);
    }
    // Handed to the scope with a delay of 0 instead of being run here, because `begin` may be
    // called from a constructor that hasn't finished.
    const rendered = pageEvent(page, '__pageRender');
    if (rendered) this.scope.after(0, () => this.runner.run(rendered, { event: {} }));
  }

  private get innerPages(): readonly InnerPage[] {
    return [...this.inner.values()].flat();
  }

  private hasBlock(status: Content['status']): boolean {
    return [...this.contents.values()].some((content) => content.status === status);
  }

  private fill(block: PreparedWidget): void {
    const content = this.source.contentOf(block, this).pipe(during(this.scope));
    content.subscribe((now) => {
      this.contents.set(block, now);
      // Any status but 'bound' passes an empty list, which closes the inner pages the block had.
      this.draw(block, now.status === 'bound' ? insetsIn(block, now.value) : []);
    });
    const { destroy } = block['layout-lifecycle'];
    const providers = TestBed.inject(FdmApiService);
    // Made when the page's scope ends, unless the session is over by then. It isn't piped through
    // `during`, since the scope it would be tied to is the one that is ending.
    if (destroy) this.scope.onEnd(() => session.scope.hasEnded || providers.getData(destroy).subscribe());
  }

  private repeat(block: PreparedBlock & Repeater): void {
    // Set before subscribing, so that `isWaiting` holds from the start even if the values come
    // later.
    this.contents.set(block, { status: 'waiting' });
    // A source that completes without a value counts as an empty list, otherwise the block would
    // wait for good. The default stands before `during`, so it answers only to the source's own
    // completion.
    this.source
      .valuesOf(block.option, this)
      .pipe(defaultIfEmpty([]), during(this.scope))
      .subscribe({
        next: (list) => {
          // For this type an undefined list means that there is nothing to show yet, so the block
          // keeps its status. For the other types it is treated as an empty list.
          if (list === undefined && block.option.type === 'fdm-redux') return;
          // Neither waiting, failed nor bound: the repeater is settled and has no widgets of its
          // own, only those of its pages.
          this.contents.set(block, { status: 'off' });
          this.draw(
            block,
            ((list ?? []) as readonly RepeaterEntry[]).flatMap((entry) => {
              // Entries whose layout isn't in the map are left out.
              const page = block.layoutIdMap[entry.layout];
              return page ? { page, entry, id: entry.id } : [];
            }),
          );
        },
        error: () => this.contents.set(block, { status: 'failed', code: '' }),
      });
  }

  /** A page that is there already only gets its new entry. */
  private draw(block: PreparedBlock, insets: readonly Inset[]): void {
    const before = this.inner.get(block) ?? [];
    // Pages are matched by position, layout and id. With pages 1 and 2 before and only 2 now, both
    // are closed and 2 is built anew, because it has moved from index 1 to index 0. A missing
    // inset never matches, which closes surplus pages at the end.
    const isSame = (one: InnerPage, inset?: Inset) => one.layoutId === inset?.page && one.id === inset.id;
    for (const [index, one] of before.entries()) if (!isSame(one, insets[index])) one.close();
    const now = insets.map((inset, index) => {
      const there = before[index];
      const page =
        there && isSame(there, inset) ? there : new InnerPage(inset, this, this.runner, this.scope.child());
      // Does nothing for a page just built, which already holds this very entry.
      page.handDown(inset.entry);
      return page;
    });
    this.inner.set(block, now);
  }

  private widgetsOf(block: PreparedWidget, value: object): readonly FoundWidget[] {
    const lifecycle = block['layout-lifecycle'];
    const list = block.viewmode === 'accordion' ? entriesIn(value) : value;
    const items = Array.isArray(list) ? inDisplayOrder(list, block) : [value as Values];
    // The index counts dropped items too: if item 0 is dropped, the places of the next item still
    // end in `-1`.
    return items.flatMap((item, index) => {
      const { hiddenConfig, dropWidget, disableComponent, kvPayload } = instructionsOf(
        item,
        lifecycle.metaBinding,
      );
      if (dropWidget || disableComponent) return [];
      return block['layout-structure'].widget.flatMap((entry) => {
        const type = this.types.getComponentTypeByName(entry['lib-ref']);
        // `hiddenConfig` wins over the entry's own flag in both directions, so a `false` there
        // shows a widget that is hidden by default.
        if (!type || (hiddenConfig?.[entry.id] ?? entry.hidden)) return [];
        const wiring = wiringOf(entry, lifecycle, type.inputs);
        // Later spreads win: bound values replace fixed ones, and a widget's own event replaces
        // the block's event of the same name.
        return {
          libRef: entry['lib-ref'],
          place: `${block.id}--${entry.id}-${index}`,
          values: { ...wiring.fixed, ...valuesFor(item, wiring) },
          events: { ...block['layout-event'], ...entry.events },
          kvPayload,
        };
      });
    });
  }
}

/** A page inside a page, as an accordion, a bar of tabs or a repeater has them. */
class InnerPage extends UndrawnFrame {
  readonly id = this.inset.id;
  /**
   * Initialised after `super` but before the constructor body subscribes, so a page that is
   * admitted synchronously isn't set back to false.
   */
  private hasCome = false;

  /**
   * The subject is a default parameter because `super` needs it as `inheritData` before `this`
   * exists, and `handDown` needs it afterwards.
   */
  constructor(
    private readonly inset: Inset,
    { $metadata$ }: UndrawnFrame,
    runner: EventRunner,
    scope: Scope,
    private readonly entry = new BehaviorSubject<unknown>(inset.entry),
  ) {
    super(
      inset.page,
      inset.id ? { ...$metadata$, groupLayoutId: inset.id } : $metadata$,
      entry,
      runner,
      scope,
    );
    runner
      .admit(inset.page)
      .pipe(defaultIfEmpty(undefined), during(scope))
      .subscribe({
        next: (page) => {
          this.hasCome = true;
          if (page) this.begin(page);
        },
        // A page that can't be admitted counts as come, so that it doesn't keep its parents
        // waiting. It has no blocks.
        error: () => (this.hasCome = true),
      });
  }

  /**
   * Before the page is admitted it has no blocks that could be waiting, so the flag covers that
   * gap.
   */
  override get isWaiting(): boolean {
    return !this.hasCome || super.isWaiting;
  }

  handDown(entry: object): void {
    if (entry !== this.entry.value) this.entry.next(entry);
  }

  close(): void {
    this.scope.end();
  }
}

const isWidget = (block: PreparedBlock): block is PreparedWidget => block.layoutType === undefined;

/**
 * A section is replaced by its header, if it has one, and the blocks of its items; anything else
 * stands for itself.
 */
function contentOf(block: PreparedBlock): readonly (PreparedWidget | (PreparedBlock & Repeater))[] {
  if (block.layoutType !== 'section') return [block];
  return [...(block.header ? [block.header] : []), ...block.items.flatMap(({ items }) => items)];
}

const entriesIn = (value: object) =>
  (memberAt(value, 'items') ?? [value].flat()) as readonly AccordionEntry[];

/** Of tabs the chosen one's. Accordions stand open. */
function insetsIn({ viewmode }: PreparedWidget, value: object): readonly Inset[] {
  if (viewmode === 'accordion')
    return entriesIn(value).flatMap((entry) => {
      // These insets have no id, so an accordion's page is matched by layout and position alone.
      const page = entry.accordionBody_layoutName;
      return page ? { page, entry } : [];
    });
  if (viewmode !== 'tabs') return [];
  // Tabs without a layout are dropped before one is chosen. Of A without a layout, B and C, a
  // selected C is taken, and with none selected B is.
  const all = ([value].flat() as readonly Tab[]).filter(({ item }: Partial<Tab>) => item?.layoutId);
  const tab = all.find(({ selected }) => selected) ?? all[0];
  return tab ? [{ page: tab.item.layoutId, entry: tab }] : [];
}
