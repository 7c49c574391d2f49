import type { Fields } from '#core/calls/request';
import { Road } from '#core/session/road';

interface Recovered {
  /** Whose card it is, once the bank has recognised it. */
  userId?: string;
  nextStep?: Fields;
}

export const recoveryRoad = new Road((): Recovered => ({}), 'auth/ForgetUidPwd_100');
