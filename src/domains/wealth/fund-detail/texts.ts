import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fundTextsOf, type ScreenTexts } from '../shared/fund-texts';
import content from './texts/mutualfund.en.json';

export type Texts = ScreenTexts<typeof content.MutualFund>;

/** The page of digital wealth, to which its money market leads all customers. */
const isKrqPage = () => inject(ActivatedRoute, { optional: true })?.snapshot.data['isKrq'] === true;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = fundTextsOf(
  content.MutualFund,
  { MutualFund: { Txt_Sectors_Perc: 'portfolio_trade_300.Txt_Sectors_Perc' } },
  () => (isKrqPage() ? 'MutualFundKrq' : undefined),
);
