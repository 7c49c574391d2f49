/*
 * Turns the chosen card into what its pages show: a tile, the choice among the customer's cards,
 * the benefits, the bank's promotion and the words for analytics. It requests nothing itself but
 * derives its answers from the state of the visit, and for the logo from the profile. A new choice
 * is handed to RewardCards.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { buttonTapped } from './tags';
import { text } from './texts';
import { MarketplaceVisit } from './visit';

/** The chosen card: what shops give to whoever pays with it. */
export class CardBenefitsFdm extends LumoraProviderBase {
  private readonly rewardCards = inject(RewardCards);
  private readonly visit = inject(MarketplaceVisit);
  private readonly text = this.texts(text);
  private readonly earned = earnedWordsOf(this.texts(earnedText));

  hasCard = () => this.visit.has('card');
  hasOtherCards = () => this.visit.state.cards.length > 1;

  /**
   * The bank's own words come first. Failing those, the benefits are counted, so a list of three
   * fills in a count of 3 and an empty one a count of 0. If there is no list at all, the general
   * label stands.
   */
  cardTile = () =>
    this.visit.live(
      ({ card, marketplace }) =>
        card && {
          cardNumber: `${card.title} ${card.number}`,
          cardBenfts:
            marketplace?.cardPromotion.cardBenfts ??
            (marketplace?.cardBenefits
              ? fillIn(this.text.Txt_Benefits, { count: marketplace.cardBenefits.length })
              : this.text.Btn_Benefits),
          cardText: this.text.Lbl_Earned,
          currencyText: this.earned(card.balance, card.rewardCategoryCode),
        },
    );

  /**
   * The chosen card is found by identity, so the visit's card has to be the very object from its
   * cards. A copy with the same number would not be marked.
   */
  cardOptions = () =>
    this.visit.state.cards.map((card) => ({
      title: card.title,
      note: card.number,
      isChosen: card === this.visit.state.card,
      payload: card,
    }));

  chooseCard({ payload: card }: Tap<RewardCard>): void {
    this.rewardCards.choose(card);
  }

  cardName = () => this.visit.need('card').title;
  /**
   * Tells apart a missing list, where the bank has said nothing, from an empty one, where there
   * are no benefits. With benefits to show there is no message.
   */
  whyNone() {
    const { cardBenefits } = this.visit.need('marketplace');
    if (!cardBenefits) return this.text.Txt_BenefitsUntold;
    return cardBenefits.length === 0 ? this.text.Txt_NoBenefits : undefined;
  }

  /**
   * The full stops are added within the conditions, so a missing shop or day doesn't leave one
   * standing alone.
   */
  cardBenefits = () =>
    this.visit.state.marketplace?.cardBenefits?.map(
      ({ merchantName, offer, termsAndConditions, expiresOn }) => ({
        title: offer,
        descValue: joined(
          ' ',
          merchantName && `${merchantName}.`,
          termsAndConditions,
          expiresOn && `${fillIn(this.text.Txt_Until, { day: showDay(expiresOn) })}.`,
        ),
      }),
    );

  /** To all that the bank says of the card, if it has a page about it. */
  promotion = () =>
    this.visit.live(({ marketplace }) => {
      // Until the marketplace is there, the empty object leaves linkUrl undefined, and the result
      // is an empty list instead of an error.
      const { linkUrl, buttonLftText = this.text.Btn_ViewDetails } = marketplace?.cardPromotion ?? {};
      return linkUrl ? [{ title: buttonLftText, imageIcon: 'c-card', payload: linkUrl }] : [];
    });

  /** The phone shows it: its own page about such cards, or what is at an address. */
  getCardBenefitRequest(link: string) {
    const { cardId, title: cardName } = this.visit.need('card');
    // The two fields exclude each other: a link that starts with 'native' is not passed on and
    // orgLogo is filled, while any other goes out as linkUrl with an empty orgLogo.
    const isNative = link.startsWith('native');
    return {
      cardId,
      cardName,
      orgLogo: isNative ? this.orgLogoOf(cardId) : '',
      linkUrl: isNative ? '' : link,
      fromLumoraPage: true,
    };
  }

  hasSavedOffers = () => this.promoted.savedOffersUrl !== undefined;
  getUrlInfoForNative = () => ({
    cardId: this.visit.need('card').cardId,
    linkUrl: this.promoted.savedOffersUrl,
  });

  getViewDetailsSiteCatalyst = () => {
    const { cardDesc = this.cardName(), buttonLftText = this.text.Btn_ViewDetails } = this.promoted;
    return buttonTapped(cardDesc, buttonLftText);
  };
  getCardBenefitsSiteCatalyst = () => {
    const { cardDesc = this.cardName(), cardBenfts = this.text.Btn_Benefits } = this.promoted;
    return buttonTapped(cardDesc, cardBenfts);
  };

  /**
   * Goes through need, so its users count on a marketplace that is there, unlike promotion, which
   * copes without one.
   */
  private get promoted() {
    return this.visit.need('marketplace').cardPromotion;
  }

  /**
   * The visit's cardId is matched with the profile's cloakedAccountNo. The two codes of that
   * account, say 12 and 34, make 12_34.
   */
  private orgLogoOf(cardId: string): string {
    const card = accountsIn(this.profile, categories.cards).find((one) => one.cloakedAccountNo === cardId);
    return joined('_', card?.orgCode, card?.cardlogo);
  }
}
