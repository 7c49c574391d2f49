/*
 * Checks how names are read from the text of domain files. One test reads the app's real domains;
 * the others hand small made-up sources to `catalogueOf`, which parses them without running them,
 * so `load` and `defineDomain` need not exist.
 */
import { expect, it } from 'vitest';
import { catalogueOf, readCatalogue } from './catalogue';

const domain = (name: string, brings: string, before = '') =>
  [name, `${before}; export const it = defineDomain({ name: '${name}', ${brings} });`] as const;

it('reads every domain of the app', async () => {
  expect((await readCatalogue())['/src/domains/access/sign-on/domain.ts']?.routes).toContain('main');
});

// The empty child path adds nothing, so it ends at `pay`, while `:id` gives `pay/:id`. Links join
// the keys of `links` with those in the routes' data.
it('reads names through lists, children and the constants of the file', () => {
  const cards = domain(
    'cards',
    `routes: [{ path: steps.top, children: [{ path: '', data: { link: ['A', 'B'] } }, ...more] }],
     pages: { ...pages, 'b-100': load }, links: { [top]: ['a'] }`,
    `const top = 'pay', steps = { top } as const, pages = { a: load } as const, more = [{ path: ':id', data: { link: 'C' } }]`,
  );
  expect(catalogueOf([cards])).toEqual({
    cards: { routes: ['pay', 'pay/:id'], links: ['pay', 'A', 'B', 'C'], pages: ['a', 'b-100'] },
  });
});

// Names clash however they are written: a key of `links` with a route's link, or a top path with a
// child under an empty one.
it.each([
  ['providers', 'providers: { x: load }', 'providers: { x: load }'],
  ['links', `links: { x: ['page'] }`, `routes: [{ path: 'a', data: { link: ['y', 'x'] } }]`],
  ['routes', `routes: [{ path: 'x' }]`, `routes: [{ path: '', children: [{ path: 'x' }] }]`],
])('refuses a name that stands twice among the %s', (kind, one, other) => {
  expect(() => catalogueOf([domain('cards', one), domain('loans', other)])).toThrow(
    `"x" stands twice among the ${kind}: cards, loans`,
  );
});

// Only `a/cards` and `a/loans` are claimed, not the `a` above them.
it('lets domains share the upper part of a path', () => {
  const below = (name: string) => domain(name, `routes: [{ path: 'a', children: [{ path: '${name}' }] }]`);
  expect(() => catalogueOf([below('cards'), below('loans')])).not.toThrow();
});

it.each(['pages: imported', 'routes: [screen("a")]', 'routes: [{ path: `${a}/b` }]'])(
  'refuses names that it could miss: %s',
  (brings) => expect(() => catalogueOf([domain('cards', brings)])).toThrow('cards: write the names out'),
);
