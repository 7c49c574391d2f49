/*
 * Holds the state of the pocket and answers what its pages ask: which layout to show, what stands
 * in each list and what becomes of a tap. The bank's entries come through CouponPocket, are read
 * by keptIn and stored in one Pocket state. Lists, chips and headings are worked out from that
 * state, so a tab, a filter, a sorting rule or a reload only has to change it.
 * refreshMyPocketAction has to fill it before the lists mean anything, and choose has to run
 * before the details, the deletion or a change at the bank.
 */
import { inject } from '@angular/core';
import { map, of } from 'rxjs';
import { showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { RewardHeaders } from '../shared/headers';
import {
  CouponPocket,
  isOver,
  isTold,
  type Kept,
  keptIn,
  type Kind,
  ofKind,
  type Section,
  sectionOf,
  sorted,
  type SortingRule,
  sortingRules,
} from './kept';
import { savedFiltered, tabChosen } from './tags';
import { detailsText, text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The pocket begins with the new coupons, and its vouchers have a page of their own. Else it has two tabs. */
    isMyPocketV2Enabled: boolean;
  }
}

interface Pocket {
  /**
   * Using and deleting are both sent under this one submission.
   */
  readonly order: Submission;
  readonly kept?: readonly Kept[];
  /** The tab that he has chosen last. */
  readonly isCouponOrVoucher?: Kind;
  /**
   * A copy whose kind is settled: an entry of unknown kind takes that of the list in which it was
   * tapped.
   */
  readonly chosen?: Kept & { readonly kind: Kind };
  readonly sortingRule: SortingRule;
  /** What is used or expired shows, too. */
  readonly showsOver: boolean;
  /** One kind of shop, for coupons and for vouchers; without it, all. */
  readonly category: Readonly<Partial<Record<Kind, string>>>;
}

/** The coupons that the customer has saved, and the vouchers that he has bought. */
export class MyPocketFdm extends LumoraProviderBase {
  private readonly bank = inject(CouponPocket);
  private readonly headers = inject(RewardHeaders);
  private readonly text = this.texts(text);
  private readonly detailsText = this.texts(detailsText);
  private readonly pocket = this.pageRoad((scope): Pocket => ({
    order: new Submission(scope),
    sortingRule: 'Latest',
    showsOver: false,
    category: {},
  }));

  isOpen = () => this.pocket.has('kept');
  hasChosen = () => this.pocket.has('chosen');

  /** Always anew: coupons are saved and vouchers bought in several places. */
  refreshMyPocketAction({ params }: Entry) {
    // A kind named by the caller wins over the tab chosen last. Whatever isn't 'Voucher' then
    // becomes 'Coupon', so a first visit begins with the coupons.
    const { isCouponOrVoucher = this.pocket.state.isCouponOrVoucher } = params;
    // getPromotion stores its answer under this very key; without the drop, an earlier list could
    // come back.
    this.advStore.dropObservable('promotions:YOURVOUCHERS');
    return this.withLoader(this.bank.getPromotion({ containerId: 'YOURVOUCHERS' })).pipe(
      map((vouchers) => {
        // Without them, nobody knows what he has.
        if (!vouchers || !isTold(vouchers)) return 'error';
        this.pocket.begin({
          isCouponOrVoucher: isCouponOrVoucher === 'Voucher' ? 'Voucher' : 'Coupon',
          kept: keptIn(vouchers),
        });
        // Who has just used or deleted a voucher sees how things stand with his vouchers.
        if (this.rule('isMyPocketV2Enabled'))
          return params.isCouponOrVoucher === 'Voucher' ? 'goMyVoucherListPageFromV2' : 'mypocketv2';
        // Both answers let the page with tabs show; they differ only by the look of the headers.
        return this.headers.isRevamped ? 'goYourVoucherV2' : 'mypocket';
      }),
    );
  }

