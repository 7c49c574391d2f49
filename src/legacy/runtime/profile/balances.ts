import { lifeOfPage } from '#base/scope';
import { perSession } from '#base/session';
import { Sandbox } from '../page/hub';
import { type Account, accountBy, profileChanged } from './profile';

const followers = perSession(() => new Map<Element, () => void>());

/** Whenever the bank tells the customer's balances anew, it runs, for as long as the element is there. */
export function followBalances(element: Element | null | undefined, renew: () => void): void {
  if (element) followers().set(element, renew);
}

/** Accounts that a flow has listed, with the balances that the bank has told since. */
export const withBalancesNow = <Told extends Account>(accounts: readonly Told[] = []): readonly Told[] =>
  accounts.map((told) => ({
    ...told,
    balInfo: accountBy(told.accountId ?? '')?.balInfo ?? told.balInfo,
  }));

new Sandbox().startListening(lifeOfPage, {
  [profileChanged]() {
    for (const [element, renew] of followers())
      if (element.isConnected) renew();
      else followers().delete(element);
  },
});
