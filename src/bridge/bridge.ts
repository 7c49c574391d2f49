import type { globals, members } from './operations';

/** What the phone's web view itself adds to `nativePlugin`. */
interface PhoneMembers {
  /** Keeps a text in the phone's store. */
  setStoreValue(key: string, text: string): void;
}

/** The bridge as the page has it. Anything may be missing: pages also run where there is no phone. */
export const bridge = globalThis as Partial<typeof globals> & {
  readonly nativePlugin?: Partial<typeof members & PhoneMembers>;
};
