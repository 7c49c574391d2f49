/** The balances that a customer may see before signing on. The phone keeps the token that opens them. */
import { plugin } from '../core/plugin';
import { to } from '../core/receivers';

const balances = plugin('Tindrel');
const app = plugin('AppUtilsPlugin');

/**
 * All values are texts, tdEnrolled ('true') included. The receiver setPushTindrelParams gets them
 * by position in the order of these fields, followed by an empty text as the tenth argument.
 */
export interface BalanceStore {
  /** The push alert that the phone has received last. */
  readonly type: string;
  readonly id: string;
  readonly A: string;
  /** The token. */
  readonly td: string;
  readonly networkIdentifier: string;
  readonly deviceId: string;
  /** When the device started. */
  readonly time: string;
  readonly tdUserId: string;
  readonly tdEnrolled: string;
}

/**
 * getTindrelNetworkInfo unpacks these in this order into four arguments, while setPushDeviceParams
 * gets the object whole.
 */
export interface NetworkDetails {
  readonly networkId: string;
  readonly deviceId: string;
  readonly deviceStartTime: string;
  readonly tokenReq: string;
}

interface DeviceStart {
  readonly startTime: string;
}

export const readBalanceStore = balances('getDB');
/**
 * The flag travels as a text, not a boolean; when it is absent or null the phone gets 'false'.
 */
export const readNetwork = balances('getTindrelNetworkDetails', (flag?: 'true' | 'false' | null) => [
  flag ?? 'false',
]);

const getPushDeviceParams = readNetwork.legacy(to<NetworkDetails>('setPushDeviceParams'));

/**
 * The answer holds the start time but not who asked for it, so each purpose has its own function
 * with its own receiver.
 */
const readStart = app('startTime');
/**
 * Turns { startTime: '1' } into the single argument '1'; without it the receiver would get the
 * object.
 */
const startTime = (start: DeviceStart) => [start.startTime];
const readStartForTouchId = readStart.legacy(to('KT.touchID.setTouchIDDeviceStartTime', startTime));
const readStartForBalances = readStart.legacy(to('KT.tindrel.setTindrelDeviceStartTime', startTime));

export const globals = {
  getTindrelNetworkInfo: readNetwork.legacy(
    to('setTindrelNetworkInfo', (network: NetworkDetails) => [
      network.networkId,
      network.deviceId,
      network.deviceStartTime,
      network.tokenReq,
    ]),
  ),
  getPushDeviceParams,
  r47getPushDeviceParams: getPushDeviceParams,

  saveTdtoken: balances('createDB', (token: string) => [token]).tell(),
  deleteTdtoken: balances('deleteDB').tell(),
  getPushTindrelParams: readBalanceStore.legacy(
    to('setPushTindrelParams', (store: BalanceStore) => [
      store.type,
      store.id,
      store.A,
      store.td,
      store.networkIdentifier,
      store.deviceId,
      store.time,
      store.tdUserId,
      store.tdEnrolled,
      '',
    ]),
  ),
  getBackgroundTindrelSessionStatus: app('cameFromBackground').legacy(
    to('setBackgroundTindrelSessionStatus'),
  ),
  // Only the exact text 'touchID' leads to the KT.touchID receiver; no purpose, or another one,
  // leads to KT.tindrel.
  getTindrelDeviceStartTime: (purpose?: string): void =>
    purpose === 'touchID' ? readStartForTouchId() : readStartForBalances(),
  /** The video that introduces the balance view. */
  closeBrisquelVideo: plugin('BrisquelSlidePlugin')('closeSlide').tell(),
};
