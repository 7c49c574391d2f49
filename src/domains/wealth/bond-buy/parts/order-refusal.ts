import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { chat } from '#domains/information/help/public';
import { ContactManager } from '../../shared/contact-manager';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { isStop, remedyOf, type StopCode } from '../refusals';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { TaxFormSheet } from './tax-form-sheet';

/**
 * Says why the bank takes no order for a bond, and leads to where the customer can do something about it. It stands
 * above the button that has sent the order, on a screen to which he comes back from there.
 */
@Component({
  selector: 'order-refusal',
  imports: [AsyncPipe, ContactManager, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="reason(texts)" />
      <question-sheet
        [status]="isOpen"
        [title]="texts.Stops[stop].Title"
        [text]="texts.Stops[stop].Text"
        [yesText]="texts.Stops[stop].Btn"
        [noText]="texts.Btn_Back"
        (yes)="putRight()"
        (no)="isOpen = false"
      >
        @if (isOpen && remedyOf(stop) !== 'ask') {
          <contact-manager at-end />
        }
      </question-sheet>
      <tax-form-sheet
        [status]="isFormOpen"
        (signed)="isFormOpen = false; solved.emit()"
        (later)="isFormOpen = false"
        (closed)="isFormOpen = false"
      />
    }
  `,
})
export class OrderRefusal {
  private readonly app = inject(AppService);
  private readonly pages = inject(LumoraPages);
  private readonly tags = orderTags();
  private readonly wayBack = inject(WayBack);
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly toKnowledge = wayToKnowledge('bond');
  protected readonly texts$ = loadTexts('eBondsOrderRefusal');
  protected readonly remedyOf = remedyOf;
  protected isOpen = false;
  protected isFormOpen = false;
  /** Stays while its sheet sinks. */
  protected stop: StopCode = '1182';
  private why?: unknown;

  /** Nothing while there is nothing to say. */
  @Input() set of(why: unknown) {
    const code = why instanceof CallFailure ? why.customCode : '';
    this.isOpen = isStop(code);
    this.why = this.isOpen ? undefined : why;
    if (!isStop(code)) return;
    this.stop = code;
    this.tags.stop(code);
  }
  /** For whom he buys. */
  @Input() relationshipId?: string;
  /** He changes an order that he has placed. */
  @Input() isChange = false;
  /** What stood in the way is put right: the order may pass now. */
  @Output() readonly solved = new EventEmitter<void>();

  protected reason(texts: Texts['eBondsOrderRefusal']): string {
    const { why } = this;
    if (!why) return '';
    const otherwise = this.isChange ? texts.Err_Change : texts.Err_Order;
    if (!(why instanceof CallFailure)) return otherwise;
    // A new order can be reviewed again. One that he wants to change may have been carried out.
    if (this.isChange && why.customCode === 'NO_OPEN_ORDER') return texts.Txt_NoChange;
    const Err_Offline = this.isChange ? texts.Err_OfflineChange : texts.Err_Offline;
    return reasonIn(why, { ...texts, Err_Offline }) ?? otherwise;
  }

  protected putRight(): void {
    this.isOpen = false;
    switch (remedyOf(this.stop)) {
      case 'taxForm':
        this.isFormOpen = true;
        return this.tags.open('taxForm');
      case 'professional':
        return this.pages.leadOn('LUMORA_PROFESSIONALINVESTOR');
      case 'profile':
        return this.toRiskProfile(this.relationshipId);
      case 'knowledge':
        return this.toKnowledge();
      case 'transfer':
        return this.app.navigateWithDeeplink('LUMORA_TRANSFER');
      default:
        return this.wayBack.leadOn(chat);
    }
  }
}
