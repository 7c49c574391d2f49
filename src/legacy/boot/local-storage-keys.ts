import { local } from '#base/storage';

declare global {
  interface Window {
    /** Some of the phone's web views bring it. */
    R47CoreNativeInterface?: { publishLocalStorageData(json: string): void };
  }
}

/** Called by the Android shell, which takes everything the pages keep. */
export function getAllLocalStorageKeys(): void {
  const { R47CoreNativeInterface: shell } = window;
  try {
    shell?.publishLocalStorageData(JSON.stringify({ ...local }));
  } catch {
    // What fails there is the shell's own affair.
  }
}
