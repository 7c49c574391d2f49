/*
 * Keeps what the customer is browsing: his cards, the chosen card, its catalogue and the list that
 * is open. Loading the catalogue comes first, since lists, titles and offers need the card it
 * stores. Methods for navigation return keys that the pages map to steps, while the rows and texts
 * are computed from the shared state on demand. A chosen voucher is handed to the redemption
 * provider as a shared value, together with the card that pays.
 */
import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { fillIn, joined } from '#base/text';
import { dataOr } from '#business/api/answers';
import { during } from '#core/session/during';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Choice, filterChips, sortingOptions } from '../shared/choices';
import { earnedWord } from '../shared/currencies';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { RewardHeaders } from '../shared/headers';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { listFiltered, listOpened, listView, voucherChosen } from './tags';
import { text } from './texts';
import {
  type Catalogue,
  countOn,
  type ListPage,
  RedemptionCatalogue,
  type Tile,
  type Voucher,
  type VoucherList,
} from './vouchers';

/** A voucher that the customer looks at, and the card that would pay for it. */
export interface VoucherOffer {
  readonly voucher: Voucher;
  readonly card: RewardCard;
}

/** Of what has no picture. */
export const icon = 'c-voucher';

/**
 * Merged into the app's own interface, which lets rule() accept these names.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The catalogue has lists, with the favourites in front. Else it shows all vouchers at once. */
    isRewardMultiRewardsRedemptionEntryPoinitEnabled: boolean;
    /** Whoever has opened the list of vouchers from his pocket comes back to where that begins. */
    isYourVoucherDisplayed: boolean;
  }
}

/**
 * Written by chooseVoucher and read by takeOffer of the redemption provider; it is the only thing
 * that the two pass on in this way.
 */
declare module '#lumora/stores/values' {
  interface SharedValues {
    voucherOffer: VoucherOffer;
  }
}

/**
 * All is optional because it fills in stages: loadCatalogue stores cards, card and catalogue
 * together, and loadList adds the list and how it was asked for. The pages' entry checks tell
 * which stage has been reached.
 */
interface Browsing {
  readonly cards?: readonly RewardCard[];
  readonly card?: RewardCard;
  readonly catalogue?: Catalogue;
  /** The list that the customer looks at, and how. */
  readonly currentListPage?: ListPage;
  readonly list?: VoucherList;
  /** As the bank names them; without them, it lists all in its own order. */
  readonly sortingRule?: string;
  readonly filterUrl?: string;
  /** He has opened the list in the catalogue, and not from his pocket. */
  readonly isListFromCatalogue?: boolean;
  /** He looks at a voucher of the catalogue's own page, and not of a list. */
  readonly isOfferFromCatalogue?: boolean;
}

/** What the points of a card can buy: in a row that shows the favourites, and in lists. */
export class RedemptionCatalogueFdm extends LumoraProviderBase {
  private readonly vouchers = inject(RedemptionCatalogue);
  private readonly rewardCards = inject(RewardCards);
  private readonly headers = inject(RewardHeaders);
  private readonly text = this.texts(text);
  /**
   * Words an amount in what the card earns; earned() below adds the category of the card.
   */
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  private readonly browsing = this.pageRoad((): Browsing => ({}));

  hasCatalogue = () => this.browsing.has('catalogue');
  /**
   * Both are needed: a list page also relies on the card that was stored with the catalogue.
   */
  hasList = () => this.browsing.has('catalogue', 'list');

  /**
   * Entry of the start page. It loads the catalogue anew and then picks the version; only the
   * first version may need a second call, for all vouchers.
   */
  goToRedemptionCataloguePage({ params: { cardId } }: Entry) {
    return this.loadCatalogue(cardId).pipe(
      switchMap((found) => {
        // 'noCard' and 'error' go through unchanged, as the start page has a step for each of
        // them.
        if (found !== 'catalogue') return of(found);
        return this.isSecondVersion ? of('RedemptionCatalogueLvqV2' as const) : this.loadAll();
      }),
    );
  }

