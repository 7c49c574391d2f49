import {
  type AfterViewChecked,
  type AfterViewInit,
  ChangeDetectorRef,
  Directive,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  type OnDestroy,
  type OnInit,
  Output,
} from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { MetaEvent } from '#core/domains/meta-event';
import type { Aria } from '../../primitives/core/aria';
import type { Changes } from '../../primitives/core/changes';
import {
  givenList,
  isBlackListed,
  listsFor,
  type TapList,
  type TapLists,
} from '../../primitives/core/tap-list';
import { isPlaceholder, type State } from '../../primitives/core/uiux-base';
import { type Length, lengthOf, vocabulary } from '../../primitives/core/variations';
import type { UiuxActionEvent } from '../../primitives/directives/action-event';
import type { EventType, PayloadOf, WidgetEvent } from './event-types';
import { hasContent, type Loading, type LoadingRule, stateOf } from './loading';
import type { Field } from './shows';
import type { TapHandler } from './taps';

/** The elements that tooltips can point at, by name. */
export type TooltipAnchors = Readonly<Record<string, HTMLElement>>;

/** Where an element departs from the rule that its records go by the name of its property. */
interface FieldRules {
  /** The key of its record for screen readers. */
  readonly aria?: string;
  /** What they call it where the page gives no such record. */
  readonly spoken?: string;
  /** The key of its loading record. */
  readonly loading?: string;
  readonly rule?: LoadingRule;
  /** Its state when it is no placeholder, as a button's "disabled". */
  readonly state?: State;
  /** The name under which tooltips can point at it. */
  readonly anchor?: string;
}

/** What a nested widget asks of the one around it. */
interface Surroundings {
  hears(type: EventType): boolean;
  registerTooltipElement(name: string, element: HTMLElement): void;
}

/**
 * A control shows these changes by itself, so they are drawn before they are reported. Else a provider that takes one
 * back at once would leave the binding as it was, and the control as the customer has set it.
 */
const shownAtOnce: readonly EventType[] = [
  'checkboxChanged',
  'multiItemCheckBoxTick',
  'rangeSlideEnd',
  'selectedRangeValue',
  'selectionUpdated',
  'singleCheckBoxTick',
  'sliderValueChanged',
  'switchToggle',
  'valueChanged',
];

export const surfaceOf = vocabulary({
  card: 'card',
  grey: 'tinted',
  divider: 'divided',
  list: 'divided',
  flush: 'flush',
});

/**
 * What a page can place. The engine assigns plain properties and then calls `lvDataChange`; for a widget in
 * another's template the framework does both. `Type` is what the widget reports.
 */
