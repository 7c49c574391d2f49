/*
 * Lets the customer type an amount for one alert and emits it once it is above zero. The typed
 * text is the only state: it is filled from the alert at the start, and the amount is read from it
 * afresh whenever the button or done() needs it. The alert itself is left alone; changing it is up
 * to the parent.
 */
import { Component, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { type Decimal, isPositive } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { Alert } from '#core/push/push-notification-service';

/** From which amount the customer wants to be told. */
@Component({
  selector: 'amount-form',
  imports: [controls],
  template: `
    <zorv-textbox
      valueType="amount"
      [currencySymbol]="countryCurrency"
      [labelText]="label"
      [value]="typed"
      (onChangeEmitter)="typed = $event"
    />
    <zorv-button [text]="doneText" [disabled]="!amount" (onTapEmitter)="done()" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class AmountForm implements OnInit {
  private readonly utils = inject(AppUtils);
  readonly countryCurrency = this.utils.getLocalCurrency();
  typed = '';

  @Input({ required: true }) alert!: Alert;
  @Input({ required: true }) label!: string;
  @Input({ required: true }) doneText!: string;
  @Output() readonly defaultAmount = new EventEmitter<Decimal>();

  ngOnInit(): void {
    // Inputs are not yet set in the constructor, so this waits for ngOnInit. It runs once: another
    // alert needs a new form.
    this.typed = this.utils.formatAmount(this.alert.defaultAmount);
  }

  /** Nothing for what is no amount, or none above zero. */
  get amount(): Decimal | undefined {
    const amount = this.utils.readTyped(this.typed);
    return isPositive(amount) ? amount : undefined;
  }

  done(): void {
    // The getter can give nothing, while the event promises an amount, so it is checked here as
    // well as at the button.
    if (this.amount) this.defaultAmount.emit(this.amount);
  }
}
