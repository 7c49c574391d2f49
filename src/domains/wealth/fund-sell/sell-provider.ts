/*
 * Takes a sale through its steps on the state in this.road, which the provider of the holdings
 * shares. beginSale needs a holding there and proposes an account, priceSale has the units priced
 * by the bank and keeps the reply, and sell sends that very reply as the order. Methods that act
 * answer with a key by which the pages choose where to go, or with undefined to stay. Those that
 * show something mostly use road.live, so they follow a new price or account.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { accountLabel } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { SettlementAccount } from '../shared/fund-records';
import { creditedIn, type SellPreconfirmation } from '../shared/fund-sales';
import { listedPapers } from '../shared/order-terms';
import { headerFor, reasonFor } from '../shared/process-errors';
import { HeldFundProvider } from './provider-base';

/** The sale of what a customer holds of a fund, from its price to its result. */
export class FundSaleFdm extends HeldFundProvider {
  private readonly investors = inject(FundInvestorsApi);

  /** The bank proposes the account that gets the money. */
  beginSale() {
    const holding = this.road.need('holding');
    return this.load(this.investors.getSettlementAccoutsList(holding.mfAccountId, holding.currencyCode), {
      ok: (accounts) => {
        const account = creditedIn(accounts, holding);
        // Emptying typed and units keeps the amount of an earlier sale out of this one. The
        // account is set even if creditedIn finds none, so an old one can't remain.
        this.road.set({ accounts, account, typed: undefined, units: undefined });
        return account ? 'sell' : 'noAccount';
      },
    });
  }

  canSell = () => this.isKnown('holding', 'account');

  /**
   * Where key facts are required no price is asked for yet; their page calls sellMFPreconfirmCall
   * once they are read.
   */
  sellNext() {
    return this.hasKeyFacts ? 'uaeKeyfact' : this.sellMFPreconfirmCall();
  }

  sellMFPreconfirmCall() {
    return this.priceSale(this.road.need('account'));
  }

  cutOffHeader = (): string => headerFor(this.reasons, 'mfSellCutOffDay') ?? this.text.Hdr_CutOff;
  getErrorPageContent = () => reasonFor(this.reasons, 'mfSellCutOffDay');

  isPriced = () => this.road.has('sellPreconfirmation');

  /**
   * Gives no lines until holding, account and price are all there. The amount is shown in the
   * currency of the account, which fits because priceSale stores account and price together.
   */
  sellSummary = () =>
    this.road.live(({ holding, units, account, sellPreconfirmation: priced }) =>
      holding && account && priced
        ? [
            { title: this.text.Lbl_MFSell_Confirm_FundName, value: holding.fundName },
            { title: this.text.Lbl_Account, value: accountLabel(holding) },
            { title: this.text.Lbl_Held, value: this.units(units) },
            this.priceLine(holding),
            { title: this.text.Lbl_OrderDate, value: showDay(priced.orderDate) },
            {
              title: this.text.Lbl_Credit,
              value: this.money(account.currencyCode, priced.totalCreditAmount),
            },
          ]
        : [],
    );

  creditedAccount = () =>
    this.road.live(({ account }) => ({
      chosen: account && accountLabel(account),
    }));

  /**
   * isChosen compares objects, not ids, so the account in the state has to be one of those in
   * accounts. Picking hands back the same object as payload, which keeps this true.
   */
  accountOptions = () =>
    this.road.state.accounts?.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: this.money(account.currencyCode, account.availableBalance),
      isChosen: account === this.road.state.account,
      payload: account,
    }));

  /** The sale is priced anew, since the account can have another currency. */
  creditTo({ payload: account }: Tap<SettlementAccount>) {
    return this.priceSale(account);
  }

  marginNotice = () =>
    this.road.live(({ sellPreconfirmation }) =>
      sellPreconfirmation?.marginErosionAlertFlag ? this.text.Txt_Margin : undefined,
    );

  /** What has to wait for the fund's next dealing day is not sent before he knows. */
  confirmSale() {
    // Example: with the flag set the answer is 'nextDay' and nothing is sent until that sheet
    // calls sell; without it the order goes out right away.
    const { orderApplicableInNextCycleFlag } = this.road.need('sellPreconfirmation');
    return orderApplicableInNextCycleFlag ? 'nextDay' : this.sell();
  }

  sell() {
    // The stored price is the order, so a change of units or account needs a new price before
    // this. The sale record passed as once is the one that isSold and soldLines read afterwards.
    return this.send(this.sales.confirmTransaction(this.road.need('sellPreconfirmation')), {
      once: this.road.state.sale,
      ok: () => 'done',
      failed: (why) => this.refused(why),
    });
  }

  isSold = () => this.road.live(({ sale }) => sale.isDone);

  soldLines() {
    // The reply is read once, when the lines are asked for, so this belongs on the result page,
    // after the sale has been sent. The other lines still follow sellSummary.
    const { reply } = this.road.state.sale;
    const account = this.road.need('account');
    return this.sellSummary().pipe(
      map((lines) => [
        ...this.referenceLines(reply),
        ...lines,
        { title: this.text.Lbl_CreditTo, value: accountLabel(account) },
      ]),
    );
  }

  /** Where he has read the key facts, only the first. */
  getMFSellPreprocessTermAndConditions() {
    const { text } = this;
    return this.hasKeyFacts
      ? listedPapers(
          text.Txt_MFSell_Uae_PreProcess_TermsAndConditionContent.slice(0, 1),
          text.URL_MFSell_Uae_PreProcess_TermsAndCondition_PDF,
        )
      : listedPapers(
          text.Txt_MFSell_PreProcess_TermsAndConditionContent,
          text.URL_MFSell_PreProcess_TermsAndCondition_PDF,
        );
  }

  getMFSellPreprocessDisclaimers = () =>
    listedPapers(
      this.text.Txt_MFSell_PreProcess_DisclaimerContent,
      this.text.URL_MFSell_PreProcess_ImportantNotes_PDF,
    );

  /**
   * The one way to a price, for the first account as well as for another one. The account comes as
   * an argument and isn't stored beforehand, since the bank may refuse it.
   */
  private priceSale(account: SettlementAccount) {
    const units = this.road.need('units');
    return this.load(this.sales.preconfirm(this.road.need('holding'), account, units), {
      ok: (sellPreconfirmation) => {
        // The units can be changed while the bank is working. A price for 50 must not be kept once
        // the field says 500, and undefined matches no outcome, so no page opens.
        if (!this.isStill(units)) return undefined;
        if (this.isPastCutOff(sellPreconfirmation)) {
          const customMessage = this.getErrorPageContent() ?? '';
          // The bank did name a price here, so the refusal is put together from the texts, with an
          // empty message if there is no reason to show. Its code is the key by which the cut-off
          // sheet finds its header and message. The new account and price are not stored.
          this.road.set({ refusal: { customCode: 'mfSellCutOffDay', customMessage } });
          return 'mfSellCutOffDay';
        }
        // Set in one step, so that the summary never pairs one account with the price for another.
        this.road.set({ account, sellPreconfirmation });
        return 'SELL_PREPROCESS';
      },
      failed: (why) => this.refused(why),
    });
  }

  /** The loan would be without cover until the fund's next dealing day. */
  private isPastCutOff(priced: SellPreconfirmation): boolean {
    // Both flags must be true. An order that merely waits goes on to the next-day question, and a
    // margin warning alone is shown on the review; a missing flag counts as false.
    return priced.orderApplicableInNextCycleFlag === true && priced.marginErosionAlertFlag === true;
  }
}
