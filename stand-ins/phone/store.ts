/** Never handed out with the other values. */
const secured: ReadonlySet<string> = new Set(['unlockCode']);

/** Where the store lies; a `Map` will do. */
interface Records {
  get(name: string): unknown;
  set(name: string, value: unknown): unknown;
}

type Values = Readonly<Record<string, string>>;

/** Does one thing after the other. */
export function takeTurns() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>): Promise<T> => {
    const done = last.then(work, work);
    last = done;
    return done;
  };
}

/** The phone's store of texts. They lie encrypted, under a key that no script can read. */
export function makeStore(records: Records) {
  const cipher = (iv: Uint8Array<ArrayBuffer>) => ({ name: 'AES-GCM', iv });

  async function deviceKey(): Promise<CryptoKey> {
    const known = (await records.get('key')) as CryptoKey | undefined;
    if (known) return known;
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    await records.set('key', key);
    return key;
  }

  async function load(): Promise<Values> {
    const sealed = (await records.get('values')) as
      { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer } | undefined;
    if (!sealed) return {};
    const clear = await crypto.subtle.decrypt(cipher(sealed.iv), await deviceKey(), sealed.data);
    return JSON.parse(new TextDecoder().decode(clear)) as Values;
  }

  async function save(values: Values): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const clear = new TextEncoder().encode(JSON.stringify(values));
    const data = await crypto.subtle.encrypt(cipher(iv), await deviceKey(), clear);
    await records.set('values', { iv, data });
  }

  /** So that no value is lost and each is read as it was written last. */
  const inTurn = takeTurns();

  return {
    set: (name: string, text: string) => inTurn(async () => save({ ...(await load()), [name]: text })),
    get: (name: string) => inTurn(async () => (await load())[name] ?? null),
    getAll: () =>
      inTurn(async () =>
        Object.fromEntries(Object.entries(await load()).filter(([name]) => !secured.has(name))),
      ),
  };
}
