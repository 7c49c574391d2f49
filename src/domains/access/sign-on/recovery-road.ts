import type { FlowKey } from '#base/flow';
import { Road } from '#core/session/road';

interface Recovered {
  /** Whose card it is, once the bank has recognised it. */
  userId?: string;
  key?: FlowKey;
}

export const recoveryRoad = new Road((): Recovered => ({}), 'auth/ForgetUidPwd_100');