  /** What it holds is known where its start has led on to it, and asked for again once it shows. */
  openPocketV2(entry: Entry) {
    // With the rule off, even a filled pocket goes through the full start, whose answer leads to
    // the page with tabs.
    return this.rule('isMyPocketV2Enabled') && this.pocket.state.kept
      ? of('mypocketv2' as const)
      : this.refreshMyPocketAction(entry);
  }

  /** The customer may come back from buying some. */
  refreshKept(): void {
    // An answer that is missing or tells nothing yields no change, so the entries already shown
    // don't give way to an empty pocket.
    this.pocket.lookAgain(this.bank.getPromotion({ containerId: 'YOURVOUCHERS' }), (vouchers) =>
      vouchers && isTold(vouchers) ? { kept: keptIn(vouchers) } : {},
    );
  }

  /**
   * The kind comes back with the tap, where updateSelectTab stores it and the click report names
   * the tab by it.
   */
  tabs = () =>
    [
      { title: this.text.Tab_Coupons, kind: 'Coupon', item: { layoutId: 'lvq-pg-savedoffers-coupons' } },
      {
        title: this.text.Tab_Vouchers,
        kind: 'Voucher',
        item: { layoutId: 'lvq-pg-savedoffers-vouchers' },
        selected: this.pocket.state.isCouponOrVoucher === 'Voucher',
      },
    ] as const;

  updateSelectTab({ payload: { tab } }: Tap<{ readonly tab: { readonly kind: Kind } }>): void {
    this.pocket.set({ isCouponOrVoucher: tab.kind });
  }

  coupons = () => this.rows('Coupon');
  vouchers = () => this.rows('Voucher');

  recentlyAwarded = () =>
    this.pocket.live(() =>
      this.newCoupons.map((one) => ({
        imgSrc: 'c-voucher',
        title: nameOf(one),
        desc: this.noteOf(one),
        actionButton: { text: this.text.Btn_Look, variation: 'lumorav2-tertiary-white' },
        a11yUIUXAria: { actionButton: { ariaLabel: `${this.text.Btn_Look}: ${nameOf(one)}` } },
        payload: one,
      })),
    );

  hasNewCoupons = () => this.pocket.live(() => this.newCoupons.length > 0);
  /**
   * The new ones are left out because the page shows them in a row of their own above.
   */
  earlierCoupons = () =>
    this.rows(
      'Coupon',
      (section) => section !== 'recentlyAwarded' && (this.pocket.state.showsOver || !isOver(section)),
    );
  showOver = (): void => this.pocket.set({ showsOver: true });
  /**
   * Looks only within the chosen category, so the button is gone where the filter leaves nothing
   * used or expired.
   */
  hidesSome = () =>
    this.pocket.live(
      ({ showsOver }) => !showsOver && this.chosenOf('Coupon').some((one) => isOver(sectionOf(one, today()))),
    );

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
  /**
   * The list begins with "All", so a length of 2 means a single category, and then no chips show.
   */
  hasVoucherCategories = () => this.pocket.live(() => this.voucherCategories().length > 2);
  filterCoupons = ({ payload }: Tap<Selection>): void => this.filter('Coupon', payload);
  filterVouchers = ({ payload }: Tap<Selection>): void => this.filter('Voucher', payload);

  choose({ payload: chosen }: Tap<Kept & { readonly kind: Kind }>): void {
    this.pocket.set({ chosen });
  }

  getMyPocketHeaderText = () =>
    this.headers.isRevamped ? this.headers.full(this.text.Hdr_Pocket) : { titleText: this.text.Hdr_Pocket };
  getDeleteHeaderText = () =>
    this.headers.isRevamped ? this.headers.full(this.text.Hdr_Delete) : this.text.Hdr_Delete;
  /**
   * The sheet's entry check makes sure of a chosen entry; need relies on it.
   */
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

  /**
   * Compares with today at each call, so an entry that ends on 22 January can be used that day and
   * no longer on the 23rd.
   */
  canUse = () => !isOver(sectionOf(this.pocket.need('chosen'), today()));