@Directive({
  host: {
    class: 'lumora-widget',
    '[hidden]': 'isHidden',
    '[attr.aria-hidden]': 'unspoken || null',
    '[attr.data-variation]': 'variation',
    '[attr.data-surface]': 'surface',
    '[attr.data-layout]': 'layoutVariation',
  },
})
export abstract class LumoraWidgetBase<Type extends EventType = EventType>
  implements OnChanges, OnInit, AfterViewInit, AfterViewChecked, OnDestroy
{
  /** Names the look. */
  @Input() variation?: string;
  /** Names the arrangement. */
  @Input() layoutVariation?: string;
  /** Switches the widget off: it is not drawn and takes no taps. */
  @Input() disableComponent?: boolean;
  /** A page that starts it as false shows the widget only when its data says so. */
  @Input() showWidget?: boolean = true;
  /** What screen readers are told about the whole widget. */
  @Input() a11yAria?: Aria;
  /** What screen readers are told about its elements, by their keys; also in lists, or for nested widgets. */
  @Input() a11yUIUXAria?: Readonly<Record<string, unknown>>;
  /** A second set of those, which holds over the first. */
  @Input() a11yUIUXAriaToggle?: Readonly<Record<string, unknown>>;
  /** Takes the place of the widget's own list of elements that take taps. */
  @Input() whitelistedClickEvents?: TapLists = ['no-value'];
  /** Comes back with the widget's events. */
  @Input() payload?: unknown;
  /** How many rows stand in for a list that has not come yet. */
  @Input() shimmerCount?: number;
  /** How the elements load, by their keys. */
  @Input() shimmerProps?: Readonly<Record<string, Loading | undefined>>;
  /** Set while the widget is its own placeholder. */
  @Input() shimmerStatus?: string;
  /** The height that some texts keep free while they load. */
  @Input() dynamicShimmerHeight?: Length;
  /** The values that the page document gave. */
  @Input() uiField?: Readonly<Record<string, unknown>>;
  /** The widget that passes this one's events on under their own types. */
  @Input() nestedIn?: Surroundings;
  @Output() readonly events = new EventEmitter<WidgetEvent<Type>>();

  // Set by the engine, so a nested widget has none of them.
  __events__?: Readonly<Record<string, MetaEvent>>;
  __id__?: string;
  /** The `lib-ref` by which the page has placed it: some classes serve two. */
  __libRef__?: string;
  __nativeElement__?: HTMLElement;
  responseMapper?: Readonly<Record<string, unknown>>;
  zIndex?: number;

  /** `disableComponent` leaves it in sight, and the widget itself refuses the taps. */
  readonly staysWhenDisabled: boolean = false;

  /** The widget's name in the classes by which automated tests find its elements. */
  protected readonly hookKey: string = '';
  /** Takes the place of `hookKey` in the first generation, where the widget has another name there. */
  protected readonly firstHookKey?: string;
  /** Under this key a record of tap lists holds this widget's. */
  protected readonly whitelistKey: string = '';
  /** The elements that take taps while the page gives no list; without one, all do. */
  protected readonly builtInTaps?: TapList;
  protected unspoken = false;

  private readonly ownView = inject(ChangeDetectorRef);
  private readonly anchors = new BehaviorSubject<TooltipAnchors>({});
  /** All anchors so far, at once and whenever one is added. */
  readonly tooltipParentElement$ = this.anchors.asObservable();

  get uiuxWhitelistedClickEvents(): TapList | undefined {
    const lists = this.whitelistedClickEvents;
    return givenList(lists) ?? givenList(listsFor(lists, this.whitelistKey)) ?? this.builtInTaps;
  }

  protected get isHidden(): boolean {
    return !this.showWidget || Boolean(this.disableComponent && !this.staysWhenDisabled);
  }

  protected get surface() {
    return surfaceOf(this.variation);
  }

  /** Properties have new values. The first call comes before `lvOnInit`, when there is no view yet. */
  lvDataChange(_changes: Changes): void {}
  lvOnInit(): void {}
  lvAfterViewInit(): void {}
  lvAfterViewChecked(): void {}
  lvOnDestroy(): void {}

  /** Hides the widget from screen readers, or gives it back to them. */
  lvAriaToggle(hidden: boolean): void {
    this.unspoken = hidden;
  }

  registerTooltipElement(name: string, element: HTMLElement): void {
    this.nestedIn?.registerTooltipElement(name, element);
    if (this.anchors.value[name] !== element) this.anchors.next({ ...this.anchors.value, [name]: element });
  }

  /** Whether anything would come of such an event. An element whose tap leads nowhere is no button. */
  hears(type: EventType): boolean {
    if (this.__id__ !== undefined) return this.__events__?.[type] !== undefined;
    return this.nestedIn?.hears(type) ?? this.events.observed;
  }

  /** For `*shows`. Nothing, while the property has no content and waits for none. */
  protected field(name: keyof this & string, hook?: string, rules: FieldRules = {}): Field | undefined {
    const { aria = name, loading = name, spoken, rule, anchor } = rules;
    if (!this.has(name, loading)) return undefined;
    const state = stateOf(this.shimmerProps?.[loading], this[name], rule);
    return {
      state: isPlaceholder(state) ? state : (rules.state ?? state),
      aria: this.ariaOf(aria) ?? (spoken ? { ariaLabel: spoken } : undefined),
      hook: hook && this.hook(hook),
      anchor: anchor ? (element) => this.registerTooltipElement(anchor, element) : undefined,
    };
  }

  /** The property has content, or waits for it. */
  protected has(name: keyof this & string, loading: string = name): boolean {
    return hasContent(this[name]) || Boolean(this.shimmerProps?.[loading]?.enabled);
  }

  /** For the elements of rows, which have no property of their own. */
  protected stateOf(key: string, rule?: LoadingRule, content?: unknown): State | undefined {
    return stateOf(this.shimmerProps?.[key], content, rule);
  }

  /** For a nested widget's `shimmerProps`, where it has further elements whose keys are taken here. */
  protected loadingOf(...keys: string[]): this['shimmerProps'] {
    return Object.fromEntries(keys.map((key) => [key, this.shimmerProps?.[key]]));
  }

  /** For `[style.height]`. */
  protected heightOf(key: string): string | undefined {
    return this.stateOf(key) === 'shimmer' ? lengthOf(this.dynamicShimmerHeight) : undefined;
  }

  /** The list, or `shimmerCount` empty rows until it has come. */
  protected rowsOf<Row>(list: readonly Row[] | undefined): readonly (Row | undefined)[] {
    return list ?? Array.from({ length: this.shimmerCount ?? 0 }, () => undefined);
  }

  /** With an index, the entry is a list of records. */
  protected ariaOf(key: string, index?: number): Aria | undefined {
    const entry = this.a11yUIUXAriaToggle?.[key] ?? this.a11yUIUXAria?.[key];
    return index === undefined ? (entry as Aria | undefined) : (entry as Aria[] | undefined)?.[index];
  }

  /** The records that are meant for a nested widget's elements. */
  protected ariasOf(key: string): this['a11yUIUXAria'] {
    return this.a11yUIUXAria?.[key] as this['a11yUIUXAria'];
  }

  /** An element's class for automated tests. A code that breaks the rule is written out in full. */
  protected hook(code: string, index?: number): string {
    const isFirst = this.__libRef__ !== undefined && !this.__libRef__.startsWith('v2-');
    const key = (isFirst && this.firstHookKey) || this.hookKey;
    const name = code.startsWith('lvq-') ? code : `lvq-attr-bw-${key}-${code}`;
    return index === undefined ? name : `${name}-${index}`;
  }

  /** For `[class]`, where several inputs add theirs. */
  protected classes(...lists: (string | undefined)[]): string {
    return lists.filter(Boolean).join(' ');
  }

  /** The element of this key takes no taps. */
  protected mutes(key: string): boolean {
    return isBlackListed(this.uiuxWhitelistedClickEvents, key);
  }

  /** For `[taps]`: a tap on the element of this key is reported, and that is all. */
  protected tap<One extends Type>(
    type: One,
    key?: string,
    ...payload: PayloadOf<One>
  ): TapHandler | undefined {
    if (!this.hears(type) || (key && this.mutes(key))) return undefined;
    return (tap) => this.report(type, tap, ...payload);
  }

  /** Pages read a provider's arguments from the widget's properties: set what the customer chose first. */
  protected report<One extends Type>(
    type: One,
    cause?: UiuxActionEvent | Event,
    ...given: PayloadOf<One>
  ): void {
    const originalEvent = cause && 'eventData' in cause ? cause.eventData : cause;
    const payload = given.length > 0 ? given[0] : this.payload;
    if (shownAtOnce.includes(type)) this.ownView.detectChanges();
    this.events.emit({ type, originalEvent, payload } as WidgetEvent<Type>);
  }

  /** Passes on a nested widget's event; one without a payload gets this widget's, or its entry. */
  protected relay(event: WidgetEvent<Type>, own = this.payload): void {
    this.events.emit({ ...event, payload: event.payload ?? own });
  }

  ngOnChanges(changes: Changes): void {
    this.lvDataChange(changes);
  }

  ngOnInit(): void {
    this.lvOnInit();
  }

  ngAfterViewInit(): void {
    this.lvAfterViewInit();
  }

  ngAfterViewChecked(): void {
    this.lvAfterViewChecked();
  }

  ngOnDestroy(): void {
    this.lvOnDestroy();
  }
}
