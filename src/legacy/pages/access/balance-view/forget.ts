import { bridge } from '#bridge/bridge';
import { setEnrolledUser } from './enrolled';
import { saveWatchBrisquelDetails } from './watch';

/** From now on the phone, and the watch with it, shows nobody's balances without a sign-on. */
export function forgetBalances(): void {
  bridge.deleteTdtoken?.();
  setEnrolledUser('');
  saveWatchBrisquelDetails();
}
