/*
 * Covers the path of markup from template to page: helpers and partials feed the rendering, and
 * `showMarkup` cleans the result before it replaces an element's content.
 */
import { expect, it, vi } from 'vitest';
import { addTemplates, findTemplate, registerHelper, type Rendered, showMarkup } from './templates';
import fee from './testing/fee.hbs';
import render from './testing/helpers.hbs';

it('gives templates values and functions by name', () => {
  let mode = 'thin';
  registerHelper('isAndroid', false);
  registerHelper('mode', () => mode);
  registerHelper('twice', (text: string) => text + text);
  // The helper is a function and runs at rendering, so it gives "app", not the "thin" of its
  // registration. The helper `isAndroid` also wins over the value of the same name.
  mode = 'app';
  expect(render({ isAndroid: true, name: '<b>' }).trim()).toBe('false app &lt;b&gt;&lt;b&gt;');
});

// Without a third entry the markup must come through unchanged and without a warning; otherwise
// one warning covers all that was removed.
it.each([
  ['div', '<form><b onclick="steal()">Hello</b></form><script>steal()</script>', '<form><b>Hello</b></form>'],
  ['div', '<a href="javascript:steal()">Terms</a>', '<a>Terms</a>'],
  ['div', '<a href="/terms" target="_blank">Terms</a>', undefined],
  ['form', '<input name="title" id="location"><button form="other" formnovalidate="">Go</button>', undefined],
  ['tbody', '<tr><td>1</td></tr>', undefined],
])('shows in a %s %s', (tag, markup, shown = markup) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const target = document.createElement(tag);
  showMarkup(target, markup as Rendered);
  expect(target.innerHTML).toBe(shown);
  expect(warn).toHaveBeenCalledTimes(shown === markup ? 0 : 1);
});

it('finds templates by name, also from within others, and cleans texts of others', () => {
  addTemplates({ fee, amount: () => '<b>1%</b>' as Rendered });
  const row = findTemplate('fee')?.({ text: '<i onclick="steal()">a year</i><form></form>' });
  expect(row?.trim()).toBe('<tr><td><b>1%</b></td><td><i>a year</i></td></tr>');
  // Names that every object inherits are not taken for templates.
  expect(findTemplate('constructor')).toBeUndefined();
});
