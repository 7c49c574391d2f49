import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import type { ObservableInput } from 'rxjs';
import type { ScreenOpening } from './meta-event';
import type { PageDocument } from './page';

/** Loads something when it is first needed. */
export type Lazy<T> = () => Promise<T>;

/**
 * All that one domain brings to the app. Its folder has one such record in `domain.ts`, where the app finds it:
 * nothing central changes when a feature is added. The record loads when one of its names is first asked for,
 * so the build has to know them: they are written out, in that file or in constants that it imports from its
 * folder, and the build refuses one that stands twice.
 */
export interface Domain {
  readonly name: string;
  /** Container screens, lazily loaded. One that others may open names its key, or several: `data: { link }`. */
  readonly routes?: Routes;
  /** Provider classes of design-system pages, by the name that page documents call them by. */
  readonly providers?: Readonly<Record<string, Lazy<Type<unknown>>>>;
  /** Page documents, by page id. */
  readonly pages?: Readonly<Record<string, Lazy<PageDocument>>>;
  /** Widget classes, by the name that page documents place them by. */
  readonly widgets?: Readonly<Record<string, Lazy<Type<unknown>>>>;
  /** Parts of the shared domain store, by name. */
  readonly store?: Readonly<Record<string, Lazy<StoreSlice>>>;
  /** The way from the base page to the target, by deep-link key. */
  readonly links?: Readonly<Record<string, readonly LinkStep[]>>;
}

/** The id of a page or sheet, or of a page that opens as a modal screen over the one before. */
export type LinkStep = string | ScreenOpening;

/** What a domain brings by name. */
export type Kind = Exclude<keyof Domain, 'name'>;

/** The names of one domain. Those of routes are their full paths, and the keys that they name count as links. */
export type Names = Readonly<Partial<Record<Kind, readonly string[]>>>;

/** What the app knows of a domain that is not loaded. */
export interface Listing {
  readonly names: Names;
  readonly load: Lazy<Domain>;
}

/**
 * One part of the shared domain store: only its own actions change it. `defineSlice` makes one, and
 * keeps the types of its state and payloads for those who dispatch.
 */
export interface StoreSlice {
  /** What the store holds as this part's `data` before any action. */
  readonly first: unknown;
  readonly reducers: Readonly<Record<string, Reducer>>;
  readonly effects?: Effects;
  /** Loads what the store holds as this part's `content`: its texts, as a rule. Runs where `inject` works. */
  readonly content?: () => ObservableInput<object>;
}

// Method types take functions with parameters of their own, and can be called all the same.
type Reducer = { call(state: unknown, payload: unknown): unknown }['call'];
type Effect = { call(payload: unknown): ObservableInput<Action | void> }['call'];

/**
 * What else happens on an action: a request, as a rule. Its answers are dispatched to the same slice. Effects
 * run where `inject` works, and a newer action of the same name takes the place of one that still runs.
 */
type Effects = Readonly<Record<string, Effect>>;

interface Action {
  readonly action: string;
  readonly payload?: unknown;
}

/** Checks a domain's record where it is written, and keeps its exact type. */
export const defineDomain = <const T extends Domain>(domain: T): T => domain;

/** Checks a slice where it is written: every reducer takes and returns the state that `first` has. */
export const defineSlice = <
  State,
  Reducers extends Readonly<Record<string, (state: State, payload: never) => NoInfer<State>>>,
  Further extends Effects = Record<never, never>,
  Content extends object = never,
>(slice: {
  readonly first: State;
  readonly reducers: Reducers & Readonly<Record<string, (state: State, payload: never) => unknown>>;
  readonly effects?: Further;
  readonly content?: () => ObservableInput<Content>;
}): {
  readonly first: State;
  readonly reducers: Reducers;
  readonly effects?: Further;
  readonly content?: () => ObservableInput<Content>;
} => slice;
