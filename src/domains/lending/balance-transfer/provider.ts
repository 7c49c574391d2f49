import { map } from 'rxjs';
import type { Entry } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { CardLoanProvider } from '../shared/card-loan-provider';
import { staticOfferText, text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    borrowBalanceTransferStaticOffer: boolean;
  }
}

/** Pays off a debt at another bank, which the customer then owes on his card or credit line here. */
export class BalanceTransferFdm extends CardLoanProvider {
  protected readonly group = 'balanceTransfer';
  private readonly text = this.texts(text);
  private readonly staticOfferText = this.texts(staticOfferText);

  /** A link may lead past the introduction. After a booking there is less to borrow. */
  enterAccounts(entry: Entry) {
    const { accounts, order } = this.road.state;
    return accounts && !order.isSpent ? 'shown' : this.getLoans(entry);
  }

  /** Leads to the amount, once the bank knows what it has to know first. Another card begins another transfer. */
  getBalanceTransferRoute(entry: Entry) {
    const { account, needsIncome, order } = this.road.state;
    if (account && !needsIncome && !order.isSpent && this.isMeant(entry)) return 'amount';
    return this.getLoans(entry).pipe(map((found) => (found === 'shown' ? this.goOn() : found)));
  }

  /** Only the market knows what it offers. */
  getBTStaticOfferListContent = (): readonly Line[] => {
    if (!this.rule('borrowBalanceTransferStaticOffer')) return [];
    const {
      Hdr_Balancetransfer110_StaticOfferHdr: title,
      Txt_Balancetransfer110_StaticOfferDesc: note,
      Hdr_Balancetransfer110_StaticOfferList: list,
    } = this.staticOfferText;
    return [...(title ? [{ title, note, imageIcon: 'c-percent' }] : []), ...list];
  };

  hasStaticOffer = () => this.getBTStaticOfferListContent().length > 0;

  openOfferTerms(): void {
    const docTitle = this.staticOfferText.Link_Balancetransfer110_StaticOfferTC;
    this.openPdf({ docTitle, docUrl: this.text.Url_Terms });
  }
}
