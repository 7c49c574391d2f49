/** Each customer reads the day's notices on bonds once, however often he signs on. */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { today } from '#base/days';
import type { StorageService } from '#core/device/storage-service';

const key = 'bondNoticesRead';

/** It stays on the phone after the sign-off, and so does not name him. */
const markOf = (userId = ''): string => bytesToHex(sha256(utf8ToBytes(`${today()} ${userId}`)));

export const hasReadNotices = (storage: StorageService, userId: string | undefined): boolean =>
  storage.getItemLocalStorage(key) === markOf(userId);

export const noteNoticesRead = (storage: StorageService, userId: string | undefined): void =>
  storage.setItemLocalStorage(key, markOf(userId));
