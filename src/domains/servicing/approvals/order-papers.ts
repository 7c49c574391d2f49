import { inject, Injectable } from '@angular/core';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import type { Texts } from './texts';

/** Papers that hold for all orders of a kind. The bank has them in the market's languages. */
@Injectable({ providedIn: 'root' })
export class OrderPapers {
  private readonly common = inject(CommonService);
  private readonly servers = inject(ServiceConfigService);

  openDisclaimerPDF(index: number, { Txt_Disclaimer_keys, Txt_Disclaimer_titles }: Texts): void {
    this.open(Txt_Disclaimer_keys[index], Txt_Disclaimer_titles[index]);
  }

  openTerms({ Txt_Terms_key, Lnk_Terms }: Texts): void {
    this.open(Txt_Terms_key, Lnk_Terms);
  }

  private open(key: string | undefined, docTitle = ''): void {
    if (!key) return;
    const name = `${key.replaceAll(' ', '_')}_${this.common.getCurrentLocale()}.pdf`;
    const docUrl = `${this.servers.getApiServerUrl()}/QVRWEB/QVJ/transactioncorner/${name}`;
    this.common.openPDF({ docTitle, docUrl });
  }
}
