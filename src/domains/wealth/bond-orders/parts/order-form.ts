import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { BondAmountFields } from '../../shared/bond-amounts';
import { BondDuration } from '../../shared/bond-duration';
import type { BondSide } from '../../shared/bond-limits';
import type { BondRecord } from '../../shared/bond-records';
import { SpecialTransactions } from '../../shared/special-transactions';
import type { OrderTerms } from '../road';

/** How much, at what price and until when: it writes what the customer enters into his order. */
@Component({
  selector: 'order-form',
  imports: [BondAmountFields, BondDuration, SpecialTransactions],
  template: `
    <bond-amounts
      [bond]="bond"
      [side]="side"
      [place]="isChange ? 'change' : 'order'"
      [value]="terms.amounts"
      [whole]="whole"
      [isTried]="isTried"
      (valueChange)="terms.amounts = $event"
    />
    <bond-duration
      [side]="side"
      [offered]="days"
      [day]="terms.goodTillDate"
      [isNightOrder]="terms.nightOrderFlag"
      (dayChange)="terms.goodTillDate = $event; entered.emit('Good Till Date')"
      (isNightOrderChange)="terms.nightOrderFlag = $event; entered.emit('Include Night Order')"
    />
    <special-transactions
      [chosen]="terms.specialTransactionTypes"
      (chosenChange)="terms.specialTransactionTypes = $event; entered.emit('Special Transaction')"
    />
  `,
  styles: ':host { display: contents; }',
})
export class OrderForm {
  @Input({ required: true }) bond!: BondRecord;
  @Input({ required: true }) side!: BondSide;
  @Input({ required: true }) terms!: OrderTerms;
  /** Of an order that he has placed. */
  @Input() isChange = false;
  /** Of a sale: all that he can sell. */
  @Input() whole?: Decimal;
  /** Until when the order can wait. */
  @Input({ required: true }) days!: readonly Day[];
  /** He wants to go on. */
  @Input() isTried = false;
  /** What he has touched, for analytics. */
  @Output() readonly entered = new EventEmitter<string>();
}
