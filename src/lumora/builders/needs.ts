/**
 * How the compiler holds a provider's parameters against the widget that calls it. A step knows what it needs of
 * its cause, a widget's event knows what it offers, and the step fits wherever the offer meets the need.
 */
import type { MetaEvent, Outcomes } from '#core/domains/meta-event';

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
export interface Offer<Event> {
  readonly event: Event;
  readonly payload: Event extends { readonly payload: infer Payload } ? Payload : undefined;
}

/** What all of these steps need. */
export type NeedsOf<Steps> = [Steps] extends [{ readonly [needs]: (offer: infer All) => void }]
  ? All
  : unknown;

/** What a method needs that gets the event. */
export type NeedsOfCall<Given extends unknown[]> = Given extends [] ? unknown : { readonly event: Given[0] };
