/** The forms that carry the customer's proof. Each bears the name of the form that it stands for. */
import type { FlowKey } from '#base/flow';
import { addEmptyForm } from '#legacy/toolkit/templates';
import { fieldsOf, readForms } from '#legacy/runtime/flow/sent-forms';
import render from './templates/form.hbs';

const ids = ['mfa-dyna-form', 'cyotaForm'];

export const addForms = (): void => addEmptyForm(render);

/** Without a name, the forms bear their own again. */
export function nameForms(name?: string): void {
  for (const id of ids) document.getElementById(id)?.setAttribute('name', name ?? id);
}

type Area = 'mfaformparameters' | 'mfaSecChkformparameters';

interface Field {
  readonly id: string;
  readonly name: string;
  readonly value?: string;
}

/** Puts hidden fields into a part of the form, in place of those that it had. */
export function fill(area: Area, fields: readonly Field[]): void {
  const inputs = fields.map(({ id, name, value = '' }) =>
    Object.assign(document.createElement('input'), { type: 'hidden', id, name, value }),
  );
  document.getElementById(area)?.replaceChildren(...inputs);
}

/** Takes over what the flow's next call has to bring. Pages keep the id of an account here, which stays. */
export function keepKeys({ fek, fekName = '_flowExecutionKey', eiName = '_eventId' }: FlowKey): void {
  if (!fek) return;
  fill('mfaformparameters', [
    { id: 'fek', name: fekName, value: fek },
    { id: 'eiName', name: eiName },
    {
      id: 'uuid',
      name: 'uuid',
      value: document.querySelector<HTMLInputElement>('#mfaformparameters #uuid')?.value,
    },
  ]);
}

/** Nothing of one challenge goes along with the next. */
export function forgetProof(): void {
  nameForms();
  fill('mfaSecChkformparameters', []);
}

/**
 * What all forms of the flow say together. Where the customer's proof says something else than the page that waits for
 * it, such as what he did last, the proof is right.
 */
export function answerOf(formName: string | undefined): URLSearchParams {
  const forms = readForms();
  const fields = fieldsOf(forms.filter(({ form, name }) => name === formName && !ids.includes(form.id)));
  for (const [name, value] of fieldsOf(forms.filter(({ form }) => ids.includes(form.id)))) {
    if (value) fields.set(name, value);
  }
  return fields;
}
