/** Milliseconds that the phone has to take the file. */
const patience = 10_000;

/** Hands the file to the phone, which keeps it under this name. */
export function saveFile(file: Blob, name: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), patience);
}
