import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { memberAt, textAt } from '#base/member-at';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import type { MetaEvent } from '#core/domains/meta-event';
import { during } from '#core/session/during';
import { inDisplayOrder, instructionsOf, type Values, valuesFor, wiringOf } from '../engine/binding';
import { BlockSource, type Content } from '../engine/block-source';
import type { EventRunner } from '../engine/event-runner';
import type { PageFrame } from '../engine/page-frame';
import { pageEvent } from '../frame/frame';
import type { PreparedBlock, PreparedWidget } from '../metadata/prepare';
import { WidgetTypes } from '../metadata/widget-types';
import { FdmApiService } from '../providers/fdm-api-service';
import type { Showing } from '../stack/layer';
import type { WidgetEvent } from '../widgets/core/event-types';

/** A widget as the customer finds it. */
export interface FoundWidget {
  readonly libRef: string;
  /** The same whenever the page shows. */
  readonly place: string;
  readonly values: Values;
  readonly events: Readonly<Record<string, MetaEvent>>;
  readonly kvPayload?: object;
}

/** A page that nobody draws: its blocks have their values, and its widgets can be used. */
export class UndrawnPage implements PageFrame {
  readonly layoutId = this.showing.page.id;
  readonly uniqueLayoutID = this.layoutId;
  readonly zIndex = 0;
  readonly arrival = new Scope();
  readonly $metadata$ = {};
  readonly inheritData = of(this.showing.params);
  readonly chosenTabs: PageFrame['chosenTabs'] = new Map();
  private readonly types = TestBed.inject(WidgetTypes);
  private readonly contents = new Map<PreparedWidget, Content>();
  private title = this.showing.header.headerText ?? '';

  /** @param scope ends when the page goes. */
  constructor(
    private readonly showing: Showing,
    private readonly runner: EventRunner,
    scope: Scope,
  ) {
    const { page, header } = showing;
    const [source, providers] = [TestBed.inject(BlockSource), TestBed.inject(FdmApiService)];
    for (const block of [...page.pinned, ...page.preparedWidgets, ...page.footer].flatMap(contentOf)) {
      const content = source.contentOf(block, this).pipe(during(scope));
      content.subscribe((now) => this.contents.set(block, now));
      const { destroy } = block['layout-lifecycle'];
      if (destroy) scope.onEnd(() => session.scope.hasEnded || providers.getData(destroy).subscribe());
    }
    const rendered = pageEvent(page, '__pageRender');
    if (rendered) scope.after(0, () => runner.run(rendered, { event: {} }));
    const method = header['header-text-method'];
    const title = method ? providers.getData(method) : of('');
    title.pipe(during(scope)).subscribe({
      next: (view) =>
        (this.title = (typeof view === 'string' ? view : textAt(view, 'titleText')) || this.title),
      error: () => {},
    });
    this.arrival.end();
  }

  widgetBound(): void {}

  get heading(): string {
    return this.title;
  }

  /** Something that leads on is under way, or a block still waits for its values. */
  get isBusy(): boolean {
    return this.runner.isBusy || this.hasBlock('waiting');
  }

  /** In place of their values some blocks say that these can't be shown. */
  get hasFailures(): boolean {
    return this.hasBlock('failed');
  }

  get widgets(): readonly FoundWidget[] {
    return [...this.contents].flatMap(([block, content]) =>
      content.status === 'bound' ? this.widgetsOf(block, content.value) : [],
    );
  }

  /** As if the customer had done this with the widget. */
  use({ values, events, kvPayload }: FoundWidget, event: WidgetEvent): void {
    const metaEvent = events[event.type];
    if (metaEvent) this.runner.run(metaEvent, { event, widget: values, kvPayload, include: () => {} });
  }

  private hasBlock(status: Content['status']): boolean {
    return [...this.contents.values()].some((content) => content.status === status);
  }

  private widgetsOf(block: PreparedWidget, value: object): readonly FoundWidget[] {
    const lifecycle = block['layout-lifecycle'];
    const list = block.viewmode === 'accordion' ? (memberAt(value, 'items') ?? [value].flat()) : value;
    const items = Array.isArray(list) ? inDisplayOrder(list, block) : [value as Values];
    return items.flatMap((item, index) => {
      const { hiddenConfig, dropWidget, disableComponent, kvPayload } = instructionsOf(
        item,
        lifecycle.metaBinding,
      );
      if (dropWidget || disableComponent) return [];
      return block['layout-structure'].widget.flatMap((entry) => {
        const type = this.types.getComponentTypeByName(entry['lib-ref']);
        if (!type || (hiddenConfig?.[entry.id] ?? entry.hidden)) return [];
        const wiring = wiringOf(entry, lifecycle, type.inputs);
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

/** A page that is drawn for each entry of a list has no blocks here. */
function contentOf(block: PreparedBlock): readonly PreparedWidget[] {
  if (block.layoutType === undefined) return [block];
  if (block.layoutType === 'repeater-layout') return [];
  return [...(block.header ? [block.header] : []), ...block.items.flatMap(({ items }) => items)];
}
