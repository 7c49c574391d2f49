import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { numberToCall } from '#business/call-us';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type DisputeRecord, DisputeService } from './dispute-service';
import { noteText, text } from './status-texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see what becomes of the card transactions that they have disputed. */
    isCreditCardTxnDisputeEnabled: boolean;
    /** They are told how many of them the bank shows, and whom to call about earlier ones. */
    enableDCDispute: boolean;
  }
}

export class DisputeDashboardFdm extends LumoraProviderBase {
  private readonly service = inject(DisputeService);
  private readonly text = this.texts(text);
  private readonly noteText = this.texts(noteText);

  isEnabled = () => this.rule('isCreditCardTxnDisputeEnabled');

  /** Where only debit cards have disputes, the page has nothing but its note. */
  isThere = () => this.isEnabled() || this.rule('enableDCDispute');
  disputeDashboardHeaderTxt = () => (this.isEnabled() ? this.text.Dispute_Hdr_DisputeStatus : ' ');

  getDisputeDashboardBottomInfo(): string | undefined {
    if (!this.rule('enableDCDispute')) return undefined;
    return fillIn(this.noteText.Txt_Note, { number: numberToCall() });
  }

  openDisputes = () => this.rows(({ status }) => status !== 'CLOSED', this.text.Txt_NoneOpen);
  closedDisputes = () => this.rows(({ status }) => status === 'CLOSED', this.text.Txt_NoneClosed);

  private rows(isShown: (dispute: DisputeRecord) => boolean, none: string) {
    return this.service.disputes().pipe(
      map((disputes) => disputes.filter(isShown).map((dispute) => this.row(dispute))),
      map((rows) =>
        rows.length > 0 ? rows : [{ title: none, titleVariation: 'normal-neutral', allowClick: false }],
      ),
    );
  }

  /** Only one for which the bank needs more leads on. */
  private row({ status, openedOn, ...dispute }: DisputeRecord) {
    const isWaiting = status === 'INFORMATION_REQUIRED';
    return {
      title: dispute.transactionDescription ?? dispute.disputeReferenceId ?? '',
      value: this.appUtils.formatCurrencyHelper(dispute.currencyCode, dispute.transactionAmount),
      descValue: fillIn(this.text.Lbl_Opened, {
        day: showDay(openedOn),
        reference: dispute.disputeReferenceId,
      }),
      valueTag: isWaiting ? this.text.Lbl_InfoRequired : undefined,
      actionIconVariation: isWaiting ? 'next' : undefined,
      allowClick: isWaiting,
    };
  }
}
