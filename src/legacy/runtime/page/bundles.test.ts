import { expect, it, vi } from 'vitest';
import { addBundle, loadSplitMinJS } from './bundles';

it('loads a bundle once, and tries again after a failure', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValue(undefined);
  addBundle('signon', load);
  await expect(loadSplitMinJS('signon')).rejects.toThrow('no network');
  await Promise.all([loadSplitMinJS('signon'), loadSplitMinJS('signon')]);
  expect(load).toHaveBeenCalledTimes(2);
});
