import type { Widgets } from '#core/domains/names';
import type {
  ContentTraits,
  ContentWidget,
  ItemGroup,
  MetaBinding,
  Section,
  TooltipEvent,
  WidgetEntry,
} from '#core/domains/page';
import type { AccordionEntry, AccordionGroup, AccordionToggle } from '../engine/views';
import type { EventsOf, InputsOf } from '../widgets/core/contract';
import type { WidgetEvents } from '../widgets/core/event-types';
import { eventsOf, type Offer, type Step } from './needs';
import type { Method } from './provider';
import { initOf, type Source } from './sources';
import type { PageId } from './steps';

type LibRef = keyof Widgets;
type Inputs<Ref extends LibRef> = InputTable[Ref];

/** Worked out once for each widget. Without the table and its `Pick` it would be for each block, at ten times the cost. */
type InputTable = { [Ref in LibRef]: Pick<InputsOf<Widgets[Ref]>, keyof InputsOf<Widgets[Ref]>> };

/** A view model or a list of them; with nothing, the block does not show. */
type View = object | null | undefined;
type ItemOf<Given> = Given extends readonly (infer Item)[] ? Item : NonNullable<Given>;

interface WidgetOptions<
  Ref extends LibRef,
  Item,
  Fixed extends keyof Inputs<Ref>,
  Mapped extends keyof Inputs<Ref>,
> {
  /** Inputs that the page fixes. */
  readonly set?: Pick<Inputs<Ref>, Fixed>;
  /** Fields of the view model, by input. An input that is neither fixed nor mapped gets the field of its name. */
  readonly map?: { readonly [Input in Mapped]: NoInfer<PathTo<Item, Inputs<Ref>[Input]>> };
  readonly on?: NoInfer<Handlers<Ref, 'payload' extends Fixed | Mapped ? never : OwnPayload<Item>>>;
  /** The widget is its own placeholder, with this status. The `shimmerProps` that it is `set` end with the wait. */
  readonly shimmerStatus?: string;
}

/** The fields that hold such a value, or records that do. */
type PathTo<Item, Value> = {
  [Field in keyof Item & string]:
    FieldFor<Item, Value> | `${Field}.${FieldFor<NonNullable<Item[Field]>, Value>}`;
}[keyof Item & string];

type FieldFor<Item, Value> = Item extends string | readonly unknown[]
  ? never
  : { [Field in keyof Item & string]: Item[Field] extends Value ? Field : never }[keyof Item & string];

type OwnPayload<Item> = Item extends { readonly payload: infer Payload } ? Payload : never;

/** Most events hand back the widget's `payload`, whose type only the view model knows. */
type Handlers<Ref extends LibRef, Own> = {
  readonly [Type in EventsOf<Widgets[Ref]>]?: Step<
    Offer<{
      readonly type: Type;
      readonly payload: unknown extends WidgetEvents[Type] ? Own : WidgetEvents[Type];
    }>
  >;
};

/** Adds a demand that can't be met, and that says why, when the view model does not go with the widget. */
type Fits<Item, All, Fixed, Mapped> = [Item] extends [never]
  ? unknown
  : [Mapped | (keyof Item & keyof All)] extends [never]
    ? { readonly 'no field of the view model reaches the widget': never }
    : Fitting<Item, All, Fixed | Mapped>;

type Fitting<Item, All, Taken> = [Item] extends [never]
  ? unknown
  : Record<`the field "${Misfits<Item, All, Taken>}" does not fit the input of its name`, never>;

type Misfits<Item, All, Taken> = keyof {
  [Name in Exclude<keyof Item & keyof All, Taken> as Item[Name] extends All[Name] ? never : Name]: true;
} &
  string;

export interface BlockOptions<Given> extends Omit<
  ContentTraits,
  'layout-structure' | 'layoutType' | 'disabled'
> {
  /** A list draws the widgets once for each item. */
  readonly from?: Source<Given>;
  /** The block shows while this answers true. */
  readonly when?: Method<(block: { readonly id: string }) => boolean>;
  /** Shown when `from` fails, by the bank's error code or else "error"; without one, a word and "Try again". */
  readonly widgetOnFailure?: ContentWidget['widgetOnFailure'];
  readonly metaBinding?: MetaBinding;
  /** Called when the block goes. */
  readonly destroy?: Method<() => unknown>;
  /** Of a carousel: further values for the slide that has come into view, and what else happens then. */
  readonly slide?: Method<(slide: { readonly currentIndex: number }) => View>;
  readonly indexChange?: Step<Offer<{ readonly payload: number }>>;
  /** What happens on the events of the block's tooltips. */
  readonly onTooltip?: Readonly<Partial<Record<TooltipEvent, Step<Offer<{ readonly payload: unknown }>>>>>;
  /** Blocks above this one that show when the customer pulls the page down. */
  readonly pullToShowWidgets?: readonly ContentWidget[];
}

/** A block of one widget. */
export function block<
  Ref extends LibRef,
  Given extends View = never,
  Fixed extends keyof Inputs<Ref> = never,
  Mapped extends keyof Inputs<Ref> = never,
