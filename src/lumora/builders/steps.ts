/** What a tap does. Wherever a step can stand, any other can: on a widget's event, on an outcome, on the page. */
import type { LinkParameters } from '#core/app/lumora-pages';
import type { BridgeService } from '#core/bridge/bridge-service';
import type {
  ArgumentSpec,
  LinkLoader,
  LinkOptions,
  MetaEvent,
  Splash,
  SplashOption,
} from '#core/domains/meta-event';
import type { Pages } from '#core/domains/names';
import type { Unheard } from '#base/words';
import type { Upload } from '../providers/calls';
import { type AnyStep, eventOf, eventsOf, type NeedsOf, type NeedsOfCall, type Step, step } from './needs';
import type { Method } from './provider';
import { type TagOf, tagOption } from './tags';

export type { Step } from './needs';

export type PageId = keyof Pages;

/** The customer stays where he is. */
export const stay = step({ type: 'stay' });

/** In a page's `entry`: the page shows. */
export const enter = step({ type: 'enter' });

export const back = step({ type: 'back' });

/** Ends the road, and leads back to where it was begun: a page, a screen, or one of the phone's. */
export const leave = step({ type: 'leave' });

/** Opens a page or a sheet, whichever it is. Its entry gets the `args` of the outcome that has led here. */
export const open = (page: PageId): Step => step({ type: 'open', 'target-page': page });

/** A sheet in place of the one that shows, or a page in place of the page: no way leads back to that. */
export const replace = (page: PageId): Step => step({ type: 'replaceDrawerLayout', 'target-page': page });

/** Closes so many sheets from the top, and then goes on. */
export function close<Needs = unknown>(
  count: number | 'all' = 1,
  then: Step<Needs> = stay,
): NoInfer<Step<Needs>> {
  const closings: MetaEvent['additional-events'] =
    count === 'all'
      ? [{ type: 'CLOSEALLDRAWER' }]
      : Array.from({ length: count }, () => ({ type: 'CLOSEDRAWER' }));
  const event = eventOf(then);
  return step({ ...event, 'additional-events': [...closings, ...(event['additional-events'] ?? [])] });
}

/** Opens a page as a modal screen: the one below stays as it is. Pages that it opens take its place. */
export const modal = (page: PageId): Step =>
  step({ type: 'modal', 'screen-event': { type: 'ModalScreenOpen', 'target-page': page } });

/** Of a page that `interdictPage` has opened: it goes, and the `args` of the outcome before are its answer. */
export const answer = step({ type: 'answer' });

/** Draws a page below the widget that was tapped. */
export const include = (page: PageId): Step => step({ type: 'includeLayout', 'target-page': page });

/** Sends a tag, and then goes on. A provider's method that makes it gets the event's payload. */
export const tagged = <Payload = unknown, Needs = unknown>(
  tag: TagOf<Payload>,
  then: Step<Needs> = stay,
): NoInfer<Step<Needs & NeedsPayload<Payload>>> =>
  step({
    ...eventOf(then),
    sitecatalystOption: tagOption(tag),
  });

type NeedsPayload<Payload> = unknown extends Payload ? unknown : { readonly payload: Payload };

/** A key, alone or with the parameters for the page that it opens; nothing leads nowhere. */
type Outcome = string | { readonly key: string; readonly args?: LinkParameters } | null | undefined;

type KeyOf<Result> = Result extends string
  ? Result
  : Result extends { readonly key: infer Key extends string }
    ? Key
    : never;

/** A step for each key and for no other, but "error": without that, a failure shows the common popup. */
type Covering<Result, Given, Shared = unknown> =
  string extends KeyOf<Result>
    ? 'The method has to name its outcomes in its type'
    : Unheard extends KeyOf<Result>
      ? 'The bank may learn other words, which have to lead somewhere, too: see `lookUp`'
      : Record<Exclude<KeyOf<Result>, keyof Shared>, AnyStep> &
          Record<Exclude<keyof Given, KeyOf<Result> | 'error'>, never>;

type Steps = Readonly<Record<string, AnyStep>>;

interface CallOptions {
  /** The view model's `kvPayload` follows the event. */
  readonly kv?: boolean;
  /** Covers the page while the method works. */
  readonly splash?: Splash | Method<(event: never) => Splash>;
}

/** Calls a method, and goes on by the key that it answers. Until then the page takes no other tap that leads on. */
export const call = <
  Given extends unknown[],
  Result extends Outcome,
  Next extends Steps,
  Shared extends Readonly<Record<string, Step>> = Record<never, never>,
