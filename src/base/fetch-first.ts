/**
 * A browser remembers an `import()` that has failed, of the module itself or of any that it needs, and fails at
 * once from then on, until the page is loaded anew. It doesn't remember a request that has failed. So the build lets
 * each `import()` wait for `fetchFirst`: only when all its files have come, side by side, are they imported, from
 * the cache. After a lost network the next call simply tries again.
 */
import { settings } from './settings';

const fetched = new Map<string, Promise<void>>();

export const fetchFirst = (addresses: readonly string[]): Promise<unknown> =>
  Promise.all(addresses.map(fetchOnce));

function fetchOnce(address: string): Promise<void> {
  const known = fetched.get(address);
  if (known) return known;
  const request = download(address);
  fetched.set(address, request);
  request.catch(() => fetched.delete(address));
  return request;
}

/** The file did not come, and may come at the next try. */
export const isNotFetched = (error: unknown): boolean =>
  error instanceof Error && error.name === 'NotFetched';

/**
 * The bank has a newer release, whose files have other names: no second try will help this page, only one that is
 * loaded anew.
 */
export const isGone = (error: unknown): boolean =>
  error instanceof Error && (error.name === 'Gone' || isGone(error.cause));

/** The bundler loads style sheets by itself, and says of one that is missing no more than its address. */
export async function whyMissing(error: unknown): Promise<unknown> {
  const [styleSheet] = /\S+\.css$/.exec(String(error)) ?? [];
  return styleSheet ? await window.fetchFirst?.([styleSheet]).catch((why: unknown) => why) : error;
}

async function download(address: string): Promise<void> {
  const fail = (name: string, cause: unknown) => {
    throw Object.assign(new Error(`${address} did not come`, { cause }), { name });
  };
  const notFetched = (cause: unknown) => fail('NotFetched', cause);
  const signal = AbortSignal.timeout(settings.services.callTimeout);
  const reply = await fetch(address, { signal }).catch(notFetched);
  if (reply.status === 404) fail('Gone', reply.status);
  if (!reply.ok) notFetched(reply.status);
  await reply.arrayBuffer().catch(notFetched);
}
