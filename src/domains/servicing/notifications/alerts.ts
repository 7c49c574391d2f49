import Big from 'big.js';
import type { Alert, AlertChanges, AlertGroup } from '#core/push/push-notification-service';

type Groups = readonly AlertGroup[];
type GroupCode = AlertGroup['alertGroup'];

export const hasAlerts = ({ alertInfo }: AlertGroup): boolean =>
  alertInfo.some(({ isSubscribed }) => isSubscribed);

/** All groups, with one alert changed. */
export const withAlert = (groups: Groups, id: string, change: Partial<Alert>): Groups =>
  groups.map((group) => ({
    ...group,
    alertInfo: group.alertInfo.map((alert) => (alert.id === id ? { ...alert, ...change } : alert)),
  }));

/** Switched on again, a group has the alerts that the bank knows; if there are none, all that it offers. */
export function withGroup(groups: Groups, received: Groups, code: GroupCode, isOn: boolean): Groups {
  const known = received.filter(({ alertGroup }) => alertGroup === code).flatMap(subscribed);
  const isWanted = ({ id }: Alert) => isOn && (known.length === 0 || known.some((alert) => alert.id === id));
  return groups.map((group) =>
    group.alertGroup === code
      ? {
          ...group,
          alertInfo: group.alertInfo.map((alert) => ({ ...alert, isSubscribed: isWanted(alert) })),
        }
      : group,
  );
}

/** What the customer has changed since the bank was asked, as the bank wants to hear it. */
export function changesBetween(received: Groups, wanted: Groups): AlertChanges {
  const before = new Map(received.flatMap(subscribed).map((alert) => [alert.id, alert]));
  const added = wanted.flatMap(subscribed).filter((alert) => !isSame(alert, before.get(alert.id)));
  return {
    addedAlerts: added.map(({ id, defaultAmount = '' }) => `${id}|${defaultAmount}||`).join(''),
    removedbkgroupAlerts: removedAlertGroupList(received, wanted, 'BK'),
    removedccgroupAlerts: removedAlertGroupList(received, wanted, 'CC'),
  };
}

/** "800" is no other amount than "800.00". */
const isSame = ({ defaultAmount = '0' }: Alert, before?: Alert) =>
  before !== undefined && new Big(defaultAmount).eq(before.defaultAmount ?? '0');

function removedAlertGroupList(received: Groups, wanted: Groups, code: GroupCode): string {
  const kept = new Set(wanted.flatMap(subscribed).map(({ id }) => id));
  return received
    .filter(({ alertGroup }) => alertGroup === code)
    .flatMap(subscribed)
    .filter(({ id }) => !kept.has(id))
    .map(({ id }) => `${id}||`)
    .join('');
}

const subscribed = ({ alertInfo }: AlertGroup): readonly Alert[] =>
  alertInfo.filter(({ isSubscribed }) => isSubscribed);
