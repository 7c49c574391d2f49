import { inject } from '@angular/core';
import { map } from 'rxjs';
import { RewardsApi } from '#business/api/rewards-api';
import { showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { RewardHeaders } from '../shared/headers';
import {
  type Kept,
  keptIn,
  type Kind,
  PocketChanges,
  sectionOf,
  sorted,
  type SortingRule,
  sortingRules,
} from './kept';
import { savedFiltered, tabChosen } from './tags';
import { detailsText, text } from './texts';

interface Pocket {
  readonly order: Submission;
  readonly kept?: readonly Kept[];
  readonly opensAtVouchers?: boolean;
  readonly chosen?: Kept;
  readonly sortingRule: SortingRule;
  /** One kind of shop, for coupons and for vouchers; without it, all. */
  readonly category: Readonly<Partial<Record<Kind, string>>>;
}

/** The coupons that the customer has saved, and the vouchers that he has bought. */
export class MyPocketFdm extends LumoraProviderBase {
  private readonly rewards = inject(RewardsApi);
  private readonly changes = inject(PocketChanges);
  private readonly headers = inject(RewardHeaders);
  private readonly text = this.texts(text);
  private readonly detailsText = this.texts(detailsText);
  private readonly pocket = this.flow((scope): Pocket => ({
    order: new Submission(scope),
    sortingRule: 'Latest',
    category: {},
  }));

  isOpen = () => this.pocket.has('kept');
  hasChosen = () => this.pocket.has('chosen');

  /** Always anew: coupons are saved and vouchers bought in several places. */
  refreshMyPocketAction({ params: { isCouponOrVoucher } }: Entry) {
    this.advStore.dropObservable('promotions:YOURVOUCHERS');
    return this.withLoader(this.rewards.getPromotion({ containerId: 'YOURVOUCHERS' })).pipe(
      map((vouchers) => {
        // Without them, nobody knows what he has.
        if (!vouchers?.carousels) return 'error';
        this.pocket.begin({ opensAtVouchers: isCouponOrVoucher === 'Voucher', kept: keptIn(vouchers) });
        return 'mypocketv2';
      }),
    );
  }

  /** The customer may come back from buying some. */
  refreshKept() {
    return this.rewards.getPromotion({ containerId: 'YOURVOUCHERS' }).pipe(
      map((vouchers): void => {
        if (vouchers?.carousels) this.pocket.set({ kept: keptIn(vouchers) });
      }),
    );
  }

  tabs = () =>
    [
      { title: this.text.Tab_Coupons, kind: 'Coupon', item: { layoutId: 'lvq-pg-savedoffers-coupons' } },
      {
        title: this.text.Tab_Vouchers,
        kind: 'Voucher',
        item: { layoutId: 'lvq-pg-savedoffers-vouchers' },
        selected: this.pocket.state.opensAtVouchers,
      },
    ] as const;

  coupons = () => this.rows('Coupon');
  vouchers = () => this.rows('Voucher');
  hasNoCoupons = () => this.hasNo('Coupon');
  hasNoVouchers = () => this.hasNo('Voucher');

  sortingOptions = () =>
    sortingRules.map((rule) => ({
      title: this.text[`Lbl_By${rule}`],
      isChosen: rule === this.pocket.state.sortingRule,
      payload: rule,
    }));

  sort({ payload: sortingRule }: Tap<SortingRule>): void {
    this.pocket.set({ sortingRule });
  }

  couponCategories = () => this.categoriesOf('Coupon');
  voucherCategories = () => this.categoriesOf('Voucher');
  /** Besides "All". */
  hasCouponCategories = () => this.pocket.live(() => this.couponCategories().length > 2);
  hasVoucherCategories = () => this.pocket.live(() => this.voucherCategories().length > 2);
  filterCoupons = ({ payload }: Tap<Selection>): void => this.filter('Coupon', payload);
  filterVouchers = ({ payload }: Tap<Selection>): void => this.filter('Voucher', payload);

  choose({ payload: chosen }: Tap<Kept>): void {
    this.pocket.set({ chosen });
  }

  getMyPocketHeaderText = () =>
    this.headers.isRevamped ? this.headers.full(this.text.Hdr_Pocket) : { titleText: this.text.Hdr_Pocket };
  getDeleteHeaderText = () =>
    this.headers.isRevamped ? this.headers.full(this.text.Hdr_Delete) : this.text.Hdr_Delete;
  getYourVoucherRedeemedOfferDetailPageHeader = () =>
    this.headers.full(
      this.pocket.need('chosen').kind === 'Coupon'
        ? this.detailsText.Txt_RewardsRedeemCouponsDetail_pageTitle
        : this.detailsText.Txt_RewardsRedeemRewardsDetail_pageTitle,
    );

  keptDetails() {
    const { merchantName, offer, promoCode, expiresOn } = this.pocket.need('chosen');
    return [
      { title: this.text.Lbl_Merchant, value: merchantName },
      { title: this.text.Lbl_Offer, value: offer },
      { title: this.text.Lbl_Code, value: promoCode },
      { title: this.text.Lbl_Until, value: expiresOn && showDay(expiresOn) },
    ];
  }

  terms = () => this.pocket.need('chosen').terms || undefined;

  canUse = () => !['used', 'expired'].includes(sectionOf(this.pocket.need('chosen'), today()));

  canDelete = () => this.pocket.need('chosen').id !== '';
  canMarkUsed = () => this.canUse() && this.canDelete();

  deletionWarning = () => {
    const { kind } = this.pocket.need('chosen');
    return this.canUse() ? this.text[`Txt_Delete${kind}`] : this.text.Txt_DeleteOld;
  };

  useOffer = () => this.change('useOffer');
  delOfferAction = () => this.change('delOffer');

  getSavedOfferClickFilterSiteCatalyst = ({ clickedItem }: Selection) =>
    savedFiltered(clickedItem || this.text.Lbl_All);

  getMyPocketPageTabsClickSiteCatalyst = ({ tab }: { readonly tab: { readonly kind: Kind } }) =>
    tabChosen(`${tab.kind}s`);

  private change(operation: 'delOffer' | 'useOffer') {
    const { id, kind: isCouponOrVoucher } = this.pocket.need('chosen');
    const args = { isCouponOrVoucher };
    return this.send(this.changes.change(operation, id, this.text.Txt_WhereToLook), {
      once: this.pocket.state.order,
      ok: () => ({ key: 'goMyPocketPage', args }),
      failed: (why) => refused(why, this.text),
      unknown: () => ({ key: 'unknown', args }),
    });
  }

  private hasNo = (kind: Kind) => this.pocket.live(({ kept = [] }) => kept.every((one) => one.kind !== kind));

  private categoriesOf(kind: Kind) {
    const { kept = [], category } = this.pocket.state;
    const ofKind = kept.filter((one) => one.kind === kind);
    const all = [...new Set(ofKind.flatMap((one) => one.category || []))];
    return [
      { name: this.text.Lbl_All, value: '', checked: !category[kind] },
      ...all.map((value) => ({ name: value, value, checked: value === category[kind] })),
    ];
  }

  private filter(kind: Kind, { clickedItem }: Selection): void {
    this.pocket.set({ category: { ...this.pocket.state.category, [kind]: clickedItem || undefined } });
  }

  private rows = (kind: Kind) =>
    this.pocket.live(({ kept = [], sortingRule, category: { [kind]: category } }) => {
      const shown = kept.filter((one) => one.kind === kind && (!category || one.category === category));
      return sorted(shown, sortingRule, today()).map(({ section, one }, index, all) => ({
        sectionTitle: section === all[index - 1]?.section ? undefined : this.text[`Lbl_${section}`],
        title: one.offer,
        note: joined(
          '. ',
          one.merchantName,
          one.expiresOn && fillIn(this.text.Txt_Until, { day: showDay(one.expiresOn) }),
        ),
        payload: one,
      }));
    });
}
