/*
 * Turns a served page into the app's own page data, block by block. The schemas first sort out the
 * fields, most of them falling back to undefined, so that one wrong value costs only itself.
 * `page` then hands its lists to `blocks`, which reads each entry as a section, a repeater or a
 * content block; sections lead back to content blocks. Methods, events and named table entries are
 * resolved through what `EventReader` provides. A part that can't do without something is reported
 * through `leaveOut` and gives undefined, which the lists drop.
 */
import * as v from 'valibot';
import { isPlainObject } from '#base/same';
import { lookUp } from '#base/words';
import type {
  Block,
  CarouselOptions,
  ContentTraits,
  ContentWidget,
  Init,
  ItemGroup,
  LayoutLifecycle,
  PageDocument,
  Repeater,
  ResponseMap,
  Section,
  WidgetEntry,
} from '#core/domains/page';
import { EventReader } from './event-reader';
import { type Entries, entries, flag, list, listOf, maybe, number, readEach, text } from './fields';

/**
 * Only `preparedWidgets` is required, and its entries are judged later, one by one. `v.object`
 * passes on just the keys listed, so a new field of the bank has to be added here before the app
 * can see it.
 */
const page = v.object({
  preparedWidgets: v.array(v.unknown()),
  pinned: list,
  footer: list,
  viewmode: maybe(v.literal('drawer')),
  pageEvents: entries,
  sitecatalystOption: entries,
  tmxProfileEnabled: flag,
  layoutVersion: text,
  layoutMinorVersion: text,
  pageOptions: maybe(
    v.object({
      header: entries,
      hideBSHeader: flag,
      appTip: maybe(v.object({ method: text, relativeWidgetId: text })),
      showBackToTopAfter: number,
      backToTopBtnText: text,
      scrollIndicator: maybe(v.object({ triggerPercentage: v.number(), hiddenUi: flag })),
    }),
  ),
});

const placed = { id: text, sequence: number, cssClass: text };

/**
 * All fields have a fallback, so `v.parse` can't throw on a record. The same holds for groups,
 * traits and parts, but not for a value that is no record, which must be caught before.
 */
const section = v.object({
  ...placed,
  displayAs: maybe(v.literal('nestedCardView')),
  header: entries,
  items: list,
});

const itemGroup = v.object({
  id: text,
  layoutType: maybe(v.picklist(['card', 'acrd-card', 'scroller-x-view'])),
  cssClass: text,
  items: list,
});

/**
 * Here two fields are required, so this one is read with `safeParse`.
 */
const repeater = v.object({
  ...placed,
  layoutIdMap: v.record(v.string(), v.unknown()),
  option: v.record(v.string(), v.unknown()),
});

/** What the bank calls the views. */
const views = {
  SWIPER: 'horizontal-view',
  'SCROLLER-X': 'scroller-x-view',
  ACRDN: 'accordion',
  'ACRDN-GR': 'accordion',
  TAB: 'tabs',
};

const named = maybe(v.object({ ariaLabel: text }));

/** What of a block goes over as it stands. */
const contentTraits = v.object({
  ...placed,
  viewmode: maybe(
    v.pipe(
      v.string(),
      v.transform((name) => lookUp(views, name, name)),
      v.picklist(['horizontal-view', 'scroller-x-view', 'accordion', 'tabs']),
    ),
  ),
  displaySequence: listOf(v.string()),
  tellsFacts: flag,
  shimmerOnEmpty: flag,
  accordionGroupSpacedFlag: flag,
  accordionAria: named,
  accordionRelationships: listOf(v.string()),
  enableTabCache: flag,
  isEqualTabs: flag,
  bsContent: flag,
  disabled: flag,
} satisfies Partial<Record<keyof ContentTraits, v.GenericSchema>>);

/**
 * A lifecycle is either the name of a table entry or a record of fields, and inherited data either
 * a list or a record. Anything else counts as missing.
 */
const contentParts = v.object({
  'layout-structure': maybe(v.object({ widget: v.array(v.unknown()) })),
  'layout-event': entries,
  'layout-lifecycle': maybe(v.union([v.string(), v.record(v.string(), v.unknown())])),
  event: entries,
  inheritData: maybe(v.union([v.array(v.unknown()), v.record(v.string(), v.unknown())])),
  widgetOnFailure: entries,
  pullToShowWidgets: list,
  cwHostAria: entries,
});

