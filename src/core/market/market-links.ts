import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import { CommonService } from './common-service';

/** By link key, the countries whose own numbers, insurers, government or ways to pay a feature stands on. */
const countries: Readonly<Partial<Record<string, readonly string[]>>> = {
  LUMORA_ADDONCARD: ['HK', 'SG'],
  LUMORA_AUTOPAY: ['HK'],
  LUMORA_BLIKLIMITS: ['PL'],
  LUMORA_CARDREPAYMENT: ['HK'],
  LUMORA_CASACARDCHATFLOW: ['HK'],
  LUMORA_DIRECTDEBITS: ['HK'],
  LUMORA_FPSPROXIES: ['HK'],
  LUMORA_FPSTRANSFER: ['HK'],
  LUMORA_GIRO: ['SG'],
  LUMORA_INSURANCEBUNDLE: ['HK'],
  LUMORA_NEWPAYEE: ['UK'],
  LUMORA_NPSS: ['AE'],
  LUMORA_PAYNOW: ['SG'],
  LUMORA_QRCASH: ['HK'],
  LUMORA_QUADRELLE: ['SG'],
  TRAVELCOVER: ['SG'],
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
    return countries[link]?.includes(this.common.countryCode) ?? true;
  }
}
