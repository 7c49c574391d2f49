import {
  type AfterViewChecked,
  type AfterViewInit,
  Directive,
  EventEmitter,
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
import { givenList, listsFor, type TapList, type TapLists } from '../../primitives/core/tap-list';
import type { State } from '../../primitives/core/uiux-base';
import type { EventType, WidgetEvent } from './event-types';

/** How one element loads. */
export interface Loading {
  /** The element shows although it has no content yet. */
  readonly enabled?: boolean;
  readonly shimmerState?: State;
}

/** The elements that tooltips can point at, by name. */
export type TooltipAnchors = Readonly<Record<string, HTMLElement>>;

/**
 * What a page can place. The engine assigns plain properties and then calls `lvDataChange`; for a widget in
 * another's template the framework does both. `Type` is what the widget reports.
 */
@Directive({
  host: {
    class: 'lumora-widget',
    '[hidden]': 'disableComponent || !showWidget',
    '[attr.aria-hidden]': 'unspoken || null',
    '[attr.data-variation]': 'variation',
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
  /** The same about its elements, by their keys; an entry can be a list, or the records of a nested widget. */
  @Input() a11yUIUXAria?: Readonly<Record<string, unknown>>;
  /** Takes the place of the widget's own list of elements that take taps. */
  @Input() whitelistedClickEvents?: TapLists = ['no-value'];
  /** Comes back with the widget's events. */
  @Input() payload?: unknown;
  /** How many rows stand in for a list that has not come yet. */
  @Input() shimmerCount?: number;
  /** How the elements load, by their keys. */
  @Input() shimmerProps?: Readonly<Record<string, Loading | undefined>>;
  /** How the widget loads as a whole. */
  @Input() shimmerStatus?: string;
  /** The values that the page document gave. */
  @Input() uiField?: Readonly<Record<string, unknown>>;
  @Output() readonly events = new EventEmitter<WidgetEvent<Type>>();

  // Set by the engine, so a nested widget has none of them.
  __events__?: Readonly<Record<string, MetaEvent>>;
  __id__?: string;
  __nativeElement__?: HTMLElement;
  responseMapper?: Readonly<Record<string, unknown>>;
  zIndex?: number;

  /** Under this key a record of tap lists holds this widget's. */
  protected readonly whitelistKey: string = '';
  /** The elements that take taps while the page gives no list; without one, all do. */
  protected readonly builtInTaps?: TapList;
  protected unspoken = false;

  private readonly anchors = new BehaviorSubject<TooltipAnchors>({});
  /** All anchors so far, at once and whenever one is added. */
  readonly tooltipParentElement$ = this.anchors.asObservable();

  get uiuxWhitelistedClickEvents(): TapList | undefined {
    const lists = this.whitelistedClickEvents;
    return givenList(lists) ?? givenList(listsFor(lists, this.whitelistKey)) ?? this.builtInTaps;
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
    if (this.anchors.value[name] !== element) this.anchors.next({ ...this.anchors.value, [name]: element });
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
