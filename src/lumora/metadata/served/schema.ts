/*
 * Checks the two files once, then hands out a function that looks up a page by its id, merges its
 * tables with the shared ones and has a new `PageReader` read the result. Nothing is kept between
 * calls, so asking twice reads twice.
 */
import * as v from 'valibot';
import { isPlainObject } from '#base/same';
import type { PageDocument } from '#core/domains/page';
import { PageReader } from './page-reader';

/**
 * Missing, null or of a wrong type, a table becomes an empty one, so one bad table doesn't cost
 * the whole file.
 */
const table = v.fallback(v.optional(v.record(v.string(), v.unknown()), {}), {});
const preloadFile = v.object({ pages: table });
const tables = v.object({ events: table, lifecycles: table, dynamicConfigs: table });

/** The pages of the bank's two files, each read when somebody wants it. A page's own tables come before the shared ones. */
export function openSchema(
  [preload, sharedFile]: readonly unknown[],
  leaveOut: (what: string) => void,
): (id: string) => PageDocument | undefined {
  // Throws when a file is no object at all; `ServedPages` catches that and goes on as if the bank
  // had none.
  const { pages } = v.parse(preloadFile, preload);
  const shared = v.parse(tables, sharedFile);
  return (id) => {
    // `hasOwn` keeps an id such as "toString" from finding what each object inherits.
    const page = Object.hasOwn(pages, id) && pages[id];
    if (!isPlainObject(page)) return undefined;
    const own = v.parse(tables, page);
    // Entries are replaced whole, not merged: shared `{ a: 1, b: 2 }` and own `{ b: 3 }` give `{
    // a: 1, b: 3 }`.
    const events = { ...shared.events, ...own.events };
    const lifecycles = { ...shared.lifecycles, ...own.lifecycles };
    const dynamicConfigs = { ...shared.dynamicConfigs, ...own.dynamicConfigs };
    return new PageReader({ events, lifecycles, dynamicConfigs }, leaveOut).page(page);
  };
}
