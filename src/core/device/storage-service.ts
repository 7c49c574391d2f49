import { Injectable } from '@angular/core';
import { local } from '#base/storage';
import { jsonOrText } from '#core/stores/json-or-text';

/** Local storage, which outlives the app's restart. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  /** With false, the text as it stands, or null where there is none. */
  getItemLocalStorage(key: string, raw: false): string | null;
  /** The value that was stored, or `missing`. A text that another generation left there comes as it is. */
  getItemLocalStorage(key: string, missing?: unknown): unknown;
  getItemLocalStorage(key: string, missing?: unknown): unknown {
    const text = local.getItem(key);
    if (missing === false) return text;
    return text === null ? missing : jsonOrText(text);
  }

  /** With false, the value's text is stored as it stands. */
  setItemLocalStorage(key: string, value: unknown, raw?: false): void {
    local.setItem(key, raw === false ? String(value) : JSON.stringify(value ?? null));
  }

  removeItemLocalStorage(key: string): void {
    local.removeItem(key);
  }
}
