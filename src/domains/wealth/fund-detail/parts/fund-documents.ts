import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { MessagesApi } from '#business/api/messages-api';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import { screenSubmission } from '#core/step-up/submission';
import type { FundRecord } from '../../shared/fund-records';
import { fundTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What there is to read of a fund. The bank sends it by e-mail, too. */
@Component({
  selector: 'fund-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (document of fund.documents; track document.url) {
        <button type="button" list-row icon="document" (click)="openPDF(document)">
          {{ document.title }}
        </button>
      }
      <button type="button" list-row icon="email" (click)="isSending = true">
        {{ texts.Link_FundDocument_SendToEmail }}
      </button>
      <zorv-bottomsheet [status]="isSending" (resetContent)="close()">
        @if (mail.outcome?.kind === 'done') {
          <result-message [title]="texts.Hdr_Sent" />
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="close()" />
        } @else {
          <h2>{{ texts.Hdr_Email }}</h2>
          <p>{{ texts.Txt_Email }}</p>
          <zorv-textbox
            valueType="email"
            [labelText]="texts.Lbl_Email"
            [value]="emailAddress"
            [errorText]="error"
            (onChangeEmitter)="type($event)"
          />
          <notice-box kind="bad" [text]="mail.refusal ? texts.Err_Send : ''" />
          <zorv-button [text]="texts.Btn_Send" [spinnerBtn]="mail.isBusy" (onTapEmitter)="sendEmail(texts)" />
        }
      </zorv-bottomsheet>
    }
  `,
})
export class FundDocuments {
  private readonly common = inject(CommonService);
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  private readonly tags = fundTags();
  protected readonly texts$ = loadTexts('fundDocuments');
  protected readonly mail = screenSubmission();
  protected isSending = false;
  protected emailAddress = '';
  protected error = '';
  @Input({ required: true }) fund!: FundRecord;

  protected openPDF({ title: docTitle, url: docUrl }: FundRecord['documents'][number]): void {
    this.tags.openDocument(this.fund, docTitle);
    this.common.openPDF({ docTitle, docUrl: new URL(docUrl, document.baseURI).href });
  }

  protected type(text: string): void {
    this.emailAddress = text;
    this.error = '';
  }

  protected close(): void {
    this.isSending = false;
    this.mail.renew();
    this.type('');
  }

  /** Without an address, the bank takes the one that it knows. */
  protected sendEmail({ Err_Email, Txt_WhereToLook }: Texts['fundDocuments']): void {
    const emailAddress = this.emailAddress.trim() || undefined;
    if (emailAddress && !/^[^\s@]+@[^\s@]+\.[^\s@.]+$/.test(emailAddress)) {
      this.error = Err_Email;
      return;
    }
    this.tags.sendDocuments(this.fund);
    const notes = [
      { name: 'FUND_CODE', value: this.fund.fundCode },
      { name: 'FUND_NAME', value: this.fund.fundName },
    ];
    const plan = this.steps
      .given({ messageCode: 'FUND_DOCUMENTS', notes, emailAddress })
      .request((alert) => this.messages.notifyAlert(alert), { whereToLook: { text: Txt_WhereToLook } });
    this.mail.send(plan).subscribe(({ kind }) => {
      if (kind === 'refused') this.tags.failToSend();
    });
  }
}
