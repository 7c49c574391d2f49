/*
 * Adapts the shared cover provider to Sylvet, supplying its text group, page ids, sheet titles and
 * the tag for the chosen plan.
 */
import { CoverProvider } from '../shared/cover-provider';
import { planChosen } from './tags';
import { text } from './texts';

/** Sells protection against severe illnesses. */
export class SylvetFdm extends CoverProvider {
  protected readonly group = 'healthProtection';
  protected readonly pages = {
    cards: 'lvq-pg-sylvet-cards-100',
    accounts: 'lvq-pg-sylvet-accounts-100',
    summary: 'lvq-pg-sylvet-show-summary-100',
  } as const;
  private readonly text = this.texts(text);

  /**
   * Taken from the app's own texts, not from the bank's content.
   */
  productName = (): string => this.text.landing.headertext;

  /**
   * Needs a plan on the road, so it belongs to the step after choosing one.
   */
  getSylvetProceedPaymentSiteCatalyst = () =>
    planChosen(this.productName(), this.nameOf(this.road.need('plan')));

  /**
   * Uses the same three keys as `pages`.
   */
  protected override get titles() {
    const { pay, successSummary } = this.text;
    return { cards: pay.paymentmethod1, accounts: pay.paymentmethod2, summary: successSummary.showSummary };
  }
}
