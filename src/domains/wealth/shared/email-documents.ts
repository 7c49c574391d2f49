/*
 * Shows a bottom sheet that takes an address, has `FundMail` check it and make a plan of it, and
 * sends that plan through the screen's submission. The template follows the submission: the form
 * stays until `mail.isDone`, then the result takes its place. The parent owns `showEmail`; the
 * sheet never changes it and only emits that it wants to close.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { screenSubmission } from '#core/step-up/submission';
import { FundMail } from './fund-mail';
import type { FundRow } from './fund-records';
import content from './texts/email-documents.en.json';

type Texts = typeof content;

/** Has the bank send the documents of funds by e-mail: to the customer's own address, or to another. */
@Component({
  selector: 'mutualfund-editable-email',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="showEmail" (resetContent)="close()">
        @if (mail.isDone) {
          <result-message [title]="texts.Hdr_Sent" />
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="close()" />
        } @else {
          <h2>{{ texts.Hdr_Email }}</h2>
          <p>{{ infoText || texts.Txt_EmailID_Disclaimer }}</p>
          <zorv-textbox
            valueType="email"
            [labelText]="texts.Lbl_Email"
            [value]="emailAddress"
            [errorText]="errorMassage"
            (onChangeEmitter)="type($event)"
          />
          <notice-box kind="bad" [text]="mail.refusal ? texts.Err_Send : ''" />
          <zorv-button [text]="texts.Btn_Send" [spinnerBtn]="mail.isBusy" (onTapEmitter)="sendEmail(texts)" />
        }
      </zorv-bottomsheet>
    }
  `,
})
export class EmailDocuments {
  private readonly fundMail = inject(FundMail);
  protected readonly texts$ = textsOf('email-documents', content)('emailDocuments');
  protected readonly mail = screenSubmission();
  protected emailAddress = '';
  protected errorMassage = '';

  @Input() showEmail = false;
  /** Of a page that has its own. */
  @Input() infoText = '';
  /**
   * Read when the customer taps send, so the plan covers the funds bound at that moment.
   */
  @Input({ required: true }) funds!: readonly Pick<FundRow, 'fundCode' | 'fundName'>[];
  @Output() readonly closeEmailEmitter = new EventEmitter<void>();
  /** The customer has asked for them. */
  @Output() readonly sending = new EventEmitter<void>();
  @Output() readonly refused = new EventEmitter<void>();

  /**
   * Clears the error with each change, so it can't outlast the text it was about; the next check
   * comes on sending.
   */
  protected type(text: string): void {
    this.emailAddress = text;
    this.errorMassage = '';
  }

  protected close(): void {
    this.mail.renew();
    this.type('');
    this.closeEmailEmitter.emit();
  }

  protected sendEmail({ Err_Email, Txt_WhereToLook }: Texts['emailDocuments']): void {
    // Only `undefined` stops the sending. An empty result would go on to the plan, so a looser
    // falsy check would change what is accepted.
    const emailAddress = this.fundMail.addressIn(this.emailAddress);
    if (emailAddress === undefined) {
      this.errorMassage = Err_Email;
      return;
    }
    // Emitted before subscribing, so a parent hears `sending` ahead of any `refused`.
    this.sending.emit();
    this.mail.send(this.fundMail.plan(this.funds, emailAddress, Txt_WhereToLook)).subscribe(({ kind }) => {
      if (kind === 'refused') this.refused.emit();
    });
  }
}
