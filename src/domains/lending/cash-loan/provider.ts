import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { isMoreThan } from '#base/money';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { isCreditLine } from '#base/account-states';
import { dataOr } from '#business/api/answers';
import { StorageService } from '#core/device/storage-service';
import { SharedService } from '#core/market/shared-service';
import { accountBy } from '#core/stores/customer-profile';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { consentView, type Line } from '#lumora/providers/views';
import { CardLoanProvider, lendsAmount } from '../shared/card-loan-provider';
import { type LoanAccount, type LoanType, loanTypes } from '../shared/card-loans';
import { tenorRange } from '../shared/loan-provider';
import type { LoanPurpose } from '../shared/loans';
import { pdfText } from '../shared/texts';
import { loanConfirmed, planSelected, summaryOpened, termsButton } from './tags';
import { keyFactsText, staticOfferText, text } from './texts';

declare module '#core/stores/global-config' {
  interface Tandrill {
    /** The key facts come before the loan is booked. */
    readonly enableNewTermsConditionsHKReviewPage?: boolean;
    /** Whoever has questions about his loan before he takes it finds the terms beside the answers. */
    readonly linkTo310?: boolean;
    /** Customers say first what they earn. */
    readonly uvroFinancialInfo?: boolean;
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A warning comes before the loan is booked. */
    enableUvroShowDisclaimerPage: boolean;
    /** Analytics hear of the page for his own mobile number. */
    enableFPSSiteCatalystForLop: boolean;
    deeplink: {
      readonly enabled: boolean;
      /** Links may lead straight to a loan that is offered to this customer. */
      readonly borrowTandrillTargetedDeeplink: boolean;
      /** Who comes by such a link says first what he earns. */
      readonly enableUvroFinancialInfo?: boolean;
    };
  }
}

/** What such a link offers. */
interface TargetedOffer {
  readonly loanAmount: string | number;
  /** In months. */
  readonly tenor?: string | number;
}

interface Held {
  readonly account?: LoanAccount;
  readonly accounts?: readonly LoanAccount[];
}

/** In local storage, for whoever uses this phone. */
const UVRO_INTRO_MSG = 'UVRO_INTRO_MSG';

const balanceTransfer = 'LUMORA_BALANCETRANSFER';

/** Lends money against the limit of a card or a credit line, and pays it out. */
export class TandrillFdm extends CardLoanProvider {
  protected readonly group = 'uvro';
  protected override readonly asksIncome = () => this.market.uvroFinancialInfo === true;
  private readonly storage = inject(StorageService);
  private readonly linkRules = inject(SharedService).getFeatureRules('deeplink');
  private readonly text = this.texts(text);
  private readonly staticOfferText = this.texts(staticOfferText);
  private readonly keyFactsText = this.texts(keyFactsText);
  private readonly pdfText = this.texts(pdfText);

  /** A link that offers a certain loan leads past the options. */
  deeplinkLopSelectAccount(entry: Entry) {
    const { enabled, borrowTandrillTargetedDeeplink, enableUvroFinancialInfo } = this.linkRules;
    const offer = entry.params['deeplinkOfferInfo'] as TargetedOffer | undefined;
    return this.getLoans(entry).pipe(
      map((found) => {
        const account = bestOf(this.road.state);
        const isTargeted = enabled && borrowTandrillTargetedDeeplink && !this.road.state.isElsewhere;
        if (found !== 'shown' || !account || !offer || !isTargeted) return found;
        const { loanAmount, tenor } = offer;
        const needsIncome = enableUvroFinancialInfo || this.road.state.needsIncome;
        this.road.set({
          account,
          offeredTenor: tenor === undefined ? undefined : String(tenor),
          needsIncome,
          ...this.readAmount(this.appUtils.amountFormatter(loanAmount), account),
        });
        return this.checkUvroIntroFlg();
      }),
      switchMap((found) => (found === 'shown' ? this.getTenors() : of(found))),
    );
  }

  /** In how many months he can pay back the most, his first and his last plan say. They may depend on what he earns. */
  private getTenors() {
    const { accountId, maximumAmount: loanAmount } = bestOf(this.road.state) ?? {};
    if (!accountId || !loanAmount || this.road.state.needsIncome) return of('shown' as const);
    const plans = this.loans.getPaymentPlan(this.group, { accountId, loanAmount }).pipe(dataOr([]));
    return this.withLoader(plans).pipe(
      map((found) => {
        this.road.set({ tenors: tenorRange(found.at(0)?.tenor, found.at(-1)?.tenor) });
        return 'shown' as const;
      }),
    );
  }

  /** A link that offers such loans in general does so, too. */
  genericTandrillDeepLink = (entry: Entry) =>
    this.getLoans(entry).pipe(map((found) => (found === 'shown' ? this.checkUvroIntroFlg() : found)));

  goLoanOptions = () =>
    this.road.live((state) => {
      const best = bestOf(state);
      return (
        best &&
        fillIn(this.text.Txt_Offer, {
          amount: this.money(best.maximumAmount, best.currencyCode),
          account: best.accountName,
          months: state.tenors,
        })
      );
    });

  elsewhereText = () =>
    this.road.live(({ isElsewhere }) => (isElsewhere ? this.say.Txt_Elsewhere : undefined));

  hasBalanceTransfer = () => this.features.isOffered(balanceTransfer);

