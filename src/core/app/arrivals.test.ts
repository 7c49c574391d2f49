import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { Arrivals } from './arrivals';

it('makes the legacy pages give way to its dashboard, which they know by another name', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  const router = TestBed.inject(Router);
  TestBed.inject(Arrivals).listen();
  const shown = vi.fn();
  const stop = onPageEvent(document, 'container:r47Dashboard', shown);
  await router.navigateByUrl('/postlogin/dashboard_101_error');
  await router.navigateByUrl('/auth/TouchIDSettings');
  expect(shown).not.toHaveBeenCalled();
  await router.navigateByUrl('/qjvapp');
  await vi.waitFor(() => expect(shown).toHaveBeenCalledOnce());
  expect(router.url).toBe('/postlogin/dashboard/dashboard_101');
  stop();
});
