import type { ComponentRef, ViewContainerRef } from '@angular/core';
import type { WidgetEntry } from '#core/domains/page';
import type { PreparedWidget } from '../metadata/prepare';
import { WidgetTypes } from '../metadata/widget-types';
import type { WidgetEvent } from '../widgets/core/event-types';
import { classesIn, inputsAmong, type Instructions, instructionsOf, type Values } from './binding';
import { EventRunner } from './event-runner';
import { Failures } from './failures';
import { drawNestedPage } from './nested-page';
import { PageFrame } from './page-frame';
import { PlacedWidget } from './placed-widget';

/** Where a row stands. */
interface Place {
  readonly block: PreparedWidget;
  readonly container: ViewContainerRef;
  /** Takes the classes that the view model asks for. */
  readonly element: HTMLElement;
  /** In its list; a block that is no list has none. */
  readonly index?: number;
  /** The part of an accordion whose widgets stand here; without one, those of no part. */
  readonly role?: string;
}

/** Any other role is a name and no more. */
const accordionParts = [
  'accordionSectionHeader',
  'accordionHeader',
  'preview',
  'accordionBody',
  'accordionFooter',
];

const partOf = ({ role = '' }: WidgetEntry, { viewmode }: PreparedWidget) =>
  viewmode === 'accordion' && accordionParts.includes(role) ? role : undefined;

/** The widgets that show one view model: those of a block, or of one item of its list. */
export class Row {
  private readonly frame: PageFrame;
  private widgets: readonly PlacedWidget[];
  private kvPayload?: object;
  private included?: Map<string, ComponentRef<unknown>>;
  private addedClasses: readonly string[] = [];

  /** The view around it draws a new row; from then on each widget is drawn when its values change. */
  constructor(
    private readonly place: Place,
    item?: Values,
  ) {
    this.frame = place.container.injector.get(PageFrame);
    const { block, role } = place;
    this.widgets = block['layout-structure'].widget.flatMap(
      (entry, slot) => (partOf(entry, block) === role && this.inject(entry, slot)) || [],
    );
    if (item) this.fill(item);
    this.widgets = this.widgets.filter((widget) => !widget.entry.isServed || this.isDrawn(widget));
  }

  rebind(item: Values): void {
    for (const widget of this.fill(item)) widget.redrawSoon();
  }

  /** Hides the row's widgets from screen readers, or gives them back. */
  ariaToggle(hidden: boolean): void {
    for (const widget of this.widgets) {
      widget.instance.lvAriaToggle(hidden);
      widget.redrawSoon();
    }
  }

  destroy(): void {
    this.forget();
    for (const widget of this.widgets) widget.destroy();
    this.included?.forEach((page) => page.destroy());
  }

  private inject(entry: WidgetEntry, slot: number): PlacedWidget | void {
    const { block, container, index = 0 } = this.place;
    const { responseMapper = {}, isMapComplete } = block['layout-lifecycle'];
    const type = container.injector.get(WidgetTypes).getComponentTypeByName(entry['lib-ref']);
    if (!type)
      return container.injector.get(Failures).log(`Reference not found: ${entry['lib-ref']}`, undefined);

    const ref = container.createComponent(type.component);
    const fixed = inputsAmong(entry['ui-field'], type.inputs);
    const paths = inputsAmong(responseMapper[entry.id], type.inputs);
    const inputs = isMapComplete ? new Set<string>() : type.inputs;
    const widget = this.attempt(ref, () => new PlacedWidget(ref, entry, { inputs, fixed, paths }));
    if (!widget) return undefined;
    const { instance, element } = widget;

    element.id = `${this.frame.uniqueLayoutID}--${block.id}--${entry.id}-${index}`;
    if (entry.cssClass) element.classList.add(...classesIn([entry.cssClass]));
    if (entry.hidden) element.classList.add('d-none');
    instance.__events__ = { ...block['layout-event'], ...entry.events };
    instance.__id__ = `basic-widget-${entry.role ? `${entry.role}-` : ''}${slot}`;
    instance.__libRef__ = entry['lib-ref'];
    instance.__nativeElement__ = element;
    instance.responseMapper = paths;
    instance.uiField = fixed;
    instance.zIndex = this.frame.zIndex;
    if ('blockedByEngine' in instance) widget.blockUntil(this.frame.arrival);

    // A field that goes loses the focus, and reports that too late.
    instance.events.subscribe((event) => ref.hostView.destroyed || this.hear(event, widget));
    return widget;
  }

  private hear(event: WidgetEvent, widget: PlacedWidget): void {
    const metaEvent = widget.instance.__events__?.[event.type];
    if (!metaEvent) return;
    const { container } = this.place;
    const include = (pageId: string) => this.include(pageId);
    container.injector
      .get(EventRunner)
      .run(metaEvent, { event, widget: widget.instance, kvPayload: this.kvPayload, include });
  }

  /** Once, however often the customer taps. */
  private include(pageId: string): void {
    this.included ??= new Map();
    if (!this.included.has(pageId)) this.included.set(pageId, drawNestedPage(this.place.container, pageId));
  }

  /** Gives back the widgets whose values have changed. */
  private fill(item: Values): readonly PlacedWidget[] {
    const { block, index } = this.place;
    // A row of a list may now stand for another item: nothing of the one before stays.
    const isWhole = index !== undefined;
    if (isWhole) this.forget();
    const instructions = instructionsOf(item, block['layout-lifecycle'].metaBinding);
    this.obey(instructions);
    const changed = this.widgets.filter((widget) => this.bind(widget, item, isWhole));
    for (const widget of this.widgets) this.frame.widgetBound(widget, instructions, isWhole);
    return changed;
  }

  /** One that can't be drawn would take all that stands behind it on the page along. */
  private isDrawn(widget: PlacedWidget): boolean {
    return this.attempt(widget, () => widget.draw()) !== undefined;
  }

  private attempt<Result>(part: { destroy(): void }, work: () => Result): Result | undefined {
    try {
      return work();
    } catch (error) {
      part.destroy();
      this.place.container.injector.get(Failures).log(`CE-Widget:${this.place.block.id}`, error);
      return undefined;
    }
  }

  /** A widget that chokes on its values takes no other with it. */
  private bind(widget: PlacedWidget, item: Values, isWhole: boolean): boolean {
    try {
      return widget.bind(item, isWhole);
    } catch (error) {
      this.place.container.injector.get(Failures).log(`CE-InitData:${widget.element.id}`, error);
      return true;
    }
  }

  private obey(instructions: Instructions): void {
    const { _addClass, _removeClass, dropWidget, disableComponent, hiddenConfig, kvPayload } = instructions;
    const { classList } = this.place.element;
    const isOff = disableComponent && !this.widgets.some(({ instance }) => instance.staysWhenDisabled);
    if ('dropWidget' in instructions || 'disableComponent' in instructions)
      classList.toggle('d-none', Boolean(dropWidget || isOff));
    if (_addClass) classList.add(...(this.addedClasses = classesIn(_addClass)));
    if (_removeClass) classList.remove(...classesIn(_removeClass));
    this.kvPayload = kvPayload ?? this.kvPayload;
    for (const { entry, element } of this.widgets) {
      const isHidden = hiddenConfig?.[entry.id];
      if (isHidden !== undefined) element.classList.toggle('d-none', isHidden);
    }
  }

  private forget(): void {
    this.kvPayload = undefined;
    this.place.element.classList.remove('d-none', ...this.addedClasses);
    for (const { entry, element } of this.widgets) element.classList.toggle('d-none', entry.hidden === true);
  }
}
