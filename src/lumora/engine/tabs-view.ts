import { ChangeDetectionStrategy, Component, inject, Input, type OnChanges, signal } from '@angular/core';
import type { TooltipEvent } from '#core/domains/page';
import type { PreparedWidget } from '../metadata/prepare';
import { TabList } from '../primitives/tab-list/tab-list';
import { AnchoredTooltip } from './anchored-tooltip';
import type { Values } from './binding';
import { EventRunner } from './event-runner';
import { NestedPage } from './nested-page';
import { PageFrame } from './page-frame';
import type { Tab, TooltipView } from './views';

let count = 0;

/** A list whose items are tabs, each with a page of its own. */
@Component({
  selector: 'lumora-core-tabs',
  imports: [AnchoredTooltip, NestedPage, TabList],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <lumora-uiux-tab-list #bar [class.equal]="block.isEqualTabs">
      @for (tab of tabs; track $index) {
        <button
          type="button"
          role="tab"
          [id]="id + $index"
          [attr.aria-selected]="$index === index()"
          (click)="select($index)"
        >
          {{ tab.title }}
        </button>
      }
    </lumora-uiux-tab-list>
    @for (tab of tabs; track $index) {
      @if (tab.tabsToolTip?.showTooltip && hints()) {
        <lumora-anchored-tooltip
          [view]="tab.tabsToolTip!"
          [anchor]="bar.tabs[$index]!"
          (events)="hearTooltip($event, tab.tabsToolTip!)"
        />
      }
    }
    @for (tab of tabs; track $index) {
      @if ($index === index() || (block.enableTabCache && seen.has($index))) {
        <div role="tabpanel" [attr.aria-labelledby]="id + $index" [hidden]="$index !== index()">
          <ng-container [nestedPage]="tab.item.layoutId" [handsDown]="tab" />
        </div>
      }
    }
  `,
  styles: `
    lumora-uiux-tab-list {
      margin: var(--space-2) var(--space-2) 0;
    }
  `,
})
export class TabsView implements OnChanges {
  private readonly runner = inject(EventRunner);
  private readonly chosenTabs = inject(PageFrame).chosenTabs;

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items: readonly Values[] = [];

  protected readonly id = `tabs-${count++}-`;
  protected readonly index = signal(0);
  protected readonly hints = signal(true);
  protected readonly seen = new Set<number>();
  private named = -1;

  /** A page that the bank serves may have one that leads nowhere. */
  protected get tabs(): readonly Tab[] {
    return (this.items as readonly (Values & Tab)[]).filter(({ item }: Partial<Tab>) => item?.layoutId);
  }

  ngOnChanges(): void {
    const named = this.tabs.findIndex(({ selected }) => selected);
    const chosen = this.seen.size > 0 ? this.index() : (this.chosenTabs.get(this.block) ?? 0);
    if (named >= 0 && named !== this.named) this.turn(named);
    else this.turn(chosen < this.tabs.length ? chosen : 0);
    this.named = named;
  }

  protected select(index: number): void {
    if (index === this.index()) return;
    this.turn(index);
    this.chosenTabs.set(this.block, index);
    this.hints.set(false);
    this.report('tabSelect', { tab: this.tabs[index] });
  }

  protected hearTooltip(type: TooltipEvent, { payload = {} }: TooltipView): void {
    if (type === 'tooltipClosure') this.hints.set(false);
    this.report(type, payload);
  }

  private turn(index: number): void {
    this.seen.add(index);
    this.index.set(index);
  }

  private report(type: string, payload: unknown): void {
    const event = this.block['layout-event'][type];
    if (event) this.runner.run(event, { event: { payload } });
  }
}
