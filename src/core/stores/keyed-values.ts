/** Values by key, kept and handed out by reference. `Known` says which keys hold what. */
export class KeyedValues<Known extends object> {
  private readonly values = new Map<keyof Known, unknown>();

  get<Key extends keyof Known>(key: Key): Known[Key] | undefined {
    return this.values.get(key) as Known[Key] | undefined;
  }

  /** Null and nothing drop the key. */
  set<Key extends keyof Known>(key: Key, value: Known[Key] | null | undefined): void {
    if (value == null) this.values.delete(key);
    else this.values.set(key, value);
  }

  dropAllBut(keys: readonly (keyof Known)[]): void {
    for (const key of this.values.keys()) if (!keys.includes(key)) this.values.delete(key);
  }
}