  /** The first version shows all vouchers at once, also where the catalogue doesn't bring them. */
  private loadAll() {
    const catalogue = this.browsing.need('catalogue');
    // An empty list is truthy, so a catalogue that brings no vouchers counts as complete and isn't
    // asked for again.
    if (catalogue.voucherList) return of('RedemptionCatalogueNative' as const);
    const { cardId } = this.browsing.need('card');
    return this.load(this.vouchers.getVoucherList({ cardId, listPage: 'VoucherList' }), {
      ok: ({ vouchers: voucherList }) => {
        // Stored inside the catalogue and not as the open list, because allVouchers and
        // hasNoVouchers read it there and hasList must not become true by it.
        this.browsing.set({ catalogue: { ...catalogue, voucherList } });
        return 'RedemptionCatalogueNative' as const;
      },
    });
  }

  /** All vouchers, without the catalogue around them. */
  openListFromPocket() {
    // The catalogue has to come first even though it isn't shown: loadList needs the card that
    // loadCatalogue stores. The explicit false is what later sends the customer back to his pocket
    // and makes buyAnother return to the list.
    return this.loadCatalogue().pipe(
      switchMap((found) =>
        found === 'catalogue'
          ? this.loadList({ currentListPage: 'VoucherList', isListFromCatalogue: false })
          : of(found),
      ),
    );
  }

