/*
 * Loads the possible buyers together with the fund, sorts them into those who can buy and those
 * who are held up, and keeps one as the order's relationship. A load runs in a fixed order: the
 * fund goes into the draft, sort judges the buyers by it, keepChoice sets or clears the choice,
 * and explain opens the sheet for somebody tapped before. Taps either change the draft, lead to a
 * page where an obstacle can be removed, or start the load again. The draft in fundPurchaseRoad
 * and the choice in ChosenInvestor are shared with code outside this page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map, skip, tap } from 'rxjs';
import { joined } from '#base/text';
import { onlyOne } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount } from '#core/stores/customer-profile';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { changeOrder, type OrderChange } from '../../shared/fund-draft';
import type { FundAccount, FundInvestor } from '../../shared/fund-records';
import { eachHalf } from '../../shared/investment-methods';
import { FundPurchases } from '../fund-purchases';
import {
  isHardStop,
  type Obstacle,
  obstacleFor,
  type Stop,
  stopFor,
  withAccountsFor,
  withHolders,
} from '../../shared/fund-accounts';
import { isNotRecommended } from '../../shared/named-fund';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { OrderAccounts } from '../parts/order-accounts';
import { amountsStep, fundPurchaseRoad, steps } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The relationship here has already been through withAccountsFor, and the obstacle is the first
 * that sort has found. It picks the text in the list and, in putRight, the way out.
 */
interface Hindered {
  readonly relationship: FundInvestor;
  readonly obstacle: Obstacle | Stop;
}

