// The domains bring guards and services with them, which are compiled as they load.
import '@angular/compiler';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';
import type { Domain } from '#core/domains/domain';
import type { PageDocument } from '#core/domains/page';
import { nativeScreens } from '#stand-ins/phone/screens';
import { legacyEntriesIn, readCatalogue } from './catalogue';
import { pageFaults, type World } from './page-faults';
import { root } from './site';
import { read, sourcesIn } from './sources';
import { collectTexts } from './texts';

// Two tests hold the page check to account: one gathers the real pages, links, code and texts into
// a world and expects no fault, the other makes a small world in which the faults are planted. The
// variable is set in a hoisted call because imports are evaluated before the rest of the module,
// and whatever reads it while loading would come too early.
vi.hoisted(() => vi.stubEnv('QUENLO_TRIAL', 'true'));

async function readWorld(): Promise<World> {
  const catalogue = Object.entries(await readCatalogue());
  const pages = new Map<string, PageDocument>();
  const links = new Map<string, readonly string[]>();
  // Only files that the catalogue credits with pages or links are imported. The first export of
  // each is taken for its domain.
  for (const [file] of catalogue.filter(([, names]) => names.pages ?? names.links)) {
    const [domain] = Object.values((await import(join(root, file))) as Record<string, Domain>);
    for (const [id, load] of Object.entries(domain?.pages ?? {})) pages.set(id, await load());
    for (const [key, steps] of Object.entries(domain?.links ?? {}))
      links.set(
        key,
        steps.map((step) => (typeof step === 'string' ? step : step['target-page'])),
      );
  }
  // Documents are followed as data: in their files a page that nobody reaches would vouch for those that it opens.
  const code = sourcesIn('src')
    .filter((file) => !/(\/domain|pages|\.test)\.ts$|\/pages\//.test(file))
    .map(read)
    .join();
  // A page counts as named where its id stands in single quotes in the code. A link's key that the
  // catalogue lists, but for which no domain gives steps, counts as a container screen.
  return {
    pages,
    links,
    namedInCode: [...pages.keys()].filter((id) => code.includes(`'${id}'`)),
    screens: catalogue.flatMap(([, names]) => names.links ?? []).filter((key) => !links.has(key)),
    legacyEntries: sourcesIn('src/legacy/pages')
      .filter((file) => file.endsWith('/entry.ts'))
      .flatMap((file) => legacyEntriesIn(`/${file}`)),
    nativeScreens: Object.keys(nativeScreens),
    texts: await collectTexts(),
  };
}

it('reaches every page, and finds all that the pages name', { timeout: 300_000 }, async () => {
  const world = await readWorld();
  // Without pages there would be next to nothing to find fault with, and the empty list below
  // would prove little.
  expect(world.pages.size).toBeGreaterThan(0);
  expect(pageFaults(world)).toEqual([]);
});

it('tells of each kind of fault', () => {
  const away = (type: 'linkoutR47' | 'linkoutKT' | 'linkoutNative' | 'deepDrop', link: string) =>
    ({ type, options: { link } }) as const;
  // Right and wrong stand side by side: `shop/home/Hdr` has a text and `shpo/home/Hdr` has none,
  // the block `offer` exists and `ofer` does not. `HOME` is a link but no container screen, `HELP`
  // the reverse, so each fails for the event that names it.
  const home: PageDocument = {
    pageOptions: { header: { headerText: '{{country}} {{shop/home/Hdr}} {{shpo/home/Hdr}}' } },
    ruledIds: ['offer', 'ofer'],
    widgets: [
      {
        id: 'offer',
        'layout-structure': { widget: [{ id: 'row', 'lib-ref': 'row', 'ui-field': { title: 'Shop:name' } }] },
      },
    ],
    events: {
      tap: { type: 'enter' },
      next: { type: 'open', 'target-page': 'next' },
      screen: away('linkoutR47', 'HOME'),
      link: away('deepDrop', 'HELP'),
      legacy: away('linkoutKT', 'OLD'),
      native: away('linkoutNative', 'Wallet'),
    },
  };
  // Its entry names only itself, which does not count as being reached. `next` is reached through
  // `home`, and `asked` through the code.
  const island: PageDocument = { widgets: [], entry: { type: 'open', 'target-page': 'island' } };
  // The order matters to `toEqual`: faults of links come first, then those of each page in the
  // order of the map.
  expect(
    pageFaults({
      pages: new Map(Object.entries({ home, next: { widgets: [] }, asked: { widgets: [] }, island })),
      links: new Map([['HOME', ['home', 'gone']]]),
      namedInCode: ['asked'],
      screens: ['HELP'],
      legacyEntries: [],
      nativeScreens: [],
      texts: { shop: { home: { Hdr: 'Home' } } },
    }),
  ).toEqual([
    'HOME: no page "gone"',
    'home: no container screen "HOME"',
    'home: no link "HELP"',
    'home: no legacy entry "OLD"',
    'home: no screen of the phone "Wallet"',
    'home: no text "shpo/home/Hdr"',
    'home: no block "ofer"',
    'home: the method "Shop:name" is set as a text',
    'home: "enter" outside the entry',
    'island: no link leads here',
  ]);
});
