import { inject, Injectable } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { StorageService } from '#core/device/storage-service';
import { CommonService } from '#core/market/common-service';
import { ContentService } from '#core/texts/content-service';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { Texts } from './texts';

/** By it the legacy pages know, before anybody signs on, that the phone's customer does so in the container. */
const customerMark = 'customerType';

/** The ways to pay that are legacy pages, by their modules in `coToggleConst`. */
@Injectable({ providedIn: 'root' })
export class LegacyPayments {
  private readonly app = inject(AppService);
  private readonly content = inject(ContentService);
  private readonly common = inject(CommonService);
  private readonly legacy = inject(KtHelperService);
  private readonly store = inject(AppStore);
  private readonly storage = inject(StorageService);

  /** Not every market has every module, and a web view of the container's own has none. */
  has(module: string): boolean {
    return this.legacy.hasLegacyPages && this.modules[module] !== undefined;
  }

  open(module: string): void {
    const key = this.modules[module];
    if (key) this.app.openLegacyPage(key, module === 'topUpMobile' ? this.ofTopUp : undefined);
  }

  /** What its page wants to know. */
  private get ofTopUp() {
    const texts = this.content.getContentFromStore<Texts['Payment_110']>('authentication', 'Payment_110');
    return {
      desc: texts?.Txt_Payment_MobileTopup,
      payModule: this.modules['topUpMobile'],
      enableMTUP: this.modules['enableTopupMobile'],
    };
  }

  markCardCustomer(): void {
    if (this.common.customerType === 'CARDONLY') this.storage.setItemLocalStorage(customerMark, 'CO', false);
    else this.storage.removeItemLocalStorage(customerMark);
  }

  /** The mark of the phone's last customer is not that of this one. */
  forgetCardCustomer(): void {
    if (this.common.customerType !== 'CARDONLY') this.storage.removeItemLocalStorage(customerMark);
  }

  private get modules(): Readonly<Record<string, string | undefined>> {
    return this.store.getGlobalConfig().coToggleConst;
  }
}
