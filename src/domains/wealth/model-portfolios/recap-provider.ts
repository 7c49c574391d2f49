import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn, joined } from '#base/text';
import { foremost } from '#base/told';
import { lookUp } from '#base/words';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { paperRows } from '../shared/fund-papers';
import type { FundAccount } from '../shared/fund-records';
import { MailingProvider } from '../shared/mailing-provider';
import { PortfolioPagesRoad } from './page-road';
import { openedText, openingText, recapText, tradeText } from './page-texts';
import { PortfolioDetails } from './portfolio-details';

/** How the recap calls what there is to read of a fund, by its kind. All else goes by the name that the market has for it. */
const namesOfPapers = {
  PROSPECTUS: 'Txt_LegalDoc_DocName1',
  FACTSHEET: 'Txt_LegalDoc_DocName2',
  KEYFACTS: 'Txt_LegalDoc_DocName3',
  ANNUALREPORT: 'Txt_LegalDoc_DocName4',
  INTERIMREPORT: 'Txt_LegalDoc_DocName5',
} as const;

/** What the customer has chosen, and whether he can pay for it, before he says how much he invests. */
export class PortfolioRecapFdm extends MailingProvider {
  private readonly investors = inject(FundInvestorsApi);
  private readonly details = inject(PortfolioDetails);
  private readonly tradeText = this.texts(tradeText);
  private readonly recapText = this.texts(recapText);
  private readonly openingText = this.texts(openingText);
  private readonly openedText = this.texts(openedText);
  private readonly road = inject(PortfolioPagesRoad);

  /** Portfolios are paid from an account in the market's own currency. Who has none for funds yet opens one on the way. */
  settlementAccountCurrencyCodeCheck() {
    return this.findFundAccount().pipe(
      switchMap((account) =>
        account
          ? this.load(this.investors.getSettlementAccoutsList(account.accountId), {
              ok: (accounts) =>
                accounts.some(({ currencyCode }) => currencyCode === this.appUtils.getLocalCurrency())
                  ? 'meetCurrencyCodeSuccess'
                  : 'meetCurrencyCodeFailed',
            })
          : of('meetCurrencyCodeSuccess' as const),
      ),
    );
  }

  /** Since he has said who invests, he may have opened one, as for a single fund. */
  private findFundAccount(): Observable<FundAccount | undefined> {
    const { relationshipId, accounts, opened } = this.road.need('relationship');
    if (opened || accounts.once.length > 0) return of(foremost(accounts.once));
    return this.withLoader(this.investors.getInvestors()).pipe(
      map((reply) => {
        const relationship = reply.relationships.find((one) => one.relationshipId === relationshipId);
        if (!relationship?.accounts.once.length) return undefined;
        this.road.set({ relationship });
        return foremost(relationship.accounts.once);
      }),
      catchError(() => of(undefined)),
    );
  }

  getMutualFundSettlementAccountSelector300HeaderText = (): string =>
    fillIn(this.tradeText.Txt_NoLocalAccount, { account: this.accountIn(this.tradeText) });

  /** Markets may name their currency among the texts. */
  private accountIn({
    Txt_LCYAccount_Currency: currency,
    Hdr_LinkFundCurr_Header: account,
  }: Record<'Txt_LCYAccount_Currency' | 'Hdr_LinkFundCurr_Header', string>): string {
    return joined(' ', currency || this.appUtils.getLocalCurrency(), account.trim());
  }

  /** What else a fund could do with its earnings, he says with his amounts. */
  getPreprocessFundList = () =>
    this.road.live(({ chosen }) =>
      chosen?.productListing.flatMap(({ fundName, productAllocationPercentage: share, canPayOut }) => {
        const { recapText: text } = this;
        return [
          {
            sectionTitle: `${text.Txt_PortfolioRecap_FundName}: ${fundName}`,
            title: text.Txt_PortfolioRecap_FundAllocation,
            value: showPercent(share, this.appUtils.format, undefined, text.Txt_PortfolioRecap_Perc),
          },
          {
            title: text.Txt_PortfolioRecap_DivDistributuion,
            // Of a fund that he has chosen himself, nobody has said it yet.
            value: canPayOut === false ? text.Txt_PortfolioRecap_ReInvest : undefined,
          },
        ];
      }),
    );

  getPreconfirmDocument = () => [
    {
      title: this.recapText.Txt_PortfolioRecap_Documents,
      value: this.recapText.Txt_PortfolioRecap_AllDocuments,
      accordionBody_layoutName: 'lvq-pg-mutualfundportfolio-600-document' as const,
    },
  ];

  getFundPreconfirmFunList = () =>
    this.details.papersBy(({ title, type }) => {
      const name = lookUp(namesOfPapers, type, undefined);
      return (name && this.recapText[name]) || title;
    });

  getUserEmailMessage = () => {
    const { enableEmailAlert = true } = this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
    const { Txt_MFTradeRecap_SendEmail: title, Text_Review_defaultEmail } = this.recapText;
    const note = this.profile?.maskedEmailId || Text_Review_defaultEmail;
    return enableEmailAlert ? [{ title, note, imageIcon: 'c-email', payload: undefined }] : [];
  };

  /** At the address that the bank knows, if there is one. */
  sendDocumentToMail() {
    if (this.mailing.addressIn('') === undefined)
      return { key: 'refused', args: { reason: this.recapText.Err_NoEmail } } as const;
    return this.sendTo('');
  }

  /** The documents of all funds. */
  protected mailTo(emailAddress: string, whereToLook: string) {
    return this.mailing.plan(this.road.need('chosen').productListing, emailAddress, whereToLook);
  }

  lacksAccount = () =>
    this.road.live(({ relationship }) => relationship?.accounts.once.length === 0 && !relationship.opened);

  getMutualFundAccountOpening220HeaderText = (): string => this.accountIn(this.openedText);

  getMutualFundAccountOpening200ImpInfoText = () => {
    const { openingText: text } = this;
    const papers = [
      { title: text.Link_MFAcctOpening_TnC, url: text.Disclosure_OpenAcc_URL },
      { title: text.Link_MFAcctOpening_TnC1, url: text.Important_Notice_OpenAcc_URL },
    ];
    return paperRows(papers).map((row, place) => ({
      ...row,
      sectionTitle: place === 0 ? text.Txt_MFAcctOpening_TnC : undefined,
    }));
  };

  setRecommendResponseAndFlagToR47(): void {
    this.road.handOver('amounts');
  }
}