/** For whom the fund is bought: the customer alone, or with others. Who may not buy it is told what to do about it. */
@Component({
  selector: 'choose-fund-relationship',
  imports: [AsyncPipe, controls, OrderAccounts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Buy" [backLabel]="texts.Txt_Aria_Back" (back)="goBack()" />
        <main class="page-body">
          @if (investors.value; as investors) {
            @if (order.fund) {
              <p class="fund">{{ order.fund.fundName }}</p>
            }
            @if (investors.fitting.length) {
              <h2 id="for-whom">{{ texts.Txt_CustomerRel_Title }}</h2>
              <div class="card" role="radiogroup" aria-labelledby="for-whom">
                @for (one of investors.fitting; track one.relationshipId) {
                  <label>
                    <input
                      type="radio"
                      class="tick-box"
                      name="relationship"
                      [checked]="one.relationshipId === order.relationship?.relationshipId"
                      (click)="toggleRelationship(one)"
                    />
                    <span>
                      {{ one.relationshipTitle }}
                      @for (line of accountsOf(one, texts); track line) {
                        <small>{{ line }}</small>
                      } @empty {
                        <small>{{ texts.Txt_NoAccount }}</small>
                      }
                    </span>
                  </label>
                }
              </div>
              @if (order.relationship; as chosen) {
                <order-accounts [order]="order" [relationship]="chosen" (changed)="chooseAccount($event)" />
              }
            }
            @for (hindered of [investors.unchecked, investors.unready]; track $index) {
              @if (hindered.length) {
                @if (hindered === investors.unready) {
                  <h2>
                    @if (order.fund && investors.isTooRisky) {
                      {{ texts.Txt_NonEligibleRel_Title1 }} {{ order.fund.riskRating }}
                      {{ texts.Txt_NonEligibleRel_Title2 }}
                    } @else {
                      {{ texts.Txt_NonEligibleRel_Title }}
                    }
                  </h2>
                }
                <div class="card">
                  @for (one of hindered; track one.relationship.relationshipId) {
                    <button type="button" list-row (click)="putRight(one)">
                      {{ one.relationship.relationshipTitle }}
                      <small>{{ texts.Txt_Obstacles[one.obstacle] }}</small>
                      @if (one.obstacle === 'profile' || one.obstacle === 'risk') {
                        <small>{{ texts.Link_NonEligibleRel_Update }}</small>
                      }
                    </button>
                  }
                </div>
              }
            }
            @if (investors.fitting.length + investors.unchecked.length + investors.unready.length === 0) {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
            @if (areOthersLeftOut) {
              <p>
                <small>{{ texts.Txt_LeftOut }}</small>
              </p>
            }
          } @else if (isNotRecommended) {
            <p class="empty-list">{{ texts.Txt_NotRecommended }}</p>
            <zorv-button quiet [text]="texts.Btn_Search" (onTapEmitter)="findAnother()" />
          } @else {
            <loading-state [of]="investors" [failure]="fundFailure ? texts.Err_Fund : texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Txt_Aria_Next"
            [disabled]="!investors.value || !order.relationship"
            (onTapEmitter)="goNext()"
          />
        </div>
        <question-sheet
          [status]="isTipShown"
          [title]="texts.Err_MFAccountTip_Text"
          [text]="tip ? texts.Txt_Obstacles[tip] : ''"
          [yesText]="texts.Btn_Contact"
          [noText]="texts.Link_Hint_Close"
          (yes)="contactUs()"
          (no)="isTipShown = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    .fund {
      font-size: var(--text-l);
      font-weight: 600;
    }

    h2 {
      font-size: var(--text-m);
    }

    label {
      padding-block: var(--space-3);
    }

    label + label {
      border-top: var(--hairline) solid var(--line);
    }

    label small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class ChooseFundRelationship {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly investor = inject(ChosenInvestor);
  private readonly store = inject(AppStore);
  private readonly wayBack = inject(WayBack);
  private readonly purchases = inject(FundPurchases);
  private readonly toKnowledge = wayToKnowledge('fund');
  private readonly openRiskProfile = wayToRiskProfile();
  protected readonly texts$ = loadTexts('relationship');
  /**
   * Not readonly, because a new link may begin another order while the page stays open. Methods
   * have to read this field at the time of the call and not hold on to an earlier draft.
   */
  protected order = fundPurchaseRoad.state;
  protected areOthersLeftOut = false;
  protected isTipShown = false;
  /** What keeps an account from the order. It stays while its sheet sinks. */
  protected tip?: Hindered['obstacle'];
  /** Those of whom he wants to know why they can't buy. */
  private tapped?: string;
  /** Why the fund with which he has come can't be shown. */
  protected fundFailure?: unknown;
  /**
   * forkJoin waits for both answers and fails as soon as one of them does, so nobody is listed
   * without knowing about the fund. The first tap must stay ahead of sort, which reads order.fund,
   * and keepChoice needs the sorted groups.
   */
  protected readonly investors = new Loading(() =>
    forkJoin([this.purchases.investors(), this.selectedFund()]).pipe(
      tap(([{ areOthersLeftOut }, fund]) => {
        this.areOthersLeftOut = areOthersLeftOut;
        this.order.fund = fund;
      }),
      map(([{ relationships }]) => this.sort(relationships)),
      tap(({ fitting, unchecked, unready }) => {
        this.keepChoice(fitting, unchecked.length > 0);
        this.explain(unready);
      }),
    ),
  );

  constructor() {
    tellPage(this.analytics, 'mf-200-relationship', this.order);
    // Another link has come while the page shows.
    inject(ActivatedRoute)
      .queryParamMap.pipe(skip(1), takeUntilDestroyed())
      .subscribe(() => {
        // The old draft may have been ended for the new address. It is replaced before the load
        // begins, or the fund and the choice would be written into an order that the following
        // steps no longer read.
        this.order = fundPurchaseRoad.state;
        this.investors.again();
      });
  }

  /**
   * Such a fund gets a text of its own and a button to look for another, in place of the general
   * loading failure.
   */
  protected get isNotRecommended(): boolean {
    return isNotRecommended(this.fundFailure);
  }

  protected findAnother(): void {
    this.animation.returnTo(
      this.common.isKrqFlow
        ? 'mutual-fund-search-krq/krq-fund-search-landing'
        : 'mutual-fund-search/fund-search-landing',
    );
  }

  /** Those for single orders, and those for savings plans where the market sells them. */
  protected accountsOf(
    { accounts: { once, monthly } }: FundInvestor,
    texts: Texts['relationship'],
  ): readonly string[] {
    const lineOf = (label: string, accounts: readonly FundAccount[]) => {
      const numbers = accounts.map(({ displayAccountNumber }) => displayAccountNumber);
      return accounts.length > 0 ? joined(' ', label, numbers.join(', ')) : [];
    };
    return [
      lineOf(texts.Txt_CustomerRel_MFAccount, once),
      lineOf(texts.Txt_CustomerRel_MFRSPAccount, this.purchases.rules.isRspAcctSupported ? monthly : []),
    ].flat();
  }

  /** A second tap takes the choice back, unless he has several accounts among which he may be choosing. */
  protected toggleRelationship(relationship: FundInvestor): void {
    const { relationshipId, accounts } = relationship;
    const { once, monthly } = accounts;
    // Two accounts for single orders count as a choice, and so does one of them next to two for
    // savings plans. One of each does not, nor do three for savings plans without one for single
    // orders. Where there is a choice, a second tap changes nothing.
    const hasChoice = once.length > 1 || (once.length === 1 && monthly.length > 1);
    if (relationshipId !== this.order.relationship?.relationshipId) this.chooseRelationship(relationship);
    else if (!hasChoice) this.order.relationship = undefined;
  }

  private chooseRelationship(relationship: FundInvestor): void {
    const { order } = this;
    this.investor.choose(relationship);
    // Must be worked out before the draft is overwritten below. It is true when a reload picks the
    // same relationship again, and then the paying accounts he has set survive.
    const isSame = relationship.relationshipId === order.relationship?.relationshipId;
    const halves = eachHalf((half) => ({
      ...order[half],
      // Others pay from other accounts, ...
      payer: isSame ? order[half].payer : undefined,
      // ... and what he has entered may be none that these can order.
      amount: relationship.canOrder[half] ? order[half].amount : undefined,
    }));
    // The account in which he already holds the fund, as the address named it. Without one, heldIn
    // is undefined.
    const isHolder = ({ accountId }: FundAccount) =>
      isSameAccount(this.store.getCustomerProfile(), accountId, order.heldIn);
    // Relationship and halves are written in one step, so the draft never pairs the new people
    // with the payers of the former ones.
    Object.assign(order, { relationship, ...withHolders(relationship, halves, isHolder) });
  }

  protected chooseAccount(change: OrderChange): void {
    changeOrder(this.order, change);
  }

  protected goNext(): void {
    tellTap(this.analytics, 'relationship');
    // Without a fund he first chooses one. With a fund, amountsStep looks at the money market
    // before it looks at the KRQ flow, so such a fund goes to its own page in either flow.
    const next = this.order.fund ? amountsStep(this.common) : steps.selectedFunds;
    this.animation.routingService('forward', '', next);
  }

  /** The way back leads here again, where the bank is asked anew. */
  protected putRight({ relationship, obstacle }: Hindered): void {
    // A failed check is simply tried again. Nobody is remembered in tapped here, so no sheet opens
    // afterwards.
    if (obstacle === 'unchecked') return this.investors.again();
    if (isHardStop(obstacle)) {
      // Has to be set before the reload, since explain looks for this id among the new results.
      // The sheet therefore waits for the fresh answer and doesn't open on the tap itself.
      this.tapped = relationship.relationshipId;
      return this.investors.again();
    }
    // What is left can be put right by the customer himself. The knowledge page needs no
    // relationship, while the risk profile belongs to the one he has tapped.
    if (obstacle === 'knowledge') this.toKnowledge();
    else this.openRiskProfile(relationship.relationshipId, relationship);
  }

  /** Whether an account takes orders can change: he hears that theirs takes none only if that still holds. */
  private explain(hindered: readonly Hindered[]): void {
    // Finds nobody if the tapped relationship can buy by now, since it has then moved to the
    // fitting ones. If it is held up by something else, such as its risk profile, the check below
    // ends it without a sheet.
    const tapped = hindered.find(({ relationship }) => relationship.relationshipId === this.tapped);
    // Cleared before the early return, so that a tap is answered by one load and a later reload
    // doesn't open the sheet again.
    this.tapped = undefined;
    if (!tapped || !isHardStop(tapped.obstacle)) return;
    this.tip = tapped.obstacle;
    this.isTipShown = true;
  }

  protected contactUs(): void {
    this.isTipShown = false;
    this.wayBack.leadOn('help/get-in-touch-100');
  }

  protected goBack(): void {
    // With an entry point he goes back one page to where he found the fund. Without one, WayBack
    // decides where he leaves to.
    if (this.order.entryPoint) this.animation.routingService('backward', '', '');
    else this.wayBack.leave();
  }

  private selectedFund() {
    // An earlier failure is forgotten first, or a new attempt would still show the text for the
    // fund. The tap below only notes the error and lets it pass on, so the load as a whole fails
    // too. A failure of the investors alone leaves this undefined and gets the general text.
    this.fundFailure = undefined;
    return this.purchases.selectedFund().pipe(tap({ error: (why: unknown) => (this.fundFailure = why) }));
  }

  private sort(all: readonly FundInvestor[]) {
    const { fund } = this.order;
    const fitting: FundInvestor[] = [];
    const hindered: Hindered[] = [];
    for (const one of all) {
      // The result replaces the investor from here on: both checks, both lists and later the draft
      // use the accounts that suit this fund, not the full set. The fund may be undefined.
      const relationship = withAccountsFor(one, fund);
      // A stop goes before an obstacle, and the second check runs only if the first finds nothing.
      // Somebody with a stop and a poor risk profile is listed with the stop, and doesn't make
      // isTooRisky true.
      const obstacle = stopFor(relationship, fund, this.purchases.rules) ?? obstacleFor(relationship, fund);
      if (obstacle) hindered.push({ relationship, obstacle });
      else fitting.push(relationship);
    }
    return {
      fitting,
      /** Nobody knows whether they can buy, so no heading says that they can't. */
      unchecked: hindered.filter(({ obstacle }) => obstacle === 'unchecked'),
      unready: hindered.filter(({ obstacle }) => obstacle !== 'unchecked'),
      isTooRisky: hindered.some(({ obstacle }) => obstacle === 'risk'),
    };
  }

  /**
   * As the bank knows it now. The only one is chosen, unless he has meant to buy for somebody else, or may mean one that
   * couldn't be checked.
   */
  private keepChoice(fitting: readonly FundInvestor[], areSomeUnchecked: boolean): void {
    // Set if somebody was chosen before, perhaps on another page. With one fitting and one
    // unchecked, nobody is chosen unless the fitting one was wanted. If the wanted one no longer
    // fits, the choice is cleared, even where a single other one would fit.
    const wanted = this.investor.relationshipId;
    const only = onlyOne(wanted ? fitting.filter(this.investor.isChosen) : fitting);
    if (only && (wanted || !areSomeUnchecked)) this.chooseRelationship(only);
    else this.order.relationship = undefined;
  }
}
