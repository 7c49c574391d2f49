/** What the text boxes of the container and of the design system do alike. */

/** The keyboard that the phone shows, and what it may fill in by itself. */
export const kinds = {
  text: { type: 'text', inputmode: 'text', autocomplete: 'off' },
  username: { type: 'text', inputmode: 'text', autocomplete: 'username' },
  password: { type: 'password', inputmode: 'text', autocomplete: 'current-password' },
  number: { type: 'text', inputmode: 'numeric', autocomplete: 'off' },
  /** The phone offers the one that came by message. */
  code: { type: 'text', inputmode: 'numeric', autocomplete: 'one-time-code' },
  amount: { type: 'text', inputmode: 'decimal', autocomplete: 'off' },
  tel: { type: 'tel', inputmode: 'tel', autocomplete: 'tel' },
  email: { type: 'email', inputmode: 'email', autocomplete: 'email' },
} as const;

export type Kind = keyof typeof kinds;

export type Box = Pick<HTMLInputElement, 'value' | 'selectionStart' | 'setSelectionRange'>;

/** Writing moves the caret to the end, so it is put back. Boxes for e-mail addresses have none to put. */
export function rewrite(box: Box, text: string, caret: number): void {
  if (text === box.value) return;
  box.value = text;
  if (box.selectionStart !== null) box.setSelectionRange(caret, caret);
}

export function keepAllowed(box: Box, forbidden: RegExp): void {
  const allowed = (text: string) => text.replace(forbidden, '');
  rewrite(box, allowed(box.value), allowed(box.value.slice(0, box.selectionStart ?? 0)).length);
}
