import type { globals, members } from './operations';

/** What the phone's web view itself adds to `nativePlugin`. */
interface PhoneMembers {
  /** Keeps a text in the phone's store. */
  setStoreValue(key: string, text: string): void;
}

/** What the phone itself puts on the page for watches and for offers by place. */
interface PhoneGlobals {
  native_enableLBO(): void;
  native_checkLBOPrerequisite(): void;
  native_offerLBOClicked(offerId: string): void;
  native_SaveWatchBrisquelDetails(watch: { readonly isWatchEnabled: boolean; readonly userId: string }): void;
}

/** The bridge as the page has it. Anything may be missing: pages also run where there is no phone. */
export const bridge = globalThis as Partial<typeof globals & PhoneGlobals> & {
  readonly nativePlugin?: Partial<typeof members & PhoneMembers>;
};
