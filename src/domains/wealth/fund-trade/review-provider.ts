import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { LumoraPages } from '#core/app/lumora-pages';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { feeOf, hasOtherCurrency, lackFor, rateOf, taxesOf } from '../shared/fund-costs';
import { FundOrdersApi } from '../shared/fund-orders-api';
import {
  canUseOffer,
  isTaken,
  lastPaymentOf,
  orderedHalves,
  resultOf,
  usedOffer,
} from '../shared/fund-purchase';
import type { FundAccount, FundFee } from '../shared/fund-records';
import { type Half, nameOf } from '../shared/investment-methods';
import { listedPapers } from '../shared/order-terms';
import { FundReviewProvider } from './review-provider-base';
import * as tags from './tags';
import { orderText, trackText } from './texts';

/** The review of an order that the bank would take, and what comes of it. */
export class FundTradeReviewFdm extends FundReviewProvider {
  private readonly orders = inject(FundOrdersApi);
  private readonly features = inject(FeatureLinks);
  private readonly pages = inject(LumoraPages);
  private readonly orderText = this.texts(orderText);
  private readonly trackText = this.texts(trackText);

  reviewLines = () => {
    const { orderDate, orderApplicableInNextCycleFlag, dividendInstruction } = this.road.need('reviewed');
    return [
      { title: this.text.Lbl_Fund, value: this.road.need('fund').fundName },
      ...this.holderLines,
      {
        title: this.text.Lbl_OrderDate,
        value: showDay(orderDate),
        note: orderApplicableInNextCycleFlag ? this.text.Txt_NextCycle : undefined,
      },
      { title: this.text.Lbl_Earnings, value: dividendInstruction },
      ...this.ordered.filter((one) => one.isTaken).flatMap(({ half }) => this.halfLines(half)),
    ];
  };

  getBuyReviewPromotionCard = () => {
    const { fundCurrencyCode } = this.road.need('fund');
    const offer = usedOffer(this.road.draft);
    if (!offer) return [];
    const { Hdr_MFBuy_Promotion_Desc1: inDollars, Hdr_MFBuy_Promotion_Desc2: others } = this.orderText;
    const least = this.money(fundCurrencyCode, offer.minAmount);
    return [
      {
        title: this.orderText.Hdr_MFBuy_Promotion_Desc,
        note: `${offer.promoCode === 'DIY_LS_HKD' ? inDollars : others}${least}`,
        value: this.orderText.Hdr_MFBuy_Promotion_Card_Value,
        imageIcon: 'c-offer',
        payload: undefined,
      },
    ];
  };

  /** Whoever has kept his offer for later, and could have it for this order, can still change his mind. */
  getBuyReviewPromotionBtn = () => {
    const { draft } = this.road;
    if (draft.promoStatusFlag || !canUseOffer(draft)) return [];
    return [
      {
        title: this.orderText.Hdr_MFBuy_Promotion_Desc,
        value: this.orderText.Hdr_MFBuy_Promotion_GetStarted,
        imageIcon: 'c-offer',
        payload: undefined,
      },
    ];
  };

  getReviewDocLabel = () => [
    {
      title: this.text.Lbl_ReviewConfirm_Documents,
      value: this.text.Lbl_ReviewConfirm_Documents_All,
      descValue: this.text.Lbl_ReviewConfirm_Buy_Read,
      accordionBody_layoutName: 'lvq-pg-mf-buy-review-doc-expand' as const,
    },
  ];

  /** Where he has read the key facts, he can open the terms once more. */
  getUaeBuyTermAndConditions = () => {
    const { orderText: text } = this;
    return listedPapers(
      this.hasKeyFacts ? text.Txt_MFBuy_Uae_PreProcess_TermsAndConditionContent.slice(0, 1) : [],
      text.URL_MFBuy_Uae_PreProcess_TermsAndCondition_PDF,
    );
  };

