/** The words that features bring along. They show wherever the market has no others for the same page and key. */
import { isPlainObject } from '#base/same';
import type { CommonService } from '#core/market/common-service';
import type { Document } from '#core/market/documents';

const modules = new Map<string, Document>();

/** Several features may bring pages of one module, or parts of one page. */
export function addDefaults(module: string, pages: Document): void {
  modules.set(module, merged(modules.get(module) ?? {}, pages));
}

type Rewording = (market: Document, common: CommonService) => Document;

const rewordings = new Map<string, readonly Rewording[]>();

/** For a module in which the market has other words for some customers, under names of their own. */
export function addRewording(module: string, rewording: Rewording): void {
  rewordings.set(module, [...(rewordings.get(module) ?? []), rewording]);
}

export const reworded = (module: string, market: Document, common: CommonService): Document =>
  (rewordings.get(module) ?? []).reduce((words, reword) => reword(words, common), market);

/** Record by record. What is added counts. */
export const merged = (known: Document, added: Document): Document => ({
  ...known,
  ...Object.fromEntries(
    Object.entries(added).map(([key, value]) => {
      const others = known[key];
      return [key, isPlainObject(others) && isPlainObject(value) ? merged(others, value) : value];
    }),
  ),
});

export const defaultsIn = (module: string): Document | undefined => modules.get(module);

/**
 * Record by record, while a list is the market's as a whole. What is of another kind than the default can't be shown in its
 * place, and changes nothing.
 */
export function withMarket<Content>(defaults: Content, market: unknown): Content {
  if (!isPlainObject(defaults)) return isOfKind(defaults, market) ? market : defaults;
  if (!isPlainObject(market)) return defaults;
  const known = Object.entries(defaults).map(([key, value]) => [key, withMarket(value, market[key])]);
  // What shows in the records' order, as the questions of a form do, keeps it.
  return { ...defaults, ...market, ...Object.fromEntries(known) } as Content;
}

const isOfKind = <Kind>(one: Kind, other: unknown): other is Kind =>
  typeof one === typeof other && Array.isArray(one) === Array.isArray(other) && other !== null;
