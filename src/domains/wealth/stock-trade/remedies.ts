import type { StockRemedy } from './order';
import type { Texts } from './texts';

/** The button that leads to where the customer puts right what keeps the bank from taking his order. */
export const wayOn = (
  remedy: StockRemedy,
  { Remedies, Btn_BCANConsent_Continue }: Texts['TradeNow450'],
): string => (remedy === 'identification' ? Btn_BCANConsent_Continue : Remedies[remedy].Btn);
