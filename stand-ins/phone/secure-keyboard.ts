import type { SecureKeyboard } from '#bridge/families/certificate';
import { element } from './sheet';

let field: HTMLInputElement | undefined;

/** Along the page's lower edge. The phone gives what is typed there to nobody in clear. */
export const secureKeyboard = {
  create({ minLength, maxLength }: SecureKeyboard): void {
    secureKeyboard.remove();
    field = element('input', {
      type: 'password',
      inputMode: 'numeric',
      ariaLabel: 'PIN',
      minLength: Number(minLength),
      maxLength: Number(maxLength),
    });
    field.style.cssText = 'position: fixed; inset: auto 0 0; z-index: 9999; padding: 1rem';
    // Its confirm key puts the keyboard away, and keeps what was typed.
    field.addEventListener('keydown', ({ key }) => key === 'Enter' && secureKeyboard.show(false));
    document.body.append(field);
    field.focus();
  },
  show(isShown: boolean): void {
    if (field) field.hidden = !isShown;
  },
  read(): string {
    if (!field || field.value.length < field.minLength) throw new Error('There is no whole PIN yet');
    return field.value;
  },
  remove(): void {
    field?.remove();
    field = undefined;
  },
};
