import { records } from './records';
import { makeStore } from './store';

/** The phone's own store. The pages have another, which hands out what it holds. */
const store = makeStore({
  get: (name) => records.get(`own ${name}`),
  set: (name, value) => records.set(`own ${name}`, value),
});

/** Something that the phone keeps for itself, across reloads. */
export const kept = <T>(name: string) => ({
  get: async () => JSON.parse((await store.get(name)) ?? 'null') as T | null,
  set: (value: T | null) => store.set(name, JSON.stringify(value)),
});
