import { Injectable, type Type } from '@angular/core';
import type { Routes } from '@angular/router';
import type { Domain, Lazy, StoreSlice } from './domain';
import type { PageDocument } from './page';

/**
 * Finds what the domains bring, by its name. Things are loaded when they are first asked for, and once; a load
 * that failed is tried again. What no domain brings is answered with nothing.
 */
@Injectable({ providedIn: 'root', useFactory: () => new DomainRegistry([]) })
export class DomainRegistry {
  readonly routes: Routes;
  private readonly loads = new Map<Lazy<unknown>, Promise<unknown>>();

  /** Fails when two domains use the same name for the same kind of thing. */
  constructor(private readonly domains: readonly Domain[]) {
    for (const [kind, namesOf] of Object.entries(claims)) refuseDoubles(kind, domains, namesOf);
    this.routes = domains.flatMap(({ routes = [] }) => routes);
  }

  /** The domain that brings the thing of this name. */
  owner(kind: 'providers' | 'widgets' | 'pages' | 'store' | 'links', name: string): Domain | undefined {
    return this.domains.find((domain) => Object.hasOwn(domain[kind] ?? {}, name));
  }

  provider(name: string): Promise<Type<unknown> | undefined> {
    return this.load(this.owner('providers', name)?.providers?.[name]);
  }

  widget(libRef: string): Promise<Type<unknown> | undefined> {
    return this.load(this.owner('widgets', libRef)?.widgets?.[libRef]);
  }

  page(id: string): Promise<PageDocument | undefined> {
    return this.load(this.owner('pages', id)?.pages?.[id]);
  }

  slice(name: string): Promise<StoreSlice | undefined> {
    return this.load(this.owner('store', name)?.store?.[name]);
  }

  /** Page ids from the base page to the target. */
  link(key: string): readonly string[] | undefined {
    return this.owner('links', key)?.links?.[key];
  }

  private load<T>(lazy: Lazy<T> | undefined): Promise<T | undefined> {
    if (!lazy) return Promise.resolve(undefined);
    const known = this.loads.get(lazy) as Promise<T> | undefined;
    if (known) return known;
    const load = lazy();
    this.loads.set(lazy, load);
    load.catch(() => this.loads.delete(lazy));
    return load;
  }
}

const claims: Readonly<Record<string, (domain: Domain) => readonly string[]>> = {
  domain: ({ name }) => [name],
  route: ({ routes = [] }) => screenPaths(routes),
  provider: ({ providers = {} }) => Object.keys(providers),
  widget: ({ widgets = {} }) => Object.keys(widgets),
  page: ({ pages = {} }) => Object.keys(pages),
  'store slice': ({ store = {} }) => Object.keys(store),
  link: ({ links = {} }) => Object.keys(links),
};

function refuseDoubles(
  kind: string,
  domains: readonly Domain[],
  namesOf: (domain: Domain) => readonly string[],
): void {
  const owners = new Map<string, Domain>();
  for (const domain of domains) {
    for (const name of new Set(namesOf(domain))) {
      const owner = owners.get(name);
      if (owner) throw new Error(`The ${kind} "${name}" is in two domains: ${owner.name}, ${domain.name}`);
      owners.set(name, domain);
    }
  }
}

/** Domains may share the upper parts of a path, but not a screen: the second one would never show. */
const screenPaths = (routes: Routes, above = ''): readonly string[] =>
  routes.flatMap(({ path = '', children, loadChildren }) => {
    const full = [above, path].filter(Boolean).join('/');
    if (loadChildren) return [];
    return children ? screenPaths(children, full) : [full];
  });
