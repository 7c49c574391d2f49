import { fillIn } from '#base/text';
import { CardLoanProvider } from '../shared/card-loan-provider';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    borrowBalanceTransferStaticOffer: boolean;
  }
}

/** Pays off a debt at another bank, which the customer then owes on his card or credit line here. */
export class BalanceTransferFdm extends CardLoanProvider {
  protected readonly group = 'balanceTransfer';
  private readonly text = this.texts(text);

  hasStaticOffer = () => this.rule('borrowBalanceTransferStaticOffer');

  getBTStaticOfferListContent = () =>
    this.hasStaticOffer()
      ? [
          {
            title: fillIn(this.text.Lbl_Rate, { rate: this.rate(this.road.need('accounts')[0] ?? {}) }),
            note: this.text.Txt_Rate,
            imageIcon: 'c-percent',
            sectionTitle: this.text.Hdr_StaticOffer,
          },
          { title: this.text.Lbl_Fee, note: this.text.Txt_Fee, imageIcon: 'c-tick' },
        ]
      : [];

  openOfferTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Url_Terms });
  }
}
