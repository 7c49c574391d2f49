import * as v from 'valibot';
import type { StorageService } from '#core/device/storage-service';

const key = 'CUST_FAVORITES';

/** The most that can be picked. */
export const maxSelections = 8;

/** The phone has one record, which may be another customer's. */
const record = v.object({ data: v.array(v.string()), user: v.string() });

export function readFavourites(storage: StorageService, user: string | undefined): readonly string[] {
  const stored = v.safeParse(record, storage.getItemLocalStorage(key));
  return stored.success && stored.output.user === user ? stored.output.data : [];
}

export const storeFavourites = (
  storage: StorageService,
  user: string | undefined,
  data: readonly string[],
): void => storage.setItemLocalStorage(key, data.length > 0 ? { data, user } : null);
