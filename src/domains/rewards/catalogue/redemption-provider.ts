/*
 * Carries one purchase from the chosen voucher to the finished order. The offer is taken from the
 * shared value, the quantity is kept as typed text, and the count and the price are derived from
 * it whenever they are needed. The review has to succeed before callOTP can redeem, because its
 * result is what gets sent. Failures of both calls go through the same method, which also has the
 * cards renewed.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { RewardHeaders } from '../shared/headers';
import { leftOn, RewardCards } from '../shared/reward-cards';
import { icon, type VoucherOffer } from './provider';
import { quantityChanged } from './tags';
import { offerText, text } from './texts';
import { RedemptionCatalogue, type Redeemed, type ReviewedVouchers } from './vouchers';

/**
 * The quantity stays text so that the input shows exactly what was typed, even while it is empty.
 */
interface Redemption {
  readonly order: Submission<Redeemed>;
  readonly offer?: VoucherOffer;
  /** As it is typed. */
  readonly quantity: string;
  /**
   * Absent until the review has succeeded; the confirmation sheet can't be entered before.
   */
  readonly reviewed?: ReviewedVouchers;
}

/** Where the bank doesn't say what the card has, its review tells whether that is enough. */
const enoughOn = ({ card: { balance = Infinity } }: VoucherOffer): number => balance;

/** Buys one voucher, or several of a kind, with the points of a card. */
export class VoucherRedemptionFdm extends LumoraProviderBase {
  private readonly vouchers = inject(RedemptionCatalogue);
  private readonly rewardCards = inject(RewardCards);
  private readonly headers = inject(RewardHeaders);
  private readonly text = this.texts(text);
  private readonly offerText = this.texts(offerText);
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  /**
   * A purchase starts with an unsent order of its own and a quantity of one.
   */
  private readonly redemption = this.pageRoad((scope): Redemption => ({
    order: new Submission(scope),
    quantity: '1',
  }));

  hasOffer = () => this.redemption.has('offer');
  isReviewed = () => this.redemption.has('reviewed');
  isRedeemed = () => this.redemption.live(({ order }) => order.isDone);

  /**
   * Works as the entry check of the details page: without a stored offer it returns false. It
   * stores and answers in one step, so it has to run before the methods that need the offer.
   */
  takeOffer(): boolean {
    const offer = this.getValue('voucherOffer');
    this.redemption.begin({ offer });
    return offer !== undefined;
  }

  getRewardRedeemOfferDetailPageHeader = () =>
    this.headers.full(this.offerText.Txt_RewardsRedeemOfferDetail_pageTitle);
  getTNCHeaderV2 = () => this.headers.withButton(this.text.Btn_Terms);
  getPreConfirmPageHeader = () =>
    this.headers.isRevamped ? this.headers.withButton(this.text.Hdr_Confirm) : this.text.Hdr_Confirm;

  offerCard() {
    const { voucher } = this.redemption.need('offer');
    return { imgSrc: voucher.imgSrc ?? icon, title: voucher.offer, desc: voucher.merchantName };
  }

  prices() {
    const { voucher, card } = this.redemption.need('offer');
    return [
      { title: this.text.Lbl_Price, value: this.earned(voucher.points) },
      {
        title: this.text.Lbl_Balance,
        value: this.earned(card.balance),
        note: `${card.title} ${card.number}`,
      },
    ];
  }

  terms = () => this.redemption.need('offer').voucher.termsAndConditions;

  quantityField = () =>
    this.redemption.live(({ offer, quantity }) => {
      if (!offer) return undefined;
      const { maxQuantity: count } = offer.voucher;
      // Can be taken off "this" because it is an arrow function.
      const { isTooMany } = this;
      // Three vouchers of 500 on a card with 1200 make 1500 - 1200 = 300 missing. Where the
      // balance is unknown it counts as Infinity, so the result is never above zero and no error
      // shows.
      const missing = this.price - enoughOn(offer);
      const tooMany = fillIn(this.text.Txt_Most, { count });
      return {
        ...fieldView({
          value: quantity,
          hint: tooMany,
          error: isTooMany(this.count)
            ? tooMany
            : missing > 0
              ? fillIn(this.text.Txt_Missing, { earned: this.earned(missing) })
              : undefined,
        }),
        hasFewer: this.count > 1,
        hasMore: !isTooMany(this.count + 1),
      };
    });

  enterQuantity({ payload: quantity }: Tap<string>): void {
    this.redemption.set({ quantity });
  }

  /**
   * From an empty field this gives "1", as nothing typed counts as 0.
   */
  addOne = (): void => this.redemption.set({ quantity: String(this.count + 1) });
  /**
   * Its button is enabled only above 1, so tapping stops at one voucher.
   */
  takeOneAway = (): void => this.redemption.set({ quantity: String(this.count - 1) });

  total = () =>
    this.redemption.live(
      ({ offer }) => offer && [{ title: this.text.Lbl_Total, value: this.earned(this.price) }],
    );

  /**
   * Follows the same limits as the errors of quantityField and also refuses a count below 1, for
   * which no error is shown: an empty field just disables the button.
   */
  canRedeem = () =>
    this.redemption.live(({ offer }) => {
      if (!offer || this.count < 1) return false;
      return !this.isTooMany(this.count) && this.price <= enoughOn(offer);
    });

