import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { CommonService } from '#core/market/common-service';
import { SessionService } from '#core/session/session-service';
import { KtHelperService } from './kt-helper-service';

it('hands the screen to a legacy page with the state of the session', () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: 'none', children: [] }])] });
  TestBed.inject(SessionService).isTouchIdCustomer = true;
  const heard = vi.fn();
  const stop = onPageEvent(document, 'kt:navigate', heard);
  TestBed.inject(KtHelperService).navigateToKT('pnt', { payModule: 'topUp' });
  stop();
  expect(heard).toHaveBeenCalledWith({
    isFromLumora: false,
    screen: 'pnt',
    loadE2E: true,
    sessionInterdictionDone: false,
    isHRTLogin: true,
    extra: { payModule: 'topUp' },
  });
  expect(TestBed.inject(CommonService).currentScreenType).toBe('KT');
});

it('has no key data without the legacy pages', async () => {
  await expect(firstValueFrom(TestBed.inject(KtHelperService).getE2E())).rejects.toThrow('KT.getE2EData');
});
