/** A page's own store: texts by key, which can also be read and written as plain properties. */
export type PageStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'clear'>;

interface Opened {
  readonly storage: PageStorage;
  /** Why it is not the browser's own. */
  readonly refusal?: string;
}

/** The browser's store or, where that is refused, one that forgets everything when the page is left. */
export function openStorage(find: () => Storage): Opened {
  try {
    const storage = find();
    storage.setItem('_test', '_test');
    storage.removeItem('_test');
    return { storage };
  } catch (error) {
    return { storage: inMemory(), refusal: String(error) };
  }
}

function inMemory(): PageStorage {
  const values = new Map<string, string>();
  const operations: PageStorage = {
    getItem: (key) => values.get(String(key)) || null,
    setItem: (key, value) => void values.set(String(key), String(value)),
    removeItem: (key) => void values.delete(String(key)),
    clear: () => values.clear(),
  };
  return new Proxy(operations, {
    get: (_, name) => (Reflect.get(operations, name) as unknown) ?? values.get(String(name)),
    set(_, name, value) {
      values.set(String(name), String(value));
      return true;
    },
  });
}

export const local = openStorage(() => localStorage);
export const session = openStorage(() => sessionStorage);
