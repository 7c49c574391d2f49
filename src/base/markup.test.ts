/*
 * Checks what markup becomes under both tag lists, how plain strings are shown, and where a tap on
 * a link goes.
 */
import { expect, it, vi } from 'vitest';
import { onOutsideLink, safeMarkup, showIn } from './markup';

// Each row holds the input, then the result for messages, then the one for content. An image, for
// example, vanishes from a message but stays in content without its handler.
it.each([
  ['<b>Fee</b> 1%<br>', '<b>Fee</b> 1%<br>', '<b>Fee</b> 1%<br>'],
  ['<img src="x" onerror="steal()">', '', '<img src="x">'],
  ['<a href="javascript:steal()">Terms</a>', '<a>Terms</a>', '<a>Terms</a>'],
  ['<script>steal()</script>Hello', 'Hello', 'Hello'],
  ['<form action="/x"><p>Sign on</p></form>', '<p>Sign on</p>', '<p>Sign on</p>'],
  ['<p>PIN<input type="password"></p>', '<p>PIN</p>', '<p>PIN</p>'],
  ['<p class="popup" style="position:fixed;inset:0">Hi</p>', '<p>Hi</p>', '<p class="popup">Hi</p>'],
])('cleans %s', (markup, message, content) => {
  expect(safeMarkup(markup).toHTML()).toBe(message);
  expect(safeMarkup(markup, 'content').toHTML()).toBe(content);
});

it('shows a string as text', () => {
  showIn(document.body, '<b>Fee</b>');
  expect(document.body.textContent).toBe('<b>Fee</b>');
});

it('hands outside links to one listener, and leaves telephone numbers to the phone', () => {
  const open = vi.fn();
  onOutsideLink(open);
  // The second listener finds the click already prevented and does nothing, so `open` is called
  // once.
  onOutsideLink(open);
  showIn(document.body, safeMarkup('<a href="https://x.test/"><b>Terms</b></a><a href="tel:1">Call</a>'));
  // Unless it is cancelable, `preventDefault` has no effect and both listeners would call `open`.
  const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
  document.querySelector('b')?.dispatchEvent(tap);
  expect(tap.defaultPrevented).toBe(true);
  expect(open.mock.calls).toEqual([['Terms', 'https://x.test/']]);
  expect(document.querySelector('[href^=tel]')?.hasAttribute('rel')).toBe(false);
});
