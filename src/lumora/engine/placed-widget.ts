import { ChangeDetectorRef, type ComponentRef, ViewContainerRef } from '@angular/core';
import { isSame } from '#base/same';
import type { Scope } from '#base/scope';
import type { WidgetEntry } from '#core/domains/page';
import type { Change } from '../primitives/core/changes';
import type { LumoraWidgetBase } from '../widgets/core/widget-base';
import { type Values, valuesFor, type Wiring } from './binding';
import { Redraw } from './redraw';

/** One widget on a page. It gets all through its properties and `lvDataChange`. */
export class PlacedWidget {
  readonly instance: LumoraWidgetBase;
  readonly element: HTMLElement;
  /** What all inputs held at first, and those of them that have been bound since: the customer may come before that. */
  private first?: Values;
  private readonly originals: Record<string, unknown> = {};

  private readonly redraw = new Redraw(() => this.draw());

  constructor(
    private readonly ref: ComponentRef<LumoraWidgetBase>,
    readonly entry: WidgetEntry,
    private readonly wiring: Wiring,
  ) {
    this.instance = ref.instance;
    this.element = ref.location.nativeElement as HTMLElement;
    ref.onDestroy(() => this.redraw.stop());
    if (entry.shimmerStatus) {
      this.instance.shimmerStatus = entry.shimmerStatus;
      // The page's loading records are for the wait only: a view model may bring others.
      const { shimmerProps: _, ...fixed } = wiring.fixed;
      this.wiring = { ...wiring, fixed };
    }
    this.instance.lvDataChange(this.assign(wiring.fixed, true));
  }

  /**
   * An input of which the view model says nothing keeps its value, unless the view model is `whole`: a list's row
   * may now stand for another item. Says whether anything has changed.
   */
  bind(item: Values, whole: boolean): boolean {
    const wasWaiting = this.entry.shimmerStatus && this.instance.shimmerStatus;
    const waitOver = wasWaiting ? this.assign({ shimmerStatus: undefined, shimmerProps: undefined }) : {};
    const values = valuesFor(item, this.wiring);
    if (whole) {
      this.first ??= this.read([...this.wiring.inputs, ...Object.keys(this.wiring.paths)]);
      for (const name in values) this.originals[name] = this.first[name];
    }
    const changes = { ...waitOver, ...this.assign({ ...(whole && this.originals), ...values }) };
    const hasChanged = Object.keys(changes).length > 0;
    if (hasChanged) this.instance.lvDataChange(changes);
    return hasChanged;
  }

  /** Its `blockedByEngine` is true until then. */
  blockUntil(arrival: Scope): void {
    Reflect.set(this.instance, 'blockedByEngine', !arrival.hasEnded);
    if (arrival.hasEnded) return;
    const forget = arrival.onEnd(() => {
      this.instance.lvDataChange(this.assign({ blockedByEngine: false }));
      this.redrawSoon();
    });
    this.onDestroy(forget);
  }

  draw(): this {
    // The first draws its element, the second its view, even one that is drawn on demand only.
    this.ref.changeDetectorRef.detectChanges();
    this.ref.injector.get(ChangeDetectorRef).detectChanges();
    return this;
  }

  /** This widget alone, however large the page around it. */
  redrawSoon(): void {
    this.redraw.soon();
  }

  /** What is put here stands behind the widget, and goes with it. */
  get behind(): ViewContainerRef {
    return this.ref.injector.get(ViewContainerRef);
  }

  onDestroy(farewell: () => void): void {
    this.ref.onDestroy(farewell);
  }

  destroy(): void {
    this.ref.destroy();
  }

  private read(names: readonly string[]): Values {
    return Object.fromEntries(names.map((name) => [name, Reflect.get(this.instance, name)]));
  }

  /**
   * Compares with what the widget holds now, not with what it was given: the customer may have changed it. What is equal
   * stays as it is, or a list of options would start their choice anew. Only the payload, which nobody sees, is always the
   * latest: the page looks for it among what it has loaded last.
   */
  private assign(values: Values, firstChange = false): Record<string, Change> {
    const changes: Record<string, Change> = {};
    for (const name in values) {
      const previousValue: unknown = Reflect.get(this.instance, name);
      const currentValue = values[name];
      const isKept = !firstChange && isSame(previousValue, currentValue);
      if (!isKept || name === 'payload') Reflect.set(this.instance, name, currentValue);
      if (isKept) continue;
      changes[name] = { previousValue, currentValue, firstChange };
    }
    return changes;
  }
}
