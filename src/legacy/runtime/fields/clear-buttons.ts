/** Buttons that empty the field before them. They show while there is something to empty. */
import { bind } from '../../toolkit/elements';
import { commonTexts } from '../texts';
import { clearField, fieldWithId } from './field';
import { commonValidatorRemove } from './validation';

const name = 'clearTextFieldBtnInput';
const textFields = 'textarea, input:is([type=text], [type=tel], [type=email], [type=password], :not([type]))';

/** Gives the fields of a page their buttons: those of the class "clearTextField", or all that take a text. */
export function clearTextField(page: Element, { addToAllTextfield = false } = {}): void {
  const fields = page.querySelectorAll(addToAllTextfield ? textFields : '.clearTextField');
  for (const field of fields) {
    if (field.nextElementSibling?.classList.contains(name)) continue;
    const button = document.createElement('button');
    Object.assign(button, {
      type: 'button',
      className: name,
      ariaLabel: commonTexts.clear,
      textContent: '×',
    });
    field.after(button);
  }
}

bind(document, {
  [`click .${name}`]: ({ previousElementSibling }) => {
    const field = fieldWithId(previousElementSibling?.id ?? '');
    if (!field) return;
    clearField(field);
    commonValidatorRemove(field.id);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.focus();
  },
});
