/*
 * Checks which fields get a button that empties them, that a second pass gives no field another,
 * and that a click empties the field before the button with its hidden companion, leaves the other
 * field alone and sets the focus.
 */
import { expect, it } from 'vitest';
import { clearTextField } from './clear-buttons';
import { cover } from './field';

it('empties the field before the button, and its hidden companion', () => {
  document.body.innerHTML = `
    <main><input id="card" /><input id="name" class="clearTextField" value="Robin" /></main>
    <input type="hidden" id="clear" />`;
  const main = document.querySelector('main')!;
  const buttons = () =>
    [...main.querySelectorAll('button')].map((button) => button.previousElementSibling?.id);
  clearTextField(main);
  expect(buttons()).toEqual(['name']);
  clearTextField(main, { addToAllTextfield: true });
  expect(buttons()).toEqual(['card', 'name']);

  const card = main.querySelector('input')!;
  cover(card, '4000123412341234', '************1234', 'clear');
  // The first button is the card's: it was added last, but stands right behind its field.
  main.querySelector('button')?.click();
  const values = [...document.querySelectorAll('input')].map(({ value }) => value);
  expect(values).toEqual(['', 'Robin', '']);
  expect(document.activeElement).toBe(card);
});
