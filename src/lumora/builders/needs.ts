/**
 * How the compiler holds a provider's parameters against the widget that calls it. A step knows what it needs of
 * its cause, a widget's event knows what it offers, and the step fits wherever the offer meets the need.
 */
import type { ArgumentSpec, MetaEvent, Outcomes } from '#core/domains/meta-event';

declare const needs: unique symbol;

/** An event of a page, with what it needs. A plain `Step` needs nothing and fits anywhere. */
export interface Step<in Needs = unknown> {
  readonly [needs]: (offer: Needs) => void;
}

/** The two are the same thing: only the compiler sees a difference. */
export const step = (event: MetaEvent): Step => event as never;
export const eventOf = (given: AnyStep): MetaEvent => given as never;
export const eventsOf = (steps?: object): Outcomes => ({ ...steps });

/** Needs anything: every step is one. */
export type AnyStep = Step<never>;

/** What an event has for the steps that it runs. `never` stands for a value of which nothing is known. */
export interface Offer<Event, Widget = unknown> {
  readonly event: Event;
  readonly payload: Event extends { readonly payload: infer Payload } ? Payload : undefined;
  readonly widget: Widget;
}

/** What all of these steps need. */
export type NeedsOf<Steps> = [Steps] extends [{ readonly [needs]: (offer: infer All) => void }]
  ? All
  : unknown;

/** What a method needs that gets these arguments, and then the event. */
export type NeedsOfCall<Specs, Given extends unknown[]> = Given extends []
  ? unknown
  : Specs extends readonly [infer Spec extends ArgumentSpec, ...infer Further]
    ? NeedsOfArgument<Spec, Given[0]> &
        NeedsOfCall<Further, Given extends [unknown?, ...infer Rest] ? Rest : []>
    : { readonly event: Given[0] };

type NeedsOfArgument<Spec, Value> = Spec extends 'payload' | `payload.${string}`
  ? At<Spec, Value>
  : { readonly widget: Spec extends string ? At<Spec, Value> : Value };

type At<Path extends string, Value> = Path extends `${infer Name}.${infer Rest}`
  ? { readonly [Key in Name]: At<Rest, Value> }
  : { readonly [Key in Path]: Value };
