/*
 * Shows one bill and pays it when the button is tapped. The tap builds a chain of steps and hands
 * it to `payment`, and the template reads the progress back from there: `isBusy` turns the
 * spinner, and the kind of the outcome appears in the status line.
 */
import { BankService } from '#core/calls/bank-service';
import { Component, inject } from '@angular/core';
import { needed } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Steps } from '#core/step-up/steps';
import { screenSubmission } from '#core/step-up/submission';

/** A payment with every step that one can have. Its button stays, so that journeys can tap it again. */
@Component({
  selector: 'trial-payment',
  imports: [controls],
  template: `
    <zorv-page>
      <main class="page-body">
        <h1>{{ bill.payeeName }}</h1>
        <p role="status">{{ payment.outcome?.kind }}</p>
      </main>
      <div class="page-actions">
        <zorv-button [text]="label" [spinnerBtn]="payment.isBusy" (onTapEmitter)="pay()" />
      </div>
    </zorv-page>
  `,
})
export class TrialPayment {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  readonly label = 'Pay';
  readonly bill = { payeeName: 'City Water', transactionAmount: '12.50' };
  readonly payment = screenSubmission();

  /**
   * The order of the chain matters: the last request sends no bill, only the `controlFlowId` that
   * the steps before it have left. What is signed is picked field by field, so a field added to
   * the bill later isn't signed until it is named here.
   */
  pay(): void {
    this.payment.send(
      this.steps
        .given(this.bill)
        .stepUp('trialPayment')
        .ask((body) => this.bank.call('trial/review', { body }))
        .sign('bill_pay', ({ payeeName, transactionAmount }) => ({ payeeName, transactionAmount }))
        .request(
          ({ controlFlowId }) =>
            this.bank.call('trial/pay', { body: { controlFlowId: needed(controlFlowId) } }),
          { whereToLook: 'accounts' },
        ),
    );
  }
}
