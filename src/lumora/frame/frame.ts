import { DestroyRef, inject, signal } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { Scope } from '#base/scope';
import { BridgeService } from '#core/bridge/bridge-service';
import type { PageEventKey } from '#core/domains/page';
import type { MetaEvent } from '#core/domains/meta-event';
import type { Instructions } from '../engine/binding';
import { EventRunner } from '../engine/event-runner';
import type { PageFrame } from '../engine/page-frame';
import type { PlacedWidget } from '../engine/placed-widget';
import { Tags } from '../engine/tags';
import type { PreparedPage, PreparedWidget } from '../metadata/prepare';
import type { LayoutMetadata } from '../providers/calls';
import { SecureFlag } from '../stack/secure-flag';
import { DomainStyles } from './domain-styles';
import { Tooltips } from './tooltips';

let count = 0;

/** What the frames of a whole page and of a page inside it have in common. */
export abstract class Frame implements PageFrame {
  protected readonly runner = inject(EventRunner);
  protected readonly scope = new Scope();
  private readonly tooltips = inject(Tooltips);
  private readonly tags = inject(Tags);
  private readonly bridge = inject(BridgeService);
  private readonly secureFlag = inject(SecureFlag);
  private readonly styles = inject(DomainStyles);
  private readonly number = count++;

  abstract readonly layoutId: string;
  abstract readonly zIndex: number;
  abstract readonly isSheet: boolean;
  /** It is a page inside a page. Style sheets of the domains tell its elements apart by their names. */
  abstract readonly isChild: boolean;
  abstract readonly arrival: Scope;
  abstract readonly $metadata$: LayoutMetadata;
  abstract readonly inheritData: Observable<unknown>;
  abstract readonly chosenTabs: Map<PreparedWidget, number>;

  /** A block has got its values, or has turned out to have none. */
  readonly bindings = new Subject<void>();
  /** The customer has pulled the page down: the blocks that wait for this show. */
  readonly isPulled = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.scope.end());
  }

  get uniqueLayoutID(): string {
    return `${this.layoutId}-${this.number}`;
  }

  widgetBound(widget: PlacedWidget, instructions: Instructions, isWhole: boolean): void {
    this.tooltips.place(widget);
    if (isWhole || 'tooltipConfig' in instructions) this.tooltips.ask(widget, instructions.tooltipConfig);
    if (instructions.broadcastTooltip) this.tooltips.broadcast(instructions.broadcastTooltip);
  }

  /** The page shows from now on. */
  protected begin(page: PreparedPage): void {
    void this.styles.loadFor(page.id);
    if (page.secured) this.scope.onEnd(this.secureFlag.hold());
    // Where no phone profiles the device, the bank does without.
    if (page.tmxProfileEnabled) this.bridge.getTMXSessionID().subscribe({ error: () => {} });
    this.tags.triggerSiteCatalyst('PAGELOAD', page.sitecatalystOption);
    this.scope.after(0, () => this.trigger(page, '__pageRender'));
  }

  protected trigger(page: PreparedPage, key: PageEventKey, payload?: unknown): void {
    const event = pageEvent(page, key);
    if (event) this.runner.run(event, { event: payload === undefined ? {} : { payload } });
  }
}

/** For the providers that a page calls. */
export const versionOf = ({ layoutVersion, layoutMinorVersion }: PreparedPage): LayoutMetadata => ({
  layoutVersion,
  layoutMinorVersion,
});

export function pageEvent({ pageEvents }: PreparedPage, key: PageEventKey): MetaEvent | undefined {
  const own = pageEvents?.[key];
  const event = own?.type === 'alias' ? pageEvents?.[own.alias] : own;
  return event?.type === 'alias' ? undefined : event;
}
