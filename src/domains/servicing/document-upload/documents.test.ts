/*
 * Checks how the room for documents is shared out and when the list can grow or be sent, on plain
 * entries without a provider. The sizes are chosen around a total of 5000.
 */
import { expect, it } from 'vitest';
import { type DocumentEntry, isComplete, isPickable, without, withRoomUsed } from './documents';

const sent = (docId: string, docSize: number): DocumentEntry => ({
  docId,
  docName: `${docId}.pdf`,
  docSize,
  uploading: false,
  error: '',
  isTotalSizeError: false,
});
const waiting = (docId: string, docSize: number): DocumentEntry => ({
  ...sent(docId, docSize),
  error: 'No room',
  isTotalSizeError: true,
});
const underWay = (data: readonly DocumentEntry[]) =>
  data.filter(({ uploading }) => uploading).map(({ docId }) => docId);

it('sends what has waited for room as soon as it fits, wherever it stands in the list', () => {
  // The 4000 already sent leave 1000: too little for "a" and "c", enough for "d".
  const full = withRoomUsed([waiting('a', 1500), sent('b', 4000), waiting('c', 3000), waiting('d', 500)]);
  expect(underWay(full)).toEqual(['d']);
  expect(isComplete(full)).toBe(false);

  const settled = full.map((one) => (one.docId === 'd' ? sent('d', 500) : one));
  // With 4500 left, "a" takes 1500, which leaves just enough for "c".
  expect(underWay(withRoomUsed(without(settled, 'b')))).toEqual(['a', 'c']);
  // Without "d" there are 1000 left again, and both waiting documents need more.
  expect(underWay(withRoomUsed(without(settled, 'd')))).toEqual([]);
});

it('takes further documents while there is room, and keeps those that are on their way', () => {
  // Together 4999 and 1 fill the 5000, so nothing more can be picked.
  const data = [sent('a', 4999), { ...sent('b', 1), uploading: true }];
  expect(isPickable(data, 5)).toBe(false);
  expect(without(data, 'b')).toEqual(data);
  expect(isPickable(without(data, 'a'), 5)).toBe(true);
  // There is room, but the one document left already reaches the maximum of one.
  expect(isPickable(without(data, 'a'), 1)).toBe(false);
  expect([isComplete([]), isComplete(data), isComplete([sent('a', 1)])]).toEqual([false, false, true]);
});
