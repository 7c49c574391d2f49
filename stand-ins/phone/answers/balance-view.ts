import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/balance-view';
import { customer } from '../../bank/customer';
import { accept } from '../accept';
import { device } from '../device';
import { kept } from '../kept';

const token = kept<string>('balance token');
const network = 'stand-in-network';

export const balanceView: Answers<typeof globals> = {
  ...accept('BrisquelSlidePlugin.closeSlide'),
  'Tindrel.createDB': token.set,
  'Tindrel.deleteDB': () => token.set(null),
  'Tindrel.getDB': async () => {
    const td = (await token.get()) ?? '';
    return {
      type: '',
      id: '',
      A: '',
      td,
      networkIdentifier: network,
      deviceId: device.id,
      time: device.startTime,
      tdUserId: td && customer.userId,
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
