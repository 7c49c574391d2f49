import { expect, it } from 'vitest';
import { groupOf, sampleFiles } from '#tools/sample-page';
import { review } from '../support/samples';

const groups = sampleFiles().map(groupOf);

it('has an address for every file of samples', () => {
  expect(groups).toEqual([...new Set(groups)]);
});

it.concurrent.each(groups)('shows %s to everyone, on a small and a large phone', async (group) => {
  expect(await review(group)).toEqual([]);
});
