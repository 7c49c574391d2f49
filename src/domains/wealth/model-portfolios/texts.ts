import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/model-portfolios.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('mutualfundportfolio', 'MutualFundPortfolio', content);

/** How the texts call what stands against a portfolio. */
export const namesOfResults = {
  NO_ORDERS: { title: 'Txt_NoOrders_Title', text: 'Txt_NoOrders_Text', review: 'Btn_Contact' },
  NO_RISK_PROFILE: { title: 'Txt_NoProfile_Title', text: 'Txt_NoProfile_Text', review: 'Btn_CompleteIRP' },
  'K&ECheckFailed': { title: 'Txt_KECheck_Title', text: 'Txt_KECheck_Text', review: 'Btn_ReviewKE' },
  P2PCheckFailed: { title: 'Txt_P2PCheck_Title', text: 'Txt_P2PCheck_Text', review: 'Btn_ReviewIRP' },
  TenorCheckFailed: { title: 'Txt_TenorCheck_Title', text: 'Txt_TenorCheck_Text', review: 'Btn_ReviewIRP' },
} as const;
