import type { Answers } from '#bridge/core/plugin';
import type { members } from '#bridge/families/store';
import { comesFromPayment } from '../links';
import { records } from '../records';
import { makeStore } from '../store';
import { stateForPayment } from './certificate';

export const store = makeStore(records);

export const storage: Answers<typeof members> = {
  'NativeFrameworkPlugin.getStoreValue': store.get,
  'NativeFrameworkPlugin.getAllStoreValues': async () => ({
    ...(await store.getAll()),
    cfcaKTVars: comesFromPayment()
      ? { isPNTFlowInitiated: 'true', ...(await stateForPayment()) }
      : { isPNTFlowInitiated: 'false' },
  }),
};
