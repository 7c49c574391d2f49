import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import type { FundRelationship } from '../../shared/fund-records';
import { type Growth, GrowthApi } from '../../shared/growth';
import { GrowthGraph } from '../../shared/growth-graph';
import { type Amounts, firstAmounts, investmentId, isRate, longest, rates } from '../cash';
import { MoneyMarket } from '../money-market';
import { HowMuch } from '../parts/how-much';
import { searchRoad } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts } from '../texts';

interface Investor {
  readonly label: string;
  readonly relationship: FundRelationship;
}

/** What the customer could earn with money that he doesn't need at once. His figures go with him to the funds. */
@Component({
  selector: 'maximize-interest',
  imports: [AsyncPipe, controls, GrowthGraph, HowMuch],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.hdr_Investcash" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          @if (investors.value && investors.value.length > 1) {
            <div class="card">
              <choice-row
                [label]="texts.Lbl_Relationship"
                [options]="investors.value"
                [chosen]="investor"
                (chosenChange)="investor = $event"
              />
            </div>
          }
          @if (currency) {
            <section class="card">
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_Initial"
                [currencySymbol]="currency"
                [value]="typed.initial"
                [errorText]="hasAmount ? '' : texts.Err_Amounts"
                (onChangeEmitter)="change({ initial: $event })"
              />
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_Monthly"
                [currencySymbol]="currency"
                [value]="typed.monthly"
                (onChangeEmitter)="change({ monthly: $event })"
              />
              <button type="button" class="link" (click)="isGuided = true">{{ texts.Btn_Help }}</button>
              <zorv-textbox
                valueType="amount"
                currencySymbol="%"
                [labelText]="texts.Txt_Interestrate"
                [value]="typed.rate"
                [errorText]="isRateOfInterestError ? fillIn(texts.Err_Rate, rates) : ''"
                (onChangeEmitter)="change({ rate: $event })"
              />
              <small>{{ texts.Txt_Disclaimer }}</small>
            </section>
          }
          @if (shown) {
            <section class="card" [class.old]="isOld">
              <growth-graph [growth]="shown" [(year)]="year" />
            </section>
          }
          @if (!growth.value && (growth.hasFailed || isReady)) {
            <loading-state [of]="growth" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          @if (isOld) {
            <zorv-button [text]="texts.Btn_Calculate" [disabled]="!isReady" (onTapEmitter)="growth.again()" />
          } @else {
            <zorv-button
              [text]="texts.Btn_fundselect"
              [disabled]="!growth.value"
              (onTapEmitter)="proceed()"
            />
          }
        </div>
        <zorv-bottomsheet [status]="isGuided" (resetContent)="isGuided = false">
          @if (isGuided) {
            <how-much [currency]="currency" (taken)="take($event)" />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    small {
      color: var(--ink-soft);
    }

    /* Other figures stand above it by now. */
    .old {
      opacity: 0.5;
    }
  `,
})
export class MaximizeInterest {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly api = inject(GrowthApi);
  private readonly market = inject(MoneyMarket);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly search = searchRoad.state;
  protected readonly texts$ = loadTexts('calculator');
  protected readonly fillIn = fillIn;
  protected readonly rates = rates;
  protected typed = this.typedFrom(this.search.figures ?? firstAmounts);
  protected year = this.search.figures?.year ?? longest / 2;
  /** Of the bank's money-market funds. */
  protected currency = '';
  /** What the graph shows. It stays while other figures are calculated. */
  protected shown?: Growth;
  /** From which figures. */
  private calculated = '';
  protected isGuided = false;
  protected investor?: Investor;
  protected readonly growth = new Loading(() =>
    this.isReady
      ? this.api
          .calculate({ ...this.amounts, investmentId, rate: this.rate, years: longest })
          .pipe(tap(this.showFor(this.typed)))
      : EMPTY,
  );
  /** Those who may invest already. */
  protected readonly investors = new Loading(() =>
    this.market.relationships().pipe(
      map((all) =>
        all
          .filter(({ riskRating }) => riskRating)
          .map((relationship): Investor => ({ label: relationship.relationshipTitle, relationship })),
      ),
      tap((all) => {
        const known = this.search.figures?.relationshipId;
        this.investor = all.find(({ relationship }) => relationship.relationshipId === known) ?? all[0];
      }),
    ),
  );

  constructor() {
    tellPage(this.analytics, 'maximizeInterestCalculator');
  }

  /** The figures above the graph are no longer those that it shows. */
  protected get isOld(): boolean {
    return this.shown !== undefined && this.figuresIn(this.typed) !== this.calculated;
  }

  protected get hasAmount(): boolean {
    return Object.values(this.amounts).some((amount) => Number(amount) > 0);
  }

  /** Until the bank has said what its funds bring, there is none to be wrong. */
  protected get isRateOfInterestError(): boolean {
    return this.shown !== undefined && !isRate(this.rate ?? 0);
  }

  protected get isReady(): boolean {
    return this.hasAmount && !this.isRateOfInterestError;
  }

  protected change(typed: Partial<typeof this.typed>): void {
    this.typed = { ...this.typed, ...typed };
  }

  protected take(amounts: Amounts): void {
    this.isGuided = false;
    this.change({ ...this.typedFrom(amounts), rate: this.typed.rate });
    if (this.isReady) this.growth.again();
  }

  /** The customer has come from the funds: they stand behind this screen. */
  protected proceed(): void {
    tellTap(this.analytics, 'proceed');
    const { amounts, currency, rate, year } = this;
    const relationshipId = this.investor?.relationship.relationshipId;
    this.search.figures = { ...amounts, relationshipId, currency, rate, year };
    this.store.addCustStore('KrqMmfEducationalFlowData', {
      flowIdentifier: 'maximizeInterest',
      currency,
      relationshipId,
      initialAmount: amounts.initial,
      monthlyAmount: amounts.monthly,
    });
    this.animation.routingService('backward', '', '');
  }

  private get amounts(): Amounts {
    const amountOf = (typed: string) => this.utils.readTyped(typed) ?? ('0' as Decimal);
    return { initial: amountOf(this.typed.initial), monthly: amountOf(this.typed.monthly) };
  }

  private get rate(): number | undefined {
    const rate = this.utils.readTyped(this.typed.rate);
    return rate === undefined ? undefined : Number(rate);
  }

  /** Meanwhile, the customer may have typed something else. */
  private showFor(asked: typeof this.typed) {
    return (growth: Growth): void => {
      const rate = asked.rate || this.utils.amountFormatter(growth.annualReturnRate);
      this.shown = growth;
      this.currency = growth.currencyCode;
      this.typed.rate ||= rate;
      this.calculated = this.figuresIn({ ...asked, rate });
    };
  }

  private figuresIn({ initial, monthly, rate }: typeof this.typed): string {
    return [initial, monthly, rate].map(this.utils.parseNumber).join();
  }

  private typedFrom({ initial, monthly, rate }: Amounts & { readonly rate?: number }) {
    return {
      initial: this.utils.amountFormatter(initial) as string,
      monthly: this.utils.amountFormatter(monthly) as string,
      rate: rate === undefined ? '' : (this.utils.amountFormatter(rate) as string),
    };
  }
}
