const open = (): Promise<IDBDatabase> =>
  new Promise((resolve, reject) => {
    const request = indexedDB.open('phone');
    request.onupgradeneeded = () => request.result.createObjectStore('records');
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(new Error('The browser gives the phone no storage'));
  });

async function run<T>(
  mode: IDBTransactionMode,
  work: (records: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await open();
  try {
    const request = work(database.transaction('records', mode).objectStore('records'));
    return await new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(new Error('The phone could not reach its storage'));
    });
  } finally {
    database.close();
  }
}

/** What the phone keeps in the browser's database, where a key can lie without ever being read. */
export const records = {
  get: (name: string): Promise<unknown> => run<unknown>('readonly', (all) => all.get(name)),
  set: (name: string, value: unknown): Promise<unknown> => run('readwrite', (all) => all.put(value, name)),
};
