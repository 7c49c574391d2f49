import type { Scope } from '#base/scope';

/** By what the customer has sent and the bank has yet to answer, its road or screen. */
export const awaited = new Map<object, Scope>();

/** The roads and screens on which the bank has done what the customer wanted. */
export const succeeded = new WeakSet<Scope>();

/** Whether something has been sent on this road, and the customer has yet to hear what comes of it. */
export const isAwaited = (road: Scope): boolean => [...awaited.values()].includes(road);
