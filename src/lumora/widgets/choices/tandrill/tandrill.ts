/*
 * Lists loan offers as boxes of which one is checked, working that out from selectedTxn instead of
 * storing it on the offers. A tap moves selectedTxn and reports the offer, and the boxes follow
 * from there.
 */
import { Component, inject, Input } from '@angular/core';
import { CheckboxItem } from '../../../primitives/checkbox/checkbox-item';
import { AriaAttributes } from '../../../primitives/core/aria';
import { EngineTexts } from '../../../texts';
import { LumoraWidgetBase } from '../../core/widget-base';

export interface LoanOffer {
  readonly title: string;
  readonly text?: string;
  /**
   * Compared with selectedTxn as text, so a number 24 would match '24'. Two offers with the same
   * value would both show as chosen.
   */
  readonly value: string;
  /** None is cheaper. */
  readonly lowest?: boolean;
}

/** The offers of a cash loan, of which the customer picks one. */
@Component({
  selector: 'lumora-widget-basic-tandrill',
  imports: [AriaAttributes, CheckboxItem],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      @for (option of options; track $index) {
        <lumora-uiux-checkbox-item
          [class]="hook('chk', $index)"
          [title]="option.title"
          [description]="option.text"
          [value]="option.value"
          [checked]="'' + option.value === '' + selectedTxn"
          [isOneOf]="true"
          [highlight]="option.lowest ? texts().Lbl_Lowest : undefined"
          (valueChanged)="singleItemCheckBoxTick(option)"
        />
      }
    </div>
  `,
  styles: `
    .lv-stack {
      gap: var(--space-2);
    }
  `,
})
export class Tandrill extends LumoraWidgetBase<'singleItemCheckBoxTick'> {
  /** The offers. */
  @Input() options?: readonly LoanOffer[];
  /** The value of the chosen one. */
  @Input() selectedTxn?: string;

  protected override readonly hookKey = 'tandrill';
  protected readonly texts = inject(EngineTexts).current;

  /**
   * Only the value and the title are reported. The earlier choice needs no clearing, since its
   * value no longer equals selectedTxn.
   */
  protected singleItemCheckBoxTick({ value, title }: LoanOffer): void {
    this.selectedTxn = value;
    this.report('singleItemCheckBoxTick', undefined, { value, title });
  }
}
