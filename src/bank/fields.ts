/**
 * The words in which the bank's services are written down. A record of fields stands for itself, and a list for each
 * of its entries: `{ orders: [{ orderId: text, price: amount }] }`. A name with a "*" at its end stands for all that
 * begin so.
 *
 * What the app sends has to be there, unless it is `maybe`. What it gets may be missing.
 */
import type { Decimal, UnreadAmount } from '#base/money';
import type { Told } from '#base/told';
import type { Heard } from '#base/words';

declare const types: unique symbol;

/** One value. What it is to the app that sends it, to the app that gets it and to the bank stands in its type alone. */
export class Field<Sent = unknown, Received = Sent, Given = Sent> {
  declare readonly [types]: { readonly sent: Sent; readonly received: Received; readonly given: Given };
}

export const text = new Field<string, Told<string>, string>();
/** Some replies write it as a text: `numberIn` reads it. */
export const number = new Field<number, Told<number | string>, number>();
export const flag = new Field<boolean, Told<boolean>, boolean>();

/** A number, or a text that may have grouping commas. `readDecimal` reads it, and whatever shows money takes it. */
export const amount = new Field<Decimal | number, UnreadAmount, string | number>();

/** A code or a flag that some replies write as a text, others as what it is. `String` or `isSet` reads it. */
export const loose = new Field<
  string | number | boolean,
  Told<string | number | boolean>,
  string | number | boolean
>();

/** A place that some services want to see, and never filled. */
export const nothing = new Field<null>();

/** What no row goes into: somebody else's record, or one without a form of its own. */
export const anything = new Field();

/** One of a few words. The app may get one that it doesn't know: `lookUp` says what that means. */
export const word = <const Word extends string>(..._: readonly Word[]) => new Field<Word, Heard<Word>>();

export class Marked<Mark, Shape> {
  declare readonly [types]: Mark;
  constructor(readonly shape: Shape) {}
}

/** Of a request: it goes along in some cases only. */
export const maybe = <const Shape>(shape: Shape) => new Marked<'maybe', Shape>(shape);

/** One of these, or a list of them: some replies are laid out in two ways. */
export const oneOrMore = <const Shape>(shape: Shape) => new Marked<'oneOrMore', Shape>(shape);

/**
 * What an entry of a list goes by. Nobody can use one that comes without it, so the app gets at such a list by `listed` and
 * its like only.
 */
export const id = new Marked<'id', typeof text>(text);
/** An `id` that some replies write as a number. */
export const looseId = new Marked<'id', typeof loose>(loose);

/** The record as the app sends it, as the app gets it, and as the bank gives it. */
export type Sent<Shape> = ValueOf<Shape, 'sent'>;
export type Received<Shape> = ValueOf<Shape, 'received'>;
export type Given<Shape> = ValueOf<Shape, 'given'>;

type Way = 'sent' | 'received' | 'given';

type ValueOf<Shape, To extends Way> =
  Shape extends Marked<infer Mark, infer Inner>
    ? ValueOf<Inner, To> | (Mark extends 'oneOrMore' ? readonly ValueOf<Inner, To>[] : never)
    : Shape extends { readonly [types]: infer Types extends Record<Way, unknown> }
      ? Types[To]
      : Shape extends readonly (infer Entry)[]
        ? ListOf<Entry, To>
        : RecordOf<Shape, To>;

type ListOf<Entry, To extends Way> = [To, Marked<'id', typeof text>] extends ['received', Entry[keyof Entry]]
  ? ArrayLike<ValueOf<Entry, To>>
  : readonly ValueOf<Entry, To>[];

type RecordOf<Shape, To extends Way> = Flat<
  { readonly [Name in NamesOf<Shape, To, 'there'> as Full<Name>]: ValueOf<Shape[Name], To> } & {
    readonly [Name in NamesOf<Shape, To, 'missing'> as Full<Name>]?: ValueOf<Shape[Name], To>;
  }
>;

type NamesOf<Shape, To extends Way, Sure> = {
  [Name in keyof Shape]: Sure extends SureOf<Shape[Name], To> ? Name : never;
}[keyof Shape];

type SureOf<Shape, To extends Way> = To extends 'sent'
  ? Shape extends Marked<'maybe', unknown>
    ? 'missing'
    : 'there'
  : 'missing';

type Full<Name> = Name extends `${infer Start}*` ? `${Start}${string}` : Name;

/** For whoever reads a compiler's message. */
type Flat<Record> = Record extends infer Same ? { [Name in keyof Same]: Same[Name] } : never;
