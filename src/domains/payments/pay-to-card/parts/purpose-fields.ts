import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { PayNote } from '../../shared/pay-note';
import { type Purpose, wantsComment } from '../purposes';
import { payToCardRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What the payment is for, in the market's words or, where none fit, in the customer's own. */
@Component({
  selector: 'purpose-fields',
  imports: [AsyncPipe, controls, PayNote],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-custom-select
        [desc]="texts.Lbl_Purpose"
        [options]="optionsIn(purposes)"
        [chosen]="state.purpose"
        (newValue)="setPurpose($event)"
      />
      @if (POTListingSub; as list) {
        <zorv-custom-select
          [desc]="texts.Lbl_SubPurpose"
          [options]="optionsIn(list)"
          [chosen]="state.subPurpose"
          (newValue)="setSubPurpose($event)"
        />
      }
      @if (wantsComment(purposes, state)) {
        <pay-note
          [label]="texts.Lbl_PayToCardPOTListComment"
          [(note)]="state.comment"
          [most]="most"
          [errorTitle]="texts.Txt_Error"
          [error]="commentError(texts)"
        />
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class PurposeFields {
  private readonly config = inject(AppStore).getGlobalConfig();
  protected readonly texts$ = loadTexts('PayToCard_405');
  protected readonly state = payToCardRoad.state;
  protected readonly wantsComment = wantsComment;
  protected readonly most = this.config.getMaxLength_Comment();
  @Input({ required: true }) purposes!: readonly Purpose[];

  protected get POTListingSub() {
    return this.purposes.find(({ value }) => value === this.state.purpose)?.POTListingSub;
  }

  protected commentError({ Err_PayToCardPOTListCommentMinChar }: Texts['PayToCard_405']): string {
    const least = this.config.getMinLength_Comment();
    const { length } = this.state.comment.trim();
    return length > 0 && length < least
      ? fillIn(Err_PayToCardPOTListCommentMinChar, { count: String(least) })
      : '';
  }

  protected optionsIn(purposes: readonly Purpose[]) {
    return purposes.map(({ value, text }) => ({ value, label: text }));
  }

  protected setPurpose(purpose: string): void {
    Object.assign(this.state, { purpose, subPurpose: '', comment: '' });
  }

  protected setSubPurpose(subPurpose: string): void {
    Object.assign(this.state, { subPurpose, comment: '' });
  }
}
