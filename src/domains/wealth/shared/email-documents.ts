import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { MessagesApi } from '#business/api/messages-api';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import { screenSubmission } from '#core/step-up/submission';
import type { FundRow } from './fund-records';
import type content from './texts/email-documents.en.json';

type Texts = typeof content;

/** Has the bank send the documents of funds by e-mail: to the customer's own address, or to another. */
@Component({
  selector: 'mutualfund-editable-email',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="showEmail" (resetContent)="close()">
        @if (mail.outcome?.kind === 'done') {
          <result-message [title]="texts.Hdr_Sent" />
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="close()" />
        } @else {
          <h2>{{ texts.Hdr_Email }}</h2>
          <p>{{ texts.Txt_EmailID_Disclaimer }}</p>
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
  private readonly common = inject(CommonService);
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  protected readonly texts$ = textsOf<Texts>('email-documents')('emailDocuments');
  protected readonly mail = screenSubmission();
  protected emailAddress = '';
  protected errorMassage = '';

  @Input() showEmail = false;
  @Input({ required: true }) funds!: readonly Pick<FundRow, 'fundCode' | 'fundName'>[];
  @Output() readonly closeEmailEmitter = new EventEmitter<void>();
  /** The customer has asked for them. */
  @Output() readonly sending = new EventEmitter<void>();
  @Output() readonly refused = new EventEmitter<void>();

  protected type(text: string): void {
    this.emailAddress = text;
    this.errorMassage = '';
  }

  protected close(): void {
    this.mail.renew();
    this.type('');
    this.closeEmailEmitter.emit();
  }

  /** Without an address, the bank takes the one that it knows. */
  protected sendEmail({ Err_Email, Txt_WhereToLook }: Texts['emailDocuments']): void {
    const emailAddress = this.emailAddress.trim() || undefined;
    if (emailAddress && !/^[^\s@]+@[^\s@]+\.[^\s@.]+$/.test(emailAddress)) {
      this.errorMassage = Err_Email;
      return;
    }
    this.sending.emit();
    const plan = this.steps
      .given({ messageCode: 'MUTUAL_FUND_EMAIL_ALERT', notes: this.notes, emailAddress })
      .request((alert) => this.messages.notifyAlert(alert), { whereToLook: { text: Txt_WhereToLook } });
    this.mail.send(plan).subscribe(({ kind }) => {
      if (kind === 'refused') this.refused.emit();
    });
  }

  /** The funds are numbered, from 1. */
  private get notes() {
    return [
      { name: 'LOCALE', value: this.common.getCurrentLocale().toLowerCase() },
      { name: 'COUNTRY_CODE', value: `${this.common.countryCode}G` },
      ...this.funds.flatMap(({ fundCode, fundName }, place) => [
        { name: `FUND_CODE${place + 1}`, value: fundCode },
        { name: `FUND_NAME${place + 1}`, value: fundName },
      ]),
    ];
  }
}
