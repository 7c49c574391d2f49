import type { Heard } from '#base/words';
import type { VcStatus } from './special-assessments';
import type content from './texts/vc-status.en.json';

type TextKey = keyof (typeof content)['VcValidation'];

/** What is ordered: bonds, shares, or anything else, such as funds, portfolios and certificates of deposit. */
export type VcProduct = 'ebonds' | 'ebrokerage' | 'others';

/** What the sheet says, by the keys of its texts. */
export interface VcNotice {
  readonly scHeader: 'Txt_SC_B1_Header' | 'Txt_SC_B2_Header';
  readonly scText: TextKey;
  readonly scaLinkOut: TextKey;
}

const risks = {
  ebonds: 'Txt_SC_Bonds',
  ebrokerage: 'Txt_SC_Shares',
  others: 'Txt_SC_Others',
} as const satisfies Record<VcProduct, TextKey>;

const toAssess = (scText: TextKey): VcNotice => ({
  scHeader: 'Txt_SC_B1_Header',
  scText,
  scaLinkOut: 'Btn_SC_Assess',
});

/** He hasn't said yet whether he needs special care. */
export const wantsAssessment = ({ scHeader }: VcNotice): boolean => scHeader === 'Txt_SC_B1_Header';

/**
 * What an investor is to think of before the recap of his order, by the status that its preprocessing has brought.
 * Nothing, if he can go on at once. Whoever sells takes no new risk.
 */
export function vcValidationCheck(
  product: VcProduct,
  transactionType: 'BUY' | 'SELL',
  status: Heard<VcStatus> | undefined,
): VcNotice | undefined {
  if (transactionType === 'SELL') return undefined;
  switch (status) {
    case 'P':
      return toAssess('Txt_SC_Pending');
    case 'E':
      return toAssess('Txt_SC_Expired');
    case 'D':
      return toAssess('Txt_SC_Disputed');
    case 'Y':
      return { scHeader: 'Txt_SC_B2_Header', scText: risks[product], scaLinkOut: 'Btn_SC_Review' };
    default:
      return undefined;
  }
}