  getReviewDisclosure = (): string | undefined =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.enableThreeTabForSG
      ? undefined
      : this.text.Lbl_ReviewConfirm_Disclosure;

  canConfirm = () =>
    this.road.live(({ reviewed }) => reviewed === undefined || isTaken(reviewed, this.road.draft));

  /** Who needs his money before his savings plan ends thinks twice. An order whose offer has ended since is priced anew. */
  checkHorizon = () => {
    const { reviewed } = this.road.state;
    if (!reviewed) return 'changed';
    if (reviewed.sttOrSct) return 'toBeChecked';
    return reviewed.investmentTimeHorizonFlag ? 'tooLong' : 'now';
  };

  /** While he asks us about it. */
  keepOrder = (): void => this.road.keep();

  /** Each half is booked by itself. */
  buy() {
    const reviewed = this.road.need('reviewed');
    return this.send(this.orders.buy(reviewed), {
      once: this.road.state.order,
      ok: () => {
        const result = resultOf(this.ordered.map((one) => one.isTaken));
        if (result !== 'Successful') this.findLack();
        return result;
      },
      failed: (why) => this.refused(why),
    });
  }

  // The result

  isPlaced = () => this.road.live(({ order }) => order.isDone);

  orderedLines = () =>
    this.road.live(() =>
      this.ordered.map(({ half, amount, isTaken: isBooked, reference }) => ({
        title: this.nameOf(half),
        value: this.money(this.road.need('fund').fundCurrencyCode, amount),
        note: isBooked ? reference && fillIn(this.text.Txt_Reference, { reference }) : this.whyNot(half),
      })),
    );

  /** The bank gives no reason for what it hasn't taken. Where money was short, the account says so by now. */
  private findLack(): void {
    const { draft } = this.road;
    this.road.lookAgain(this.road.askForPayers(['once']), (payers) => {
      const payer = payers.once.find(({ accountId }) => accountId === draft.once.payer?.accountId);
      return { lack: lackFor('once', { ...draft, once: { ...draft.once, payer } }) };
    });
  }

  /** Only what is bought at once needs its money now. */
  private whyNot(half: Half): string {
    const { lack } = this.road.state;
    return half === 'once' && lack
      ? fillIn(this.text.Txt_NotOrderedShort, { account: lack.account.accountName })
      : this.text.Txt_NotOrdered;
  }

  getConfrimSummary = () =>
    this.road.live(({ isSummaryShown: expanded }) => [
      {
        title: expanded ? this.text.Lbl_ReviewConfirm_Summary_Hide : this.text.Lbl_ReviewConfirm_Summary_Show,
        expanded,
        accordionBody_layoutName: 'lvq-pg-mf-buy-confirm-summary-expand' as const,
      },
    ]);

  toggleSummary(): void {
    this.road.set({ isSummaryShown: !this.road.state.isSummaryShown });
  }

  /** In some markets it is always there. */
  keepsSummary = (): boolean =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.disabledReviewAndConfirm === true;
  foldsSummary = (): boolean => !this.keepsSummary();

  /** Where the market lists what is traded. A savings plan trades for the first time on its first day. */
  getTradEntry = async () => {
    if (!this.rule('lastTradedFund') || !this.road.state.order.reply?.once.isTaken) return [];
    const offered = await this.features.offered(['LUMORA_FUNDWATCHLISTS']);
    return [...offered].map((payload) => ({
      title: this.trackText.Lbl_MFWatchlist_TrackFund,
      note: this.trackText.Txt_MFWatchlist_TrackFundDesc,
      value: this.trackText.Lbl_MFWatchlist_NextStep,
      imageIcon: 'c-bookmark',
      payload,
    }));
  };

  /** He finds it among what was traded for those for whom he has bought it. */
  trackFund({ payload: link }: Tap<string>): Promise<void> {
    const { relationshipId } = this.road.need('relationship');
    return this.features.open(link, { relationshipId });
  }

