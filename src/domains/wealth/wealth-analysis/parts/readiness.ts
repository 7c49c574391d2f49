/*
 * Shows how far the customer's financial readiness has come, then cards that may lead elsewhere,
 * then money goals. The texts gate the whole template; inside it the readiness call fills the
 * first section or leaves its loading state there, and the cards appear by themselves once their
 * links have been checked. The relay state is subscribed to once at the top of the template and
 * goes into the request behind either button of the first section. Exactly 0 percent counts as a
 * first visit and opens an article instead of the plain platform.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { trusted } from '#base/addresses';
import { showPercent } from '#base/money';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { MoneyGoals, RoomWays, WealthPlatform } from '../../dashboard/public';
import { loadRelayState } from '../../shared/relay-state';
import type { FinancialReadiness } from '../records';
import { tabNames } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

type Words = Texts['wealthanalysis_600'];

/**
 * These words complete the text keys, so 'One' reads Txt_StartOne_Title and its siblings. Their
 * order is the order of the cards, and the literal types let the compiler check the built keys
 * against the bundle.
 */
const numbers = ['One', 'Two', 'Three', 'Four', 'Five', 'Six'] as const;

/** How ready the customer is for what comes, and the ways to what he can still settle. */
@Component({
  selector: 'readiness-steps',
  imports: [AsyncPipe, controls, DoughnutChart, MoneyGoals, WealthPlatform],
  template: `
    @let relayState = relayState$ | async;
    @if (texts$ | async; as texts) {
      @if (readiness.value; as all) {
        @if (all.percentageCompleted === 0) {
          <article class="card page-message">
            @if (pictureIn(texts); as picture) {
              <img [src]="picture" alt="" />
            } @else {
              <line-icon class="picture" name="star" />
            }
            <h2>{{ texts.Txt_FinancialReadiness_1sttimeuser }}</h2>
            <zorv-button
              [text]="texts.Btn_Platform"
              (onTapEmitter)="call_TQLMF_ForArticle(platform, texts, relayState)"
            />
          </article>
        } @else {
          <section class="card">
            <h2>{{ texts.Txt_FinancialReadiness }}</h2>
            <lumora-uiux-v2-doughnut-chart
              variation="medium"
              [elementsList]="ringOf(all)"
              [contents]="['', show(all.percentageCompleted)]"
              [doughnutChartAria]="{ ariaHidden: true }"
            />
            @if (levelIn(all, texts); as level) {
              <p>{{ level }}</p>
            }
            <zorv-button
              quiet
              [text]="texts.Btn_Platform"
              (onTapEmitter)="platform.open(requestWith(relayState))"
            />
          </section>
        }
      } @else {
        <section class="card">
          <h2>{{ texts.Txt_Error_Financialreadiness }}</h2>
          <loading-state
            [of]="readiness"
            [failure]="texts.Txt_Error_Financialreadiness_Unable"
            [retry]="texts.Txt_API_ErrBtn"
          />
        </section>
      }
      @if (cards$ | async; as cards) {
        @for (card of cards; track $index) {
          <section class="card">
            @if (card.picture) {
              <img [src]="card.picture" alt="" />
            }
            <h2>{{ card.title }}</h2>
            <p [markup]="card.text | safeMarkup"></p>
            @if (card.button) {
              <zorv-button quiet [text]="card.button" (onTapEmitter)="ways.open({ link: card.link })" />
            }
          </section>
        }
      }
      <money-goals [view]="view" [words]="texts" (handOver)="platform.open($event)" />
      <wealth-platform #platform />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    img {
      width: 100%;
      border-radius: var(--radius-s);
    }
  `,
})
export class ReadinessSteps {
  private readonly api = inject(WealthAnalysisApi);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('wealthanalysis_600');
  protected readonly relayState$ = loadRelayState();
  protected readonly view = tabNames.READINESS;
  /**
   * If the texts come again while links are still being checked, switchMap drops the older round,
   * so cards of two bundles never mix.
   */
  protected readonly cards$ = loadTexts('getStarted').pipe(switchMap((texts) => this.cardsIn(texts)));
  protected readonly readiness = new Loading(() => this.api.wealthAnalysisFinancialReadinessAPI());
  /**
   * Holds the list that ringOf built first. Nothing here clears it, so the ring keeps the
   * percentage of that first call.
   */
  private ring?: readonly { readonly value: number; readonly color?: string }[];

  /** Kept: a new list draws the ring anew. */
  protected ringOf({ percentageCompleted: done }: FinancialReadiness) {
    // Both parts make up 100: 35 gives 35 and a remainder of 65 in 'ui-2'. The template calls this
    // on every check, hence the same list must come back.
    return (this.ring ??= [{ value: done }, { value: 100 - done, color: 'ui-2' }]);
  }

  protected show(percentage: number): string {
    return showPercent(percentage, this.utils.format, 0);
  }

  protected levelIn(all: FinancialReadiness, texts: Words): string {
    // A count of 0 is still a told count and is written out. Only a missing one leads to the
    // percentage: 100 or more gives the text for complete, anything below gives an empty string,
    // for which the template leaves the paragraph out.
    const { nextLevelChallengesCount: count, nextLevelName: level = '' } = all;
    if (count === undefined) return all.percentageCompleted >= 100 ? texts.Txt_Complete : '';
    return `${count} ${texts.Txt_FinancialReadiness_Challengesto} ${level}`;
  }

  protected pictureIn({ Img_Overview_PersonalizedContent: picture }: Words): string {
    return this.addressOf(picture);
  }

  protected requestWith(state: string | null) {
    // The async pipe yields null until relayState$ has emitted. The request carries undefined in
    // that case, never null.
    const relayState = state ?? undefined;
    return { contextId: '', contentId: '', requestFrom: 'WealthAnalysis', relayState };
  }

  protected call_TQLMF_ForArticle(platform: WealthPlatform, texts: Words, relayState: string | null): void {
    platform.openArticle(this.requestWith(relayState), texts.relayState_FR_Challenge_Completion);
  }

  private addressOf(picture: string): string {
    // An empty name comes back as it is, before any asset address is built. The template's tests
    // then fail, and the star icon or no picture at all is shown.
    return picture && trusted(this.common.getServerAsset(picture));
  }

  /** A button leads to what the market has, and stands on no card that says only half of it. */
  private async cardsIn(texts: Texts['getStarted']) {
    // The checks of all cards run side by side. Promise.all gives the results back in the order of
    // the words, however long each check takes.
    const cards = numbers.map(async (number) => {
      const link = texts[`EventName_Start${number}`];
      const button = texts[`Btn_Start${number}_Button`];
      // The link is looked up only when type, link and button text are all filled in. If one is
      // empty or the link isn't there, the button goes but the card stays with its title and text.
      const isThere =
        Boolean(texts[`EventType_Start${number}`] && link && button) && (await this.ways.has(link));
      return {
        picture: this.addressOf(texts[`Img_Start${number}`]),
        title: texts[`Txt_Start${number}_Title`],
        text: texts[`Txt_Start${number}_Text`],
        link,
        button: isThere ? button : '',
      };
    });
    // The title decides whether a card exists at all: with titles for One and Three only, two
    // cards remain.
    return (await Promise.all(cards)).filter(({ title }) => title);
  }
}
