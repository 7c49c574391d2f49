/** Each customer reads the day's notices on bonds once, however often he signs on. */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { type Day, today } from '#base/days';
import type { StorageService } from '#core/device/storage-service';

const key = 'bondNoticesRead';

/** It stays on the phone after the sign-off, and so does not name him. */
const markOf = (day: Day, userId = ''): string => bytesToHex(sha256(utf8ToBytes(`${day} ${userId}`)));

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
