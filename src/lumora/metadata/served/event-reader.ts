/*
 * Reads loosely typed event records into the app's own `MetaEvent`s. `event` follows a name
 * through the tables or takes the record as it is, parses its fields, and lets `kindOf` choose by
 * screen event, target page or type. Calls read their outcomes through `events`, so reading goes
 * down recursively. What can't be made sense of mostly becomes undefined, often with a line in the
 * log; only too many lookups throw. `resolve` guards the recursion with state that all reads of
 * one reader share.
 */
import * as v from 'valibot';
import { isPlainObject } from '#base/same';
import type {
  EventTraits,
  Header,
  LinkLoader,
  LinkOptions,
  MetaEvent,
  Outcomes,
  ProviderFunction,
  SiteCatalystOption,
  SplashOption,
} from '#core/domains/meta-event';
import type { PageEventAlias, PageTraits } from '#core/domains/page';
import { type Entries, entries, flag, listOf, maybe, number, readEach, text } from './fields';
import { providersOf } from './provider-names';

/** What pages share, by the names under which they refer to it. */
interface Tables {
  readonly events: Entries;
  readonly lifecycles: Entries;
  /** Outcomes, for the `extendsConfig` of calls. */
  readonly dynamicConfigs: Entries;
}

const spoken = maybe(v.object({ ariaLabel: text }));

/**
 * `satisfies` asks for a schema for every field of `Header`, so a field added to that type without
 * one here is a build error.
 */
const headerFields = {
  headerText: text,
  'header-text-method': text,
  showBackArrow: flag,
  a11yHeader: maybe(v.object({ headerText: spoken, leftIcon: spoken })),
  hideBSHeader: flag,
  headerVariation: text,
  headerIconColor: text,
  'target-page-theme': text,
  headerWidget: entries,
  subTitleText: text,
  subTitleText2: text,
  longTitleText: text,
  bannerImage: text,
  imgBannerSrc: text,
  noofDots: number,
  dotProgress: number,
  progressSizeVariation: text,
  progressPercent: number,
  prgbarVariation: text,
} satisfies { readonly [Field in keyof Header]-?: v.GenericSchema };

/**
 * Unknown keys are dropped by `v.object`. `kindOf` relies on this when it hands over a whole event
 * record to have its header fields picked out.
 */
const header = v.object(headerFields);

/** One that makes no sense names nothing, and keeps its place before the others. */
const spec = v.fallback(v.union([v.string(), v.record(v.string(), v.unknown())]), '');
/**
 * Arguments go by position: of "a", 7, "c" the number is unreadable, yet "c" has to stay the
 * third.
 */
const specs = maybe(v.array(spec));

const linkOptions = maybe(
  v.object({
    link: text,
    /** In place of the link, where it leads to the desktop site. */
    path: text,
    params: entries,
    argConfig: maybe(v.object({ type: text, methodName: text, withArgs: flag, isKvEnabled: flag })),
    loader: maybe(v.object({ enabled: v.boolean(), timeout: number })),
  }),
);

const closing = v.object({ type: v.picklist(['CLOSEDRAWER', 'CLOSEALLDRAWER']) });

/**
 * Where both names are given, `service-name-method`, `service-arguments-mapper` and `options` win.
 * `methodname` in lower case is a field of its own, which native events read, and is not merged
 * into `method`.
 */
const event = v.pipe(
  v.object({
    type: text,
    'service-name-method': text,
    methodName: text,
    'service-arguments-mapper': specs,
    argMap: specs,
    isKvEnabled: flag,
    'dynamic-config': entries,
    extendsConfig: text,
    splashOption: entries,
    options: linkOptions,
    linkoutOption: linkOptions,
    accept: text,
    methodname: text,
    arguments: specs,
    'screen-event': maybe(v.object({ type: text, length: number, 'target-page': text })),
    'target-page': text,
    source: text,
    destination: text,
    sitecatalystOption: entries,
    expandBottomsheetOnEvent: flag,
    'additional-events': listOf(closing),
  }),
  // The bank has two names for each of these.
  v.transform(({ methodName, argMap, linkoutOption, ...fields }) => ({
    ...fields,
    method: fields['service-name-method'] ?? methodName,
    specs: fields['service-arguments-mapper'] ?? argMap,
    options: fields.options ?? linkoutOption,
  })),
);

type Given = v.InferOutput<typeof event>;

const splash = v.object({
  message: text,
  loader: flag,
  version: maybe(v.picklist(['v1', 'v2'])),
  splashAria: entries,
});

/** A few events that all name one another lead on in thousands of ways, and reading them would hold up the app. */
const mostResolved = 2000;

