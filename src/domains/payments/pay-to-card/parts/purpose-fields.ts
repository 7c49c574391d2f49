/*
 * Asks for a purpose, a sub-purpose where the chosen purpose has a list of them, and a comment
 * where wantsComment calls for one. The choices are written straight into the state of
 * payToCardRoad, which the steps of the payment share, so this component emits nothing. Each
 * choice clears the answers that depend on it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { PayNote } from '../../shared/pay-note';
import { type Purpose, wantsComment } from '../purposes';
import { payToCardRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

interface Row {
  readonly value: string;
  readonly label: string;
}

/** What the payment is for, in the market's words or, where none fit, in the customer's own. */
@Component({
  selector: 'purpose-fields',
  imports: [AsyncPipe, controls, PayNote],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @let rows = rowsOf(purposes);
        <choice-row
          [label]="texts.Lbl_Purpose"
          [options]="rows"
          [chosen]="rowWith(state.purpose, rows)"
          [prompt]="texts.Txt_Choose"
          (chosenChange)="setPurpose($event.value)"
        />
        @if (POTListingSub; as list) {
          @let subRows = rowsOf(list);
          <choice-row
            [label]="texts.Lbl_SubPurpose"
            [options]="subRows"
            [chosen]="rowWith(state.subPurpose, subRows)"
            [prompt]="texts.Txt_Choose"
            (chosenChange)="setSubPurpose($event.value)"
          />
        }
      </div>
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
  /**
   * The setters and the comment field change this very object, so it must not be swapped for a
   * copy.
   */
  protected readonly state = payToCardRoad.state;
  protected readonly wantsComment = wantsComment;
  protected readonly most = this.config.getMaxLength_Comment();
  @Input({ required: true }) purposes!: readonly Purpose[];

  /**
   * Undefined while nothing is chosen, or when the purpose has no list of its own; the second row
   * is then left out.
   */
  protected get POTListingSub() {
    return this.purposes.find(({ value }) => value === this.state.purpose)?.POTListingSub;
  }

  /**
   * An empty comment gets no message, so nobody is scolded before typing. Spaces at the ends don't
   * count: with a least of 5, ' gift ' counts 4 and gets the message, 'a gift' counts 6 and gets
   * none.
   */
  protected commentError({ Err_PayToCardPOTListCommentMinChar }: Texts['PayToCard_405']): string {
    const least = this.config.getMinLength_Comment();
    const { length } = this.state.comment.trim();
    return length > 0 && length < least
      ? fillIn(Err_PayToCardPOTListCommentMinChar, { count: String(least) })
      : '';
  }

  protected rowsOf(purposes: readonly Purpose[]): readonly Row[] {
    return purposes.map(({ value, text }) => ({ value, label: text }));
  }

  /**
   * Gives the row object out of the same array that the template passes as options, or undefined
   * when the stored value is not among them.
   */
  protected rowWith(chosen: string, rows: readonly Row[]): Row | undefined {
    return rows.find(({ value }) => value === chosen);
  }

  /**
   * A sub-purpose and a comment belong to the purpose they were given for, so both go when it
   * changes.
   */
  protected setPurpose(purpose: string): void {
    Object.assign(this.state, { purpose, subPurpose: '', comment: '' });
  }

  protected setSubPurpose(subPurpose: string): void {
    Object.assign(this.state, { subPurpose, comment: '' });
  }
}
