import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondAccountObstacle } from '../../shared/bond-records';
import type { FundAccount } from '../../shared/fund-records';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { loadTexts } from '../texts';
import { TaxFormSheet } from './tax-form-sheet';

/** Why no account for bonds can be opened yet, and where the customer can put that right. */
@Component({
  selector: 'account-obstacles',
  imports: [AsyncPipe, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      <p>{{ texts.Txt_Obstacles }}</p>
      <div class="card">
        @for (reason of reasons; track reason) {
          @let words = texts.Obstacles[reason];
          @if (reason === 'AGE') {
            <div list-row icon="warning">
              {{ words.Hdr }}<small>{{ words.Txt }}</small>
            </div>
          } @else {
            <button type="button" list-row icon="warning" (click)="putRight(reason)">
              {{ words.Hdr }}<small>{{ words.Txt }}</small>
            </button>
          }
        }
      </div>
      <tax-form-sheet
        [status]="isFormOpen"
        (signed)="isFormOpen = false; solved.emit($event)"
        (later)="isFormOpen = false"
        (closed)="isFormOpen = false"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class AccountObstacles {
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly toKnowledge = wayToKnowledge('bond');
  protected readonly texts$ = loadTexts('accountObstacles');
  protected isFormOpen = false;

  @Input({ required: true }) reasons!: readonly BondAccountObstacle[];
  /** Whose account it will be. */
  @Input() relationshipId?: string;
  /** The account that has waited for the tax form is open. */
  @Output() readonly solved = new EventEmitter<readonly FundAccount[]>();

  protected putRight(reason: BondAccountObstacle): void {
    if (reason === 'PENDING') this.isFormOpen = true;
    else if (reason === 'PROFILE') this.toRiskProfile(this.relationshipId);
    else this.toKnowledge();
  }
}
