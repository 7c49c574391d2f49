/** The parameters of a query string; of two with the same name the later one counts. */
export interface Query {
  has(key: string): boolean;
  get(key: string): string | undefined;
  toJSON(): Record<string, string>;
}

/** Only values are decoded, and a "+" stays a "+". */
export function parseParams(query: string): Query {
  const parameters = new Map<string, string>();
  for (const part of query.replace(/^\?/, '').split('&')) {
    const [key = ''] = part.split('=', 1);
    if (part !== '' && key !== '__proto__') parameters.set(key, decode(part.slice(key.length + 1)));
  }
  return {
    has: (key) => parameters.has(key),
    get: (key) => parameters.get(key),
    toJSON: () => Object.fromEntries(parameters),
  };
}

function decode(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}
