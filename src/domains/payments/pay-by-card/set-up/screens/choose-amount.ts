/*
 * Takes the amount of one payment, checks it while the customer types and stores it for the steps
 * that follow. The typed text stays in the component; only a readable amount within the rules
 * reaches the shared state, through takeTerms. A refusal comes the other way: the screen for the
 * cards leaves it in the state and leads back here, where it is shown until the text changes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { isAmount } from '../../../shared/typed';
import { amountError, refusalOf } from '../fees';
import { SetUpHeader } from '../parts/set-up-header';
import { setUpRoad, steps, takeTerms } from '../road';
import { loadTexts, type Texts } from '../../texts';

/** How much is paid each time. */
@Component({
  selector: 'set-up-amount',
  imports: [AsyncPipe, controls, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Amount" />
        <main class="page-body">
          <form id="amount-form" (submit)="goNext($event)">
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Amount"
              [currencySymbol]="utils.getCurrencySymbol()"
              [value]="typed"
              [errorText]="creditError(texts)"
              (onChangeEmitter)="onChangeAmountInput($event)"
            />
          </form>
          <small>{{ texts.Txt_Amount }}</small>
        </main>
        <div class="page-actions">
          <button type="submit" form="amount-form" class="button" [disabled]="!canGoOn">
            {{ texts.Btn_Next }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class ChooseAmount {
  private readonly animation = inject(AnimationService);
  readonly utils = inject(AppUtils);

  readonly texts$ = loadTexts('TollwaySetup_300');
  private readonly state = setUpRoad.state;
  /**
   * Starts with the stored amount in its written form, so a customer who comes back sees it again.
   * Needs the utils and the state, which therefore stand above it.
   */
  typed: string = this.state.amount ? this.utils.amountFormatter(this.state.amount) : '';

  private get amount(): Decimal | undefined {
    // Read anew from the text on each access, so it can't differ from what is in the box.
    const read = this.utils.readTyped(this.typed);
    return isAmount(read, this.utils.getLocalCurrency()) ? read : undefined;
  }

  /** What the bank has refused is not asked again. */
  get canGoOn(): boolean {
    return this.amount !== undefined && !refusalOf(this.amount, this.state);
  }

  creditError(texts: Texts['TollwaySetup_300']): string {
    return amountError(refusalOf(this.amount, this.state), texts);
  }

  onChangeAmountInput(typed: string): void {
    this.typed = typed;
    // The refusal was for the amount before, so it goes with the first change.
    this.state.amountRefusal = undefined;
  }

  goNext(event: Event): void {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault();
    const { amount } = this;
    if (!amount || !this.canGoOn) return;
    // Stored before the next screen opens, as its guard asks for the amount.
    takeTerms({ amount });
    this.animation.routingService('forward', '', steps.chooseCard);
  }
}
