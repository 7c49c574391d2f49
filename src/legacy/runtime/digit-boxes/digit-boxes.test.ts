/*
 * Draws two rows of four secret digits that share one button, then fills them by input events and
 * by messages of the hub. A row must keep digits only, and the button must wait for both rows.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { findTemplate } from '../../toolkit/templates';
import { loadRecord } from '../../testing/record';
import { Sandbox } from '../page/hub';
import { emptyCode } from './digit-boxes';

const draw = (field: string, boxes: string) =>
  findTemplate('digit-boxes')?.({
    field,
    boxes,
    id: `${field}Row`,
    length: 4,
    button: 'send',
    isSecret: true,
  });

const field = (id: string) => document.getElementById(id) as HTMLInputElement;
const isReady = () => !(document.getElementById('send') as HTMLButtonElement).disabled;

function type(id: string, text: string): void {
  field(id).value = text;
  // It has to bubble, because the listener is bound to the document.
  field(id).dispatchEvent(new Event('input', { bubbles: true }));
}

beforeEach(() => {
  loadRecord();
  document.body.innerHTML = `${draw('code', 'box-')}${draw('again', 'again-')}<button id="send"></button>`;
});

it('takes digits only, and frees the button when all its codes are complete', () => {
  const complete = vi.fn();
  document.addEventListener('codecomplete', complete);
  type('code', '12a');
  expect(field('code').value).toBe('12');
  expect(document.getElementById('box-2')?.textContent).toBe('●');
  type('code', '12 345');
  expect(field('code').value).toBe('1234');
  // A key too many.
  type('code', '12345');
  // The event came with "12 345", which was cut to "1234". The fifth key is cut to the same text,
  // so `take` returns before it sends another.
  expect(complete).toHaveBeenCalledOnce();
  expect(isReady()).toBe(false);
  type('again', '1234');
  expect(isReady()).toBe(true);
  emptyCode('code');
  expect(isReady()).toBe(false);
});

it('takes keys from the hub for the row that they are meant for', () => {
  const group = { singleInput: 'code', singleConfirmInput: 'again', confirmParentDiv: 'againRow' };
  const hub = new Sandbox();
  // These are character codes: 49 and 50 add "1" and "2", while 65 is "A" and is dropped.
  for (const pressedKey of [49, 65, 50]) hub.publish('callIphoneInput', { ...group, pressedKey });
  // The target lies in `againRow`, so "9" goes to the second field. Then code 8 takes the "2" from
  // the first, and "7" makes it "17".
  hub.publish('callIphoneInput', { ...group, pressedKey: 57, target: document.getElementById('again-1') });
  hub.publish('callIphoneInputKeyDown', { ...group, pressedKeyCode: 8 });
  hub.publish('inputKeyUp', { singleElementId: 'code', _event: new KeyboardEvent('keyup', { key: '7' }) });
  expect([field('code').value, field('again').value]).toEqual(['17', '9']);
});
