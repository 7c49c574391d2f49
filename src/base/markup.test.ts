import { expect, it } from 'vitest';
import { safeMarkup } from './markup';

it.each([
  ['<b>Fee</b> 1%<br>', '<b>Fee</b> 1%<br>'],
  ['<img src="x" onerror="steal()">', '<img src="x">'],
  ['<a href="javascript:steal()">Terms</a>', '<a>Terms</a>'],
  ['<script>steal()</script>Hello', 'Hello'],
  ['<form action="/x"><p>Sign on</p></form>', '<p>Sign on</p>'],
])('cleans %s', (markup, clean) => {
  expect(safeMarkup(markup)).toBe(clean);
});
