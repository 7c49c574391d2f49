import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import { CommonService } from './common-service';

/** By country, what no other has: mostly its own ways to pay. */
const national: Readonly<Record<string, readonly string[]>> = {
  AE: ['LUMORA_NPSS'],
  HK: [
    'LUMORA_AUTOPAY',
    'LUMORA_CARDREPAYMENT',
    'LUMORA_CASACARDCHATFLOW',
    'LUMORA_DIRECTDEBITS',
    'LUMORA_FPSPROXIES',
    'LUMORA_FPSTRANSFER',
    'LUMORA_QRCASH',
  ],
  PL: ['LUMORA_BLIKLIMITS'],
  SG: ['LUMORA_GIRO', 'LUMORA_PAYNOW'],
  UK: ['LUMORA_NEWPAYEE'],
};

/** Which features the market has, by their link keys. The app may not bring them all. */
@Injectable({ providedIn: 'root' })
export class MarketLinks {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);

  /** Where its rules don't list them: all but those of another country. */
  has(link: string): boolean {
    const { links } = this.store.getGlobalConfig().getLumoraRules();
    if (links) return links.includes(link);
    const { countryCode } = this.common;
    return Object.entries(national).every(([country, own]) => country === countryCode || !own.includes(link));
  }
}
