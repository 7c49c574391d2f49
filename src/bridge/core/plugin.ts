import { settings } from '#base/settings';
import { callPage } from './page';
import { asGiven, type Read, reading } from './read';

/** A function of the bridge. `asks` is never there: it tells the types what the phone must answer. */
export interface Operation<Given extends unknown[], Asked = unknown> {
  (...given: Given): void;
  readonly asks?: Asked;
}

interface Question<Name = string, Sent = unknown[], Answer = unknown> {
  readonly name: Name;
  readonly sent: Sent;
  readonly answer: Answer;
}

type QuestionOf<Row> = Row extends { readonly asks?: infer Asked extends Question } ? Asked : never;

/**
 * The answers that a table's rows wait for, by "Plugin.action". Operations that are more than a row may wait
 * for others, of which the types know nothing.
 */
export type Answers<Table> = Readonly<Record<string, unknown>> & {
  readonly [Asked in QuestionOf<Table[keyof Table]> as Asked['name']]: (
    ...sent: Asked['sent']
  ) => Asked['answer'] | Promise<Asked['answer']>;
};

/** Null: nobody wants to hear of that outcome. */
export type Callback<Value> = ((value: Value) => void) | null;
export type ResultCallback<Result> = (error: unknown, result?: Result | null) => void;

/**
 * Makes the rows of a family's table: the action, the arguments that the caller's data become, and the way in
 * which the answer comes back. With null for arguments the phone is not asked, and the error callback hears
 * "error" at once. A default is written with `??`: values from JSON say "absent" by null. A row that gathers its
 * data in one list says how many there are.
 *
 *     const rsa = plugin('RSAPlugin');
 *     decryptAESData: rsa('decryptAESData', (text: string) => [text]).r47<Decrypted>(),
 */
export const plugin =
  <Service extends string>(service: Service) =>
  <Action extends string, Data extends unknown[] = [], Sent extends unknown[] | [] = []>(
    action: Action,
    send: (...data: Data) => Sent | null = () => [] as Sent,
    dataLength: Data['length'] = send.length,
  ) => {
    type Asked<Answer> = Question<`${Service}.${Action}`, Sent, Answer>;

    /** The phone answers in a later task. Throws at once where there is no phone. */
    function ask(data: unknown[], success: Callback<never> = null, error: Callback<never> = null): void {
      const sent = send(...(data as Data));
      if (sent) callPage(settings.shellExec, success, error, service, action, sent);
      else error?.('error' as never);
    }

    return {
      /** Nothing comes back. */
      tell(): Operation<Data, Asked<unknown>> {
        return (...data) => ask(data);
      },

      /** Fixed receivers of the legacy pages take the answer; mostly made by `to`. */
      legacy<Answer>(
        success: (answer: Answer) => void,
        error?: (error: never) => void,
      ): Operation<Data, Asked<Answer>> {
        return (...data) => ask(data, success, error);
      },

      /** The caller's success and error callbacks follow the data. */
      r47<Answer = unknown, Result = Answer>(
        read: Read<Answer, Result> = asGiven,
      ): Operation<[...Data, success: (result: Result) => void, error?: Callback<unknown>], Asked<Answer>> {
        return (...given) => {
          const [data, success, error] = split<[Callback<Result>?, Callback<unknown>?]>(
            given,
            startOfPair(given, dataLength),
          );
          ask(data, success && reading(read, success, error), error);
        };
      },

      /** The caller's success and error callbacks come before the data. */
      r47First<Answer = unknown, Result = Answer>(
        read: Read<Answer, Result> = asGiven,
      ): Operation<[success?: Callback<Result>, error?: Callback<unknown>, ...Data], Asked<Answer>> {
        return (success, error, ...data) => ask(data, success && reading(read, success, error), error);
      },

      /** One callback of (error, result) follows the data. */
      member<Answer = unknown, Result = Answer>(
        read: Read<Answer, Result> = asGiven,
        variant?: 'one-argument error' | 'success only',
      ): Operation<[...Data, callback?: ResultCallback<Result>], Asked<Answer>> {
        return (...given) => {
          const [data, callback] = split<[ResultCallback<Result>?]>(given);
          const succeed = (result: Result) => callback?.(null, result);
          const fail = (error: unknown) =>
            variant === 'one-argument error' ? callback?.(error) : callback?.(error, null);
          ask(data, reading(read, succeed, fail), variant === 'success only' ? null : fail);
        };
      },

      /** One callback follows the data and takes the answer and the error alike. */
      plain<Value = unknown>(): Operation<[...Data, callback: (value: Value) => void], Asked<Value>> {
        return (...given) => {
          const [data, callback] = split<[(value: Value) => void]>(given);
          ask(data, callback, callback);
        };
      },
    };
  };

/** For rows whose one argument is the caller's record, unchanged. */
export const record = <Data = object>(data: Data): [Data] => [data];

const isCallback = (value: unknown) => typeof value === 'function';

/** Callbacks are found behind the data because the data never holds functions. */
function split<Callbacks extends unknown[]>(
  given: unknown[],
  first = given.findIndex(isCallback),
): [data: unknown[], ...Callbacks] {
  const end = first < 0 ? given.length : first;
  return [given.slice(0, end), ...(given.slice(end) as Callbacks)];
}

/** A null behind all the data that the row takes is the success callback: a function after it is the error's. */
function startOfPair(given: unknown[], dataLength: number): number {
  const first = given.findIndex(isCallback);
  const isErrorAlone = first > dataLength && given[first - 1] == null && !isCallback(given[first + 1]);
  return isErrorAlone ? first - 1 : first;
}
