/** Hidden fields that the bank gets with the sign-on. */
import { elementWithId } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import render from './templates/form.hbs';

export function addForm(): void {
  const holder = document.createElement('div');
  showMarkup(holder, render({}));
  document.body.append(...holder.children);
}

const field = (id: string) => elementWithId(id, HTMLInputElement);

export const valueOf = (id: string): string => field(id)?.value ?? '';

export function fill(values: Readonly<Record<string, string>>): void {
  for (const [id, value] of Object.entries(values)) {
    const element = field(id);
    if (element) element.value = value;
  }
}
