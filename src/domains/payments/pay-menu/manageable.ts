import type { Texts } from './texts';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The customer has proved who he is. */
    mayManagePayments: boolean;
  }
}

interface Manageable {
  readonly desc: keyof Texts['Payment_110'];
  /** Its legacy module. */
  readonly payModule: string;
}

/** What customers keep for their payments. */
export const manageable: readonly Manageable[] = [
  { desc: 'Txt_Payment_Payees', payModule: 'PNTPayees' },
  { desc: 'Txt_Payment_Planned', payModule: 'PNTScheduled' },
  { desc: 'Txt_Payment_Templates', payModule: 'PNTTemplates' },
];

/** What customers keep on design-system pages, and the way to all other payments there. */
export const onPages: readonly (Pick<Manageable, 'desc'> & { readonly link: string })[] = [
  { desc: 'Txt_Payment_Limits', link: 'LUMORA_LIMITMANAGE' },
  { desc: 'Txt_Payment_All', link: 'LUMORA_PAYMENTS' },
];
