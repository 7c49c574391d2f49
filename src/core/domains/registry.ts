import { Injectable, signal, type Type } from '@angular/core';
import type { Route, Routes, UrlSegment } from '@angular/router';
import { Lasts } from '#core/session/lasts';
import type { Domain, Kind, Lazy, LinkStep, Listing, StoreSlice } from './domain';
import type { PageDocument } from './page';

/** Where a link key leads. */
export type LinkTarget =
  /** Design-system pages, from the base page to the target. */
  | { readonly pages: readonly LinkStep[]; readonly address?: undefined }
  /** Address of a container screen. */
  | { readonly address: string; readonly pages?: undefined };

type Named = Exclude<Kind, 'routes'>;

/** No domain brings what is asked for. Only a page that the bank serves can name such a thing: the build reads all others. */
export class UnknownName extends Error {}

/**
 * Finds what the domains bring, by its name. The catalogue, a domain's record and the thing itself are each loaded
 * when they are first needed, and once. A load that fails rejects, and the next question tries again. What no
 * domain brings is answered with nothing.
 */
@Injectable({ providedIn: 'root', useFactory: () => new DomainRegistry([]) })
export class DomainRegistry {
  /** The screens of all domains. An address loads only the domains that may have its screen. */
  readonly routes: Routes;
  @Lasts('page') private readonly loads = new Map<Lazy<unknown>, Promise<unknown>>();
  /** How many links are being followed: on a slow line, the way there has to be loaded first. */
  @Lasts('page') readonly linksUnderWay = signal(0);

  /** The domains that are there from the start, and the way to all others. */
  constructor(
    private readonly present: readonly Domain[],
    private readonly catalogue: Lazy<readonly Listing[]> = () => Promise.resolve([]),
  ) {
    this.routes = [
      ...present.flatMap(({ routes = [] }) => routes),
      { path: '', loadChildren: async () => (await this.listings()).map((listing) => this.gate(listing)) },
    ];
  }

  /** Whether some domain brings the thing of this name. None is loaded for the answer. */
  async has(kind: Named, name: string): Promise<boolean> {
    return (await this.find(kind, name)) !== undefined;
  }

  /** Whether some domain brings the screen at this address. */
  async hasScreen(address: string): Promise<boolean> {
    const steps = address.split('/').map((path) => ({ path }));
    const paths = [
      ...this.present.flatMap(({ routes = [] }) => routes.map(({ path = '' }) => path)),
      ...(await this.listings()).flatMap(({ names: { routes = [] } }) => routes),
    ];
    return paths.some((path) => path !== '' && beginsWith(steps, path));
  }

  /** The domain that brings the thing of this name. */
  async owner(kind: Named, name: string): Promise<Domain | undefined> {
    const found = await this.find(kind, name);
    return found && 'load' in found ? this.load(found.load) : found;
  }

  provider(name: string): Promise<Type<unknown> | undefined> {
    return this.owner('providers', name).then((domain) => this.load(domain?.providers?.[name]));
  }

  widget(libRef: string): Promise<Type<unknown> | undefined> {
    return this.owner('widgets', libRef).then((domain) => this.load(domain?.widgets?.[libRef]));
  }

  page(id: string): Promise<PageDocument | undefined> {
    return this.owner('pages', id).then((domain) => this.load(domain?.pages?.[id]));
  }

  slice(name: string): Promise<StoreSlice | undefined> {
    return this.owner('store', name).then((domain) => this.load(domain?.store?.[name]));
  }

  /** Only what has a link key can be opened from outside its domain. */
  async link(key: string): Promise<LinkTarget | undefined> {
    this.linksUnderWay.update((links) => links + 1);
    try {
      const domain = await this.owner('links', key);
      const address = addressOf(key, domain?.routes);
      const pages = domain?.links?.[key];
      return address ? { address } : pages && { pages };
    } finally {
      this.linksUnderWay.update((links) => links - 1);
    }
  }

  private async find(kind: Named, name: string): Promise<Domain | Listing | undefined> {
    const brings = (domain: Domain) =>
      Object.hasOwn(domain[kind] ?? {}, name) || (kind === 'links' && addressOf(name, domain.routes));
    return (
      this.present.find(brings) ?? (await this.listings()).find(({ names }) => names[kind]?.includes(name))
    );
  }

  private async listings(): Promise<readonly Listing[]> {
    return (await this.load(this.catalogue)) ?? [];
  }

  private gate({ names: { routes: paths = [] }, load }: Listing): Route {
    return {
      path: '',
      canMatch: [(_: Route, address: UrlSegment[]) => paths.some((path) => beginsWith(address, path))],
      loadChildren: async () => (await this.load(load))?.routes ?? [],
    };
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

const beginsWith = (address: readonly Pick<UrlSegment, 'path'>[], path: string): boolean =>
  path.split('/').every((part, index) => /^(:|\*\*$)/.test(part) || part === address[index]?.path);

/** The address of the screen whose route names this key. */
function addressOf(key: string, routes: Routes = [], above = ''): string | undefined {
  for (const { path, data, children } of routes) {
    const address = path ? `${above}/${path}` : above;
    const found = [data?.['link']].flat().includes(key) ? address || '/' : addressOf(key, children, address);
    if (found) return found;
  }
  return undefined;
}