  openBalanceTransfer(): Promise<void> {
    return this.features.open(balanceTransfer, { cardId: this.road.state.account?.accountId });
  }

  /** What else the bank lends on some account of his. */
  loanTypeRows = () =>
    this.road.live(() =>
      loanTypes
        .filter((type) => this.accountsFor(type).length > 0)
        .map((type) => ({
          title: this.say[`Lbl_${type}`],
          note: this.text[`Txt_${type}`],
          imageIcon: 'c-refresh',
          payload: type,
        })),
    );

  setSelectedLoanTypeActionDefault = () => this.setSelectedLoanType(undefined);

  setSelectedLoanTypeActionFromOptionSelect = ({ payload: type }: Tap<LoanType>) =>
    this.setSelectedLoanType(type);

  private setSelectedLoanType(selectedLoanType: LoanType | undefined) {
    const { selectedLoanType: before, account: known } = this.road.state;
    if (selectedLoanType !== before) {
      const accounts = this.accountsFor(selectedLoanType);
      const account = accounts.find((one) => one === known) ?? onlyOne(accounts);
      this.beginOn({ selectedLoanType, account });
    }
    return this.checkUvroIntroFlg();
  }

  /** Who has never seen what such a loan is reads it first. */
  checkUvroIntroFlg() {
    return this.storage.getItemLocalStorage(UVRO_INTRO_MSG) === true ? this.goOn() : 'intro';
  }

  leaveIntro(): void {
    this.storage.setItemLocalStorage(UVRO_INTRO_MSG, true);
  }

  getBorrowTandrillStaticOfferListContent = (): readonly Line[] =>
    this.staticOfferText.Hdr_Tandrill110_StaticOfferList;

  /** Where the bank names no purposes, it doesn't ask for one. */
  purposeField = () =>
    this.road.live(({ loanPurposes, purpose }) =>
      loanPurposes.length > 0 ? { chosen: purpose?.label } : undefined,
    );

  purposes = () => this.purposesOf(this.road.state.loanPurposes, this.road.state.purpose);

  choosePurpose({ payload: purpose }: Tap<LoanPurpose>): void {
    this.road.set({ purpose });
  }

  hasAmountAndPurpose = () =>
    this.road.live(
      (state) => lendsAmount(state) && (state.purpose !== undefined || state.loanPurposes.length === 0),
    );

  isPaidByFps = () => this.payOut.live(({ chosen }) => chosen?.disbursalType === 'FPS_MOBILE');

  fpsNumber = (): readonly Line[] =>
    this.ownMobileRows().map(({ note }) => ({ title: this.text.Lbl_FpsNumber, value: note }));

  fpsConsent = () =>
    this.payOut.live(({ hasAgreed = false }) => consentView(this.text.Txt_FpsConsent, hasAgreed));

  agreeToFps({ payload: { checked } }: BoxTap): void {
    this.payOut.set({ hasAgreed: checked || undefined });
  }

  hasAgreedToFps = () => this.payOut.has('hasAgreed');

  preBookLoan() {
    if (this.market.enableNewTermsConditionsHKReviewPage) return 'tandrillKTFC';
    return this.rule('enableUvroShowDisclaimerPage') ? 'tandrillDisclaimer' : 'book';
  }

  checkGoTandrill430 = () => (this.market.linkTo310 ? 'tandrill-310' : 'tandrill-430');

  openKftcPdf(): void {
    const { Txt_TC_desc_link: docTitle, Txt_kftc_Pdf_Name: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl }, this.pdfText);
  }

  openKftcPromoPdf(): void {
    const { Txt_kftc_TCHrd: docTitle, Txt_kftc_Promo_Pdf_Name: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl }, this.pdfText);
  }

  TandrillgetOnselectSiteCataly = () => planSelected(this.road.need('plan').offerIndicator);

  getUvroSuccConfirmationSiteCatalyst = () =>
    loanConfirmed(this.road.state.order.reply?.bookLoanReferenceId ?? '');

  TandrillgetViewSummaryActionSiteCataly = () => summaryOpened(this.isDesktop);

  /** Only markets that have a record for it want to know. */
  getLvqPgTandrill360SiteCatalyst = () => {
    const key = 'pagetandrillFps360_pageLoad';
    const record = this.lumoraRules.siteCatalystUpgrade?.['TANDRILL']?.[key];
    if (!record || !this.rule('enableFPSSiteCatalystForLop')) return undefined;
    const account = accountBy(this.profile, this.road.need('account').accountId);
    const product_subcat = `${account && isCreditLine(account) ? 'OV' : 'STP'}\u00a0LOP`;
    return { ...record, upgrade: { module: 'TANDRILL', key, values: { product_subcat } } };
  };

  getLvqActionTandrill605SiteCatalyst = () => termsButton(this.commonService.dashboardName, 'Agree&Submit');
  getLvqAction2Tandrill605SiteCatalyst = () => termsButton(this.commonService.dashboardName, 'Cancel');
}

/** The account in hand, or else that on which he can borrow the most, among those in one currency. */
function bestOf({ account, accounts = [] }: Held): LoanAccount | undefined {
  const moneyOf = ({ maximumAmount: amount, currencyCode: currency }: LoanAccount) => ({ amount, currency });
  const [first, ...others] = accounts;
  return (
    account ??
    others.reduce((best, one) => (best && isMoreThan(moneyOf(one), moneyOf(best)) ? one : best), first)
  );
}
