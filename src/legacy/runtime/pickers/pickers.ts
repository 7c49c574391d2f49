/**
 * Fields whose value is chosen: `{{> step-field id="tcliReason" label=(say "reason") isPicker=true}}`. What opens when
 * such a field is tapped lies over the page, and each kind has a file here. The field shows a text and stands for a
 * value, which is what its form sends.
 */
import { perSession } from '#base/session';
import { bind } from '../../toolkit/elements';
import type { Rendered } from '../../toolkit/templates';
import { cover, fieldWithId, type TextField } from '../fields/field';
import { closeDialog, openDialog } from '../page/dialogs';
import './pickers.css';

/** What they offer may be the customer's own. */
const openers = perSession(() => new WeakMap<Element, () => void>());

const open = (field: HTMLElement) => openers().get(field)?.();

bind(document, {
  'tap [data-picker]': open,
  'keydown [data-picker]': (field, event) => {
    if (!(event instanceof KeyboardEvent) || !['Enter', ' ', 'ArrowDown'].includes(event.key)) return;
    event.preventDefault();
    open(field);
  },
});

/** Says what opens. To be called anew each time when the field is drawn. */
export function onPick(fieldId: string, opener: (field: TextField) => void): void {
  const field = fieldWithId(fieldId);
  if (field) openers().set(field, () => opener(field));
}

/** Opens a sheet over the page. Who hears it, or goes through it by the keyboard, begins at what is chosen already. */
export function openSheet(title: string, content: Rendered): HTMLDialogElement {
  const sheet = document.createElement('dialog');
  sheet.className = 'bottom-sheet veiled picker';
  sheet.ariaLabel = title;
  openDialog(sheet, content);
  bind(sheet, { 'tap [data-close]': () => closeDialog(sheet) });
  sheet.querySelector<HTMLElement>('[aria-current]')?.focus();
  return sheet;
}

export function setPicked(field: TextField, value: string, shown: string): void {
  cover(field, value, shown);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}
