/*
 * Keeps a balance token and the user it was stored for in two kept values, and reads them back
 * together with the device's details. Storing a token also asks the bank who the customer is.
 * Deleting clears the token alone, so the reading answer leaves out the owner while there is no
 * token.
 */
import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/balance-view';
import { accept } from '../accept';
import { fetchCustomer } from '../bank';
import { device } from '../device';
import { kept } from '../kept';

const token = kept<string>('balance token');
const owner = kept<string>('owner of the balances');
const network = 'stand-in-network';

export const balanceView: Answers<typeof globals> = {
  ...accept('BrisquelSlidePlugin.closeSlide'),
  'Tindrel.createDB': async (given) => {
    await token.set(given);
    await owner.set((await fetchCustomer()).profile.activeUserId ?? null);
  },
  'Tindrel.deleteDB': () => token.set(null),
  'Tindrel.getDB': async () => {
    // A missing token reads as an empty text, which makes tdUserId empty and tdEnrolled 'false'.
    const td = (await token.get()) ?? '';
    return {
      type: '',
      id: '',
      A: '',
      td,
      networkIdentifier: network,
      deviceId: device.id,
      time: device.startTime,
      tdUserId: td && ((await owner.get()) ?? ''),
      tdEnrolled: String(td !== ''),
    };
  },
  'Tindrel.getTindrelNetworkDetails': (flag) => ({
    networkId: network,
    deviceId: device.id,
    deviceStartTime: device.startTime,
    tokenReq: flag,
  }),
  'AppUtilsPlugin.startTime': () => ({ startTime: device.startTime }),
  'AppUtilsPlugin.cameFromBackground': () => 'false',
};
