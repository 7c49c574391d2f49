import { afterEach, beforeEach, expect, it } from 'vitest';
import { lifeOfPage } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { loadRecord } from '../../testing/record';
import { deviceCameraCheck, isCameraAvailableCallback } from './camera';

beforeEach(() => loadRecord());
afterEach(() => delete bridge.isCameraAvailable);

it.each([
  { phone: 'is ready', answer: [true, true] as const, message: undefined },
  { phone: 'lets nobody at its camera', answer: [false, true] as const, message: 'access to your camera' },
  { phone: 'is full', answer: [true, false] as const, message: 'too little free memory' },
  { phone: 'is missing', answer: undefined, message: 'native function not available' },
])('knows whether pictures can be taken, and says why not: the phone $phone', async ({ answer, message }) => {
  if (answer) bridge.isCameraAvailable = (use) => isCameraAvailableCallback(answer[0], use, answer[1]);
  await expect(deviceCameraCheck('cheque', lifeOfPage)).resolves.toBe(message === undefined);
  const popup = document.querySelector('#commonPopup[open]');
  if (message) expect(popup?.textContent).toContain(message);
  else expect(popup).toBeNull();
});
