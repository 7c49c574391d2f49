/** What a row can say of a service. What the service does stands in a comment above the row, or above each of its steps. */

/** Fields by name; written with the words of `fields.ts`. */
type Shape = { readonly [name: string]: unknown };

/** A service that is called by "group/operation", and answers in the services' envelope. */
export interface ServiceRow {
  /** Of what is only read, and has no body. All else is posted. */
  readonly method?: 'GET';
  /** What follows the operation's name in the address, in this order. */
  readonly uri?: readonly string[];
  readonly query?: Shape;
  readonly headers?: Shape;
  readonly body?: Shape;
  /** The data that come with the bank's yes; a list stands for itself. */
  readonly reply?: Shape | readonly [unknown];
  /** In place of `reply`: the whole answer of a service without the usual envelope. */
  readonly document?: Shape | readonly [unknown];
  /** The codes by which it says no, for reasons that the app tells apart. */
  readonly refuses?: readonly string[];
}

export type ServiceRows = Readonly<Record<`${string}/${string}`, ServiceRow>>;

/** A step of a form flow. */
export interface StepRow {
  /** A flow can begin with this event. All others need the key of one that is under way. */
  readonly begins?: true;
  readonly fields?: Shape;
  /** What the reply has beside the fields of every `FormReply`. */
  readonly reply?: Shape;
  /** The codes by which the bank says no, for reasons that the app tells apart. */
  readonly refuses?: readonly string[];
}

/**
 * By "page/screen", the steps that a flow's page takes under that `screenName`, each under its event. The first step
 * of a flow has none, "", or one that `begins`.
 */
export type FormRows = Readonly<Record<`${string}/${string}`, Readonly<Record<string, StepRow>>>>;
