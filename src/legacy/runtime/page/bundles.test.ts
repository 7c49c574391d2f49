/*
 * Checks that callers share one load of a bundle and that a failed load is forgotten.
 */
import { expect, it, vi } from 'vitest';
import { addBundle, loadSplitMinJS } from './bundles';

it('loads a bundle once, tries again after a failure, and goes on when it is there', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValue(undefined);
  const continuation = vi.fn();
  addBundle('signon', load);
  await expect(loadSplitMinJS('signon', true, continuation)).rejects.toThrow('no network');
  await Promise.all([loadSplitMinJS('signon', true, continuation), loadSplitMinJS('signon')]);
  // One load failed, the other served both later calls; the continuation ran only for the one that
  // brought it.
  expect(load).toHaveBeenCalledTimes(2);
  expect(continuation).toHaveBeenCalledOnce();
});
