/** Called by the Android shell, which takes everything the pages keep. */
export function getAllLocalStorageKeys(): void {
  const { R47CoreNativeInterface: shell } = window as Window & {
    R47CoreNativeInterface?: { publishLocalStorageData(json: string): void };
  };
  try {
    shell?.publishLocalStorageData(JSON.stringify({ ...localStorage }));
  } catch {
    // What fails there is the shell's own affair.
  }
}
