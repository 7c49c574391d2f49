/*
 * Derives a group from each sample file and reviews the groups one by one, expecting an empty list
 * of findings for each.
 */
import { expect, it } from 'vitest';
import { groupOf, sampleFiles } from '#tools/sample-page';
import { openReview } from '../support/samples';

const groups = sampleFiles().map(groupOf);

it('has an address for every file of samples', () => {
  // The Set drops repeats, so two files with the same group make the lists differ.
  expect(groups).toEqual([...new Set(groups)]);
});

/**
 * Opened once and awaited in each test, so all groups share it.
 */
const opened = openReview();

it.each(groups)('shows %s to everyone, on a small and a large phone', async (group) => {
  const review = await opened;
  expect(await review(group)).toEqual([]);
});
