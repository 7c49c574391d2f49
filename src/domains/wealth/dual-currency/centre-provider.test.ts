/*
 * Checks that the landing menu puts the fixed set-up row first and then takes from the market's
 * content only items that pass both tests, the flag and the known step.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '#core/testing/screen';
import { ContentService } from '#core/texts/content-service';
import { BellquayCentreFdm } from './centre-provider';

it('offers what the market has in its menu, also where it had older pages for it', async () => {
  startApp();
  const item = (payload: string, flag: string) => ({ title: payload, payload, flag });
  // Each item meets the tests differently: 'normalBau' contains "normal", 'Bau' does not, and
  // 'Other' has the right flag but a payload that is no menu step.
  const items = [item('History', 'normalBau'), item('InformationCentre', 'Bau'), item('Other', 'normal')];
  const page = { 'lvq-pg-bellquay-item-list': items };
  vi.spyOn(TestBed.inject(ContentService), 'loadAndGetContents').mockReturnValue(of(page));
  const centre = TestBed.runInInjectionContext(() => new BellquayCentreFdm());
  await firstValueFrom(centre.prepare());
  expect(centre.getBellquayDetail().map(({ payload }) => payload)).toEqual(['SetupanewBellquay', 'History']);
});
