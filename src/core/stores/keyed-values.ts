import { perSession } from '#base/session';

/** Values by key, kept and handed out by reference. `Known` says which keys hold what. They go with the session. */
export class KeyedValues<Known extends object> {
  private readonly ofCustomer = perSession(() => new Map<keyof Known, unknown>());
  private readonly ofPage = new Map<keyof Known, unknown>();

  /** @param lasting how keys begin that say nothing of any customer, and stay. */
  constructor(private readonly lasting: readonly string[] = []) {}

  get<Key extends keyof Known>(key: Key): Known[Key] | undefined {
    return this.placeOf(key).get(key) as Known[Key] | undefined;
  }

  /** Null and nothing drop the key. */
  set<Key extends keyof Known>(key: Key, value: Known[Key] | null | undefined): void {
    if (value == null) this.placeOf(key).delete(key);
    else this.placeOf(key).set(key, value);
  }

  private placeOf(key: keyof Known): Map<keyof Known, unknown> {
    return this.lasting.some((one) => String(key).startsWith(one)) ? this.ofPage : this.ofCustomer();
  }
}
