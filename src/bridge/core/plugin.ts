import { settings } from '#base/settings';
import { callPage } from './page';
import { type Read, reading } from './read';

/** A function of the bridge. `phone` says for the types alone what the phone is asked and what it answers. */
export interface Operation<Given extends unknown[], Phone = unknown> {
  (...given: Given): void;
  readonly phone?: Phone;
}

type PhoneSide<Row> = Row extends { readonly phone?: infer Phone } ? (phone: Phone) => void : never;

/**
 * The answers that a table's rows wait for, by "Plugin.action". Operations that are more than a row may wait
 * for others, of which the types know nothing.
 */
export type Answers<Table> = Readonly<Record<string, unknown>> &
  (PhoneSide<Table[keyof Table]> extends (phone: infer All) => void ? All : never);

/** Null: nobody wants to hear of that outcome. */
export type Callback<Value> = ((value: Value) => void) | null;
export type ResultCallback<Result> = (error: unknown, result?: Result | null) => void;

/**
 * Makes the rows of a family's table: the action, the arguments that the caller's data become (null: the phone
 * is not asked), and the way in which the answer comes back.
 *
 *     const rsa = plugin('RSAPlugin');
 *     decryptAESData: rsa('decryptAESData', (text: string) => [text]).r47<Decrypted>(),
 */
export const plugin =
  <Service extends string>(service: Service) =>
  <Action extends string, Data extends unknown[] = [], Sent extends unknown[] | [] = []>(
    action: Action,
    send: (...data: Data) => Sent | null = () => [] as Sent,
  ) => {
    type Phone<Answer> = Readonly<
      Record<`${Service}.${Action}`, (...sent: Sent) => Answer | Promise<Answer>>
    >;

    /** The phone answers in a later task. Throws at once where there is no phone. */
    const ask = (data: unknown[], success: Callback<never> = null, error: Callback<unknown> = null) => {
      const sent = send(...(data as Data));
      if (sent) callPage(settings.shellExec, success, error, service, action, sent);
    };

    return {
      /** Nothing comes back. */
      tell(): Operation<Data> {
        return (...data) => ask(data);
      },

      /** Fixed receivers of the legacy pages take the answer; mostly made by `to`. */
      legacy<Answer>(
        success: (answer: Answer) => void,
        error?: (error: unknown) => void,
      ): Operation<Data, Phone<Answer>> {
        return (...data) => ask(data, success, error);
      },

      /** The caller's success and error callbacks follow the data. */
      r47<Answer = unknown, Result = Answer>(
        this: Placed<Data>,
        read: Read<Answer, Result> = unchanged,
      ): Operation<[...Data, success?: Callback<Result>, error?: Callback<unknown>], Phone<Answer>> {
        return (...given) => {
          const [success, error] = given.slice(send.length) as [Callback<Result>?, Callback<unknown>?];
          ask(given, success && reading(read, success, error), error);
        };
      },

      /** The caller's success and error callbacks come before the data. */
      r47First<Answer = unknown, Result = Answer>(
        read: Read<Answer, Result> = unchanged,
      ): Operation<[success?: Callback<Result>, error?: Callback<unknown>, ...Data], Phone<Answer>> {
        return (success, error, ...data) => ask(data, success && reading(read, success, error), error);
      },

      /** One callback of (error, result) follows the data. */
      member<Answer = unknown, Result = Answer>(
        this: Placed<Data>,
        read: Read<Answer, Result> = unchanged,
        variant?: 'one-argument error' | 'success only',
      ): Operation<[...Data, callback?: ResultCallback<Result>], Phone<Answer>> {
        return (...given) => {
          const callback = given[send.length] as ResultCallback<Result> | undefined;
          const succeed = (result: Result) => callback?.(null, result);
          const fail = (error: unknown) =>
            variant === 'one-argument error' ? callback?.(error) : callback?.(error, null);
          ask(given, reading(read, succeed, fail), variant === 'success only' ? null : fail);
        };
      },

      /** One callback follows the data and takes the answer and the error alike. */
      plain<Value = unknown>(
        this: Placed<Data>,
      ): Operation<[...Data, callback: Callback<Value>], Phone<Value>> {
        return (...given) => {
          const callback = given[send.length] as Callback<unknown>;
          ask(given, callback, callback);
        };
      },
    };
  };

/**
 * Callbacks behind the data are found by their place, which a default in the parameter list of `send` would
 * move: such a default belongs into the body.
 */
type Placed<Data extends unknown[]> =
  Data extends Required<Data> ? unknown : 'Each parameter of send must be required';

const unchanged = <Answer, Result>(answer: Answer) => answer as unknown as Result;
