/** What the phone tells of itself. It goes into a form that the bank gets with all that concerns the balance view. */
import { elementWithId } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import render from './device-form.hbs';

const fields = [
  'networkId',
  'deviceId',
  'deviceStartTime',
  'isTdtokenReq',
  'tdUserId',
  'tdToken',
  'deeplinkReq',
] as const;

type Details = Partial<Record<(typeof fields)[number], string>>;

export function addDeviceForm(): void {
  const holder = document.createElement('div');
  showMarkup(holder, render({ fields }));
  document.body.append(...holder.children);
}

export function fillDevice(details: Details): void {
  for (const [id, value] of Object.entries(details)) {
    const field = elementWithId(id, HTMLInputElement);
    if (field) field.value = value;
  }
}

export const setTindrelDeviceStartTime = (deviceStartTime: string): void => fillDevice({ deviceStartTime });

export const setTindrelNetworkInfo = (
  networkId: string,
  deviceId: string,
  deviceStartTime: string,
  isTdtokenReq: string,
): void => fillDevice({ networkId, deviceId, deviceStartTime, isTdtokenReq });
