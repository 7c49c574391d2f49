/** Answers its value and, called with another, keeps that one. */
interface Held<Value> {
  (): Value;
  (value: Value): void;
}

function hold<Value>(value: Value): Held<Value> {
  return ((...given: [] | [Value]) => {
    if (given.length === 0) return value;
    [value] = given;
    return undefined;
  }) as Held<Value>;
}

/** What the session timer works with; pages read it, too. Times are in milliseconds. */
export const sessionState = {
  /** How long a customer may be idle. */
  getSessionTimeoutValue: hold<number | null>(null),
  /** Whether the timer runs. */
  getSessionEnabled: hold<boolean>(false),
  getSessionTimer: hold<ReturnType<typeof setInterval> | null>(null),
  /** When the customer last did something. */
  getSessionOldTime: hold<number | null>(null),
  /** How often in a row he only said that he is still there. */
  getSessionExtendCount: hold(0),
  getPrevExtendTime: hold<number | null>(null),
};
