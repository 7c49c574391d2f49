/*
 * Shows the frame under different global configs and sees from the Subject's observed flag whether
 * it listens to the phone's back button.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { Pcl } from './frame';

it.each([
  [true, true, true],
  [true, false, false],
  [false, true, false],
])('holds the back button: from the app %s, QJV %s: %s', async (isFromApp, isQJVFlow, isHeld) => {
  startApp();
  // The config has to stand before the frame is shown, because its constructor already calls
  // stillBackButton.
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig: { isFromApp, isQJVFlow } }));
  const presses = new Subject<void>();
  vi.spyOn(TestBed.inject(BridgeService), 'onBackPressed').mockReturnValue(presses);
  const frame = await show(Pcl);
  expect(presses.observed).toBe(isHeld);
  frame.destroy();
  // A subscription that outlived the frame would go on holding the button on other screens.
  expect(presses.observed).toBe(false);
});
