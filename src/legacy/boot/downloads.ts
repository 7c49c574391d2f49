import type { Downloaded } from '../record/slot';

type Plain = Record<string, unknown>;

const timeLimit = 40_000;

export const getUrl = (kind: 'KTSRC' | 'R47', path: string): string =>
  (kind === 'KTSRC' ? '/QVRWEB/Src/' : '/r47/') + path;

/** The locale becomes part of an address and of a cookie: anything that isn't plainly a name counts as "en". */
export const plainLocale = (locale = ''): string => (/^[\w-]+$/.test(locale) ? locale : 'en');

export const textsUrl = (locale: string): string =>
  getUrl('R47', `contents/retail/kt/globalData_Content_${locale.toLowerCase()}.json`);

/** The market's rules and the locale's texts, side by side; the first failure of either ends the attempt. */
export const fetchRuleAndContentJSON = (from: {
  readonly environmentURL: string;
  readonly contentURL: string;
}): Promise<[rules: Plain, content: Plain]> =>
  Promise.all([download(from.environmentURL), download(from.contentURL)]);

/** Servers often answer a missing file with a page and status 200: only a JSON record counts. */
async function download(url: string): Promise<Plain> {
  const reply = await fetch(url, { signal: AbortSignal.timeout(timeLimit) });
  const document: unknown = reply.ok && (await reply.json().catch(() => undefined));
  if (!isPlain(document)) throw new Error(`${url} is not there (status ${reply.status})`);
  return document;
}

const isPlain = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Merges the source into the target, record by record; any other value, lists included, is replaced whole. */
export function mergeRecursive(target: Plain, source: Downloaded): Plain {
  for (const [key, value] of Object.entries(source)) {
    if (key === '__proto__') continue;
    const present = target[key];
    target[key] = isPlain(present) && isPlain(value) ? mergeRecursive(present, value) : value;
  }
  return target;
}