const carousel = v.object({
  swiperVariation: text,
  paginationEnabled: flag,
  swiperAria: maybe(v.object({ ariaLabel: text, leftBtnAria: named, rightBtnAria: named })),
  autoplayInterval: maybe(v.union([v.number(), v.boolean()])),
  autoplayDelay: number,
});

/** Milliseconds for each slide of a carousel that plays, where the page does not say. */
const usualDelay = 5000;

/**
 * `lib-ref` is the one field a widget can't do without. "lumora-widget-basic-test-cell" becomes
 * "test-cell", and a name without the prefix stays as it is.
 */
const widget = v.object({
  /** The bank has the whole selector. */
  'lib-ref': v.pipe(
    v.string(),
    v.transform((name) => name.replace(/^lumora-(widget-basic|basic-widgets)-/, '')),
  ),
  id: text,
  role: text,
  cssClass: text,
  hidden: flag,
  'ui-field': entries,
  events: entries,
  shimmerStatus: text,
});

/** The bank seldom names a block's view. These fields, events and roles tell: no other has them. */
const signs = {
  accordionSectionHeader: 'accordion',
  accordionHeader: 'accordion',
  preview: 'accordion',
  accordionFooter: 'accordion',
  accordionRelationships: 'accordion',
  accordionGroupSpacedFlag: 'accordion',
  accordionAria: 'accordion',
  __accordionCollapsed: 'accordion',
  __accordionExpanded: 'accordion',
  tabSelect: 'tabs',
  enableTabCache: 'tabs',
  isEqualTabs: 'tabs',
  slideChange: 'horizontal-view',
  indexChange: 'horizontal-view',
  autoplayInterval: 'horizontal-view',
} as const;

const anything = v.optional(v.unknown());

/**
 * The guard and the two methods are kept raw here. That way a guard that was given but can't be
 * read can still be told from no guard.
 */
const lifecycle = v.object({
  init: entries,
  initResponseMap: entries,
  canActivate: anything,
  swiperIndexChange: anything,
  destroy: anything,
});

const metaBinding = v.object({
  kvPayloadProp: text,
  tooltipConfigProp: text,
  hiddenConfigProp: text,
  dropWidgetProp: text,
  celebratoryThemeProp: text,
  accordionGroupSeperation: text,
});

const response = maybe(v.object({ responseMapper: entries, metaBinding: maybe(metaBinding) }));

const init = v.object({
  type: text,
  into: text,
  actions: listOf(v.object({ action: v.string(), payload: anything })),
  'shimmer-parameter': text,
  data: maybe(v.object({ 'bind-scope': text, response })),
});

/** Events that the bank keeps apart from those of the widgets. */
const apart = {
  __widget: ['__accordionCollapsed', '__accordionExpanded', 'tabSelect'],
  _widget: ['tooltipOpenEvent', 'tooltipClosure', 'tooltipLinkClickEvent'],
};

/**
 * What can stand as the text of an attribute. Records, lists and null can't.
 */
const spoken = v.union([v.string(), v.number(), v.boolean()]);

const attributes = {
  role: 'role',
  tabindex: 'tabindex',
  ariaLabel: 'aria-label',
  ariaLevel: 'aria-level',
  ariaHidden: 'aria-hidden',
};

/** Makes the app's own form of a page that the bank serves. What can't be read is left out, and all else shows. */
export class PageReader extends EventReader {
  page(document: unknown): PageDocument | undefined {
    const { success, output } = v.safeParse(page, document);
    if (!success) return this.leaveOut('page');
    // What needs more work is taken out by name, and the rest goes over through spreads. In the
    // result the worked-out values must follow the spread, since `fields` still holds the raw
    // `sitecatalystOption`.
    const { preparedWidgets, pinned, footer, pageEvents, ...fields } = output;
    const { pageOptions: given = {}, ...traits } = fields;
    // The header is put together with its own fields last, so its own `headerIconColor` wins over
    // the `iconColor` that stands in for it.
    const { header, hideBSHeader, appTip, backToTopBtnText: backToTopText, ...options } = given;
    // A tip whose method can't be resolved is dropped whole, as it would have nothing to call.
    const method = appTip && this.method(appTip.method);
    return {
      ...traits,
      sitecatalystOption: this.tag(fields.sitecatalystOption),
      widgets: this.blocks(preparedWidgets),
      pinned: this.blocks(pinned),
      footer: this.blocks(footer),
      pageEvents: this.pageEvents(pageEvents),
      pageOptions: {
        ...options,
        backToTopText,
        header: this.header({ hideBSHeader, headerIconColor: header?.['iconColor'], ...header }),
        appTip: method && { ...appTip, method },
      },
    };
  }

