/** What the payment landing leads to, and what the bank has to say there. */
import { inject, Injectable } from '@angular/core';
import { LumoraPages } from '#core/app/lumora-pages';
import { DomainRegistry } from '#core/domains/registry';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** The banners of the payment landing, by the ending of their texts' names. */
    readonly paymentBanners?: readonly string[];
  }
}

interface Entry {
  /** Its words stand in the texts under the same key. */
  readonly link: string;
  readonly icon: string;
  readonly group: 'send' | 'pay' | 'receive' | 'manage';
}

/**
 * In the order of the landing. An entry shows from the day on which a domain brings its link, in the markets that have
 * the feature.
 */
export const entries = [
  { link: 'LUMORA_TRANSFER', icon: 'c-transfer', group: 'send' },
  { link: 'LUMORA_FPSTRANSFER', icon: 'c-mobile', group: 'send' },
  { link: 'LUMORA_QRPAYMENT', icon: 'c-scan', group: 'send' },
  { link: 'LUMORA_QRCASH', icon: 'c-cash', group: 'send' },
  { link: 'LUMORA_PAYBILL', icon: 'c-bill', group: 'pay' },
  { link: 'LUMORA_PAYCARD', icon: 'c-card', group: 'pay' },
  { link: 'LUMORA_PAYLOAN', icon: 'c-loan', group: 'pay' },
  { link: 'LUMORA_PAYBYCARD', icon: 'c-offer', group: 'pay' },
  { link: 'LUMORA_MONEYPULLER', icon: 'c-download', group: 'receive' },
  { link: 'LUMORA_PAYNOW', icon: 'c-phone', group: 'receive' },
  { link: 'LUMORA_NPSS', icon: 'c-phone', group: 'receive' },
  { link: 'LUMORA_FPSPROXIES', icon: 'c-phone', group: 'receive' },
  { link: 'LUMORA_PAYEES', icon: 'c-people', group: 'manage' },
  { link: 'LUMORA_NEWPAYEE', icon: 'c-add', group: 'manage' },
  { link: 'LUMORA_AUTOPAY', icon: 'c-refresh', group: 'manage' },
  { link: 'LUMORA_DIRECTDEBITS', icon: 'c-calendar', group: 'manage' },
  { link: 'LUMORA_GIRO', icon: 'c-calendar', group: 'manage' },
  { link: 'LUMORA_CARDREPAYMENT', icon: 'c-card', group: 'manage' },
] as const satisfies readonly Entry[];

export type PaymentEntry = (typeof entries)[number];

/** Where the market has no design-system pages for it, the container's screens do the same. */
const screens: Readonly<Partial<Record<PaymentEntry['link'], string>>> = {
  LUMORA_QRPAYMENT: 'SCANANDPAY',
  LUMORA_PAYBILL: 'PAYBILL',
  LUMORA_PAYCARD: 'PAYTOCARD',
};

interface Offered {
  readonly entry: PaymentEntry;
  /** What opens it in this market. */
  readonly link: string;
}

/** A longer text has a page of its own. */
export const paymentbannerlength = 90;

@Injectable({ providedIn: 'root' })
export class PaymentWays {
  private readonly registry = inject(DomainRegistry);
  private readonly pages = inject(LumoraPages);
  private readonly store = inject(AppStore);
  private readonly bus = inject(NotificationService);

  async offered(): Promise<readonly Offered[]> {
    const { links = [] } = this.store.getGlobalConfig().getLumoraRules();
    const inMarket = entries.flatMap((entry) => {
      const link = [entry.link, screens[entry.link]].find((one) => one && links.includes(one));
      return link ? { entry, link } : [];
    });
    const isThere = await Promise.all(inMarket.map(({ link }) => this.registry.has('links', link)));
    return inMarket.filter((_, index) => isThere[index]);
  }

  /** Design-system pages, or a screen of the container. The way back from there leads to the landing. */
  async open(link: string): Promise<void> {
    const target = await this.registry.link(link);
    if (target?.pages) return this.pages.leadOn(link);
    this.bus.notify({
      ...codes.LUMORA,
      code: codes.LINKOUT_R47,
      message: 'From the payment landing',
      extras: { link },
    });
  }
}
