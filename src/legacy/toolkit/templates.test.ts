import { expect, it } from 'vitest';
import { registerHelper, showMarkup } from './templates';
import render from './testing/helpers.hbs';

it('gives templates values and functions by name', () => {
  let mode = 'thin';
  registerHelper('isAndroid', false);
  registerHelper('mode', () => mode);
  registerHelper('twice', (text: string) => text + text);
  mode = 'app';
  expect(render({ isAndroid: true, name: '<b>' }).trim()).toBe('false app &lt;b&gt;&lt;b&gt;');
});

it('shows markup without what could run', () => {
  const target = document.createElement('div');
  showMarkup(target, '<form><b onclick="steal()">Hello</b></form><script>steal()</script>');
  expect(target.innerHTML).toBe('<form><b>Hello</b></form>');
});
