import type { Selection } from '#lumora/primitives/core/selection';
import { CoverProvider } from '../shared/cover-provider';
import { frequencyChosen } from './tags';
import { text } from './texts';

/** Sells a partner's health plan. */
export class InsurancePurchaseFdm extends CoverProvider {
  protected readonly group = 'healthPlan';
  protected readonly pages = 'healthplan';
  private readonly text = this.texts(text);

  getpayfreqSiteCatalyst({ clickedItem }: Selection) {
    const chosen = this.frequencyChips().find(({ value }) => value === clickedItem);
    return chosen && frequencyChosen(this.text.Hdr_Product, chosen.name);
  }
}
