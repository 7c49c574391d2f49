import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { remedyFor, type StockRemedy } from '../order';
import { wayOn } from '../remedies';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { RemedyWays } from './remedy-ways';

/**
 * Says why the bank takes no order for shares, and leads to where the customer can put it right. It stands above the
 * button that has sent the order.
 */
@Component({
  selector: 'order-stop',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="reason(texts)" />
      <question-sheet
        [status]="isOpen"
        [title]="texts.Remedies[remedy].Title"
        [text]="texts.Remedies[remedy].Text"
        [yesText]="wayOn(remedy, texts)"
        [noText]="remedy === 'identification' ? texts.Btn_BCANConsent_Cancel : texts.Btn_Back"
        (yes)="putRight()"
        (no)="isOpen = false"
      />
    }
  `,
})
export class OrderStop {
  private readonly common = inject(CommonService);
  private readonly tags = tradeTags();
  private readonly ways = inject(RemedyWays);
  protected readonly texts$ = loadTexts('TradeNow450');
  protected readonly wayOn = wayOn;
  protected isOpen = false;
  /** Stays while its sheet sinks. */
  protected remedy: StockRemedy = 'funds';
  private code = '';
  private why?: unknown;

  /** Nothing while there is nothing to say. */
  @Input() set of(why: unknown) {
    this.code = why instanceof CallFailure ? why.customCode : '';
    const remedy = remedyFor(this.code, this.common);
    this.isOpen = remedy !== undefined;
    this.remedy = remedy ?? this.remedy;
    this.why = remedy ? undefined : why;
    if (why) this.tags.stopped(this.code);
  }

  protected reason(texts: Texts['TradeNow450']): string {
    return this.why ? (reasonIn(this.why, texts) ?? texts.Err_Order) : '';
  }

  protected putRight(): void {
    this.isOpen = false;
    this.ways.lead(this.remedy, this.code);
  }
}
