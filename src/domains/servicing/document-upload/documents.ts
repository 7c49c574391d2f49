/** The documents of one upload, and the room that there is for more. */

export interface DocumentEntry {
  readonly docId: string;
  readonly docName: string;
  /** Kilobytes. */
  readonly docSize: number;
  /** It is on its way to the bank. */
  readonly uploading: boolean;
  /** Why the bank does not get it. Empty: it does, or has it. */
  readonly error: string;
  /** It waits for room beside the others. */
  readonly isTotalSizeError: boolean;
  /** In Base64, until the bank has it. */
  readonly content?: string;
}

/** Kilobytes, of all documents of an upload together. */
export const uploadAllowance = 5000;

const spaceIn = (data: readonly DocumentEntry[]): number =>
  data.reduce((left, { docSize, error }) => (error ? left : left - docSize), uploadAllowance);

export const isPickable = (data: readonly DocumentEntry[], maximumFiles: number): boolean =>
  spaceIn(data) > 0 && data.length < maximumFiles;

/** All that the customer sees in the list has reached the bank. */
export const isComplete = (data: readonly DocumentEntry[]): boolean =>
  data.length > 0 && data.every(({ uploading, error }) => !uploading && !error);

/** Documents that have waited for room begin their way to the bank once they fit, in the order of the list. */
export function withRoomUsed(data: readonly DocumentEntry[]): readonly DocumentEntry[] {
  let space = spaceIn(data);
  return data.map((entry) => {
    if (!entry.isTotalSizeError || entry.docSize > space) return entry;
    space -= entry.docSize;
    return { ...entry, error: '', isTotalSizeError: false, uploading: true };
  });
}

/** One that is still on its way stays. */
export const without = (data: readonly DocumentEntry[], docId: string): readonly DocumentEntry[] =>
  data.filter((entry) => entry.docId !== docId || entry.uploading);
