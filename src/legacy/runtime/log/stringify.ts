interface Stringified {
  readonly message?: string;
  readonly data?: object | null;
  /** What is logged. */
  readonly text: string;
}

/** Any value as a text for the log. */
export function stringifyLogObject(value: unknown): Stringified {
  const logged = stringifyLogObjectFunction(value);
  if (typeof logged === 'object' && !isBoxed(logged)) {
    const text = toJson(logged);
    if (text !== undefined) return { data: logged, text };
  }
  const isKnown = /string|number|boolean|undefined/.test(typeof logged) || isBoxed(logged);
  const message = isKnown ? String(logged) : 'unknown';
  return { message, text: message };
}

/** Errors have nothing that JSON would show. */
const stringifyLogObjectFunction = (value: unknown): unknown =>
  value instanceof Error ? (value.stack ?? String(value)) : value;

const isBoxed = (value: unknown): boolean =>
  [RegExp, String, Number, Boolean].some((kind) => value instanceof kind);

/** Nothing for an object that contains itself. */
function toJson(value: object | null): string | undefined {
  try {
    return JSON.stringify(value);
  } catch {
    return undefined;
  }
}
