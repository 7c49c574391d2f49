/** What the engine gives a provider's methods, and what it understands of their answers. */
import type { Observable } from 'rxjs';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { MetaEvent } from '#core/domains/meta-event';

/** What a method that fills a block gets. */
export interface ViewRequest {
  readonly $metadata$: LayoutMetadata;
}

export interface LayoutMetadata {
  readonly layoutVersion?: string;
  readonly layoutMinorVersion?: string;
  /** The entry for which a repeater draws this page. */
  readonly groupLayoutId?: string;
}

/** What a method gets of a widget's event. */
export interface Tap<Payload> {
  readonly payload: Payload;
}

/** What it gets when the customer ticks a box, or clears it. */
export type BoxTap = Tap<{ readonly checked: boolean }>;

/** What the method of a page's entry gets: the link's parameters, or the `args` of the outcome that led here. */
export interface Entry {
  readonly params: LinkParameters;
}

/** What the entry method of several pages gets: it has to know which of them opens. */
export interface PageEntry extends Entry {
  readonly pageId: string;
}

/** What the method of an upload gets. */
export interface Upload {
  readonly files: readonly File[];
  readonly serviceArgs: readonly unknown[];
  /** The change of the file input, and the tap that opened it. */
  readonly event: Event;
  readonly parentEvent: unknown;
}

/** What the method of a link's parameters gets when it asks for all that is known. */
export interface LinkRequest {
  readonly schema: MetaEvent;
  readonly args: { readonly forwardedResult?: ForwardedResult; readonly eventPayload: unknown };
}

/** The outcome that has led to an event. */
export interface ForwardedResult {
  readonly key: string;
  readonly params?: LinkParameters;
}

/** What a result comes to, however many streams and promises stand around it. */
export type Settled<Result> = Result extends Observable<infer Value> | Promise<infer Value>
  ? Settled<Value>
  : Result;
