import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { ResetPwdFdm } from './reset';
import { startEngine } from '#lumora/testing/show-page';

it('says so where the bank has sent no key for a security code', async () => {
  await startEngine();
  vi.spyOn(TestBed.inject(E2EThinService), 'encryptCVV2').mockImplementation(() => {
    throw new Error('The bank has sent no key for secrets');
  });
  const page = TestBed.runInInjectionContext(() => new ResetPwdFdm());
  await firstValueFrom(page.prepare());
  page.validateCvvDetails({ payload: '123' });
  page.validateFocusOutCvvDetails({ payload: '123' });
  expect(await firstValueFrom(page.cvvField())).toMatchObject({ showErrorMsg: true });
});
