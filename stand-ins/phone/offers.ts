import { callPage } from '#bridge/core/page';

/** Tells the page whether the customer lets the phone know the place and show messages. */
export async function checkOfferPrerequisites(): Promise<void> {
  const place = await navigator.permissions.query({ name: 'geolocation' });
  callPage('validationCheckCallBack', {
    isWifiEnabled: String(navigator.onLine),
    isLocationTurnedOn: String(place.state !== 'denied'),
    isNotificationEnabled: String(Notification.permission !== 'denied'),
    isError: 'false',
  });
}
