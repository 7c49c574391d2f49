/** Each customer reads the day's notices on bonds once, however often he signs on. */
import { markOf } from '#base/crypto/mark';
import { type Day, today } from '#base/days';
import type { StorageService } from '#core/device/storage-service';

const key = 'bondNoticesRead';

export const hasReadNotices = (
  storage: StorageService,
  userId: string | undefined,
  day: Day = today(),
): boolean => storage.getItemLocalStorage(key) === markOf(day, userId);

export const noteNoticesRead = (
  storage: StorageService,
  userId: string | undefined,
  day: Day = today(),
): void => storage.setItemLocalStorage(key, markOf(day, userId));
