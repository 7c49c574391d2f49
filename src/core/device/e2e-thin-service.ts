import { inject, Injectable } from '@angular/core';
import { pinBlock } from '#base/crypto/pin-block';
import { encryptData } from '#base/crypto/rsa';
import { AppStore } from '#core/stores/app-store';

/** Marks what a secret is, so that the server knows how to check it. */
const kinds = { cardSecret: 'a', password: 'b' } as const;

/** Encrypts secrets at once, for providers. Throws while the bank's key is missing. */
@Injectable({ providedIn: 'root' })
export class E2EThinService {
  private readonly store = inject(AppStore);

  encryptPassword(password: string): string {
    return this.encrypt(password, kinds.password);
  }

  encryptCVV2(cvv: string): string {
    return this.encrypt(cvv, kinds.cardSecret);
  }

  encryptPin(pin: string): string {
    return this.encrypt(pinBlock(pin), kinds.cardSecret);
  }

  private encrypt(secret: string, kind: string): string {
    const key = this.store.getE2EData();
    if (!key) throw new Error('The bank has sent no key for secrets');
    return `${key.eid},${kind}${encryptData(secret, key.publicKeyMod, key.publicKeyExp)}`;
  }
}
