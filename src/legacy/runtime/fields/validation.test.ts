/*
 * Checks `commonValidator` and the functions that show and remove its messages. A message comes
 * from `data-error`, the page's own element or the common texts, and the three tests take one
 * source each. Removal is tried by container, id, name and class.
 */
import { expect, it } from 'vitest';
import { commonValidator, commonValidatorErrorRemove, updateErrorMsg } from './validation';

const message = () => document.querySelector('#fieldErrorMsg');

// The read-only field passes though empty, as browsers don't validate it. The masked one is judged
// by the 123 in `data-unmask`; the asterisks it shows would fail the pattern.
it.each([
  { field: 'required', value: '', isRight: false },
  { field: '', value: '', isRight: true },
  { field: 'required readonly', value: '', isRight: true },
  { field: 'minlength="3"', value: '12', isRight: false },
  { field: 'minlength="3"', value: '123', isRight: true },
  { field: 'pattern="[0-9]+"', value: '12a', isRight: false },
  { field: 'pattern="[0-9]+" data-unmask="123" data-mask="***"', value: '***', isRight: true },
])('checks "$value" against <input $field>', ({ field, value, isRight }) => {
  document.body.innerHTML = `
    <form id="form">
      <input id="field" ${field} value="${value}" data-error="Please look <b>again</b>" />
      <p id="fieldErrorMsg" class="displayNone"></p>
    </form>`;
  expect(commonValidator('field')).toBe(isRight);
  expect(document.querySelectorAll('#form .field-validation-error')).toHaveLength(isRight ? 0 : 1);
  expect(message()?.textContent).toBe(isRight ? '' : 'Please look again');
  expect(message()?.classList.contains('displayNone')).toBe(isRight);

  commonValidatorErrorRemove('form');
  expect(document.querySelector('#form .field-validation-error, #form .validationFieldError')).toBeNull();
  expect(message()?.textContent).toBe('');
});

it("says the page's own message, each time, and only what concerns the field", () => {
  document.body.innerHTML = `
    <input id="field" minlength="3" value="1" />
    <p id="fieldErrorMsg"><i class="minError">From <i class="minErrorVal"></i></i><i class="maxError">to</i></p>`;
  commonValidator('field');
  // Each call empties the element first, so the second message is built from the markup remembered
  // at the first.
  commonValidator('field');
  expect(message()?.querySelector('.minError')?.textContent).toBe('From 3');
  expect(message()?.querySelector('.maxError')?.className).toContain('displayNone');

  updateErrorMsg('field', null, null, 'ignored', '<b>Another</b>');
  expect(message()?.innerHTML).toBe('<b>Another</b>');
});

// `field` matches as a container, since `contains` is true for the element itself; `subject`
// matches by name and `mail` by class.
it.each(['field', 'subject', 'mail'])('has a common message, which goes by "%s"', (name) => {
  document.body.innerHTML = `
    <input id="field" name="subject" class="mail" minlength="3" value="1" /><p id="fieldErrorMsg"></p>`;
  commonValidator('field');
  expect(message()?.textContent).toBe('Please enter at least 3 characters.');
  commonValidatorErrorRemove(name);
  expect(message()?.textContent).toBe('');
});
