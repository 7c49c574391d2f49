/*
 * Settles which card the rewards pages are about, and tells what it has earned, how to spend it
 * and what the bank offers beside it. getSelectedCardDetailForDeeplink comes first and has
 * RewardCards choose the card. Later readers get it through ofCard, which asks RewardCards at each
 * call, so this class keeps no card of its own. Answers such as 'chosen' and 'noCard' tell the
 * page where to go next.
 */
import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap } from 'rxjs';
import { dataOr } from '#business/api/answers';
import { OffersApi, type Recommendations } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import { a11yHeaderText, a11yPlainText } from '#lumora/providers/a11y';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText, usesText } from '../shared/page-texts';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { offeredUses, type Use } from '../shared/uses';
import { dashboardClick, dashboardView } from './tags';
import { pointsText } from './texts';

/** The offer of the bank that belongs beside what a card has earned, and where it leads. */
const instalments = { productCode: 'EPP', link: 'LVQMULTIEPP' } as const;

/** What one card has earned. All that the customer goes on to is about this card. */
export class RewardsCurrencyFdm extends LumoraProviderBase {
  private readonly rewardCards = inject(RewardCards);
  private readonly features = inject(FeatureLinks);
  private readonly offersApi = inject(OffersApi);
  private readonly text = this.texts(pointsText);
  private readonly earned = earnedWordsOf(this.texts(earnedText));
  private readonly usesText = this.texts(usesText);

  /** For every page that is about one card: the link may name it. */
  getSelectedCardDetailForDeeplink({ params: { cardId } }: Entry) {
    // Has to come before getCard, so that a page entered again doesn't go by the cards of an
    // earlier visit.
    this.rewardCards.renew();
    // A link that names no card, or gives something other than a string, asks with null.
    return this.withLoader(this.rewardCards.getCard(typeof cardId === 'string' ? cardId : null)).pipe(
      map((card) => {
        if (!card) return 'noCard';
        // Comes before the answer, because the calls that follow on 'chosen' read the card from
        // the store.
        this.rewardCards.choose(card);
        return 'chosen';
      }),
      catchError(() => of('error' as const)),
    );
  }

  /** Where points are to pay by themselves: those of no other card than the link names. */
  takeCardThatPays(entry: Entry) {
    const { cardId } = entry.params;
    return this.getSelectedCardDetailForDeeplink(entry).pipe(
      map((found) => {
        const card = this.appStore.getCustStore('selectedCardDetails');
        // A link without a cardId accepts whichever card was chosen. Otherwise the chosen card is
        // looked up in a list of just itself, which tells whether the link means this one and not
        // merely one that the customer has.
        const isMeant = cardId === undefined || (card && this.rewardCards.namedIn([card], cardId));
        // Only 'chosen' can turn into 'notThisCard'. 'noCard' and 'error' pass through as they
        // are.
        return found === 'chosen' && !isMeant ? ('notThisCard' as const) : found;
      }),
    );
  }

  getCurrencyHeader = () => this.ofCard(({ title, number }) => this.header(title, number));

  getHistoryHeader = () =>
    this.ofCard(({ title, number }) => this.header(this.text.RedemptionHistory, `${title} ${number}`));

  balance = () =>
    this.ofCard(({ balance, rewardCategoryCode }) => ({
      title: this.earned(balance, rewardCategoryCode),
    }));

  /**
   * switchMap drops the uses of the former card if another one comes while they are still being
   * gathered.
   */
  uses = () =>
    this.ofCard((card) => card).pipe(switchMap((card) => offeredUses(this.features, this.usesText, card)));

  getCurrencyIconLinks({ payload: { link } }: Tap<Use>): Promise<void> {
    return this.features.open(link);
  }

  private getRewardsRevampCurrencyDrawerOffer(cardId: string) {
    const card = { accountId: null, cardId, displayIndicator: '1' };
    return this.offersApi.offersAt({ containerId: 'CARD_DASHBOARD', ...card });
  }

  /** What the bank would like to do for whoever has this card. */
  offers = () =>
    this.ofCard(({ cardId }) => cardId).pipe(
      switchMap((cardId) =>
        this.getRewardsRevampCurrencyDrawerOffer(cardId).pipe(
          dataOr<Recommendations, Recommendations>({}),
          switchMap(async ({ recommendedOffers = [] }) => {
            // An answer without recommendedOffers counts as an empty list, so the section stays
            // empty instead of failing.
            const isMade = recommendedOffers.some(
              ({ productCode }) => productCode === instalments.productCode,
            );
            // The bank has to recommend the product and the app has to offer the feature. The
            // second is asked only when the first holds.
            if (!isMade || !(await this.features.isOffered(instalments.link))) return [];
            const { Hdr_Offer: sectionTitle, Txt_EPP: title, Txt_EPPHow: note } = this.text;
            return [{ title, note, sectionTitle, imageIcon: 'c-calendar', payload: cardId }];
          }),
        ),
      ),
    );

  /**
   * The id comes from the payload that offers set, so the link opens for the card the offer was
   * drawn for.
   */
  takeUpOffer({ payload: cardId }: Tap<string>): Promise<void> {
    return this.features.open(instalments.link, { cardId });
  }

  /**
   * null is kept apart from a list, and a single card isn't enough, as there would be nothing to
   * change to.
   */
  hasOtherCards = () => this.rewardCards.getCards().pipe(map((cards) => cards !== null && cards.length > 1));

  cardOptions = () =>
    this.rewardCards.getCards().pipe(
      map((cards) => {
        // Compared by identity below, so an option is marked only if this is the very object from
        // the list, not a copy of it.
        const chosen = this.rewardCards.getPriorityCardDetails(cards ?? []);
        return (cards ?? []).map((card) => ({
          title: card.title,
          note: card.number,
          isChosen: card === chosen,
          payload: card,
        }));
      }),
    );

  chooseCard({ payload: card }: Tap<RewardCard>): void {
    this.rewardCards.choose(card);
  }

  getRewardsCurrencyDrawerDashboardSiteCatalyst = () => this.ofCard(({ title }) => dashboardView(title));

  getRedemptionHistoryButtonSiteCatalyst = () =>
    this.ofCard(({ title }) => dashboardClick(title, this.text.RedemptionHistory, 'Button'));

  /**
   * The code of a use is also the key of its text, so the report carries the words the customer
   * saw.
   */
  getUseYourSectionSiteCatalyst = ({ code }: Use) =>
    this.ofCard(({ title }) => dashboardClick(title, this.usesText[code], 'Link'));

  private header(titleText: string, subTitleText: string) {
    // A screen reader gets a word in place of the bullets: '••••1234' becomes that word, a space
    // and 1234. Only the first group of four is replaced, and the visible subtitle keeps its
    // bullets.
    const spoken = subTitleText.replace('••••', `${this.text.Lbl_A11Y_Card_Replace_Bullet} `);
    const a11yHeader = { headerText: a11yHeaderText(titleText), subTitleText: a11yPlainText(spoken) };
    return { titleText, subTitleText, a11yHeader };
  }

  /** As it is when the page is drawn: the customer may come back from spending. */
  private ofCard<View>(view: (card: RewardCard) => View): Observable<View> {
    // Without a card the stream gives no value at all, so the views passed in needn't check for
    // undefined.
    return this.rewardCards.getCard().pipe(
      filter((card) => card !== undefined),
      map(view),
    );
  }
}