/** Reads what happens when the customer acts. An event that can lead nowhere is none. */
export abstract class EventReader {
  /**
   * Holds only the names being read at this moment, from the outermost inwards. Two outcomes side
   * by side may therefore name the same event; only an event inside itself is cut off.
   */
  private readonly lookedUp = new Set<string>();
  /**
   * Never goes down, so the limit counts all the lookups of a reader together, not the depth of
   * one event.
   */
  private resolved = 0;

  constructor(
    protected readonly tables: Tables,
    private readonly log: (what: string) => void,
  ) {}

  protected abstract contentWidget(given: unknown): object | undefined;

  /** It stands there whole, or by its name in the table. */
  protected event(given: unknown): MetaEvent | undefined {
    // What the table holds is read by the same method, so an entry may itself be just another
    // name.
    if (typeof given === 'string') return this.resolve('events', given, (found) => this.event(found));
    if (!isPlainObject(given)) return undefined;
    const fields = v.parse(event, given);
    // The raw record goes along because parsing has dropped the header fields, which stand
    // directly in the event.
    const kind = this.kindOf(fields, given);
    return kind && { ...this.traitsOf(fields), ...kind };
  }

  protected events(given?: Entries): Outcomes {
    return readEach(given, (one, name) => this.event(one) ?? this.leaveOut(`event "${name}"`));
  }

  protected pageEvents(given?: Entries): PageTraits['pageEvents'] {
    return readEach(given, (one) => (isAlias(one) ? one : this.event(one)));
  }

  /** By its name, or in a record that names it. The provider may bear the name of its class. */
  protected method(given: unknown): ProviderFunction | undefined {
    const name = isPlainObject(given) ? (given['service-name-method'] ?? given['methodName']) : given;
    if (typeof name !== 'string') return undefined;
    // The name has to be "provider:method". "SampleFdm:decide" and "Sample:decide" both give the
    // provider "Sample", since the lazy match leaves a closing "Fdm" out.
    const [, provider, method] = /^(\w+?)(?:Fdm)?:(\w+)$/.exec(name) ?? [];
    if (!provider || !method) return this.leaveOut(`method "${name}"`);
    return `${providersOf(provider)}:${method}`;
  }

  protected header(given: object): Header {
    const { 'header-text-method': method, headerWidget: widget, ...fields } = v.parse(header, given);
    const headerWidget = widget && this.contentWidget(widget);
    return { ...fields, headerWidget, 'header-text-method': this.method(method) };
  }

  protected tag(given: unknown): SiteCatalystOption | undefined {
    if (!isPlainObject(given)) return undefined;
    const eventType = given['eventType'] === 'PAGELOAD' ? 'PAGELOAD' : undefined;
    const { overwriteData, action } = given;
    // Data written out in the tag wins, and a method named beside it is then not read.
    if (isPlainObject(overwriteData)) return { eventType, overwriteData, action } as SiteCatalystOption;
    const methodName = this.method(given);
    return methodName && { eventType, methodName };
  }

  /**
   * Returns undefined so that callers can log and give up in one expression, as in `events`.
   */
  protected leaveOut(what: string): undefined {
    this.log(what);
  }

  /** A name that leads back to itself leads nowhere. */
  protected resolve<Thing>(
    table: keyof Tables,
    name: string,
    read: (found: unknown) => Thing,
  ): Thing | undefined {
    const id = `${table}/${name}`;
    // `hasOwn` keeps a name such as "constructor" from finding what each object inherits. An event
    // "a" with an outcome "a" gets here a second time while the first is still being read, and
    // that outcome is left out.
    if (!Object.hasOwn(this.tables[table], name) || this.lookedUp.has(id)) return this.leaveOut(id);
    this.resolved += 1;
    // Thrown, not logged: the 2001st lookup ends the reading altogether.
    if (this.resolved > mostResolved) throw new Error(`Too much hangs together: "${id}"`);
    this.lookedUp.add(id);
    const thing = read(this.tables[table][name]);
    this.lookedUp.delete(id);
    return thing;
  }

  /** What names a page leads there, whatever its type. */
  private kindOf(fields: Given, given: Entries): MetaEvent | undefined {
    // The order decides. "back" ignores any page, and a screen event speaks for itself even when
    // it turns out to make no sense. Then a page wins over the type, so "native" with a target
    // page opens that page. A record with neither type, page nor screen event is "stay", which
    // keeps its tracking tag and closings.
    const { type = 'stay', 'target-page': page, 'screen-event': screen } = fields;
    if (type === 'back') return { type };
    if (screen) return screenEvent(screen.type, screen.length, screen['target-page'] ?? page);
    if (page === undefined) return this.handled(type, fields);
    if (type === 'includeLayout')
      return { type, 'target-page': page, source: fields.source, destination: fields.destination };
    const way = type === 'replaceDrawerLayout' ? type : 'open';
    return { type: way, 'target-page': page, header: this.header(given) };
  }

