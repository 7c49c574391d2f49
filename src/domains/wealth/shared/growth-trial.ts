import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { textsOf } from '#core/controls/page-texts';
import { AppUtils } from '#core/market/app-utils';
import { type Growth, GrowthApi, type GrowthWish } from './growth';
import { GrowthGraph } from './growth-graph';
import content from './texts/growth.en.json';

type Amounts = Pick<GrowthWish, 'initial' | 'monthly'>;

/** What the customer tries out in a calculator. The last graph stays until he wants another. */
export class GrowthTrial {
  private readonly api = inject(GrowthApi);
  private readonly utils = inject(AppUtils);
  /** As they stand in the fields. */
  typed: Readonly<Record<keyof Amounts, string>>;
  shown?: Growth;
  /** From which figures. */
  private calculated?: string;
  readonly growth: Loading<Growth>;

  /**
   * @param amounts to begin with.
   * @param terms all that the calculator asks for besides. Nothing while something is wrong with it.
   * @param year the one that shows first.
   */
  constructor(
    amounts: Amounts,
    private readonly terms: () => Omit<GrowthWish, keyof Amounts> | undefined,
    public year = 10,
  ) {
    this.typed = this.fieldsFor(amounts);
    this.growth = new Loading(() => {
      const { wish } = this;
      return wish ? this.api.calculate(wish).pipe(tap((growth) => this.show(growth, wish))) : EMPTY;
    });
  }

  get amounts(): Amounts {
    const amountOf = (typed: string) => this.utils.readTyped(typed) ?? ('0' as Decimal);
    return { initial: amountOf(this.typed.initial), monthly: amountOf(this.typed.monthly) };
  }

  get hasAmount(): boolean {
    return Object.values(this.amounts).some((amount) => Number(amount) > 0);
  }

  /** Nothing while it can't be calculated. */
  get wish(): GrowthWish | undefined {
    const terms = this.terms();
    return terms && this.hasAmount ? { ...terms, ...this.amounts } : undefined;
  }

  /** The figures above the graph are no longer those that it shows. */
  get isOld(): boolean {
    return this.shown !== undefined && JSON.stringify(this.wish) !== this.calculated;
  }

  take(amounts: Amounts): void {
    this.typed = this.fieldsFor(amounts);
    if (this.wish) this.growth.again();
  }

  private show(growth: Growth, wish: GrowthWish): void {
    this.shown = growth;
    this.calculated = JSON.stringify(wish);
  }

  private fieldsFor({ initial, monthly }: Amounts): Record<keyof Amounts, string> {
    return { initial: this.utils.amountFormatter(initial), monthly: this.utils.amountFormatter(monthly) };
  }
}

/** The amounts of a trial, whatever else its calculator asks for, and the graph. */
@Component({
  selector: 'growth-trial',
  imports: [AsyncPipe, controls, GrowthGraph],
  template: `
    @if (texts$ | async; as texts) {
      @if (currency) {
        <section class="card figures">
          <zorv-textbox
            valueType="amount"
            [labelText]="texts.Lbl_Initial"
            [currencySymbol]="currency"
            [value]="of.typed.initial"
            [errorText]="of.hasAmount ? '' : texts.Err_Amounts"
            (onChangeEmitter)="of.typed = { initial: $event, monthly: of.typed.monthly }"
          />
          <zorv-textbox
            valueType="amount"
            [labelText]="texts.Lbl_Monthly"
            [currencySymbol]="currency"
            [value]="of.typed.monthly"
            (onChangeEmitter)="of.typed = { initial: of.typed.initial, monthly: $event }"
          />
          <ng-content />
        </section>
      }
      @if (of.shown; as shown) {
        <section class="card" [class.old]="of.isOld">
          <growth-graph [growth]="shown" [tip]="tip" [(year)]="of.year" />
          <ng-content select="[about]" />
        </section>
      }
      @if (!of.growth.value && (of.growth.hasFailed || of.wish)) {
        <loading-state [of]="of.growth" [failure]="texts.Err_Load" />
      }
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

    .card.figures {
      padding-block: var(--space-4);
    }

    /* Other figures stand above it by now. */
    .old {
      opacity: 0.5;
    }
  `,
})
export class GrowthTrialView {
  protected readonly texts$ = textsOf('growth', content)('growthTrial');
  @Input({ required: true }) of!: GrowthTrial;
  @Input({ required: true }) currency!: string;
  /** How to use the graph. */
  @Input({ required: true }) tip!: string;
}
