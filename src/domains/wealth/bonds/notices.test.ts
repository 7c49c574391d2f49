/*
 * Checks that the stored mark counts for one customer on one day: the other customer has no mark,
 * and a day later the first one's no longer matches.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { StorageService } from '#core/device/storage-service';
import { hasReadNotices, noteNoticesRead } from './notices';

afterEach(() => void vi.useRealTimers());

it('shows notices once a day to each customer', () => {
  const storage = TestBed.inject(StorageService);
  noteNoticesRead(storage, 'robin');
  expect([hasReadNotices(storage, 'robin'), hasReadNotices(storage, 'casey')]).toEqual([true, false]);
  vi.useFakeTimers({ now: Date.now() + 86_400_000 });
  expect(hasReadNotices(storage, 'robin')).toBe(false);
});
