/** Pages that load when they are first needed: those around sign-on, then the entries of all other families, then the rest. */
type BundleName = 'signon' | 'postSignon' | 'postloginLoggedin';

const parts = new Map<BundleName, (() => Promise<unknown>)[]>();
const loading = new Map<BundleName, Promise<unknown>>();

/** Adds pages to a bundle: `addBundle('postloginLoggedin', () => import('./pages'))`. */
export function addBundle(name: BundleName, load: () => Promise<unknown>): void {
  parts.set(name, [...(parts.get(name) ?? []), load]);
}

/** Loads a bundle, once; after a failure the next call tries again. */
export async function loadSplitMinJS(name: BundleName): Promise<void> {
  const loads = loading.get(name) ?? Promise.all((parts.get(name) ?? []).map((load) => load()));
  loading.set(name, loads);
  try {
    await loads;
  } catch (error) {
    loading.delete(name);
    throw error;
  }
}
