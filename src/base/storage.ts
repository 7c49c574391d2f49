/**
 * The browser's stores, for all generations. One can be closed to the page or full at any time: what it doesn't take
 * stays in memory, and lasts as long as the page.
 */
import { oncePerPage } from './once-per-page';

type Store = 'localStorage' | 'sessionStorage';

/** Texts by key, which can also be read and written as plain properties. */
export type PageStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'clear'>;

function openStorage(name: Store): PageStorage {
  const refused = new Map<string, string>();

  /** Answers nothing where the browser refuses. */
  function inBrowser<Result>(use: (store: Storage) => Result): Result | undefined {
    try {
      return use(window[name]);
    } catch {
      return undefined;
    }
  }

  const storage: PageStorage = {
    getItem: (key) =>
      refused.has(key) ? refused.get(key) || null : (inBrowser((store) => store.getItem(key)) ?? null),
    setItem(key, value) {
      refused.set(key, String(value));
      inBrowser((store) => {
        store.setItem(key, value);
        refused.delete(key);
      });
    },
    removeItem(key) {
      refused.delete(key);
      inBrowser((store) => store.removeItem(key));
    },
    clear() {
      refused.clear();
      inBrowser((store) => store.clear());
    },
  };

  // No plain record: at the end of a session the legacy pages take out of those on `KT` what has come since.
  return new Proxy(Object.create(null) as PageStorage, {
    get: (_, key: string) => (Reflect.get(storage, key) as unknown) ?? storage.getItem(key) ?? undefined,
    set(_, key: string, value: string) {
      storage.setItem(key, value);
      return true;
    },
    deleteProperty(_, key: string) {
      storage.removeItem(key);
      return true;
    },
    ownKeys: () => [...new Set([...(inBrowser(Object.keys) ?? []), ...refused.keys()])],
    getOwnPropertyDescriptor: (_, key: string) => ({
      value: storage.getItem(key),
      enumerable: true,
      configurable: true,
    }),
  });
}

export const local = oncePerPage('localStorage', () => openStorage('localStorage'));
/** Emptied at the end of each session. */
export const tab = oncePerPage('sessionStorage', () => openStorage('sessionStorage'));

/** Why the browser keeps nothing there at present, if it doesn't. */
export function refusalOf(name: Store): string | undefined {
  try {
    window[name].setItem('_test', '_test');
    window[name].removeItem('_test');
    return undefined;
  } catch (error) {
    return String(error);
  }
}
