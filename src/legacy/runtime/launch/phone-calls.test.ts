import { afterEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { cancelPopup } from '../page/popup';
import { setAppMode } from '../session/mode';
import { receivers } from './answers';
import { phoneCalls } from './phone-calls';

afterEach(() => {
  cancelPopup();
  vi.unstubAllGlobals();
});

const popup = () => document.querySelector('#commonPopup[open] .pop-co-content')?.textContent;

it.each([
  ['Back at noon', 'OK', 'Back at noon', 0],
  ['Back at noon', undefined, undefined, 1],
  [undefined, 'OK', undefined, 1],
])('tells of a bank that is down (%s, %s)', (content, label, shown, native) => {
  loadRecord({ isThin: 'false' });
  const callNativeToShowNetworkErrorPopup = vi.fn();
  vi.stubGlobal('callNativeToShowNetworkErrorPopup', callNativeToShowNetworkErrorPopup);
  phoneCalls.downTimeErrorDisplay(content, label);
  expect([popup(), callNativeToShowNetworkErrorPopup.mock.calls.length]).toEqual([shown, native]);
});

it.each([
  [100, 99, 'full'],
  [100, 100, undefined],
  [100, 0, undefined],
  [undefined, 5, undefined],
])('warns below %s of free memory, at %s: %s', (memoryThreshold, freeSpace, shown) => {
  loadRecord({ memoryThreshold, memoryinsufficientMsg: 'full' });
  phoneCalls.getDeviceFreeMemoryCallback(freeSpace);
  expect(popup()).toBe(shown);
});

it.each([
  [3, 'true', 1],
  [1, 'true', 0],
  [3, 'false', 0],
])('tells the bank of a new address in mode %s when that is on (%s)', (mode, IPSwitchEnable, times) => {
  loadRecord({ isThin: 'false', iseSignSupported: { IPSwitchEnable } });
  const IPSwitchAjax = vi.fn();
  KT.IPSwitch = { IPSwitchAjax };
  setAppMode(mode);
  phoneCalls.IPSwitchDetected();
  expect(IPSwitchAjax).toHaveBeenCalledTimes(times);
});

it('keeps what the phone says of the device where the key exchange finds it', () => {
  loadRecord({ isThin: 'false', deviceAttributes: { simID: 'old' }, pondrake2Parameters: {} });
  receivers.setDeviceAttributes('box', 'hard', 'pond', 'UTC', undefined, 'caller', '10.0.0.1');
  expect(KT.getDeviceAttributes()).toMatchObject({
    blackboxId: 'box',
    simID: '',
    deviceIPAddress: '10.0.0.1',
  });
  receivers.setPondrake2Parameters({ ssID: 'home', channel: '7' } as object);
  expect(KT.getPondrake2Parameters()).toMatchObject({ ssID: 'home', channel: '0', signalStrength: 0 });
});