>(
  libRef: Ref,
  options: BlockOptions<Given> &
    WidgetOptions<Ref, ItemOf<Given>, Fixed, Mapped> &
    NoInfer<Fits<ItemOf<Given>, Inputs<Ref>, Fixed, Mapped>>,
): ContentWidget;
export function block(libRef: string, options: BlockOptions<unknown> & Wiring): ContentWidget {
  const { set, map, on, shimmerStatus, ...own } = options;
  return assemble(own, [{ libRef, set, map, on, shimmerStatus }]);
}

/** Puts one widget into a group. */
type Place<Item> = <
  Ref extends LibRef,
  Fixed extends keyof Inputs<Ref> = never,
  Mapped extends keyof Inputs<Ref> = never,
>(
  libRef: Ref,
  options: Placing &
    WidgetOptions<Ref, Item, Fixed, Mapped> &
    NoInfer<Fitting<Item, Inputs<Ref>, Fixed | Mapped>>,
) => Member;

type Placing = Partial<Pick<WidgetEntry, 'id' | 'role' | 'cssClass' | 'hidden'>>;

/** A block of several widgets that one source fills: `group({ from }, (place) => [place(...), place(...)])`. */
export const group = <Given extends View = never>(
  options: BlockOptions<Given>,
  members: (place: Place<ItemOf<Given>>) => readonly Member[],
): ContentWidget =>
  assemble(
    options,
    members((libRef, wiring) => ({ libRef, ...(wiring as Wiring) })),
  );

type EntryOf<Item> = Item extends AccordionGroup<infer Entry> ? Entry : Item;
type PartOf<Item, Name extends string> = Item extends { readonly [Key in Name]?: infer Part }
  ? NonNullable<Part>
  : never;
type OnToggle<Given> = NoInfer<Step<Offer<{ readonly payload: AccordionToggle<EntryOf<ItemOf<Given>>> }>>>;

/** Where the widgets of an accordion stand: in an entry's head and body, and above and below a group of entries. */
interface AccordionPlaces<Item> {
  readonly head: Place<EntryOf<Item>>;
  readonly body: Place<EntryOf<Item>>;
  readonly header: Place<PartOf<Item, 'header'>>;
  readonly footer: Place<PartOf<Item, 'footer'>>;
}

/** A list of entries that open, or of groups of them: `accordion({ from }, ({ head, body }) => [head(...)])`. */
export function accordion<
  Given extends
    | readonly (object &
        (
          | AccordionGroup<object & AccordionEntry<PageId>>
          | (AccordionEntry<PageId> & { readonly items?: never })
        ))[]
    | null
    | undefined,
>(
  {
    onExpand,
    onCollapse,
    ...options
  }: BlockOptions<Given> & { readonly onExpand?: OnToggle<Given>; readonly onCollapse?: OnToggle<Given> },
  members: (places: AccordionPlaces<ItemOf<Given>>) => readonly Member[],
): ContentWidget {
  const as = (role?: string) => (libRef: string, wiring: object) => ({ libRef, role, ...(wiring as Wiring) });
  const places = {
    head: as(),
    body: as('accordionBody'),
    header: as('accordionHeader'),
    footer: as('accordionFooter'),
  };
  const list = assemble({ ...options, viewmode: 'accordion' }, members(places));
  const toggles = eventsOf({ __accordionExpanded: onExpand, __accordionCollapsed: onCollapse });
  return { ...list, 'layout-event': { ...list['layout-event'], ...toggles } };
}

/** Blocks under one heading, on one card unless `layoutType` says otherwise. */
export const section = (
  { layoutType = 'card', ...options }: Omit<Section, 'layoutType' | 'items'> & Pick<ItemGroup, 'layoutType'>,
  items: readonly ContentWidget[],
): Section => ({ ...options, layoutType: 'section', items: [{ layoutType, items }] });

interface Wiring {
  readonly set?: WidgetEntry['ui-field'];
  readonly map?: Readonly<Record<string, string>>;
  readonly on?: object;
  readonly shimmerStatus?: string;
}

interface Member extends Placing, Wiring {
  readonly libRef: string;
}

function assemble(options: BlockOptions<unknown>, members: readonly Member[]): ContentWidget {
  const { from, when, metaBinding, destroy, slide, indexChange, onTooltip, ...traits } = options;
  const named = members.map((member, index) => ({ ...member, id: member.id ?? `widget${index}` }));
  return {
    ...traits,
    // It must not flash up before the answer.
    disabled: when && true,
    'layout-structure': {
      widget: named.map(({ libRef, set, map, on, ...entry }) => ({
        ...entry,
        'lib-ref': libRef,
        'ui-field': set,
        events: on && eventsOf(on),
      })),
    },
    'layout-event':
      (indexChange ?? onTooltip) && eventsOf({ ...(indexChange && { indexChange }), ...onTooltip }),
    'layout-lifecycle': {
      init: from && initOf(from),
      responseMapper: Object.fromEntries(named.flatMap(({ id, map }) => (map ? [[id, map]] : []))),
      metaBinding,
      canActivate: when,
      swiperIndexChange: slide,
      destroy,
    },
  };
}
