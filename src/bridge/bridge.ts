import type { globals, members } from './operations';

/** What the phone's web view itself adds to `nativePlugin`. */
interface PhoneMembers {
  /** Keeps a text in the phone's store. */
  setStoreValue(key: string, text: string): void;
}

/** What the phone itself puts on the page for watches and for offers by place. */
interface PhoneGlobals {
  native_enableLBO(): void;
  /** The answer comes to `lboDisabledCallBack`. */
  native_disableLBO(): void;
  /** The answer comes to `validationCheckCallBack`. */
  native_checkLBOPrerequisite(): void;
  native_offerLBOClicked(offerId: string): void;
  native_SaveWatchBrisquelDetails(watch: { readonly isWatchEnabled: boolean; readonly userId: string }): void;
}

declare global {
  interface Window extends Partial<PhoneGlobals> {
    /** The phone's own script: every operation goes through it. */
    nativeShell?: {
      exec(
        success: PhoneCallback,
        failure: PhoneCallback,
        service: string,
        action: string,
        args: unknown[],
      ): void;
    };
    nativePlugin?: Partial<typeof members & PhoneMembers>;
    /** Of the certificate that the phone expects of the bank. */
    certSerialNumber?: string;
    certExpiryDate?: string;
  }
}

type PhoneCallback = ((answer: unknown) => void) | null | undefined;

/** The bridge as the page has it. Anything may be missing: pages also run where there is no phone. */
export const bridge: Partial<typeof globals> & Pick<Window, keyof PhoneGlobals | 'nativePlugin'> = window;
