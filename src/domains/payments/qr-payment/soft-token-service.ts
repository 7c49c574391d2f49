import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** "Y": the customer's soft token is active, and it is the one in this phone. */
    'digipass.dpActive': string;
    'digipass.dpDeviceIdMatch': string;
    /** Whose soft token the phone has named by itself. */
    'digipass.digiPassVascoUserFromNative': string;
  }
}

/** The soft token with which payments by QR code are signed. */
@Injectable({ providedIn: 'root' })
export class QrPaySoftTokenService {
  private readonly token = inject(PhoneToken);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);

  checkDPRegisteredOnDevice(): Observable<boolean> {
    return this.token.findHolder().pipe(map((holder) => holder === holders.customer));
  }

  /** Notes that there is one in this phone, so that the customer is asked for it and not for its set-up. */
  setDPRegistration(): void {
    this.checkDPRegisteredOnDevice().subscribe((isRegistered) => {
      if (isRegistered) this.noteRegistration();
      if (!this.store.getCustStore('digipass.digiPassVascoUserFromNative'))
        this.common.deviceParams().subscribe({ error: () => undefined });
    });
  }

  private noteRegistration(): void {
    this.store.addCustStore('digipass.dpActive', 'Y');
    this.store.addCustStore('digipass.dpDeviceIdMatch', 'Y');
    this.store.addCustStore('digipass.DpMultiDive', holders.customer);
    const config = this.store.getGlobalConfig();
    config.setIsDigipassEnable(true);
    this.store._setGlobalConfig(config);
  }
}
