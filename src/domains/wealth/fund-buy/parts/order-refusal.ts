import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { memberAt } from '#base/member-at';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Untaken } from '../../shared/fund-accounts';
import { lackOfMoney, lackOfPayers } from '../../shared/fund-purchase';
import type { Misfit } from '../../shared/fund-records';
import { type Hindrance, hindranceOf } from '../../shared/hindrances';
import { NoPayer, Unsuited } from '../../shared/order-pricing';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { loadTexts, type Texts } from '../texts';

/** How the texts call what doesn't suit him. */
const names = {
  WAARR: { title: 'Err_WAARRCheck_Title', text: 'Err_WAARRCheck_Text' },
  TENURE: { title: 'Err_TenureCheck_Title', text: 'Err_TenureCheck_Text' },
  REFERENCE_CURRENCY: { title: 'Err_RefCheck_Title', text: 'Err_RefCheck_Text' },
} as const satisfies Readonly<Record<Misfit, object>>;

/** Why the bank doesn't price an order: what the customer can do about it, or that he may try again. */
@Component({
  selector: 'order-refusal',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (!misfit && !hasNoPayer) {
        <notice-box
          [kind]="lacksMoney ? 'warn' : 'bad'"
          [text]="refusal ? (reason(texts) ?? texts.Err_Order) : ''"
        />
        @if (refusal && retry.observed && (mayPass || !reason(texts))) {
          <zorv-button quiet [text]="texts.Btn_Again" (onTapEmitter)="retry.emit()" />
        }
        @if (hindrance) {
          <zorv-button quiet [text]="texts.Btn_Hindrances[hindrance]" (onTapEmitter)="putRight()" />
        }
      } @else if (!isOpen && retry.observed) {
        <notice-box
          kind="bad"
          [text]="misfit ? texts[names[misfit].title] : texts.Txt_NoSettlementAccount_Title"
        />
      }
      <question-sheet
        [status]="isOpen && hasNoPayer"
        [title]="texts.Txt_NoSettlementAccount_Title"
        [text]="texts.Txt_NoSettlementAccount_Text"
        [noText]="texts.Btn_Close"
        (no)="isOpen = false"
      />
      <question-sheet
        [status]="isOpen && misfit !== undefined"
        [title]="texts[names[misfit ?? 'TENURE'].title]"
        [text]="texts[names[misfit ?? 'TENURE'].text] | safeMarkup: 'content'"
        [yesText]="texts.Btn_ReviewIRP"
        [noText]="texts.Btn_Back"
        (yes)="isOpen = false; profileWanted.emit()"
        (no)="isOpen = false"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class OrderRefusal {
  protected readonly texts$ = loadTexts('orderNext');
  protected readonly names = names;
  protected refusal?: unknown;
  /** The order doesn't suit what he has said of his plans. It stays while its sheet sinks. */
  protected misfit?: Misfit;
  protected hasNoPayer = false;
  protected lacksMoney = false;
  /** The order can go on without an offer that is over, and once the line is back. */
  protected mayPass = false;
  /** What he can put right elsewhere. */
  protected hindrance?: Hindrance;
  protected isOpen = false;
  private readonly toKnowledge = wayToKnowledge('fund');

  /** Nothing while the bank has refused nothing. */
  @Input({ required: true }) set why(why: unknown) {
    const code = why instanceof CallFailure ? why.customCode : '';
    this.refusal = why;
    this.misfit = why instanceof Unsuited ? why.misfit : undefined;
    this.hasNoPayer = why instanceof NoPayer || lackOfPayers.has(code);
    this.lacksMoney = code === lackOfMoney;
    this.mayPass = code === 'OFFER_OVER' || (why instanceof CallFailure && why.status === null);
    this.hindrance = hindranceOf(code);
    this.isOpen = true;
  }

  /** He wants to see what he has said of his plans. */
  @Output() readonly profileWanted = new EventEmitter<void>();
  /** Where nothing else on the page asks anew. What the bank has a reason for stays as it is. */
  @Output() readonly retry = new EventEmitter<void>();

  protected putRight(): void {
    if (this.hindrance === 'knowledge') this.toKnowledge();
    else this.profileWanted.emit();
  }

  /** Nothing where there are no words for it. */
  protected reason(texts: Texts['orderNext']): string | undefined {
    const { refusal } = this;
    if (refusal instanceof Untaken) return refusal.isUnseen ? texts.Txt_Refusals.ZJQVErr : texts.Err_Untaken;
    if (!(refusal instanceof CallFailure)) return undefined;
    const { status, customCode } = refusal;
    const ofMarket = memberAt(texts.preprocessErr, `Err_${String(status)}_${customCode}_Text`);
    return typeof ofMarket === 'string' ? ofMarket : reasonIn(refusal, texts);
  }
}
