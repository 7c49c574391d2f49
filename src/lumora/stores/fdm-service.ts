import { EnvironmentInjector, inject, Injectable, runInInjectionContext } from '@angular/core';
import {
  defer,
  EMPTY,
  filter,
  from,
  last,
  map,
  type Observable,
  type ObservedValueOf,
  of,
  queueScheduler,
  shareReplay,
  startWith,
  Subject,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { isPlainObject } from '#base/same';
import { perSession, session } from '#base/session';
import { LoggerService } from '#core/analytics/loggers';
import { LumoraPages } from '#core/app/lumora-pages';
import type { StoreSlice } from '#core/domains/domain';
import type { Slices } from '#core/domains/names';
import { DomainRegistry, UnknownName } from '#core/domains/registry';
import { during } from '#core/session/during';
import { Lasts } from '#core/session/lasts';

export type SliceName = keyof Slices;
export type StateOf<Name extends SliceName> = Slices[Name]['first'];

type ContentOf<Name extends SliceName> = ObservedValueOf<ReturnType<NonNullable<Slices[Name]['content']>>>;

/** A slice is there from the time when its domain's first provider, or its first action, is; its content with the provider. */
type SharedState = {
  readonly [Name in SliceName]?: { readonly data: StateOf<Name>; readonly content?: ContentOf<Name> };
};

type Reducers<Name extends SliceName> = Slices[Name]['reducers'];
type Effects<Name extends SliceName> = NonNullable<Slices[Name]['effects']>;
export type ActionOf<Name extends SliceName> = (keyof Reducers<Name> | keyof Effects<Name>) & string;

/** What an action's reducer takes beside the state; without a reducer, what its effect takes. */
export type PayloadOf<Name extends SliceName, Action> = Action extends keyof Reducers<Name>
  ? Reducers<Name>[Action] extends (state: never, ...payload: infer Payload) => unknown
    ? Payload
    : never
  : Effects<Name>[Action & keyof Effects<Name>] extends (...payload: infer Payload) => unknown
    ? Payload
    : never;

type AnyState = Readonly<Record<string, { readonly data: unknown; readonly content?: object }>>;

/** The domain store: one state, a slice of it for each domain, changed only by that slice's actions. */
@Injectable({ providedIn: 'root' })
export class FdmService {
  private readonly registry = inject(DomainRegistry);
  private readonly injector = inject(EnvironmentInjector);
  private readonly logger = inject(LoggerService).prettyLogger('FdmService');
  @Lasts('page') private readonly slices = new Map<string, StoreSlice>();

  private readonly store = perSession(() => ({
    state: Object.fromEntries<AnyState[string]>(
      [...this.slices].map(([name, { first }]) => [name, { data: first }]),
    ),
    states: new Subject<AnyState>(),
    /** Slice and action of each effect that starts. */
    starts: new Subject<string>(),
  }));

  constructor() {
    inject(LumoraPages).refreshes.subscribe(({ refreshKey }) => {
      if (['FORCEDCUSTOMERPROFILEREFRESH', 'EPPSuccessDataRefresh'].includes(refreshKey))
        this.dispatch('profile', 'forceCustomerProfileRefreshAction');
      if (refreshKey === 'CUSTOMERPROFILEREFRESH') this.dispatch('profile', 'customerProfileRenewedAction');
    });
  }

  /** The whole state: at once, and after every change in the order of the changes. */
  sharedStore(): Observable<SharedState> {
    return defer(() => {
      const { state, states } = this.store();
      return states.pipe(startWith(state), during(session.scope));
    });
  }

  /** The reducer has run when this returns, unless the slice has to be loaded first. Then the effect starts. */
  dispatch<Name extends SliceName, Action extends ActionOf<Name>>(
    name: Name,
    action: Action,
    ...[payload]: PayloadOf<Name, Action>
  ): void {
    this.post(name, action, payload);
  }

  /** Dispatches, and answers the slice's state once the effect is through. Fails when the effect does. */
  ask<Name extends SliceName, Action extends ActionOf<Name>>(
    name: Name,
    action: Action,
    ...[payload]: PayloadOf<Name, Action>
  ): Observable<StateOf<Name>> {
    return this.run(name, action, payload) as Observable<StateOf<Name>>;
  }

  /** `ask` by names that come from data. Ends without an answer when a newer action of its name takes its place. */
  run(name: string, action: string, payload: unknown): Observable<unknown> {
    return this.load(name).pipe(
      switchMap((slice) => {
        this.reduce(name, slice, action, payload);
        return this.startEffect(name, slice, action, payload);
      }),
      during(session.scope),
    );
  }

  /** Answers once the slice is there with its content; at once, when it has been so in this session. */
  prepare(name: string): Observable<unknown> {
    return this.load(name).pipe(
      switchMap(({ content: fetch }) => {
        if (!fetch || this.store().state[name]?.content) return of(true);
        return from(runInInjectionContext(this.injector, fetch)).pipe(
          take(1),
          during(session.scope),
          tap((content) => this.publish(name, { content })),
        );
      }),
    );
  }

  private load(name: string): Observable<StoreSlice> {
    return defer(() => {
      const known = this.slices.get(name);
      return known ? of(known) : this.registry.slice(name).then((slice) => this.adopt(name, slice));
    });
  }

  private post(name: string, action: string, payload: unknown): void {
    this.run(name, action, payload).subscribe({
      error: (error: unknown) => this.logger.error('dispatch()', name, action, String(error)),
    });
  }

  private adopt(name: string, slice: StoreSlice | undefined): StoreSlice {
    if (!slice) throw new UnknownName(`The store has no slice "${name}"`);
    if (!this.slices.has(name)) this.publish(name, { data: slice.first });
    this.slices.set(name, slice);
    return slice;
  }

  private reduce(name: string, { reducers }: StoreSlice, action: string, payload: unknown): void {
    const reducer = reducers[action];
    if (reducer) this.publish(name, { data: reducer(this.store().state[name]?.data, payload) });
  }

  private startEffect(
    name: string,
    slice: StoreSlice,
    action: string,
    payload: unknown,
  ): Observable<unknown> {
    const { starts } = this.store();
    const own = `${name}:${action}`;
    const effect = slice.effects?.[action];
    starts.next(own);
    const answers = effect ? from(runInInjectionContext(this.injector, () => effect(payload))) : EMPTY;
    return answers.pipe(
      tap((answer) => answer && this.post(name, answer.action, answer.payload)),
      last(null, undefined),
      map(() => this.store().state[name]?.data),
      takeUntil(starts.pipe(filter((started) => started === own))),
      during(session.scope),
      // The store gets its answer even when the one who asked has gone.
      shareReplay(1),
    );
  }

  private publish(name: string, change: Partial<AnyState[string]>): void {
    const store = this.store();
    if (import.meta.env.DEV) freeze(change.data);
    const state = (store.state = {
      ...store.state,
      [name]: { data: undefined, ...store.state[name], ...change },
    });
    // A listener may dispatch: the others hear of that state only after this one.
    queueScheduler.schedule(() => store.states.next(state));
  }
}

/** A reducer that changes its state in place would go unnoticed by the pages; in tests it fails. */
function freeze(value: unknown): void {
  if (Object.isFrozen(value) || !(Array.isArray(value) || isPlainObject(value))) return;
  Object.values(Object.freeze(value)).forEach(freeze);
}