  /** For the card that the link names, else for the one that he has chosen before. */
  private loadCatalogue(cardId?: unknown) {
    // Has to come before getCards, so that the cards are asked for afresh and not taken from an
    // earlier answer.
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCards()).pipe(
      switchMap((cards) => {
        // No cards at all means that the call brought no answer; an answer without a usable card
        // is 'noCard' below.
        if (!cards) return of('error' as const);
        const card =
          this.rewardCards.namedIn(cards, cardId) ?? this.rewardCards.getPriorityCardDetails(cards);
        if (!card) return of('noCard' as const);
        // Remembered before the catalogue is loaded, so the choice holds even if that load fails.
        this.rewardCards.choose(card);
        return this.load(this.vouchers.getCatalogue(card.cardId), {
          ok: (catalogue) => {
            // The three are stored in one step, so there is never a catalogue beside a card that
            // it wasn't loaded for.
            this.browsing.begin({ cards, card, catalogue });
            return 'catalogue' as const;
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

  /** The customer may come back from buying something, and then has enough for less. */
  refreshBalance() {
    // Runs whenever a page with onShown appears, and answers with nothing, whatever loadList
    // returns.
    return this.rewardCards.getCards().pipe(
      switchMap((cards) => {
        // Read before the set below; afterwards the old balance would be gone and the comparison
        // could never find a difference.
        const { card: known, list } = this.browsing.state;
        const card = cards?.find(({ cardId }) => cardId === known?.cardId);
        // Without an answer, or when the card is no longer among the cards, the old state stays as
        // it is.
        if (!cards || !card) return of(undefined);
        // The card must be the very object from these cards, since cardOptions marks the chosen
        // one by identity.
        this.browsing.set({ cards, card });
        // The list is loaded again with its present sorting and filter, as the empty change
        // overrides nothing. With 1200 points before and 700 now, the vouchers within reach
        // differ; with 1200 both times the list is left alone.
        return list && card.balance !== known?.balance ? this.loadList({}) : of(undefined);
      }),
      map((): void => undefined),
    );
  }

  cardOptions = () =>
    this.browsing.state.cards?.map((card) => ({
      title: this.titleOf(card),
      value: this.earned(card.balance, card),
      isChosen: card === this.browsing.state.card,
      payload: card,
    }));

  /**
   * Leaves the browsing untouched. The start page opens next, and loadCatalogue then asks the
   * reward cards for the preferred one.
   */
  chooseCard({ payload: card }: Tap<RewardCard>): void {
    this.rewardCards.choose(card);
  }

  hasFavourites = () => this.browsing.need('catalogue').carouselList.length > 0;

  getCarouseWithPointsDetails = () =>
    this.browsing.live(({ catalogue }) =>
      catalogue?.carouselList.map((tile) => {
        // The default stands in only where the tile has no text at all; an empty one would be
        // kept.
        const { buttonText = this.text.Btn_Get } = tile;
        return {
          tileDisplayDescription: tile.tileDisplayDescription,
          tileAdditionalDescription: tile.tileAdditionalDescription,
          imgSrc: tile.imgSrc ?? icon,
          price: tile.voucher && this.earned(tile.voucher.points),
          actionButton: { text: buttonText, variation: 'lumorav2-tertiary-white' },
          a11yUIUXAria: { actionButton: { ariaLabel: `${buttonText}: ${tile.tileDisplayDescription}` } },
          payload: tile,
        };
      }),
    );

  /** Where the bank doesn't say which voucher it is, the customer finds it among all. */
  takeTile({ payload: { voucher } }: Tap<Tile>) {
    // Passes a tap of its own making, so this list opens exactly as from its row, without sorting
    // or filter. The answer is then 'list' instead of 'voucher'.
    if (!voucher) return this.openListOfCatalogue({ payload: 'VoucherList' });
    // The offer has to be stored before the key goes out, because the details page takes it on
    // entry.
    this.chooseFromCatalogue({ payload: voucher });
    return of('voucher' as const);
  }

  /**
   * Undefined as long as no full list has been loaded, which hasNoVouchers tells apart from an
   * empty one.
   */
  allVouchers = () => this.browsing.live(({ catalogue }) => catalogue?.voucherList?.map(this.row));
  hasNoVouchers = () => this.browsing.live(({ catalogue }) => catalogue?.voucherList?.length === 0);

  /** The lists, each with how many vouchers are on it. */
  listRows = () =>
    this.browsing.live(({ catalogue, card }) => {
      if (!catalogue || !card) return undefined;
      const pages: readonly ListPage[] = ['SelectedForYouList', 'EnoughPointsList', 'VoucherList'];
      // A count of 0 still shows as "0", since ?. skips only null and undefined; an unknown count
      // leaves the value out.
      return pages.map((page) => ({
        title: this.titleOfList(page),
        value: countOn(catalogue, page, card.balance)?.toString(),
        payload: page,
      }));
    });

  /**
   * The undefined values are needed: loadList lays the change over the present state, so leaving
   * these keys out would carry the sorting and filter of the last list into this one.
   */
  openListOfCatalogue = ({ payload: currentListPage }: Tap<ListPage>) =>
    this.loadList({
      currentListPage,
      sortingRule: undefined,
      filterUrl: undefined,
      isListFromCatalogue: true,
    });

  /**
   * From the catalogue, it starts a reload and goes back at once. From elsewhere, the first rule
   * decides between a plain step back and the pocket's start, and the second rule which pocket
   * page that is.
   */
  voucherListBackOptionsChooseV2() {
    if (this.browsing.state.isListFromCatalogue) {
      this.reloadCatalogue();
      return 'RedemptionCatalogueV2';
    }
    if (!this.rule('isYourVoucherDisplayed')) return 'goBack';
    return this.rule('isRewardMultiRewardsRedemptionEntryPoinitEnabled')
      ? 'goBackToMyPocketPageV1'
      : 'goBackToMyPocketPageV2';
  }

  /** Back from a voucher. */
  leaveOffer = () =>
    this.isSecondVersion ? this.redemOfferBackchooseOptionV2() : this.redemOfferBackchooseOption();

  /**
   * Answers for the first version: a voucher from the catalogue's own page leads back there, any
   * other to the pocket or one step back.
   */
  redemOfferBackchooseOption() {
    if (this.browsing.state.isOfferFromCatalogue) return this.backToCatalogue();
    return this.rule('isMyPocketV2Enabled') ? 'goBackPocketV2' : 'goBack';
  }

  redemOfferBackchooseOptionV2() {
    const { isOfferFromCatalogue, currentListPage = 'VoucherList' } = this.browsing.state;
    if (isOfferFromCatalogue) return this.backToCatalogue();
    // The key is built from the list: EnoughPointsList gives 'goBackToEnoughPointsListV2'. A new
    // kind of list therefore needs its key in the onBack of the offer page too.
    return this.rule('isMyPocketV2Enabled') ? 'goBackPocketV2' : (`goBackTo${currentListPage}V2` as const);
  }

  /** Whoever has bought something goes on where he has found it. */
  buyAnother = () => (this.browsing.state.isListFromCatalogue === false ? 'list' : 'catalogue');

  /**
   * Looks up the header by the kind of list and calls it. The three are arrow functions, so they
   * keep this provider as their "this" although they are called through the object made here.
   */
  getListHeader = () =>
    ({
      VoucherList: this.getVoucherListHeader,
      EnoughPointsList: this.getEnoughPointListHeader,
      SelectedForYouList: this.getSelectedForYouListHeaderV2,
    })[this.browsing.need('currentListPage')]();

  getVoucherListHeader = () => (this.headers.isRevamped ? this.headers.full(this.listTitle) : this.listTitle);
  getEnoughPointListHeader = () =>
    this.headers.isRevamped ? this.headers.withButton(this.listTitle) : this.listTitle;
  getSelectedForYouListHeaderV2 = () => this.headers.withButton(this.listTitle);

  /**
   * The title that came with the list wins over the text of the app.
   */
  getVoucherListSortingListAction = () => this.browsing.need('list').sortingTitle ?? this.text.Hdr_Sort;

  sortingOptions = () => {
    const { list, sortingRule } = this.browsing.state;
    // Without "this" the name means the imported function, not the field that is being defined.
    return list && sortingOptions(list, sortingRule);
  };

  /**
   * Changes the sorting alone; the kind of list and the filter carry over from the state.
   */
  sort = ({ payload: { rule: sortingRule } }: Tap<Choice>) => this.loadList({ sortingRule });

  /**
   * "All" is among the chips, so hasCategories asks for more than two: "All" with one category
   * makes 2 and shows no row, with two categories it makes 3 and does.
   */
  categories = () => filterChips(this.browsing.state.list, this.text.Lbl_All, this.browsing.state.filterUrl);

  /**
   * An empty choice becomes undefined, and that key overrides the former filter, so the whole list
   * comes back.
   */
  filter = ({ payload: { clickedItem } }: Tap<Selection>) =>
    this.loadList({ filterUrl: clickedItem || undefined });

  /** Besides "All". */
  hasCategories = () => this.browsing.live(() => this.categories().length > 2);
  isListEmpty = () => this.browsing.live(({ list }) => list?.vouchers.length === 0);

  voucherRows = () => this.browsing.live(({ list }) => list?.vouchers.map(this.row));

  /**
   * This flag and the one below differ only for the way back: leaveOffer reads it to choose
   * between the catalogue and a list or the pocket.
   */
  chooseFromCatalogue = ({ payload }: Tap<Voucher>): void => this.chooseVoucher(payload, true);
  chooseFromList = ({ payload }: Tap<Voucher>): void => this.chooseVoucher(payload, false);

  getListChevronSiteCatalyst = (page: ListPage) => listOpened(page);
  getVoucherListLandingSiteCatalyst = () => listView(this.browsing.need('currentListPage'));
  getVoucherListClickSiteCatalyst = ({ offer }: Voucher) => voucherChosen(offer);
  /**
   * A choice that matches no filter is reported as "All".
   */
  getVoucherListFilterClickSiteCatalyst = ({ clickedItem }: Selection) =>
    listFiltered(
      this.browsing.state.list?.filters.find(({ rule }) => rule === clickedItem)?.title ?? this.text.Lbl_All,
    );

  /**
   * Either the rule or the revamped headers is enough. Entry and the way back from an offer both
   * ask here, so that they agree on the version.
   */
  private get isSecondVersion(): boolean {
    return this.rule('isRewardMultiRewardsRedemptionEntryPoinitEnabled') || this.headers.isRevamped;
  }

  /**
   * Keeps the card as it is now. When refreshBalance later puts a newer card into the browsing,
   * the stored offer still has the earlier one.
   */
  private chooseVoucher(voucher: Voucher, isOfferFromCatalogue: boolean): void {
    this.browsing.set({ isOfferFromCatalogue });
    this.setValue('voucherOffer', { voucher, card: this.browsing.need('card') });
  }

  private backToCatalogue() {
    this.reloadCatalogue();
    return 'goToRedemptionCatalogue' as const;
  }

  /** Nobody waits for it: what the catalogue has shown before stays until the bank has answered. */
  private reloadCatalogue(): void {
    const { cardId } = this.browsing.need('card');
    this.vouchers
      .getCatalogue(cardId)
      .pipe(dataOr(undefined), during(this.browsing.scope))
      .subscribe((catalogue) => {
        // A failed call arrives as undefined, and the old catalogue then stays.
        if (!catalogue) return;
        // The full list may have come from a call of its own in loadAll; if the new catalogue
        // lacks it, the one already held is carried over instead of being lost.
        const { voucherList = this.browsing.need('catalogue').voucherList } = catalogue;
        this.browsing.set({ catalogue: { ...catalogue, voucherList } });
      });
  }

  /**
   * An arrow function, so that it can be handed to map() by name and still reach earned().
   */
  private readonly row = (voucher: Voucher) => ({
    title: voucher.offer,
    note: joined(' · ', this.earned(voucher.points), voucher.merchantName),
    imageIcon: voucher.imgSrc ?? icon,
    payload: voucher,
  });

  /** What shows stays until the bank has answered. */
  private loadList(
    change: Partial<Pick<Browsing, 'currentListPage' | 'sortingRule' | 'filterUrl' | 'isListFromCatalogue'>>,
  ) {
    const { cardId } = this.browsing.need('card');
    // The change wins over the state, also where it holds undefined. With a sorting already
    // chosen, { filterUrl: 'x' } keeps it, while { sortingRule: undefined } drops it.
    const wanted = { ...this.browsing.state, ...change };
    const { currentListPage: listPage = 'VoucherList', sortingRule, filterUrl } = wanted;
    return this.load(this.vouchers.getVoucherList({ cardId, listPage, sortingRule, filterUrl }), {
      ok: (list) => {
        // The change is stored only now, together with its list. If the call fails, the title, the
        // sorting and the filter still describe the list that shows.
        this.browsing.set({ ...change, list });
        return 'list' as const;
      },
    });
  }

  /**
   * Prefers the heading that came with the list; otherwise it is the same title as on the list's
   * row in the catalogue.
   */
  private get listTitle(): string {
    return this.browsing.need('list').headerText ?? this.titleOfList(this.browsing.need('currentListPage'));
  }

  private titleOfList(page: ListPage): string {
    // Two lookups by built names: the category of the card gives the unit, and the page its
    // heading, such as Hdr_VoucherList, which has a place for that unit.
    const unit = this.text[`Txt_Unit${earnedWord(this.browsing.state.card?.rewardCategoryCode)}`];
    return fillIn(this.text[`Hdr_${page}`], { unit });
  }

  private titleOf = ({ title, number }: RewardCard): string => `${title} ${number}`;

  /**
   * The card can be given because cardOptions words the balance of every card, each by its own
   * category; elsewhere the chosen card applies.
   */
  private earned = (count: number | undefined, card = this.browsing.state.card): string =>
    this.inWords(count, card?.rewardCategoryCode);
}
