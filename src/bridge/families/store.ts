/** The phone's store. `nativePlugin.setStoreValue`, which the phone brings itself, writes to it. */
import { plugin } from '../core/plugin';

const native = plugin('NativeFrameworkPlugin');

const unlockCode = 'unlockCode';

interface StoreValues {
  /** What the phone's own payment screens found out about the customer's certificate. */
  readonly cfcaKTVars?: {
    /** "true": the payment began there, and the rest counts. */
    readonly isPNTFlowInitiated: string;
    readonly certificateStatus?: string;
    readonly registeredUser?: string;
    readonly deviceIDMatch?: string;
    readonly serialNoMatch?: string;
  };
  readonly [name: string]: unknown;
}

export const members = {
  /** The soft token's unlock code, which never leaves the store with other values. */
  getUnlockCode: native('getStoreValue', () => [unlockCode]).member<string | null>(),
  getAllStoreValues: native('getAllStoreValues').member(
    ({ [unlockCode]: _secret, ...values }: StoreValues): StoreValues => values,
  ),
};