  /** Who has come from his home of investments sees there what he has now. */
  finish() {
    if (!this.road.state.heldIn || !this.pages.cameFromScreen) return 'success';
    this.pages.leave();
    return undefined;
  }

  termsAndConditionSitecatalystWESL = ({ title }: { readonly title: string }) => tags.documentOpened(title);

  private halfLines(half: Half): readonly Line[] {
    const { draft } = this.road;
    const { fund, monthlyStartDate } = draft;
    const { amount, payer } = draft[half];
    if (!fund || !amount || !payer) return [];
    const reviewed = this.road.need('reviewed');
    const isOnce = half === 'once';
    const lastDay = lastPaymentOf(draft);
    const fee = feeOf(reviewed, half);
    return [
      {
        sectionTitle: this.nameOf(half),
        title: this.text.Lbl_Amount,
        value: reviewed.takes[half] ? this.money(fund.fundCurrencyCode, amount) : this.text.Txt_RefusedHalf,
      },
      ...(fee ? [this.feeLine(fee, half)] : []),
      ...taxesOf(reviewed, half).map((tax) => ({
        title: this.text.Lbl_Tax,
        value: this.money(fund.fundCurrencyCode, tax.feeAmount),
      })),
      {
        title: this.orderText.Lbl_PaidFrom,
        value: payer.accountName,
        note: joined(
          '. ',
          payer.displayAccountNumber,
          lackFor(half, draft) && this.text.Txt_Short,
          hasOtherCurrency(payer, fund) && this.text.Txt_OtherCurrency,
        ),
      },
      ...(isOnce
        ? []
        : [
            { title: this.orderText.Lbl_MFBuy_Rsp_Debit_Date_Label, value: showDay(monthlyStartDate) },
            {
              title: this.orderText.Lbl_MFBuy_Rsp_End_Date,
              value: lastDay ? showDay(lastDay) : this.orderText.Txt_UntilCancelled,
            },
          ]),
    ];
  }

  /** With an offer, what is left of the fee, and for how many payments. */
  private feeLine(fee: FundFee, half: Half): Line {
    const { feeAmount, discountedFeeAmount } = fee;
    const fund = this.road.need('fund');
    const full = this.money(fund.fundCurrencyCode, feeAmount);
    const percentage = rateOf(fee, fund);
    const count = half === 'monthly' ? fund.offer?.numberOfInstallments : undefined;
    return {
      title: percentage
        ? fillIn(this.text.Lbl_Fee, { percent: this.appUtils.amountFormatter(percentage) })
        : this.text.Lbl_FeeAlone,
      value: discountedFeeAmount ? this.money(fund.fundCurrencyCode, discountedFeeAmount) : full,
      note:
        discountedFeeAmount &&
        joined(
          '. ',
          fillIn(this.text.Txt_Discounted, { fee: full }),
          fillIn(this.text.Txt_FirstPayments, { count }),
        ),
    };
  }

  /** The accounts into which the order goes. */
  private get holderLines(): readonly Line[] {
    const { once, monthly } = this.road.state;
    const lineOf = (title: string, { accountName: value, displayAccountNumber: note }: FundAccount) => ({
      title,
      value,
      note,
    });
    const isSame = once.amount !== undefined && once.account?.accountId === monthly.account?.accountId;
    return [
      ...(once.amount && once.account ? [lineOf(this.text.Lbl_Account, once.account)] : []),
      ...(monthly.amount && monthly.account && !isSame
        ? [lineOf(this.text.Lbl_PlanAccount, monthly.account)]
        : []),
    ];
  }

  private nameOf = (half: Half): string => nameOf(half, this.orderText.List_MFBuy_Investment);

  /** The halves of the order, with what the bank has answered to each. */
  private get ordered() {
    return orderedHalves(this.road.draft, this.road.state.order.reply);
  }

  private readonly money = this.appUtils.formatCurrencyHelper;
}
