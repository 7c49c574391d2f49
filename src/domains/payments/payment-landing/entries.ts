/** What the payment landing leads to, and what the bank has to say there. */
import type { FeatureLinks } from '#business/feature-links';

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
const entries = [
  { link: 'LUMORA_TRANSFER', icon: 'c-transfer', group: 'send' },
  { link: 'LUMORA_FPSTRANSFER', icon: 'c-mobile', group: 'send' },
  { link: 'LUMORA_QRPAYMENT', icon: 'c-scan', group: 'send' },
  { link: 'LUMORA_QRCASH', icon: 'c-cash', group: 'send' },
  { link: 'LUMORA_PAYBILL', icon: 'c-bill', group: 'pay' },
  { link: 'LUMORA_PAYCARD', icon: 'c-card', group: 'pay' },
  { link: 'LUMORA_PAYLOAN', icon: 'c-loan', group: 'pay' },
  { link: 'LUMORA_PAYBYCARD', icon: 'c-offer', group: 'pay' },
  { link: 'LUMORA_MONEYPULLER', icon: 'c-download', group: 'receive' },
  { link: 'LUMORA_ME2ME_REQUEST', icon: 'c-bank', group: 'receive' },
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

type PaymentEntry = (typeof entries)[number];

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

export async function offeredEntries(features: FeatureLinks): Promise<readonly Offered[]> {
  const linksOf = (entry: PaymentEntry) =>
    [entry.link, screens[entry.link]].filter((link) => link !== undefined);
  const offered = await features.offered(entries.flatMap(linksOf));
  return entries.flatMap((entry) => {
    const link = linksOf(entry).find((one) => offered.has(one));
    return link ? [{ entry, link }] : [];
  });
}
