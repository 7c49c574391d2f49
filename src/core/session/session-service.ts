import { inject, Injectable } from '@angular/core';
import { StorageService } from '#core/device/storage-service';
import { Lasts } from './lasts';

const enhancedKey = 'enhancedBiometricsEnrolled';

/** How the customer signed on. */
@Injectable({ providedIn: 'root' })
export class SessionService {
  private readonly storage = inject(StorageService);

  /** With a finger or the face. */
  @Lasts('session') isTouchIdCustomer = false;
  /** With biometrics strong enough to stand in for a step-up. */
  @Lasts('session') enhancedBiometric = false;

  /** The token in this phone is of that strength. It counts from the next sign-on with it. */
  get isEnrolledForEnhanced(): boolean {
    return this.storage.getItemLocalStorage(enhancedKey) === true;
  }

  set isEnrolledForEnhanced(isEnrolled: boolean) {
    if (isEnrolled) this.storage.setItemLocalStorage(enhancedKey, true);
    else this.storage.removeItemLocalStorage(enhancedKey);
  }
}
