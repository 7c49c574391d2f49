import { inject, Injectable } from '@angular/core';
import * as v from 'valibot';
import { isSameUser } from '#base/user-id';
import { StorageService } from '#core/device/storage-service';

/** The legacy pages keep the same records. */
const userIds = v.fallback(v.array(v.string()), []);
const status = v.fallback(v.looseObject({ activeUserID: v.optional(v.string()) }), {});
const mostUserIds = 10;

/** User ids that stay on the phone, so that the customer need not type them again. */
@Injectable({ providedIn: 'root' })
export class RememberedUser {
  private readonly storage = inject(StorageService);

  /** Empty: nobody wants to be remembered. */
  get userId(): string {
    return this.status.activeUserID ?? '';
  }

  /** Whether it is he whose user id the sign-on begins with. */
  isFirst(userId: string): boolean {
    return this.userId !== '' && isSameUser(this.userId, userId);
  }

  remember(userId: string): void {
    const others = this.othersThan(userId);
    if (others.length < mostUserIds) this.storage.setItemLocalStorage('userIdListArray', [...others, userId]);
    this.activate(userId);
  }

  forget(userId: string): void {
    this.storage.setItemLocalStorage('userIdListArray', this.othersThan(userId));
    if (this.isFirst(userId)) this.activate('');
  }

  private get status() {
    return v.parse(status, this.storage.getItemLocalStorage('UIDstatusArray'));
  }

  private othersThan(userId: string): readonly string[] {
    const known = v.parse(userIds, this.storage.getItemLocalStorage('userIdListArray'));
    return known.filter((other) => !isSameUser(other, userId));
  }

  private activate(activeUserID: string): void {
    this.storage.setItemLocalStorage('UIDstatusArray', { ...this.status, activeUserID });
  }
}
