/** The button of a password's field, by which the customer reads what he has typed. */
import { bind, elementWithId, fieldValue } from '../../toolkit/elements';
import { commonTexts } from '../texts';

const button = '.field-show';

function show({ dataset, firstElementChild: words }: HTMLElement, isShown: boolean): void {
  const field = elementWithId(dataset['shows'] ?? '', HTMLInputElement);
  if (!field || !words) return;
  field.type = isShown ? 'text' : 'password';
  words.textContent = isShown ? commonTexts.hide : commonTexts.show;
}

bind(document, {
  [`click ${button}`]: (toggle) =>
    show(toggle, elementWithId(toggle.dataset['shows'] ?? '', HTMLInputElement)?.type === 'password'),
  // What is typed after that is another password.
  'input .step-field > .field-box > input': ({ id, parentElement }) => {
    const toggle = parentElement?.querySelector<HTMLElement>(button);
    if (toggle && fieldValue(id) === '') show(toggle, false);
  },
});