>(
  method: Method<(...given: Given) => Result>,
  outcomes: Next & NoInfer<Covering<Result, Next, Shared>>,
  options: CallOptions & {
    /** Outcomes that many calls share, under this one's own. The method need not answer all of them. */
    readonly extendsConfig?: Shared;
  } = {},
): NoInfer<Step<NeedsOfCall<Given> & NeedsOf<Next[keyof Next]>>> =>
  dynamic(method, { ...options.extendsConfig, ...(outcomes as Steps) }, options);

/** Calls a method that answers nothing, such as one that notes a choice, and `then` goes on. */
export const tell = <Given extends unknown[], Result, Then = unknown, Failed = unknown>(
  method: Method<(...given: Given) => Result> &
    NoInfer<[Result] extends [void] ? unknown : 'Its outcomes need `call`'>,
  {
    then,
    error,
    ...options
  }: CallOptions & { readonly then?: Step<Then>; readonly error?: Step<Failed> } = {},
): NoInfer<Step<NeedsOfCall<Given> & Then & Failed>> =>
  dynamic(method, { ...(then && { '': then }), ...(error && { error }) }, options);

/** The entry of a page in the middle of a road: who comes without the road's data is led to its start. */
export const onlyIf = (guard: Method<() => boolean>, otherwise: Step): Step =>
  dynamic(guard, { true: enter, false: otherwise }, {});

const dynamic = (
  method: Method<(...given: never) => unknown>,
  outcomes: Steps,
  { kv, splash }: CallOptions,
): Step =>
  step({
    type: 'dynamic',
    'service-name-method': method,
    isKvEnabled: kv,
    splashOption: splash && splashOption(splash),
    'dynamic-config': eventsOf(outcomes),
  });

const splashOption = (splash: Splash | Method<(...given: never) => Splash>): SplashOption =>
  typeof splash === 'string' ? { type: 'fdm-service', methodName: splash } : { type: 'static', ...splash };

/** Lets the customer pick files of these types for the method, and goes on as `call` does. */
export const upload = <Result extends Outcome, Next extends Steps>(
  accept: string,
  method: Method<(upload: Upload) => Result>,
  outcomes: Next & NoInfer<Covering<Result, Next>>,
): NoInfer<Step<NeedsOf<Next[keyof Next]>>> =>
  step({
    type: 'fileUpload',
    accept,
    methodName: method,
    'dynamic-config': eventsOf(outcomes),
  });

type Found = object | null | undefined;

/** A link's parameters: as they stand, or from a method that gets the event's payload and the `kvPayload`. */
type LinkWith<Payload> = LinkParameters | Method<(payload: Payload, kvPayload: never) => Found>;

function linkOptions(link: string, params?: LinkWith<never>): LinkOptions {
  return typeof params === 'string'
    ? { link, argConfig: { methodName: params, isKvEnabled: true } }
    : { link, params };
}

const linkOut =
  (type: 'linkoutR47' | 'linkoutNative' | 'linkoutKeslBAU' | 'deepDrop') =>
  <Payload = unknown>(link: string, params?: LinkWith<Payload>): NoInfer<Step<NeedsPayload<Payload>>> =>
    step({
      type,
      options: linkOptions(link, params),
    });

/** To the container screen whose route has this link key. */
export const toScreen = linkOut('linkoutR47');
/** To the phone's screen of this id. */
export const toNative = linkOut('linkoutNative');
/** To one that takes a bare text in place of parameters. */
export const toNativeWith = (link: string, text: string): Step =>
  step({ type: 'linkoutNative', options: { link, text } });
/** To this path of the desktop site. */
export const toDesktop = linkOut('linkoutKeslBAU');
/** Along a link of the design system: all sheets close, and its chain of pages opens. */
export const toLink = linkOut('deepDrop');

/** To the legacy page of this key. */
export const toLegacy = <Payload = unknown>(
  link: string,
  params?: LinkWith<Payload>,
  loader?: LinkLoader,
): NoInfer<Step<NeedsPayload<Payload>>> =>
  step({
    type: 'linkoutKT',
    options: { ...linkOptions(link, params), loader },
  });

/** An operation of the phone, with values of the widget. */
export const native = (operation: keyof BridgeService, args?: readonly ArgumentSpec[]): Step =>
  step({
    type: 'native',
    methodname: operation,
    arguments: args,
  });
