import { memberAt } from '#base/member-at';
import type { ArgumentSpec } from '#core/domains/meta-event';
import type { ForwardedResult } from '../providers/calls';

/** What has set an event off. It goes along to every event that follows from it. */
export interface Cause {
  /** A widget's event; for the page's own events, their record. */
  readonly event: object & { readonly payload?: unknown };
  readonly widget?: object;
  readonly kvPayload?: object;
  readonly forwardedResult?: ForwardedResult;
  /** Draws a page below the widget's row. */
  readonly include?: (pageId: string) => void;
}

/** The values that an event's arguments name. What is missing reads as `missing`. */
export function mapArguments(specs: readonly ArgumentSpec[] = [], cause: Cause, missing?: string): unknown[] {
  const valueAt = (path: string) => read(path, cause) ?? missing;
  return specs.map((spec) =>
    typeof spec === 'string'
      ? valueAt(spec)
      : Object.fromEntries(Object.keys(spec).map((path) => [path, valueAt(path)])),
  );
}

function read(path: string, { event, widget = {} }: Cause): unknown {
  const [name = ''] = path.split('.');
  // Not `memberAt` alone: some of a widget's values are getters.
  const value: unknown = name === 'payload' ? event.payload : Reflect.get(widget, name);
  return memberAt({ [name]: value }, path);
}
