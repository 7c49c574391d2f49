import {
  createEnvironmentInjector,
  EnvironmentInjector,
  inject,
  Injectable,
  runInInjectionContext,
} from '@angular/core';
import { defer, forkJoin, from, isObservable, map, type Observable, of, shareReplay, switchMap } from 'rxjs';
import { perSession, session } from '#base/session';
import type { ProviderFunction } from '#core/domains/meta-event';
import { DomainRegistry, UnknownName } from '#core/domains/registry';
import { during } from '#core/session/during';
import { FdmService } from '../stores/fdm-service';
import { LumoraProviderBase } from './provider-base';

/** Calls providers by name. Each is made when it is first needed, and goes with the session. */
@Injectable({ providedIn: 'root' })
export class FdmApiService {
  private readonly registry = inject(DomainRegistry);
  private readonly fdmService = inject(FdmService);
  private readonly root = inject(EnvironmentInjector);

  private readonly ofSession = perSession((scope) => {
    // What a provider ties to its `DestroyRef` ends at the sign-off.
    const injector = createEnvironmentInjector([], this.root);
    scope.onEnd(() => injector.destroy());
    return { injector, providers: new Map<string, Observable<object>>() };
  });

  /**
   * Calls the method for each subscriber, at once if its provider is there. A plain result, also nothing, is the
   * one value; of a promise or stream come the values, and of a stream in a stream the latest one's. The name may
   * hold several providers, as in "Flash|CardLock:lock": the first that has the method is asked.
   */
  getData(name: ProviderFunction, given: readonly unknown[] = []): Observable<unknown> {
    const [providers = '', method = ''] = name.split(':');
    const [provider = '', ...others] = providers.split('|');
    return this.load(provider).pipe(
      switchMap((instance) => {
        // What all providers or all objects have is not for pages to call.
        const member: unknown =
          method in LumoraProviderBase.prototype ? undefined : Reflect.get(instance, method);
        if (typeof member === 'function') return settle(member.apply(instance, given));
        if (others.length > 0) return this.getData(`${others.join('|')}:${method}`, given);
        throw new UnknownName(`There is no provider function "${name}"`);
      }),
      during(session.scope),
    );
  }

  /**
   * The provider, once it has its texts and its domain's slices of the store. After a failure it is tried again. One
   * that nobody brings has no functions: the page that names it shows, but for what needs them.
   */
  load(name: string): Observable<object> {
    const { injector, providers } = this.ofSession();
    const provider = providers.get(name) ?? this.make(name, injector).pipe(shareReplay(1));
    providers.set(name, provider);
    return provider;
  }

  private make(name: string, injector: EnvironmentInjector): Observable<object> {
    return defer(() =>
      Promise.all([this.registry.provider(name), this.registry.owner('providers', name)]),
    ).pipe(
      during(session.scope),
      switchMap(([Provider = Object, domain]) => {
        const slices = Object.keys(domain?.store ?? {}).map((slice) => this.fdmService.prepare(slice));
        return forkJoin([of(true), ...slices]).pipe(map(() => Provider));
      }),
      map((Provider) => runInInjectionContext(injector, () => new Provider() as object)),
      switchMap((made) =>
        made instanceof LumoraProviderBase ? made.prepare().pipe(map(() => made)) : of(made),
      ),
    );
  }
}

const settle = (result: unknown): Observable<unknown> =>
  isObservable(result) || isPromise(result) ? from(result).pipe(switchMap(settle)) : of(result);

/** Also one of the platform's own: the class by that name is the zone's, and an `async` method that isn't compiled to it answers with the other. */
const isPromise = (result: unknown): result is PromiseLike<unknown> =>
  typeof (result as Partial<PromiseLike<unknown>> | null | undefined)?.then === 'function';