  reviewVouchers() {
    const { voucher, card } = this.redemption.need('offer');
    // Fixed before the call, because the customer can go on tapping while it runs.
    const order = { cardId: card.cardId, itemId: voucher.itemId, quantity: this.count };
    return this.load(this.vouchers.reviewVouchers(order), {
      ok: (reviewed) => {
        // So many have been asked for, whatever has been tapped since.
        this.redemption.set({ reviewed, quantity: String(order.quantity) });
        return 'reviewed';
      },
      // Gives 'insufficient' its own sheet; what else can go wrong is worded by refused().
      failed: (why) => this.refusal(why),
    });
  }

  /**
   * Serves both the confirmation and the result page. The quantity it shows matches the review
   * because reviewVouchers has set it back to the number that was asked for.
   */
  summary() {
    const { voucher, card } = this.redemption.need('offer');
    // Figures from the review come first. A missing total falls back to the price worked out here,
    // and the rest on the card is then worked out from that total, so the two agree.
    const { points = this.price, pointsLeft = leftOn(card, points) } = this.redemption.need('reviewed');
    // There is no reply before the order is sent, so the confirmation has no row for the
    // reference.
    const { reference } = this.redemption.state.order.reply ?? {};
    return [
      { title: this.text.Lbl_Voucher, value: voucher.offer, note: voucher.merchantName },
      { title: this.text.Lbl_Quantity, value: String(this.count) },
      { title: this.text.Lbl_Total, value: this.earned(points) },
      { title: this.text.Lbl_Card, value: `${card.title} ${card.number}` },
      { title: this.text.Lbl_Left, value: this.earned(pointsLeft) },
      ...(reference ? [{ title: this.text.Lbl_Reference, value: reference }] : []),
    ];
  }

  /** The bank says whether the customer has to prove first that it is he. */
  callOTP() {
    const { cardId } = this.redemption.need('offer').card;
    // What was reviewed is redeemed, not what the quantity field may hold by now.
    const reviewed = this.redemption.need('reviewed');
    const plan = this.vouchers.redeemVouchers(reviewed, cardId, this.text.Txt_WhereToLook);
    // The order goes along as the one that may be sent once; isRedeemed and the reference in the
    // summary read the outcome from this same object.
    return this.send(plan, {
      once: this.redemption.state.order,
      ok: () => 'redeemed',
      failed: (why) => this.refusal(why),
    });
  }

  /** Whoever has come from the phone to a shop goes on in the catalogue, all others to what they have bought. */
  clickDoneInConfirmPage = () =>
    this.getValue('isFromNativeFlag') ? ('goRedemptionCataloguePage' as const) : this.goToBought();

  /** In his pocket, but not to the coupons there. */
  goToBought() {
    // Uses only rules and headers, no offer, so the catalogue can call it for its pocket row
    // before anything has been chosen.
    const args = { isCouponOrVoucher: 'Voucher' } as const;
    // Asked first, so the newer pocket wins even where the headers are revamped too.
    if (this.rule('isMyPocketV2Enabled')) return { key: 'goMyVoucherListPageFromV2', args } as const;
    return this.headers.isRevamped || this.rule('isRewardMultiRewardsRedemptionEntryPoinitEnabled')
      ? ({ key: 'goYourVoucherV2', args } as const)
      : ({ key: 'goMyVoucherListPage', args } as const);
  }

  /**
   * Worked out from the count before the tap takes effect: at 2 it reports "3:Increase", and the
   * one below "1:Decrease".
   */
  getMultipleVouchersIncreaseSiteCatalyst = () => quantityChanged(`${this.count + 1}:Increase`);
  getMultipleVouchersDecreaseSiteCatalyst = () => quantityChanged(`${this.count - 1}:Decrease`);

  private isTooMany = (count: number): boolean => {
    const { maxQuantity } = this.redemption.need('offer').voucher;
    // Without a maximum no count is too many. With 5, a count of 5 passes and 6 doesn't, so
    // hasMore turns false at 5.
    return maxQuantity !== undefined && count > maxQuantity;
  };

  /** Nothing typed is none. */
  private get count(): number {
    return Number(this.redemption.state.quantity);
  }

  /** Of all of them, exactly: some cards earn cents. */
  private get price(): number {
    // In plain numbers 0.1 times 3 gives 0.30000000000000004, and a balance of 0.3 would seem too
    // small. The 0 replaces NaN, which big.js refuses with an exception.
    return new Big(this.redemption.need('offer').voucher.points).times(this.count || 0).toNumber();
  }

  /** The points can have gone elsewhere since the catalogue was opened. */
  private refusal = (why: CallFailure) => {
    // Done for every refusal, so that the catalogue or list opened next asks for the balances
    // again.
    this.rewardCards.renew();
    return why.customCode === 'INSUFFICIENT' ? ('insufficient' as const) : refused(why, this.text);
  };

  /**
   * Words every amount by the card of the offer, which may differ from the card chosen in the
   * catalogue since.
   */
  private earned = (count: number | undefined): string =>
    this.inWords(count, this.redemption.need('offer').card.rewardCategoryCode);
}
