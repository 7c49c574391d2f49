import type { Init } from '#core/domains/page';
import type { ViewRequest } from '../providers/calls';
import type { ActionOf, PayloadOf, SliceName, StateOf } from '../stores/fdm-service';
import { isMethod, type Method, type Words } from './provider';

declare const gives: unique symbol;

type Giving<View> = Init & { readonly [gives]: View };

/** What fills a block with a `View`: a provider's method, `fromStore` or `inherited`. */
export type Source<View> = Method<(request: ViewRequest) => View> | Giving<View>;

export const initOf = (source: Source<unknown>): Init =>
  typeof source === 'string' ? { type: 'fdm-service', 'service-name-method': source } : source;

/** What the page around this page hands down, such as the entry of a repeater. Of a list in it, the `field`. */
export const inherited = <View>(field?: string): Giving<View> => ({ type: 'inherit', field }) as Giving<View>;

/** The same, or what another source gives where nothing is handed down. */
export const inheritedOr = <View>(otherwise?: Source<View>): Giving<View> =>
  ({ type: 'inherit', otherwise: otherwise && initOf(otherwise) }) as Giving<View>;

/** What never changes, such as the tabs of most pages. */
export const fixed = <const View extends object>(value: View): Giving<View> =>
  ({ type: 'static', value }) as Init as Giving<View>;

/** What a method answers, as one input of the widget: a text, a guard's yes or no, a list that is not to make rows. */
export const into = <const Input extends string, Value>(
  input: Input,
  method: Method<(request: ViewRequest) => Value>,
): Giving<Record<Input, NonNullable<Value>>> =>
  ({ type: 'fdm-service', 'service-name-method': method, into: input }) as Init as Giving<
    Record<Input, NonNullable<Value>>
  >;

/** Words as one input, whoever says them. */
export const saying = <const Input extends string>(
  input: Input,
  words: Words,
): Giving<Record<Input, string>> =>
  isMethod(words) ? into(input, words) : fixed({ [input]: words } as Record<Input, string>);

type Dispatch<Name extends SliceName> = {
  [Action in ActionOf<Name>]: readonly [Action, ...PayloadOf<Name, Action>];
}[ActionOf<Name>];

/** One field of a slice of the domain store, live. The placeholder shows while it is missing. */
export function fromStore<Name extends SliceName, Field extends keyof StateOf<Name> & string>(
  slice: Name,
  field: Field,
  options: {
    /** Each an action with its payload, dispatched when the block starts. */
    readonly dispatch?: readonly NoInfer<Dispatch<Name>>[];
    /** The placeholder also shows until the value has something at this path. */
    readonly until?: string;
  } = {},
): Giving<StateOf<Name>[Field]> {
  const dispatched: readonly (readonly unknown[])[] = options.dispatch ?? [];
  const init: Init = {
    type: 'fdm-redux',
    actions: dispatched.map(([action, payload]) => ({ action: `${slice}:${String(action)}`, payload })),
    'bind-scope': `${slice}.data.${field}`,
    'shimmer-parameter': options.until,
  };
  return init as Giving<StateOf<Name>[Field]>;
}
