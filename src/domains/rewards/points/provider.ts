import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of } from 'rxjs';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { a11yHeaderText, a11yPlainText } from '#lumora/providers/a11y';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { earnedWord } from '../shared/currencies';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { dashboardClick, dashboardView } from './tags';
import { earnedText, pointsText } from './texts';

/** Ways to spend what a card has earned. Each is offered from the day on which a feature brings its link. */
const uses = [
  { code: 'CD_REDEMPTION_CATALOGUE', link: 'LUMORA_REDEMPTIONCATALOGUE', icon: 'c-voucher' },
  { code: 'CD_PAY_WITH_POINTS', link: 'PAYWITHPOINT', icon: 'c-shopping' },
  { code: 'CD_CONVERT_TO_CASH', link: 'CONVERTTOCASH', icon: 'c-cash' },
  { code: 'CD_POINT_TRANSFER', link: 'POINTSTRANSFER', icon: 'c-transfer' },
  { code: 'CD_TRAVEL_WITH_POINTS', link: 'TRAVELWITHPOINT', icon: 'c-travel' },
] as const;

type Use = (typeof uses)[number];

/** What one card has earned. All that the customer goes on to is about this card. */
export class RewardsCurrencyFdm extends LumoraProviderBase {
  private readonly rewardCards = inject(RewardCards);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(pointsText);
  private readonly earned = this.texts(earnedText);

  /** For every page that is about one card: the link may name it. */
  getSelectedCardDetailForDeeplink({ params: { cardId } }: Entry) {
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCard(typeof cardId === 'string' ? cardId : null)).pipe(
      map((card) => {
        if (!card) return 'noCard';
        this.rewardCards.choose(card);
        return 'chosen';
      }),
      catchError(() => of('error' as const)),
    );
  }

  getCurrencyHeader = () => this.ofCard(({ title, number }) => this.header(title, number));

  getHistoryHeader = () =>
    this.ofCard(({ title, number }) => this.header(this.text.RedemptionHistory, `${title} ${number}`));

  balance = () =>
    this.ofCard(({ balance, rewardCategoryCode }) => ({
      title: fillIn(this.earned[`Txt_${earnedWord(rewardCategoryCode)}`], {
        count: this.appUtils.formatAmount(balance, 0),
      }),
    }));

  async uses() {
    const offered = await this.features.offered(uses.map(({ link }) => link));
    return uses
      .filter(({ link }) => offered.has(link))
      .map((use) => ({ label: this.text[use.code], iconName: use.icon, payload: use }));
  }

  getCurrencyIconLinks({ payload: { link } }: Tap<Use>): Promise<void> {
    return this.features.open(link);
  }

  hasOtherCards = () => this.rewardCards.getCards().pipe(map((cards) => cards !== null && cards.length > 1));

  cardOptions = () =>
    this.rewardCards.getCards().pipe(
      map((cards) => {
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

  getUseYourSectionSiteCatalyst = ({ code }: Use) =>
    this.ofCard(({ title }) => dashboardClick(title, this.text[code], 'Link'));

  private header(titleText: string, subTitleText: string) {
    const spoken = subTitleText.replace('••••', `${this.text.Lbl_A11Y_Card_Replace_Bullet} `);
    const a11yHeader = { headerText: a11yHeaderText(titleText), subTitleText: a11yPlainText(spoken) };
    return { titleText, subTitleText, a11yHeader };
  }

  /** As it is when the page is drawn: the customer may come back from spending. */
  private ofCard<View>(view: (card: RewardCard) => View): Observable<View> {
    return this.rewardCards.getCard().pipe(
      filter((card) => card !== undefined),
      map(view),
    );
  }
}
