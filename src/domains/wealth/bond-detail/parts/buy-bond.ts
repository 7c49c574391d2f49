import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output, ViewChild } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { fillInName } from '#base/text';
import { eachOr } from '#business/api/answers';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import type { BondRecord, BondRelationship } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { type Investor, type Obstacle, obstacleTo } from '../../shared/bond-suitability';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { steps } from '../road';
import { loadTexts, loadWords } from '../texts';
import { BondReviews } from '../warnings';
import { WarningSheet } from './warning-sheet';

type Buyer = BondRelationship & Investor;

const hasAccount = (buyers: readonly Buyer[]): boolean =>
  buyers.some(({ investmentAccount }) => investmentAccount.length > 0);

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
          @if (others.length) {
            <strong>{{ buyers[0]?.relationshipTitle }}</strong>
          }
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
        @for (other of others; track other.relationshipId) {
          <zorv-button
            [text]="fillInName(texts.Btn_BuyFor, { name: other.relationshipTitle })"
            (onTapEmitter)="buyFor(other)"
          />
        } @empty {
          <zorv-button
            [text]="texts.Btn_eBondsProductDetails_Buy"
            [disabled]="!check.value || !!obstacle || (lacksAccount && !rules.opensAccounts)"
            (onTapEmitter)="pressed.emit(); buy()"
          />
        }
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
  private readonly investorsApi = inject(BondInvestorsApi);
  private readonly animation = inject(AnimationService);
  private readonly investor = inject(ChosenInvestor);
  protected readonly rules = inject(BondRules);
  private readonly reviews = inject(BondReviews);
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly toKnowledge = wayToKnowledge('bond');
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly obstacles$ = loadWords('obstacles');
  protected readonly fillInName = fillInName;

  @Input({ required: true }) bond!: BondRecord;
  @Output() readonly pressed = new EventEmitter<void>();
  /** He has none that could hold the bond, and reads that he can open one. */
  @Output() readonly accountOffered = new EventEmitter<void>();
  @ViewChild(WarningSheet) private readonly warnings?: WarningSheet;

  /** Asked for with each visit: he may have renewed his profile in between, or applied for an account. */
  protected readonly check = new Loading(() =>
    forkJoin({
      investors: this.investors(),
      hasApplied: this.rules.opensAccounts ? this.investorsApi.fetchPendingApplication() : of(false),
    }).pipe(
      tap(({ investors, hasApplied }) => {
        const buyers = this.buyersAmong(investors);
        const isOffered = this.rules.opensAccounts && !hasApplied && !obstacleTo(this.bond, buyers);
        if (isOffered && !hasAccount(buyers)) this.accountOffered.emit();
      }),
    ),
  );

  private investors(): Observable<readonly Buyer[]> {
    return this.investorsApi.getCustomerValidation().pipe(
      switchMap((all) =>
        eachOr(
          all.map((one) => this.investorsApi.withTime(one, this.bond)),
          undefined,
        ).pipe(
          map((found) => {
            // Of whom the bank can't say it now, nobody knows that he has the time.
            const investors = all.map((one, place): Buyer => found[place] ?? one);
            // Where nobody else can buy it, the check has failed, and can be repeated.
            const buyers = this.buyersAmong(investors);
            if (found.includes(undefined) && !this.bond.buyStop && obstacleTo(this.bond, buyers))
              throw new CallFailure(200, '');
            return investors;
          }),
        ),
      ),
    );
  }

  /** Whoever has not said for whom he buys can buy it as long as it suits any of them. */
  private buyersAmong(investors: readonly Buyer[]): readonly Buyer[] {
    const chosen = investors.filter(this.investor.isChosen);
    return chosen.length > 0 ? chosen : investors;
  }

  protected get buyers(): readonly Buyer[] {
    return this.buyersAmong(this.check.value?.investors ?? []);
  }

  protected get obstacle(): Obstacle | undefined {
    return this.check.value && obstacleTo(this.bond, this.buyers);
  }

  /** Those whom it suits, where it doesn't suit those for whom he has looked. */
  protected get others(): readonly Buyer[] {
    return this.obstacle
      ? (this.check.value?.investors ?? []).filter((one) => !obstacleTo(this.bond, [one]))
      : [];
  }

  protected get lacksAccount(): boolean {
    return this.check.value !== undefined && !hasAccount(this.buyers);
  }

  /** The way back leads here again, where the bank is asked anew. */
  protected putRight(obstacle: Obstacle): void {
    if (obstacle !== 'knowledge') return this.toRiskProfile(this.investor.relationshipId);
    this.toKnowledge();
  }

  protected buyFor(other: Buyer): void {
    this.investor.choose(other);
    this.pressed.emit();
    this.buy();
  }

  protected buy(): void {
    const { securityCode } = this.bond;
    const warning = this.reviews.nextWarning(this.bond);
    if (warning) this.warnings?.open(warning);
    else this.animation.routingService('forward', '', steps.buy, { queryParams: { securityCode } });
  }
}
