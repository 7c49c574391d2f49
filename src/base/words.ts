/**
 * The bank's words for a status, a kind or a result. It may have learnt one since the app was built, so whatever hangs on
 * such a word needs an "else": neutral words, no consequence, and nothing else that stops.
 */
declare const unheard: unique symbol;
/** A word that the app doesn't know. No table has it. */
export type Unheard = string & { readonly [unheard]: true };

/** Of a reply: one of these words, or one that the bank has learnt since. */
export type Heard<Known extends string> = Known | Unheard;

/** What the table has for the word, or `otherwise`: for words that it doesn't know, and where none has come. */
export const lookUp = <Table extends object, Word extends string, Otherwise>(
  table: Table,
  word: Word | null | undefined,
  otherwise: Otherwise,
): Table[Extract<keyof Table, Word>] | Otherwise =>
  word && Object.hasOwn(table, word) ? table[word as unknown as Extract<keyof Table, Word>] : otherwise;

/** The one of these words that the bank has written, in whatever letters. Nothing for any other. */
export const wordAmong = <Word extends string>(words: readonly Word[], told = ''): Word | undefined =>
  words.find((one) => one.toLowerCase() === told.toLowerCase());