  /**
   * Keeps the order of the page and closes the gaps that unreadable blocks leave.
   */
  private blocks(given: readonly unknown[] = []): readonly Block[] {
    return given.flatMap((one) => this.block(one) ?? []);
  }

  /**
   * Whatever has no known layout goes on to `contentWidget`, even a value that is no record,
   * because the check and the report for that are there.
   */
  private block(given: unknown): Block | undefined {
    const { layoutType } = isPlainObject(given) ? given : {};
    if (layoutType === 'section') return this.section(given);
    if (layoutType === 'repeater-layout') return this.repeater(given);
    return this.contentWidget(given);
  }

  /**
   * A section is kept even when nothing in it can be read. Its header is read as a content block
   * and may be dropped on its own.
   */
  private section(given: unknown): Section {
    const { header, items = [], ...fields } = v.parse(section, given);
    return {
      ...fields,
      layoutType: 'section',
      header: header && this.contentWidget(header),
      items: items.flatMap((one): ItemGroup | readonly [] => {
        // `v.parse` would throw on anything but a record, and one bad entry would then take the
        // whole page along.
        if (!isPlainObject(one)) return [];
        const group = v.parse(itemGroup, one);
        return { ...group, items: this.contentWidgets(group.items) };
      }),
    };
  }

  /** Its source stands in its options, or where other blocks have theirs. */
  private repeater(given: unknown): Repeater | undefined {
    const { success, output } = v.safeParse(repeater, given);
    const { 'layout-lifecycle': lifecycle, inheritData } = v.parse(contentParts, given);
    // The options are asked first. With `option: {}` there is no method to find, so `init` gives
    // undefined and the lifecycle's source is taken. If the schema failed, this is false and the
    // repeater is left out.
    const option =
      success && (this.init(output.option, inheritData) ?? this.lifecycle(lifecycle, inheritData)?.init);
    if (!option) return this.leaveOut('repeater');
    return { ...output, layoutType: 'repeater-layout', layoutIdMap: namesIn(output.layoutIdMap), option };
  }

  private contentWidgets(given: readonly unknown[] = []): readonly ContentWidget[] {
    return given.flatMap((one) => this.contentWidget(one) ?? []);
  }

  protected contentWidget(given: unknown): ContentWidget | undefined {
    if (!isPlainObject(given)) return this.leaveOut('block');
    const traits = v.parse(contentTraits, given);
    const parts = v.parse(contentParts, given);
    // Of a carousel.
    const { sitecatalystOption, ...turns } = parts.event ?? {};
    // These must be gathered before the widgets are read, as a widget may name one of them, and
    // before the view is chosen, as some of them tell it. On equal names the carousel's event
    // wins.
    const events = { ...this.withThoseApart(parts['layout-event']), ...turns };
    const members = parts['layout-structure']?.widget ?? [];
    // `index` counts the served list, not the kept one. If the first of two nameless widgets is
    // dropped, the second is still `widget1`.
    const widget = members.flatMap((one, index) => this.widget(one, index, events) ?? []);
    const lifecycle = this.lifecycle(parts['layout-lifecycle'], parts.inheritData);
    // A view that the block names itself wins over the signs.
    const viewmode = traits.viewmode ?? viewOf({ ...given, ...events }, widget);
    // Tabs have pages in place of widgets, and only their entries may tell that they are tabs.
    const isEmpty = widget.length === 0 && viewmode !== 'tabs' && !lifecycle?.init;
    // An undefined lifecycle means that a source or guard was asked for and not found. A block
    // without widgets is kept only if it has a source or is made of tabs.
    if (isEmpty || !lifecycle) return this.leaveOut(`Widget error: ${traits.id}`);
    return {
      ...traits,
      viewmode,
      // It must not flash up before the answer.
      disabled: lifecycle.canActivate ? true : traits.disabled,
      swiper: { ...carouselIn(given), sitecatalystOption: this.tag(sitecatalystOption) },
      cwHostAria: parts.cwHostAria && ariaIn(parts.cwHostAria),
      'layout-structure': { widget },
      'layout-event': this.events(events),
      'layout-lifecycle': lifecycle,
      widgetOnFailure: readEach(parts.widgetOnFailure, (one) => this.contentWidget(one)),
      pullToShowWidgets: parts.pullToShowWidgets && this.contentWidgets(parts.pullToShowWidgets),
    };
  }

