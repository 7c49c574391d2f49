import { KT } from '../../record/record';

/** Pages that load when they are first needed: those around sign-on, then the entries of all other families, then the rest. */
type BundleName = 'signon' | 'postSignon' | 'postloginLoggedin';

const parts = new Map<BundleName, (() => Promise<unknown>)[]>();
const loading = new Map<BundleName, Promise<unknown>>();

/** Adds pages to a bundle: `addBundle('postloginLoggedin', () => import('./pages'))`. */
export function addBundle(name: BundleName, load: () => Promise<unknown>): void {
  parts.set(name, [...(parts.get(name) ?? []), load]);
}

type PageRequest = Parameters<NonNullable<Window['CS']>['AppController']>[0];

/**
 * Loads a bundle, once; after a failure the next call tries again. When `goesOn`, a function runs then, or a
 * request goes to the page controller.
 */
export async function loadSplitMinJS(
  name: BundleName,
  goesOn = false,
  continuation?: PageRequest | (() => void),
): Promise<void> {
  const loads = loading.get(name) ?? Promise.all((parts.get(name) ?? []).map((load) => load()));
  loading.set(name, loads);
  try {
    await loads;
  } catch (error) {
    loading.delete(name);
    throw error;
  }
  if (!goesOn || !continuation) return;
  if (typeof continuation === 'function') continuation();
  else void window.CS?.AppController(continuation);
}

/** The styles of the pages behind the sign-on come with these pages. */
export function loadSplitMinCSS(): Promise<void> {
  const loadPostSignonStyleDeffObj = loadSplitMinJS('postSignon');
  Object.assign(KT.common, { loadPostSignonStyleDeffObj });
  return loadPostSignonStyleDeffObj;
}
