/** The phone's store. `nativePlugin.setStoreValue`, which the phone brings itself, writes to it. */
import { plugin } from '../core/plugin';

const native = plugin('NativeFrameworkPlugin');

const unlockCode = 'unlockCode';

export const members = {
  /** The soft token's unlock code, which never leaves the store with other values. */
  getUnlockCode: native('getStoreValue', () => [unlockCode]).member<string | null>(),
  getAllStoreValues: native('getAllStoreValues').member(
    ({ [unlockCode]: _secret, ...values }: Readonly<Record<string, unknown>>) => values,
  ),
};
