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
  const values = Object.create(null) as Record<PropertyKey, string> & PageStorage;
  const operations: PageStorage = {
    getItem: (key) => values[key] || null,
    setItem: (key, value) => void (values[key] = String(value)),
    removeItem: (key) => void Reflect.deleteProperty(values, key),
    clear: () => Object.keys(values).forEach(operations.removeItem),
  };
  return new Proxy(values, {
    get: (_, name) => (Reflect.get(operations, name) as unknown) ?? values[name],
    set: (_, name, value) => Reflect.set(values, name, String(value)),
  });
}

export const local = openStorage(() => localStorage);
/** Emptied at the end of each session. */
export const tab = openStorage(() => sessionStorage);
