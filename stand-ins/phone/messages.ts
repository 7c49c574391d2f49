/** The phone reads the message that the bank has sent, and fills its code into the page, as its keyboard would. */
import { findMessage } from './bank';

/** Milliseconds after which it looks again whether the page has a field for it by now. */
const glance = 200;

let reading: AbortController | undefined;

export function stopReading(): void {
  reading?.abort();
}

export async function readMessage(): Promise<void> {
  stopReading();
  const { signal } = (reading = new AbortController());
  // The customer can still type it.
  const message = await findMessage().catch(() => undefined);
  while (message && !signal.aborted) {
    const field = findField();
    if (field) return fillIn(field, message.code);
    await new Promise((resolve) => setTimeout(resolve, glance));
  }
}

const findField = () =>
  Array.from(document.querySelectorAll<HTMLInputElement>('input[autocomplete="one-time-code"]')).find(
    (field) => !field.readOnly && !field.disabled && field.checkVisibility(),
  );

function fillIn(field: HTMLInputElement, code: string): void {
  field.focus();
  field.value = code;
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}