  /**
   * Gets only events without a page. A link without an address, a native call without a method
   * name and an unknown type all give undefined, so the event is left out rather than kept half
   * read.
   */
  private handled(type: string, given: Given): MetaEvent | undefined {
    const { methodname, arguments: specs } = given;
    switch (type) {
      case 'stay':
      case 'enter':
      case 'leave':
      case 'answer':
        return { type };
      case 'linkoutR47':
      case 'linkoutKT':
      case 'linkoutNative':
      case 'linkoutKeslBAU':
      case 'deepDrop': {
        const options = this.link(given.options);
        return options && { type, options };
      }
      case 'native':
        return methodname === undefined ? undefined : { type, methodname, arguments: specs };
      case 'dynamic':
      case 'fileUpload':
      case 'deeplink':
        return this.call(type, given);
    }
    return undefined;
  }

  private call(type: 'dynamic' | 'fileUpload' | 'deeplink', given: Given): MetaEvent | undefined {
    const methodName = this.method(given.method);
    if (!methodName) return undefined;
    const { specs, accept = '', isKvEnabled } = given;
    // Returned before the outcomes are read: a deeplink has none, and names in them are neither
    // followed nor counted.
    if (type === 'deeplink') return { type, methodName, argMap: specs };
    const outcomes = this.outcomes(given);
    if (type === 'fileUpload') return { type, accept, methodName, argMap: specs, 'dynamic-config': outcomes };
    return {
      type,
      'service-name-method': methodName,
      'service-arguments-mapper': specs,
      isKvEnabled,
      splashOption: this.splash(given.splashOption),
      'dynamic-config': outcomes,
    };
  }

  /** Without the parameters that a provider was to give, it would lead to the wrong thing. */
  private link({ path, link = path, params, argConfig, loader }: Given['options'] = {}):
    (LinkOptions & { readonly loader?: LinkLoader }) | undefined {
    if (link === undefined) return undefined;
    // With any other kind of `argConfig` the fixed parameters are used. With this kind they are
    // dropped, and a method that can't be read takes the whole link with it.
    if (argConfig?.type !== 'fdm-service') return { link, params, loader };
    const methodName = this.method(argConfig.methodName);
    const { withArgs, isKvEnabled } = argConfig;
    return methodName && { link, argConfig: { methodName, withArgs, isKvEnabled }, loader };
  }

  /**
   * The bank has many names for a failure, and the app's functions two. Its no takes any of them, a fault only one that
   * says no more: else there is the common popup.
   */
  private outcomes({ extendsConfig, 'dynamic-config': own }: Given): Outcomes {
    const shared =
      extendsConfig !== undefined &&
      this.resolve('dynamicConfigs', extendsConfig, (found) =>
        this.events(isPlainObject(found) ? found : {}),
      );
    // The event's own outcomes replace shared ones of the same name.
    const outcomes = { ...(shared || {}), ...this.events(own) };
    const named = (names: RegExp) => Object.entries(outcomes).find(([key]) => names.test(key))?.[1];
    // "FAILED" begins with a failure word and serves as both `error` and `refused`. "onFailure"
    // has it further in and serves as `refused` only. The first match in the order of the keys is
    // taken.
    const error = named(/^error$/) ?? named(/^(err|fail)/i);
    const refused = error ?? named(/error|err$|fail/i);
    // The outcomes come last, so an `error` or `refused` that the page itself gives is not
    // overwritten, and the bank's own names stay available.
    return { ...(error && { error }), ...(refused && { refused }), ...outcomes };
  }

  private splash(given?: Entries): SplashOption | undefined {
    if (!given) return undefined;
    // Any other type, or none, needs a method to get its content from; without one there is no
    // splash.
    if (given['type'] === 'static') return { type: 'static', ...v.parse(splash, given) };
    const methodName = this.method(given);
    return methodName && { type: 'fdm-service', methodName };
  }

  private traitsOf({ sitecatalystOption, expandBottomsheetOnEvent, ...given }: Given): EventTraits {
    return {
      sitecatalystOption: this.tag(sitecatalystOption),
      expandBottomsheetOnEvent,
      'additional-events': given['additional-events'],
    };
  }
}

const isAlias = (given: unknown): given is PageEventAlias =>
  isPlainObject(given) && given['type'] === 'alias' && typeof given['alias'] === 'string';

/**
 * Closing takes a length and ignores the page. Opening needs a page, from the screen event or else
 * from the event around it, and gives undefined without one.
 */
function screenEvent(type = '', length?: number, page?: string): MetaEvent | undefined {
  if (type === 'ModalScreenClose' || type === 'ModalScreenCloseAll')
    return { type: 'modal', 'screen-event': { type, length } };
  if (type !== 'ModalScreenOpen' || page === undefined) return undefined;
  return { type: 'modal', 'screen-event': { type, 'target-page': page } };
}
