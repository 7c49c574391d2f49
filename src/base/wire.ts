/** What the pages and the bank's servers agree on beyond the replies themselves. */

/** Every request that can change something carries the page's token under this header. */
export const antiForgeryHeader = 'X-CSRF-TOKEN';

/** Field that holds all other fields of a form when the page has encrypted it. */
export const encryptedFormField = 'formData';

/** The bank's page server puts a fresh value in place of each of these when it serves an entry page. */
export const pagePlaceholders = {
  /** Allows the page's own script blocks. */
  nonce: '{{nonce}}',
  /** Anti-forgery token of the visitor's session: 8 upper-case letters and digits. */
  csrfToken: '{{csrfToken}}',
} as const;

/**
 * By this status the bank turns a request away: a no, whatever else the answer says. A fault of its own leaves open what
 * it has done.
 */
export const isTurnedAway = (status: number): boolean => status >= 400 && status < 500;

/** The token's page global; both entry pages set it before anything is requested. */
export const antiForgeryToken = (): string => window.WJQ_CSRF_TOKEN ?? '';

/**
 * The bank's null is missing, like what it doesn't send, and no list has gaps. Only data that are null as a whole say
 * something: that there are none. The last page of a list may bring an empty index where others bring that of the next.
 */
function told(name: string, value: unknown): unknown {
  if (Array.isArray(value)) return (value as readonly unknown[]).flat(0);
  if (name === 'nextStartIndex' && value === '') return undefined;
  return name === 'rsData' ? value : (value ?? undefined);
}

/** What one of the market's documents says, such as its rules. */
export const documentIn = (text: string): unknown => JSON.parse(text, told);

/**
 * What a service answers, or the step of a flow. The same id or code is a number to one of them and a text to the next:
 * here each is a text. Amounts and counts have their readers, which take either. A record's version goes back as it has
 * come.
 */
export const replyIn = (text: string): unknown =>
  JSON.parse(text, (name, value: unknown) =>
    typeof value === 'number' && name !== 'version' ? String(value) : told(name, value),
  );
