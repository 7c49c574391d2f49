import { lifeOfPage } from '#base/scope';
import { perSession } from '#base/session';
import { Sandbox } from '../page/hub';
import { type Account, accountBy, profileChanged } from './profile';

const followers = perSession(() => new Map<Element, () => void>());

/**
 * For accounts that a flow has listed: whenever the bank tells the customer's balances anew, `show` gets them with these,
 * for as long as the element is there.
 */
export function followBalances<Told extends Account>(
  element: Element | null | undefined,
  accounts: readonly Told[],
  show: (now: readonly Told[]) => void,
): void {
  if (element) followers().set(element, () => show(accounts.map(withBalancesNow)));
}

const withBalancesNow = <Told extends Account>(told: Told): Told => ({
  ...told,
  balInfo: accountBy(told.accountId ?? '')?.balInfo ?? told.balInfo,
});

new Sandbox().startListening(lifeOfPage, {
  [profileChanged]() {
    for (const [element, renew] of followers())
      if (element.isConnected) renew();
      else followers().delete(element);
  },
});
