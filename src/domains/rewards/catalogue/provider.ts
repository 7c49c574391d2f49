import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { earnedWord } from '../shared/currencies';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { listFiltered, listOpened, listView, voucherChosen } from './tags';
import { text } from './texts';
import {
  type Catalogue,
  type ListPage,
  listed,
  RedemptionCatalogue,
  sorted,
  type SortingRule,
  sortingRules,
  type Voucher,
} from './vouchers';

/** A voucher that the customer looks at, and the card that would pay for it. */
export interface VoucherOffer {
  readonly voucher: Voucher;
  readonly card: RewardCard;
}

declare module '#lumora/stores/values' {
  interface SharedValues {
    voucherOffer: VoucherOffer;
  }
}

interface Browsing {
  readonly cards?: readonly RewardCard[];
  readonly card?: RewardCard;
  readonly catalogue?: Catalogue;
  /** The list that the customer looks at, and how. */
  readonly currentListPage?: ListPage;
  readonly sortingRule: SortingRule;
  /** One kind of shop; without it, all. */
  readonly category?: string;
}

/** What the points of a card can buy: in a row that shows the favourites, and in lists. */
export class RedemptionCatalogueFdm extends LumoraProviderBase {
  private readonly vouchers = inject(RedemptionCatalogue);
  private readonly rewardCards = inject(RewardCards);
  private readonly text = this.texts(text);
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  private readonly browsing = this.flow((): Browsing => ({ sortingRule: 'Popular' }));

  hasCatalogue = () => this.browsing.has('catalogue');
  hasList = () => this.browsing.has('catalogue', 'currentListPage');

  /** For the card that the link names, else for the one that he has chosen before. */
  goToRedemptionCataloguePage({ params: { cardId } }: Entry) {
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCards()).pipe(
      switchMap((cards) => {
        if (!cards) return of('error' as const);
        const card =
          cards.find((one) => one.cardId === cardId) ?? this.rewardCards.getPriorityCardDetails(cards);
        if (!card) return of('noCard' as const);
        this.rewardCards.choose(card);
        return this.load(this.vouchers.getCatalogue(card.cardId), {
          ok: (catalogue) => {
            this.browsing.begin({ cards, card, catalogue });
            return 'RedemptionCatalogue' as const;
          },
        });
      }),
    );
  }

  hasSeveralCards = () => this.browsing.need('cards').length > 1;

  balance = () =>
    this.browsing.live(
      ({ card }) =>
        card && [
          { title: this.text.Lbl_Balance, value: this.earned(card.balance), note: this.titleOf(card) },
        ],
    );

  /** The customer may come back from buying something. */
  refreshBalance() {
    return this.rewardCards.getCards().pipe(
      map((cards): void => {
        const card = cards?.find(({ cardId }) => cardId === this.browsing.state.card?.cardId);
        if (cards && card) this.browsing.set({ cards, card });
      }),
    );
  }

  cardOptions = () =>
    this.browsing.state.cards?.map((card) => ({
      title: this.titleOf(card),
      value: this.earned(card.balance, card),
      isChosen: card === this.browsing.state.card,
      payload: card,
    }));

  chooseCard({ payload: card }: Tap<RewardCard>): void {
    this.rewardCards.choose(card);
  }

  getCarouseWithPointsDetails() {
    const { withPointsSection, voucherList } = this.browsing.need('catalogue');
    return withPointsSection.carouselList.flatMap(({ itemId, buttonText, ...tile }) => {
      const voucher = voucherList.find((one) => one.itemId === itemId);
      if (!voucher) return [];
      return [
        {
          ...tile,
          price: this.earned(voucher.points),
          actionButton: { text: buttonText, variation: 'lumorav2-tertiary-white' },
          a11yUIUXAria: { actionButton: { ariaLabel: `${buttonText}: ${tile.tileDisplayDescription}` } },
          payload: voucher,
        },
      ];
    });
  }

  /** The lists, each with how many vouchers are on it. */
  listRows = () =>
    this.browsing.live(({ catalogue, card }) => {
      if (!catalogue || !card) return undefined;
      const pages: readonly ListPage[] = ['SelectedForYouList', 'EnoughPointsList', 'VoucherList'];
      return pages.map((page) => ({
        title: this.titleOfList(page),
        value: String(listed(catalogue, page, card.balance).length),
        payload: page,
      }));
    });

  openList({ payload: currentListPage }: Tap<ListPage>): void {
    this.browsing.set({ currentListPage, sortingRule: 'Popular', category: undefined });
  }

  /** What he has bought here, not the coupons beside it. */
  goToPocket = () => ({ key: 'pocket', args: { isCouponOrVoucher: 'Voucher' } }) as const;

  getListHeader = () => this.titleOfList(this.browsing.need('currentListPage'));

  sortingOptions = () =>
    sortingRules.map((rule) => ({
      title: this.text[`Lbl_${rule}`],
      isChosen: rule === this.browsing.state.sortingRule,
      payload: rule,
    }));

  sort({ payload: sortingRule }: Tap<SortingRule>): void {
    this.browsing.set({ sortingRule });
  }

  /** The chosen one stays, also when the customer has no points left for what is of its kind. */
  categories() {
    const { category: chosen } = this.browsing.state;
    const kinds = this.onList().map(({ category }) => category);
    const categories = [...new Set(chosen ? [...kinds, chosen] : kinds)];
    return [
      { name: this.text.Lbl_All, value: '', checked: !chosen },
      ...categories.map((category) => ({ name: category, value: category, checked: category === chosen })),
    ];
  }

  filter({ payload: { clickedItem } }: Tap<Selection>): void {
    this.browsing.set({ category: clickedItem });
  }

  /** Besides "All". */
  hasCategories = () => this.categories().length > 2;
  isListEmpty = () => this.browsing.live(() => this.ofCategory().length === 0);

  voucherRows = () =>
    this.browsing.live(({ sortingRule }) =>
      sorted(this.ofCategory(), sortingRule).map((voucher) => ({
        title: voucher.offer,
        note: `${this.earned(voucher.points)} · ${voucher.merchantName}`,
        imageIcon: voucher.imgSrc,
        payload: voucher,
      })),
    );

  chooseVoucher({ payload: voucher }: Tap<Voucher>): void {
    this.setValue('voucherOffer', { voucher, card: this.browsing.need('card') });
  }

  getListChevronSiteCatalyst = (page: ListPage) => listOpened(page);
  getVoucherListLandingSiteCatalyst = () => listView(this.browsing.need('currentListPage'));
  getVoucherListClickSiteCatalyst = ({ offer }: Voucher) => voucherChosen(offer);
  getVoucherListFilterClickSiteCatalyst = ({ clickedItem }: Selection) =>
    listFiltered(clickedItem || this.text.Lbl_All);

  private onList(): readonly Voucher[] {
    const { catalogue, currentListPage, card } = this.browsing.state;
    return catalogue && currentListPage && card ? listed(catalogue, currentListPage, card.balance) : [];
  }

  private ofCategory(): readonly Voucher[] {
    const { category: chosen } = this.browsing.state;
    return this.onList().filter(({ category }) => !chosen || category === chosen);
  }

  private titleOfList(page: ListPage): string {
    const unit = this.text[`Txt_Unit${earnedWord(this.browsing.state.card?.rewardCategoryCode)}`];
    return fillIn(this.text[`Hdr_${page}`], { unit });
  }

  private titleOf = ({ title, number }: RewardCard): string => `${title} ${number}`;

  private earned = (count: number, card = this.browsing.state.card): string =>
    this.inWords(count, card?.rewardCategoryCode);
}
