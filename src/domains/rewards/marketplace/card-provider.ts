import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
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

  cardTile = () =>
    this.visit.live(
      ({ card, marketplace }) =>
        card && {
          cardNumber: `${card.title} ${card.number}`,
          cardBenfts: fillIn(this.text.Txt_Benefits, { count: marketplace?.cardBenefits.length ?? 0 }),
          cardText: this.text.Lbl_Earned,
          currencyText: this.earned(card.balance, card.rewardCategoryCode),
        },
    );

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
  hasNoBenefits = () => this.visit.need('marketplace').cardBenefits.length === 0;

  cardBenefits = () =>
    this.visit.state.marketplace?.cardBenefits.map(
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

  getCardBenefitsSiteCatalyst = () => buttonTapped(this.cardName(), this.text.Btn_Benefits);
}
