/*
 * Lets the customer choose the relationship for which he looks for funds and then leads him to the
 * standard search. The screen itself holds little: it gives InvestorChoice functions that fetch
 * the relationships, pick their accounts, find obstacles and go on, and InvestorChoiceView draws
 * the result. Fetching also sets the flag for the note about what was left out. Going on empties
 * the picks in the shared state of the standard search before the route changes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { FundInvestorsApi } from '#domains/wealth/shared/fund-investors-api';
import { InvestorChoice, InvestorChoiceView } from '#domains/wealth/shared/investor-choice';
import { relationshipBy } from '#domains/wealth/shared/relationships';
import { searchRoads, steps } from '../road';
import { obstacleOf } from '../search';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/**
 * Declaration merging adds this key to the core module's FeatureRules for the type checker; it
 * creates nothing at run time.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Accounts for investing across the border are marked as such. */
    isGBARelationshipIndicatorSupported: boolean;
  }
}

/** For which relationship the customer looks for funds. */
@Component({
  selector: 'choose-fund-relationship',
  imports: [AsyncPipe, controls, InvestorChoiceView],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <investor-choice [of]="choice" [texts]="texts" />
          @if (areOthersLeftOut) {
            <p>
              <small>{{ texts.Txt_LeftOut }}</small>
            </p>
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly investors = inject(FundInvestorsApi);
  protected readonly texts$ = loadTexts('FundSearchRelationshipComponent');
  private readonly store = inject(AppStore);
  private readonly profile = this.store.getCustomerProfile();
  private readonly rules = this.store.getGlobalConfig().functionsEligible.mutualFund;
  private readonly showsGba = inject(CommonService).getFeatureRuleByKey(
    'isGBARelationshipIndicatorSupported',
  );
  protected areOthersLeftOut = false;
  /**
   * Stands below the fields its functions use, because field initialisers run from top to bottom.
   * Placed higher, a function called during construction would find the rules or the profile
   * undefined.
   */
  protected readonly choice = new InvestorChoice({
    product: 'fund',
    // The flag is set on the way, before the relationships are mapped. isGba needs both the
    // feature rule and a relationship across the border; with the rule off, the relationship is
    // not even looked up.
    ask: () =>
      this.investors.getInvestors().pipe(
        tap((found) => (this.areOthersLeftOut = found.areOthersLeftOut)),
        map(({ relationships }) =>
          relationships.map((one) => ({
            ...one,
            isGba: this.showsGba && relationshipBy(this.profile, one.relationshipId).isAcrossBorder,
          })),
        ),
      ),
    accountsOf: ({ accounts }) => accounts.once,
    obstacleOf: (investor) => obstacleOf(investor, this.rules),
    goOn: (_, isOnly) => this.goOn(isOnly),
  });

  constructor() {
    tellPage(inject(AnalyticsEngine), false, 'relationship');
  }

  /** What was picked for another relationship may be too risky for this one. */
  private goOn(isOnly: boolean): void {
    // Clears two fields of the shared object in place; chosen filters and the sort order stay.
    Object.assign(searchRoads.standard.state, { picks: [], isComparing: false });
    if (isOnly) this.wayBack.replace(steps.standard.find);
    else this.animation.routingService('forward', '', steps.standard.find);
  }
}
