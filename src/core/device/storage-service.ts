import { inject, Injectable } from '@angular/core';
import { jsonOrText } from '#core/stores/json-or-text';
import { LoggerService } from '#core/analytics/loggers';

/** Local storage, which outlives the app's restart. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly logger = inject(LoggerService).prettyLogger('StorageService');

  /** With false, the text as it stands, or null where there is none. */
  getItemLocalStorage(key: string, raw: false): string | null;
  /** The value that was stored, or `missing`. A text that another generation left there comes as it is. */
  getItemLocalStorage(key: string, missing?: unknown): unknown;
  getItemLocalStorage(key: string, missing?: unknown): unknown {
    const text = localStorage.getItem(key);
    if (missing === false) return text;
    return text === null ? missing : jsonOrText(text);
  }

  /** With false, the value's text is stored as it stands. A full storage keeps what it had. */
  setItemLocalStorage(key: string, value: unknown, raw?: false): void {
    try {
      localStorage.setItem(key, raw === false ? String(value) : JSON.stringify(value ?? null));
    } catch (error) {
      this.logger.error('setItemLocalStorage()', key, error);
    }
  }

  removeItemLocalStorage(key: string): void {
    localStorage.removeItem(key);
  }
}
