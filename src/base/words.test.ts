import { expect, it } from 'vitest';
import { type Heard, lookUp } from './words';

it('has something to say for every word', () => {
  const texts = { OPEN: 'Open', DONE: 'Carried out' };
  const shown = (status?: Heard<'OPEN' | 'DONE'>) => lookUp(texts, status, 'Order');
  expect([
    shown('DONE'),
    shown('HELD' as Heard<'DONE'>),
    shown('constructor' as Heard<'DONE'>),
    shown(),
  ]).toEqual(['Carried out', 'Order', 'Order', 'Order']);
  // @ts-expect-error: the table may not have the word.
  expect(((status: Heard<'OPEN'>): string => texts[status])('OPEN')).toBe('Open');
  const labels = { Lbl_OPEN: 'Open', more: [1] };
  const label: string = lookUp(labels, `Lbl_${'OPEN' as Heard<'OPEN'>}`, '');
  expect(label).toBe('Open');
});
