import { inject, Injectable } from '@angular/core';
import { textAt } from '#base/member-at';
import { isPlainObject } from '#base/same';
import { isSameUser } from '#base/user-id';
import { BridgeService } from '#core/bridge/bridge-service';
import { StorageService } from '#core/device/storage-service';

const mostUserIds = 10;

/** User ids that stay on the phone, so that the customer need not type them again. The legacy pages keep the same records. */
@Injectable({ providedIn: 'root' })
export class RememberedUser {
  private readonly storage = inject(StorageService);
  private readonly bridge = inject(BridgeService);

  /** Empty: nobody wants to be remembered. */
  get userId(): string {
    return textAt(this.status, 'activeUserID');
  }

  /** Whether it is he whose user id the sign-on begins with. */
  isFirst(userId: string): boolean {
    return this.userId !== '' && isSameUser(this.userId, userId);
  }

  /** Whoever has typed this, or nothing, may be he. Somebody else would find himself in his accounts by any finger. */
  canBe(typed: string): boolean {
    return typed.trim() === '' || this.isFirst(typed.trim());
  }

  remember(userId: string): void {
    const others = this.othersThan(userId);
    if (others.length < mostUserIds) this.storage.setItemLocalStorage('userIdListArray', [...others, userId]);
    this.note('activeUserID', userId);
  }

  forget(userId: string): void {
    this.storage.setItemLocalStorage('userIdListArray', this.othersThan(userId));
    if (this.isFirst(userId)) this.note('activeUserID', '');
    // Whom the legacy pages marked when their list last showed.
    if (isSameUser(textAt(this.status, 'lastSelectedValue'), userId)) this.note('lastSelectedValue', '');
    this.hideBalances(userId);
    // By which the legacy pages greet him.
    const names = this.storage.getItemLocalStorage('loggedUsers');
    if (!isPlainObject(names)) return;
    const others = Object.entries(names).filter(([other]) => !isSameUser(other, userId));
    this.storage.setItemLocalStorage('loggedUsers', Object.fromEntries(others));
  }

  /** Nobody sees them any longer before he signs on. */
  private hideBalances(userId: string): void {
    const key = 'tindrelUserId';
    if (!isSameUser(this.storage.getItemLocalStorage(key, false) ?? '', userId)) return;
    this.storage.removeItemLocalStorage(key);
    this.bridge.deleteTdtoken();
  }

  private get status() {
    const status = this.storage.getItemLocalStorage('UIDstatusArray');
    return isPlainObject(status) ? status : {};
  }

  private othersThan(userId: string): readonly string[] {
    const kept = this.storage.getItemLocalStorage('userIdListArray');
    const known: readonly unknown[] = Array.isArray(kept) ? kept : [];
    return known.filter((other) => typeof other === 'string').filter((other) => !isSameUser(other, userId));
  }

  private note(field: 'activeUserID' | 'lastSelectedValue', userId: string): void {
    this.storage.setItemLocalStorage('UIDstatusArray', { ...this.status, [field]: userId });
  }
}
