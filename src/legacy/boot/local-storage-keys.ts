/** Called by the Android shell, which takes everything the pages keep. */
export function getAllLocalStorageKeys(): void {
  const { R47CoreNativeInterface: shell } = window as Window & {
    R47CoreNativeInterface?: { publishLocalStorageData(json: string): void };
  };
  try {
    shell?.publishLocalStorageData(JSON.stringify(Object.fromEntries(Object.entries(localStorage))));
  } catch {
    // The shell asks again when it needs to.
  }
}
