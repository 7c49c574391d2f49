/*
 * Checks that a failed registration leads to the summary only once the customer has opened the
 * sheet, and then just once, with the error text in the store.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { DigipassService } from '#core/soft-token/digipass-service';
import { AppStore } from '#core/stores/app-store';
import { show, startApp } from '#core/testing/screen';
import texts from '../texts/digipass.en.json';
import { SetupDigipass } from './setup-digipass';

it('leaves it to the summary to tell of a failure, even while the customer is typing', async () => {
  startApp();
  const goTo = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  const { nativeElement, componentInstance: screen } = await show(SetupDigipass);
  const { Hdr_SFP_SetupDP, Err_SFP_SetupDP } = texts.SetupDigipass;
  await vi.waitFor(() => expect((nativeElement as HTMLElement).textContent).toContain(Hdr_SFP_SetupDP));

  const digipass = TestBed.inject(DigipassService);
  digipass.FailureCallback('');
  // The sheet is still closed here, so this failure must neither navigate nor use up the one that
  // is waited for.
  expect(goTo).not.toHaveBeenCalled();
  screen.createUnLockCode();
  digipass.FailureCallback('');
  digipass.registerUnlockCode('135790');
  // The failure came with an empty message, so the screen's own text is expected.
  expect(TestBed.inject(AppStore).getCustStore('digipassServerError')).toBe(Err_SFP_SetupDP);
  expect(goTo).toHaveBeenCalledExactlyOnceWith('/auth/SFPConfirmation');
});
