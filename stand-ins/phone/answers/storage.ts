import type { Answers } from '#bridge/core/plugin';
import type { members } from '#bridge/families/store';
import { records } from '../records';
import { makeStore } from '../store';

export const store = makeStore(records);

export const storage: Answers<typeof members> = {
  'NativeFrameworkPlugin.getStoreValue': store.get,
  'NativeFrameworkPlugin.getAllStoreValues': async () => ({
    ...(await store.getAll()),
    // The phone has no payment screens of its own.
    cfcaKTVars: { isPNTFlowInitiated: 'false' },
  }),
};
