import { parseParams } from './query';

/**
 * Puts `KT` on the page with what is known before the market's documents are there. Runs in the head of the
 * entry page; `assignGlobalData` adds the rest.
 */
export function createRecord(window: Window) {
  const { userAgent } = window.navigator;
  const { search } = window.location;
  const isAndroid = /android/i.test(userAgent);
  const isIphone = /iphone/i.test(userAgent);
  const record: object = (window.KT ??= {});
  return Object.assign(record, {
    getIsAndroid: () => isAndroid,
    getIsIphone: () => isIphone,
    /** The page's query string as it was at load. */
    getR47RequestParams: () => search,
    parseParams,
  });
}
