import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output, ViewChild } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { eachOr } from '#business/api/answers';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { chosenAmong, chosenInvestor, forgetInvestor } from '#domains/wealth/bonds/public';
import type { BondRecord, BondRelationship } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { type Investor, type Obstacle, obstacleTo } from '../../shared/bond-suitability';
import { EbondsApiService } from '../../shared/ebonds-api';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { steps } from '../road';
import { loadTexts, loadWords } from '../texts';
import { BondReviews } from '../warnings';
import { WarningSheet } from './warning-sheet';

const hasAccount = (investors: readonly BondRelationship[]): boolean =>
  investors.some(({ investmentAccount }) => investmentAccount.length > 0);

/**
 * Leads to the purchase of a bond, past what its buyer has to accept first. Whoever can't buy it is told why, and where
 * he can put that right.
 */
@Component({
  selector: 'buy-bond',
  imports: [AsyncPipe, controls, WarningSheet],
  template: `
    @let texts = texts$ | async;
    @let obstacles = obstacles$ | async;
    @if (texts && obstacles) {
      @if (lacksAccount && check.value?.hasApplied) {
        <notice-box [text]="texts.Txt_Pending" />
      } @else if (obstacle; as obstacle) {
        <div class="notice notice-warn" role="status">
          <p>{{ obstacles[obstacle].Txt }}</p>
          @if (obstacles[obstacle].Link; as link) {
            <button type="button" class="link" (click)="putRight(obstacle)">{{ link }}</button>
          }
        </div>
      } @else if (lacksAccount) {
        <notice-box
          [text]="rules.opensAccounts ? texts.Txt_OpenAccount : texts.Txt_eBondsProductDetails_BondAC_Desc"
        />
      }
      @if (check.hasFailed) {
        <loading-state [of]="check" [failure]="texts.Err_Check" />
      } @else {
        <zorv-button
          [text]="texts.Btn_eBondsProductDetails_Buy"
          [disabled]="!check.value || !!obstacle || (lacksAccount && !rules.opensAccounts)"
          (onTapEmitter)="pressed.emit(); buy()"
        />
      }
      <warning-sheet [bond]="bond" (agreed)="buy()" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    /* Beside another button, where the page has them in a row. */
    zorv-button {
      flex: 1;
    }

    notice-box,
    loading-state,
    .notice {
      flex: 1 0 100%;
    }

    warning-sheet {
      position: absolute;
    }
  `,
})
export class BuyBond {
  private readonly bonds = inject(EbondsApiService);
  private readonly animation = inject(AnimationService);
  protected readonly rules = inject(BondRules);
  private readonly reviews = inject(BondReviews);
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly toKnowledge = wayToKnowledge('bond');
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly obstacles$ = loadWords('obstacles');

  @Input({ required: true }) bond!: BondRecord;
  @Output() readonly pressed = new EventEmitter<void>();
  /** He has none that could hold the bond, and reads that he can open one. */
  @Output() readonly accountOffered = new EventEmitter<void>();
  @ViewChild(WarningSheet) private readonly warnings?: WarningSheet;

  /** Asked for with each visit: he may have renewed his profile in between, or applied for an account. */
  protected readonly check = new Loading(() =>
    forkJoin({
      investors: this.investors(),
      hasApplied: this.rules.opensAccounts ? this.bonds.fetchPendingApplication() : of(false),
    }).pipe(
      tap(({ investors, hasApplied }) => {
        const isOffered = this.rules.opensAccounts && !hasApplied && !obstacleTo(this.bond, investors);
        if (isOffered && !hasAccount(investors)) this.accountOffered.emit();
      }),
    ),
  );

  /** For whom he may buy it: whom he has chosen, unless it suits only others. */
  private investors(): Observable<readonly (BondRelationship & Investor)[]> {
    return this.bonds.getCustomerValidation().pipe(
      map((reply) => {
        const { relationship } = reply;
        return { all: relationship, chosen: chosenAmong(relationship)?.relationshipId };
      }),
      switchMap(({ all, chosen: chosenId }) =>
        eachOr(
          all.map((one) => this.bonds.withTime(one, this.bond)),
          undefined,
        ).pipe(
          map((found) => {
            // Of whom the bank can't say it now, nobody knows that he has the time.
            const investors = all.map((one, place): BondRelationship & Investor => found[place] ?? one);
            // Where nobody else can buy it, the check has failed, and can be repeated.
            if (found.includes(undefined) && !this.bond.buyStop && obstacleTo(this.bond, investors))
              throw new CallFailure(200, '');
            const chosen = investors.filter(({ relationshipId }) => relationshipId === chosenId);
            if (!chosen.length) return investors;
            const suitsOthers = obstacleTo(this.bond, chosen) && !obstacleTo(this.bond, investors);
            return suitsOthers ? investors : chosen;
          }),
        ),
      ),
    );
  }

  protected get obstacle(): Obstacle | undefined {
    return this.check.value && obstacleTo(this.bond, this.check.value.investors);
  }

  protected get lacksAccount(): boolean {
    return this.check.value !== undefined && !hasAccount(this.check.value.investors);
  }

  /** The way back leads here again, where the bank is asked anew. */
  protected putRight(obstacle: Obstacle): void {
    if (obstacle !== 'knowledge') return this.toRiskProfile(chosenInvestor()?.relationshipId);
    this.toKnowledge();
  }

  protected buy(): void {
    const { securityCode } = this.bond;
    const warning = this.reviews.nextWarning(this.bond);
    if (warning) this.warnings?.open(warning);
    else {
      // On the way there, he is asked again who invests.
      if (this.check.value?.investors.length !== 1) forgetInvestor();
      this.animation.routingService('forward', '', steps.buy, { queryParams: { securityCode } });
    }
  }
}
