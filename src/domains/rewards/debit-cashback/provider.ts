/*
 * Keeps what one visit to the cashback pages knows and turns it into values for them. A successful
 * load splits the reply: cards and offers go into `visit`, the amounts into the inherited
 * `earned`. The functions below read that state afresh at each call, so a choice made on one page
 * shows on the next.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import type { Entry, Tap } from '#lumora/providers/calls';
import { MoneyBackFdm } from '../shared/money-back-provider';
import { type Cashback, CashbackApi, type DebitCard, type ShopOffer } from './cashback';
import { text } from './texts';

interface Visit extends Partial<Pick<Cashback, 'cardId' | 'cards' | 'offers'>> {
  /** The shop whose site the customer is about to open. */
  readonly offer?: ShopOffer;
}

export class DebitCardFdm extends MoneyBackFdm {
  private readonly api = inject(CashbackApi);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(text);
  /**
   * Starts empty, which is why every field of `Visit` is optional and the getters below fall back
   * to nothing.
   */
  private readonly visit = this.pageRoad((): Visit => ({}));

  /**
   * A card named by the entry comes before the one stored by `chooseCard`. With neither,
   * `undefined` lets the default of the API method apply.
   */
  getCashback({ params: { cardId } }: Entry) {
    return this.load(this.api.getCashback(typeof cardId === 'string' ? cardId : this.visit.state.cardId), {
      ok: ({ currencyCode, entries, ...found }) => {
        // Only a missing list means that he has no card; an empty one passes. Leaving here keeps
        // `visit` and `earned` as they were.
        if (!found.cards) return 'none';
        this.visit.begin(found);
        this.earned.begin({ currencyCode, entries });
        return 'shown';
      },
      failed: () => 'error',
    });
  }

  isOpen = () => this.visit.has('cards');
  hasOtherCards = () => (this.visit.state.cards ?? []).length > 1;
  cardField = () => ({ chosen: this.card?.displayCardNumber });
  cardOptions = () =>
    this.visit.state.cards?.map((card) => ({
      title: card.displayCardNumber,
      isChosen: card === this.card,
      payload: card,
    }));

  /**
   * Loads nothing: the amounts of the new card come with the next `getCashback`.
   */
  chooseCard({ payload: { cardId } }: Tap<DebitCard>): void {
    this.visit.set({ cardId });
  }

  lifetimeTotal = () => ({ title: this.total });

  offers = () => this.shops.filter(({ payload }) => payload.site);
  /** They lead nowhere. */
  offersWithoutSite = () => this.shops.filter(({ payload }) => !payload.site);

  hasOffers = () => (this.visit.state.offers ?? []).length > 0;

  chooseOffer({ payload: offer }: Tap<ShopOffer>): void {
    this.visit.set({ offer });
  }

  hasOffer = () => this.visit.has('offer');
  leavingText = () => fillIn(this.text.Txt_Leaving, { shop: this.visit.need('offer').merchantName });
  openSite = (): void => this.commonService.openInBrowser(this.visit.need('offer').site);

  manageCards = (): Promise<void> => this.features.open('managecards');

  /**
   * Only an unknown percentage goes without a note; a 0 still gets one.
   */
  private get shops() {
    return (this.visit.state.offers ?? []).map((offer) => ({
      title: offer.merchantName,
      note:
        offer.percent === undefined
          ? undefined
          : fillIn(this.text.Txt_Percent, { percent: this.appUtils.amountFormatter(offer.percent) }),
      imageIcon: 'c-shopping',
      payload: offer,
    }));
  }

  /**
   * Compares ids, and gives nothing before the first load or where no card has the stored id.
   */
  private get card(): DebitCard | undefined {
    const { cards, cardId } = this.visit.state;
    return cards?.find((one) => one.cardId === cardId);
  }
}
