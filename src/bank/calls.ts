/** The rows as types: for the app, which calls the bank, and for the stand-in, which answers for it. */
import type { Given, Received, Sent } from './fields';
import type { stepUp } from './records/step-up';
import type { forms, services } from './services';

type Services = typeof services;
export type ServiceName = keyof Services;

/** Those that are only read, by GET. */
export type ReadName = {
  [Name in ServiceName]: Services[Name] extends { readonly method: 'GET' } ? Name : never;
}[ServiceName];

/** Those that answer without the services' envelope. */
export type DocumentName = {
  [Name in ServiceName]: Services[Name] extends { readonly document: unknown } ? Name : never;
}[ServiceName];

/** The address of a page that the bank serves, with a query or without. */
export type PageAddress<Name extends ServiceName = ServiceName> = Name extends `${string}.action`
  ? Name | `${Name}?${string}`
  : never;

type Part<Row, Place extends PropertyKey> = Row extends { readonly [_ in Place]: infer Shape }
  ? Shape
  : unknown;

/** What the app sends along. What a row doesn't have is nobody's to send. */
export type Request<Name extends ServiceName> = Places<Services[Name], 'query' | 'headers' | 'body'> &
  (Services[Name] extends { readonly uri: infer Names }
    ? { readonly uri: { readonly [Place in keyof Names]: string | number } }
    : unknown);

/** The record that a service takes. */
export type BodyOf<Name extends ServiceName> = Sent<Part<Services[Name], 'body'>>;
export type QueryOf<Name extends ServiceName> = Sent<Part<Services[Name], 'query'>>;

/**
 * The compiler lets a record that comes as a variable have further fields, unless these are ruled out. The names of
 * what a page's form holds are known only as it runs.
 */
export type Only<Allowed, Given> = {
  readonly [Field in keyof Given]?: Field extends keyof Allowed
    ? unknown
    : string extends Field
      ? unknown
      : never;
};

type Places<Row, Place extends string> = {
  readonly [Needed in keyof Row & Place as object extends Sent<Row[Needed]> ? never : Needed]: Sent<
    Row[Needed]
  >;
} & {
  readonly [Free in keyof Row & Place as object extends Sent<Row[Free]> ? Free : never]?: Sent<Row[Free]>;
};

/** What comes with the yes, or the whole document, as the app gets it. */
export type Reply<Name extends ServiceName> =
  Data<Name> extends readonly unknown[] ? Received<Data<Name>> | undefined : Received<Data<Name>>;

type Data<Name extends ServiceName> = Part<Services[Name], 'reply'> & Part<Services[Name], 'document'>;

/** An entry of a list that a reply has or is: `EntryOf<Reply<'moneyLock/getHoldingAccounts'>['holdDetails']>`. */
export type EntryOf<List> = NonNullable<List> extends ArrayLike<infer Entry> ? Entry : never;

/** What comes with the yes, as the bank gives it. */
export type Answer<Name extends ServiceName> = Given<Data<Name>>;

/** A request's body as the bank hears it: anybody can have sent anything. */
export type UncheckedBody<Name extends ServiceName> = {
  readonly [Field in keyof BodyOf<Name>]?: unknown;
};

type Forms = typeof forms;
export type FormName = keyof Forms;
export type EventOf<Name extends FormName> = keyof Forms[Name] & string;

/** The events with which a flow can begin. */
export type FirstEvent<Name extends FormName> = {
  [Event in EventOf<Name>]: Event extends ''
    ? Event
    : Forms[Name][Event] extends { readonly begins: true }
      ? Event
      : never;
}[EventOf<Name>];

export type PageOf<Name> = Name extends `${infer Page}/${string}` ? Page : never;
/** The pages of the flows. */
export type FormPage = PageOf<FormName>;

/** Those at which a flow can begin. */
export type FirstPage = {
  [Name in FormName]: [FirstEvent<Name>] extends [never] ? never : PageOf<Name>;
}[FormName];

/** What the app sends with a step, beside the flow's key and the event. */
export type StepFields<Name extends FormName, Event extends EventOf<Name>> = object &
  Sent<Part<Forms[Name][Event], 'fields'>>;

/** What a step brings, beside the fields of every reply. */
export type StepReply<Name extends FormName, Event extends EventOf<Name>> = Received<
  Part<Forms[Name][Event], 'reply'>
>;

/** What a step brings, as the bank gives it. */
export type StepAnswer<Name extends FormName, Event extends EventOf<Name>> = Given<
  Part<Forms[Name][Event], 'reply'>
>;

/** What any step of the legacy pages brings that wants a proof of the customer first. */
export type StepUpReply = Received<typeof stepUp>;
