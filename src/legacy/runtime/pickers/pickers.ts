/**
 * Fields whose value is chosen: `{{> step-field id="tcliReason" label=(say "reason") isPicker=true}}`. What opens when
 * such a field is tapped lies over the page, and each kind has a file here. The field shows a text and stands for a
 * value, which is what its form sends.
 */
import { perSession } from '#base/session';
import { joined } from '#base/text';
import { bind } from '../../toolkit/elements';
import { cover, fieldWithId, type TextField } from '../fields/field';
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

const remarkOf = (fieldId: string) => document.getElementById(`${fieldId}Remark`);

export const setRemark = (fieldId: string, remark = ''): void => remarkOf(fieldId)?.replaceChildren(remark);

/** Puts it into the field, if the page has that. The remark stands below. */
export function setPicked(fieldId: string, value: string, shown = value, remark?: string): void {
  const field = fieldWithId(fieldId);
  if (!field) return;
  cover(field, value, shown);
  setRemark(fieldId, remark);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** All that the customer reads there of his choice. */
export const pickedText = (fieldId: string): string =>
  joined(', ', fieldWithId(fieldId)?.value, remarkOf(fieldId)?.textContent);