  /**
   * The bank is told by id what to change, so an entry that came without one can be looked at but
   * neither marked as used nor deleted.
   */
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

  /**
   * Using and deleting differ only in the operation. The kind goes along as an argument on success
   * and on an unknown outcome, so that refreshMyPocketAction leads back to the tab, or the voucher
   * list, that the entry belongs to.
   */
  private change(operation: 'delOffer' | 'useOffer') {
    const { id, kind: isCouponOrVoucher } = this.pocket.need('chosen');
    const args = { isCouponOrVoucher };
    return this.send(this.bank.change(operation, id, this.text.Txt_WhereToLook), {
      once: this.pocket.state.order,
      ok: () => ({ key: 'goMyPocketPage', args }),
      failed: (why) => {
        // He may have used or deleted it elsewhere.
        this.advStore.dropObservable('promotions:YOURVOUCHERS');
        // Has to follow the drop, or the list from before could be handed out again.
        this.refreshKept();
        return refused(why, this.text);
      },
      // Nobody knows here whether the bank has done it, so it isn't shown as a failure; the start
      // asks for the pocket again.
      unknown: () => ({ key: 'unknown', args }),
    });
  }

  private hasNo = (kind: Kind) => this.pocket.live(({ kept = [] }) => ofKind(kind, kept).length === 0);

  private categoriesOf(kind: Kind) {
    // The names come from all entries of the kind, not from the filtered ones, so the other chips
    // stay while one is chosen.
    const { kept = [], category } = this.pocket.state;
    // An entry without a category adds nothing, and the Set drops repeats: Food, none, Food, Books
    // gives Food and Books, in the order of the bank.
    const all = [...new Set(ofKind(kind, kept).flatMap((one) => one.category || []))];
    return [
      { name: this.text.Lbl_All, value: '', checked: !category[kind] },
      ...all.map((value) => ({ name: value, value, checked: value === category[kind] })),
    ];
  }

  private filter(kind: Kind, { clickedItem }: Selection): void {
    // Copies the other kind's choice along, as the two filters are independent. An empty choice
    // becomes undefined, which chosenOf takes as no filter.
    this.pocket.set({ category: { ...this.pocket.state.category, [kind]: clickedItem || undefined } });
  }

  private get newCoupons() {
    return this.chosenOf('Coupon').filter((one) => sectionOf(one, today()) === 'recentlyAwarded');
  }

  private chosenOf(kind: Kind) {
    const {
      kept = [],
      category: { [kind]: category },
    } = this.pocket.state;
    return ofKind(kind, kept).filter((one) => !category || one.category === category);
  }

  private rows = (kind: Kind, shows: (section: Section) => boolean = () => true) =>
    this.pocket.live(({ sortingRule }) => {
      // Filters by the true section, before sorted turns the usable ones into 'current' for any
      // rule but Latest.
      const shown = this.chosenOf(kind).filter((one) => shows(sectionOf(one, today())));
      // A row gets a heading only where its section differs from that of the row before: current,
      // current, expired puts one on the first and the third. The first row has none before it and
      // so always gets one.
      return sorted(shown, sortingRule, today()).map(({ section, one }, index, all) => ({
        sectionTitle: section === all[index - 1]?.section ? undefined : this.text[`Lbl_${section}`],
        title: nameOf(one),
        note: this.noteOf(one),
        payload: one,
      }));
    });

  /**
   * An entry with neither offer nor code already has its shop as the title, so the shop isn't
   * named a second time.
   */
  private noteOf = (one: Kept): string =>
    joined(
      '. ',
      one.merchantName === nameOf(one) ? undefined : one.merchantName,
      one.expiresOn && fillIn(this.text.Txt_Until, { day: showDay(one.expiresOn) }),
    );
}

/** By what the bank says of it: something of this is always there. */
const nameOf = ({ offer, promoCode, merchantName }: Kept): string => offer || promoCode || merchantName;