  /** They stand there whole, or by one name for all in the table. */
  private withThoseApart(given: Entries = {}): Entries {
    // Only the events listed for a holder are lifted; others that stand under it are dropped. A
    // text is looked up in the events table and taken as found there, since the events are read
    // later with all the rest.
    const lifted = Object.entries(apart).flatMap(([holder, names]) => {
      const name = given[holder];
      const held = typeof name === 'string' ? this.resolve('events', name, (found) => found) : name;
      return isPlainObject(held) ? Object.entries(held).filter(([event]) => names.includes(event)) : [];
    });
    // The holders themselves go, or they would be read as events of those names. A lifted event
    // replaces one of the same name on the block.
    const { __widget, _widget, ...events } = given;
    return { ...events, ...Object.fromEntries(lifted) };
  }

  /** Its events may name those of the block. */
  private widget(given: unknown, index: number, ofBlock: Entries): WidgetEntry | undefined {
    const { success, output } = v.safeParse(widget, given);
    if (!success) return this.leaveOut('widget');
    // A name that the block doesn't have stays a text, so that it can still be found in the table
    // of events.
    const events = readEach(output.events, (one) =>
      typeof one === 'string' ? lookUp(ofBlock, one, one) : one,
    );
    return {
      ...output,
      id: output.id ?? `widget${index}`,
      'ui-field': output['ui-field'] && filled(output['ui-field']),
      events: this.events(events),
      isServed: true,
    };
  }

  /** Nothing when the block can't be filled, or nobody can say whether it shows. */
  private lifecycle(given: string | Entries = {}, inheritData?: object): LayoutLifecycle | undefined {
    // In a record any value may be the name, whatever its key: `{ source: 'line' }` leads to the
    // entry `line`. If several fit, the last counts. `Object.hasOwn` keeps a text such as
    // "toString" from passing for an entry.
    const name =
      typeof given === 'string'
        ? given
        : Object.values(given).findLast(
            (one): one is string => typeof one === 'string' && Object.hasOwn(this.tables.lifecycles, one),
          );
    // The entry found replaces the given record whole; the two are not merged.
    const found = name === undefined ? given : this.resolve('lifecycles', name, (one) => one);
    const fields = v.parse(lifecycle, isPlainObject(found) ? found : {});
    const { swiperIndexChange, destroy } = fields;
    const source = fields.init && this.init(fields.init, inheritData);
    const canActivate = this.method(fields.canActivate);
    // Returning the rest here would show an empty block, or one whose guard was never asked. The
    // caller leaves the block out on undefined.
    if ((fields.init && !source) || (fields.canActivate && !canActivate)) return undefined;

    // Read a second time, because `this.init` hands back only the source and not the maps beside
    // it.
    const { data } = v.parse(init, fields.init ?? {});
    // The order matters: where two maps fill the same input of a widget, the later one wins.
    const maps = [
      data?.response?.responseMapper,
      fields.initResponseMap,
      v.parse(init, swiperIndexChange ?? {}).data?.response?.responseMapper,
    ];
    return {
      init: source,
      responseMapper: mapsIn(...maps),
      isMapComplete: data?.response?.responseMapper !== undefined,
      metaBinding: data?.response?.metaBinding && namesIn(data.response.metaBinding),
      canActivate,
      swiperIndexChange: this.method(swiperIndexChange),
      destroy: this.method(destroy),
    };
  }

