import { Location } from '@angular/common';
import { inject } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivateFn,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  Router,
} from '@angular/router';
import { filter, NEVER, type Observable, take } from 'rxjs';
import { type Scope, scoped } from '#base/scope';
import { session } from '#base/session';
import { isAwaited, succeeded } from './awaited';
import { during } from './during';

/** Those on which the customer is. */
const walked = new Set<Road<object>>();

/** Something has been sent on his road. No way back leads past its outcome, which he would never learn. */
export const awaitsOutcome = (): boolean => [...walked].some(({ scope }) => isAwaited(scope));

/** The bank has done what he has confirmed on his road. */
export const hasSucceeded = (): boolean => [...walked].some(({ scope }) => succeeded.has(scope));

/**
 * One payment, one application: what its screens share. It begins empty, and ends when the customer arrives at a
 * screen that is none of its steps, or with the session.
 *
 *     export const transfer = new Road((): { payee?: Payee } => ({}), 'pay/payee');
 *     { path: 'pay/payee', canActivate: [signedOn, transfer.step()], ... }
 *     { path: 'pay/review', canActivate: [signedOn, transfer.step(({ payee }) => payee)], ... }
 */
export class Road<State extends object> {
  private current?: Scope;
  private readonly read: () => State;
  private readonly guards = new Set<unknown>();

  /**
   * @param start address of the first step, where the road has screens.
   * @param asides how the addresses of other features begin from which customers come back to the road.
   */
  constructor(
    empty: (scope: Scope) => State,
    private readonly start = '',
    private readonly asides: readonly string[] = [],
  ) {
    this.read = scoped(() => this.scope, empty);
  }

  /** For whatever listens, ticks or waits on the road: `during(road.scope)`. */
  get scope(): Scope {
    if (!this.current || this.current.hasEnded) this.current = session.scope.child();
    return this.current;
  }

  get state(): State {
    return this.read();
  }

  /** After the bank's no: what the customer has may have changed elsewhere. Where no answer comes, all stays as it is. */
  lookAgain<Told>(question: Observable<Told>, take: (now: Told) => void): void {
    question.pipe(during(this.scope)).subscribe({ next: take, error: () => {} });
  }

  /** Whoever reads next finds the road empty. For "another payment", and for roads that have no routes. */
  end(): void {
    this.current?.end();
  }

  /** The guard that makes a route a step. Opened without what it needs, by address or reload, it leads to the start. */
  step(needs: (state: State) => unknown = () => true): CanActivateFn {
    const guard = () => {
      const router = inject(Router);
      this.watch(router);
      if (isAwaited(this.scope)) return stay(router, inject(Location));
      return Boolean(needs(this.state)) || router.parseUrl(this.start);
    };
    this.guards.add(guard);
    return guard;
  }

  /** Who comes from outside finds nothing of an earlier walk. */
  private watch(router: Router): void {
    if (walked.has(this)) return;
    walked.add(this);
    this.end();
    const isOutside = () =>
      !this.owns(router.routerState.snapshot.root) &&
      !this.asides.some((aside) => router.url.startsWith(aside));
    const leave = () => {
      walked.delete(this);
      this.end();
    };
    router.events.pipe(filter(hasSettled), filter(isOutside), take(1)).subscribe({ complete: leave });
  }

  private owns({ routeConfig, children }: ActivatedRouteSnapshot): boolean {
    return (
      routeConfig?.canActivate?.some((guard) => this.guards.has(guard)) ||
      children.some((child) => this.owns(child))
    );
  }
}

/** The browser's own button has led back already: the way forward again takes the place of this one. */
function stay(router: Router, location: Location) {
  if (router.currentNavigation()?.trigger !== 'popstate') return false;
  location.forward();
  return NEVER;
}

/** The router has come to rest. After a navigation that was cancelled for another, it has not. */
const hasSettled = (event: unknown): boolean =>
  event instanceof NavigationEnd ||
  event instanceof NavigationError ||
  (event instanceof NavigationCancel && event.code === NavigationCancellationCode.GuardRejected);
