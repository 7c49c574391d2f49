/** What the phone tells of itself. It goes into a form that the bank gets with all that concerns the balance view. */
import { fillFields } from '#legacy/toolkit/elements';
import { addMarkup } from '#legacy/toolkit/templates';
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
  addMarkup(render({ fields }));
}

export const fillDevice = (details: Details): void => fillFields(details);

export const setTindrelDeviceStartTime = (deviceStartTime: string): void => fillDevice({ deviceStartTime });

export const setTindrelNetworkInfo = (
  networkId: string,
  deviceId: string,
  deviceStartTime: string,
  isTdtokenReq: string,
): void => fillDevice({ networkId, deviceId, deviceStartTime, isTdtokenReq });
