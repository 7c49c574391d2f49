import { expect, it } from 'vitest';
import { nameScreens } from './screen-names';

it('begins each screen at its heading, and is called by it', () => {
  nameScreens();
  document.body.innerHTML = `
    <div data-role="page" tabindex="-1"><h1>Pay or transfer</h1><a href="#">Who</a></div>
    <div id="popup" tabindex="-1"><h1>Wait</h1></div>`;
  document.querySelector<HTMLElement>('[data-role=page]')?.focus();
  expect([document.activeElement?.textContent, document.title]).toEqual([
    'Pay or transfer',
    'Pay or transfer',
  ]);
  document.getElementById('popup')?.focus();
  expect(document.activeElement?.id).toBe('popup');
});
