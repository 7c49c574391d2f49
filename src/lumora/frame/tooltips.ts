/*
 * Brings together what a widget itself asks for and what other blocks broadcast to it, and keeps
 * one tooltip component per named anchor in step with both. Each followed widget has one subject
 * of wishes; `ask` and `deliver` feed it, and `follow` combines it with the anchors that the
 * widget publishes. Broadcasts and widgets may come in either order, so a broadcast waits in a
 * list that is gone through again at each new placement and each new broadcast.
 */
import { type ComponentRef, inject, Injectable } from '@angular/core';
import { asapScheduler, BehaviorSubject, combineLatest, debounceTime } from 'rxjs';
import { AnchoredTooltip } from '../engine/anchored-tooltip';
import type { BroadcastTooltip, Instructions } from '../engine/binding';
import { EventRunner } from '../engine/event-runner';
import type { PlacedWidget } from '../engine/placed-widget';

type Wishes = NonNullable<Instructions['tooltipConfig']>;

/** Shows the tooltips that the view models of a page ask for, once their widgets have drawn the anchors. */
@Injectable()
export class Tooltips {
  private readonly runner = inject(EventRunner);
  private readonly wishes = new WeakMap<PlacedWidget, BehaviorSubject<Wishes>>();
  /** By their blocks' ids and their own. */
  private readonly placed = new Map<string, PlacedWidget>();
  private readonly heard = new Set<string>();
  /** What other blocks have sent to it, until the customer closes it. */
  private readonly delivered = new WeakMap<PlacedWidget, Wishes>();
  private undelivered: readonly BroadcastTooltip[] = [];

  /** Every widget of the page comes by here: one of them may be meant by a broadcast. */
  place(widget: PlacedWidget): void {
    // The id is what stands between the first "--" and the closing "-0": "home--top--balance-0"
    // gives "top--balance", the form in which `deliver` looks for container and widget. An element
    // with another kind of id is passed over.
    const [, id] = /^.*?--(.+)-0$/.exec(widget.element.id) ?? [];
    if (!id || this.placed.get(id) === widget) return;
    this.placed.set(id, widget);
    // By the time the old widget goes, a new one may stand under the same id, and that entry has
    // to stay.
    widget.onDestroy(() => this.placed.get(id) === widget && this.placed.delete(id));
    this.deliver();
  }

  broadcast(tooltip: BroadcastTooltip): void {
    const { containerId, basicWidgetId, parentElementId } = tooltip;
    const id = [containerId, basicWidgetId, parentElementId].join('--');
    // The content is not compared: a second broadcast to the same three ids is dropped even if it
    // says something else.
    if (this.heard.has(id)) return;
    this.heard.add(id);
    this.undelivered = [...this.undelivered, tooltip];
    this.deliver();
  }

  /** In place of what it has asked for before. */
  ask(widget: PlacedWidget, own?: Wishes): void {
    const delivered = this.delivered.get(widget);
    // The widget's own wish wins over a delivered one for the same anchor. With neither, and
    // nothing followed yet, no subscription is made.
    const wishes = { ...delivered, ...own };
    const known = this.wishes.get(widget);
    if (known) known.next(wishes);
    else if (own ?? delivered) this.follow(widget, new BehaviorSubject(wishes));
  }

  private deliver(): void {
    this.undelivered = this.undelivered.filter(
      ({ containerId, basicWidgetId, parentElementId, content, payload }) => {
        const widget = this.placed.get(`${containerId}--${basicWidgetId}`);
        if (!widget) return true;
        const view = { showTooltip: true, content, payload };
        this.delivered.set(widget, { ...this.delivered.get(widget), [parentElementId]: view });
        this.ask(widget, { ...this.wishes.get(widget)?.value, [parentElementId]: view });
        return false;
      },
    );
  }

  private follow(widget: PlacedWidget, wishes: BehaviorSubject<Wishes>): void {
    this.wishes.set(widget, wishes);
    const shown = new Map<string, ComponentRef<AnchoredTooltip>>();
    const following = combineLatest([wishes, widget.instance.tooltipParentElement$])
      // Both change while the page is being drawn.
      .pipe(debounceTime(0, asapScheduler))
      .subscribe(([wanted, anchors]) => {
        for (const [name, anchor] of Object.entries(anchors)) {
          const [view, known] = [wanted[name], shown.get(name)];
          // Destroying runs `forget` at once, so the name is gone from `shown` and the lookup
          // below creates a new tooltip at the new anchor. With the same anchor the old one only
          // gets a new view.
          if (!view?.showTooltip || known?.instance.anchor !== anchor) known?.destroy();
          if (!view?.showTooltip) continue;
          const tooltip = shown.get(name) ?? this.create(widget, anchor, () => shown.delete(name));
          shown.set(name, tooltip);
          tooltip.setInput('view', view);
          tooltip.changeDetectorRef.detectChanges();
        }
      });
    widget.onDestroy(() => following.unsubscribe());
  }

  private create(
    widget: PlacedWidget,
    anchor: HTMLElement,
    forget: () => void,
  ): ComponentRef<AnchoredTooltip> {
    const tooltip = widget.behind.createComponent(AnchoredTooltip);
    tooltip.setInput('anchor', anchor);
    tooltip.onDestroy(forget);
    tooltip.instance.events.subscribe((type) => {
      const { payload = {} } = tooltip.instance.view;
      const event = widget.instance.__events__?.[type];
      if (type === 'tooltipClosure') {
        this.delivered.delete(widget);
        tooltip.destroy();
      }
      if (event) this.runner.run(event, { event: { payload }, widget: widget.instance });
    });
    return tooltip;
  }
}