  private init(given: Entries, inheritData?: object): Init | undefined {
    const { type, into, actions, data, 'shimmer-parameter': awaited } = v.parse(init, given);
    // Data that came with the page becomes a fixed value at once. Without it the type alone goes
    // over.
    if (type === 'inherit') return inheritData ? { type: 'static', value: filledIn(inheritData) } : { type };
    if (type === 'fdm-redux')
      return {
        type,
        actions,
        'bind-scope': data?.['bind-scope'],
        'shimmer-parameter': awaited,
      };
    // Any other type, or none, counts as a service as long as a method can be read. `{ methodName:
    // 'Sample:lines' }` is enough.
    const method = this.method(given);
    return method && { type: 'fdm-service', 'service-name-method': method, into };
  }
}

/** Null stands for what is absent, however deep. Among numbers it is a gap. */
function withoutNull(given: unknown): unknown {
  // One number makes the list a series: `[3, null, 5]` stays as it is, since closing the gap would
  // shift the 5. `[null, { a: null }]` becomes `[{}]`.
  if (Array.isArray(given)) {
    const isSeries = given.some((one) => typeof one === 'number');
    return isSeries ? given : given.filter((one) => one !== null).map(withoutNull);
  }
  if (!isPlainObject(given)) return given;
  const there = Object.entries(given).filter(([, value]) => value !== null);
  return Object.fromEntries(there.map(([name, value]) => [name, withoutNull(value)]));
}

/** What a widget is given. There an empty text is nothing, either, also in place of a list. */
const filled = (given: Entries): Entries =>
  withoutNull(Object.fromEntries(Object.entries(given).filter(([, value]) => value !== ''))) as Entries;

/**
 * Cleans each record in the list but keeps the list's length, so `[null, { name: '' }]` becomes
 * `[null, {}]`.
 */
const filledIn = (given: object): object =>
  Array.isArray(given)
    ? given.map((one: unknown) => (isPlainObject(one) ? filled(one) : one))
    : filled(given as Entries);

/**
 * Only the names count, not their values, so `isEqualTabs: false` tells of tabs too. Fields and
 * events come before roles, and the first sign found decides.
 */
function viewOf(given: Entries, widgets: readonly WidgetEntry[]): ContentTraits['viewmode'] {
  const names = [...Object.keys(given), ...widgets.map(({ role }) => role)];
  return names.map((name) => lookUp(signs, name, undefined)).find(Boolean);
}

/** One field says that it plays, and another how fast. */
function carouselIn(given: Entries): CarouselOptions {
  const { autoplayInterval: plays, autoplayDelay, ...options } = v.parse(carousel, given);
  // True alone gives 5000. False, 0 and a missing value give undefined, and then a delay of 3000
  // changes nothing. With any other number the delay still goes first.
  const interval = plays === true ? usualDelay : plays || undefined;
  return { ...options, autoplayInterval: interval && (autoplayDelay ?? interval) };
}

/** A path or an id that is no text would break what follows it. */
const namesIn = (given: Entries) => readEach(given, (name) => (typeof name === 'string' ? name : undefined));

/**
 * Starts from the known attributes, so other fields never get through: `{ ariaLevel: 2, x: 1 }`
 * gives `{ 'aria-level': 2 }`. False is kept, as only undefined is dropped.
 */
const ariaIn = (given: Entries) =>
  readEach(
    Object.fromEntries(Object.entries(attributes).map(([field, attribute]) => [attribute, given[field]])),
    (value) => (v.is(spoken, value) ? value : undefined),
  );

/** The paths by widget and input. Those of an accordion's groups come in three parts, for header, items and footer. */
function mapsIn(...given: readonly (Entries | undefined)[]): ResponseMap {
  const maps: Record<string, Record<string, string>> = {};
  for (const [name, entry] of given.flatMap((one) => Object.entries(one ?? {}))) {
    if (!isPlainObject(entry)) continue;
    const paths = namesIn(entry);
    // An entry with at least one text is a widget's own map. One without is taken for a part that
    // holds widgets and is searched further: `{ items: { any: { title: 'name' } } }` gives `{ any:
    // { title: 'name' } }`.
    const found = Object.keys(paths).length > 0 ? { [name]: paths } : mapsIn(entry);
    // Merges input by input. If `cell` has `note` and `payload` and a later map has only `note`,
    // the later `note` counts and `payload` stays.
    for (const [id, more] of Object.entries(found)) maps[id] = { ...maps[id], ...more };
  }
  return maps;
}
