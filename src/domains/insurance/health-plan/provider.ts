import type { Selection } from '#lumora/primitives/core/selection';
import { CoverProvider } from '../shared/cover-provider';
import { frequencyChosen } from './tags';
import { text } from './texts';

/** Sells a partner's health plan. */
export class InsurancePurchaseFdm extends CoverProvider {
  protected readonly group = 'healthPlan';
  protected readonly pages = {
    cards: 'lvq-pg-healthplan-cards-100',
    accounts: 'lvq-pg-healthplan-accounts-100',
    summary: 'lvq-pg-healthplan-show-summary-100',
  } as const;
  private readonly text = this.texts(text);

  getpayfreqSiteCatalyst({ clickedItem }: Selection) {
    const chosen = this.frequencyChips().find(({ value }) => value === clickedItem);
    return chosen && frequencyChosen(this.text.Hdr_Product, chosen.name);
  }
}
