import type { FlowKey } from '#base/flow';
import { readFields } from '../../toolkit/elements';

/** A form as it stood when the call was made: pages rename and empty their forms right after it. */
interface SentForm {
  readonly form: HTMLFormElement;
  readonly name: string | null;
  readonly fields: ReturnType<typeof readFields>;
}

export const readForms = (): SentForm[] =>
  // A field called "name" would hide the form's own.
  Array.from(document.forms, (form) => ({ form, name: form.getAttribute('name'), fields: readFields(form) }));

export const fieldsOf = (forms: readonly SentForm[]): URLSearchParams =>
  new URLSearchParams(forms.flatMap(({ fields }) => fields.map(({ name, value }) => [name, value])));

/** What the forms of this name hold now. */
export const fieldsOfForms = (name: string): URLSearchParams =>
  fieldsOf(readForms().filter((form) => form.name === name));

/** Gives the forms the key for the flow's next call, in the hidden fields that flow forms have for it. */
export function renewFlowKeys(forms: readonly SentForm[], { fek, fekName, eiName }: FlowKey): void {
  for (const { form } of forms) {
    const key = form.querySelector<HTMLInputElement>('#fek');
    const event = form.querySelector<HTMLInputElement>('#eiName');
    if (key && fek && fekName) Object.assign(key, { name: fekName, value: fek });
    if (event && eiName) event.name = eiName;
  }
}
