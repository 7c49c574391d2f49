import { inject, Injectable } from '@angular/core';
import { StorageService } from '#core/device/storage-service';
import { Lasts } from './lasts';

/** "agreed" until the next sign-on with the token, "inUse" from then on. */
const enhancedKey = 'enhancedBiometricsEnrolled';

/** How the customer signed on. */
@Injectable({ providedIn: 'root' })
export class SessionService {
  private readonly storage = inject(StorageService);

  /** With a finger or the face. */
  @Lasts('session') isTouchIdCustomer = false;
  /** With biometrics strong enough to stand in for a step-up. */
  @Lasts('session') enhancedBiometric = false;

  /** The customer has signed on with the token in this phone. */
  beginBiometric(): void {
    if (this.isEnrolledForEnhanced) this.storage.setItemLocalStorage(enhancedKey, 'inUse');
    this.resumeBiometric();
  }

  /** So he had, before the container forgot him. */
  resumeBiometric(): void {
    this.isTouchIdCustomer = true;
    this.enhancedBiometric = this.storage.getItemLocalStorage(enhancedKey) === 'inUse';
  }

  /** The token in this phone is of that strength. It counts from the next sign-on with it. */
  get isEnrolledForEnhanced(): boolean {
    return Boolean(this.storage.getItemLocalStorage(enhancedKey));
  }

  set isEnrolledForEnhanced(isEnrolled: boolean) {
    if (isEnrolled) this.storage.setItemLocalStorage(enhancedKey, 'agreed');
    else this.storage.removeItemLocalStorage(enhancedKey);
  }
}
