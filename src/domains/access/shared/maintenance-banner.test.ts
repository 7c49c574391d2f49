/*
 * Feeds the banner a run of modes and reads from a spy which colours reach the status bar.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import type { MaintenanceMode } from '#core/app/maintenance';
import { CommonService } from '#core/market/common-service';
import { startApp } from '#core/testing/screen';
import { MaintenanceBanner } from './maintenance-banner';

const closed: MaintenanceMode = {
  ongoingEnabled: true,
  ongoingMessage: 'We are closed.',
  scheduledEnabled: false,
  scheduledMessageHdr: '',
  scheduledMessageTxt: '',
};

it('gives the status bar its usual colour back when the bank opens, and when the page is left', () => {
  startApp();
  const colour = vi.spyOn(TestBed.inject(CommonService), 'setStatusBarColor').mockReturnValue();
  const fixture = TestBed.createComponent(MaintenanceBanner);
  // The bar starts undarkened, so undefined sends nothing; closed darkens it, the opened bank
  // resets it, and the last closed leaves it dark for destroy to reset.
  for (const mode of [undefined, closed, { ...closed, ongoingEnabled: false }, closed])
    fixture.componentRef.setInput('mode', mode);
  fixture.destroy();
  const [dark, usual] = [
    ['002A54', 'light'],
    ['FFFFFF', 'dark'],
  ];
  // Five events make four calls, since an unchanged state is not sent.
  expect(colour.mock.calls).toEqual([dark, usual, dark, usual]);
});
