/*
 * Lists the reasons that keep a customer from opening an account, each with a heading and perhaps
 * a smaller text, and makes a button of those he can act on. A tap leads by the reason's code to
 * the tax form sheet, another part of the app or the chat. When the form is signed, the sheet
 * closes and the accounts it reports go on to the parent through solved.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { chat } from '#domains/information/help/public';
import type { FundAccount } from '../../shared/fund-records';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { type AccountTexts, loadAccountTexts } from '../account-texts';
import type { AccountObstacle } from '../bond-accounts';
import { TaxFormSheet } from './tax-form-sheet';

type Texts = AccountTexts['eBondsAOEligibility_100'];

/** Why no account for bonds can be opened yet, and where the customer can put that right. */
@Component({
  selector: 'account-obstacles',
  imports: [AsyncPipe, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      @if (reasons.length) {
        <p>{{ texts.Txt_Obstacles }}</p>
      }
      <div class="card">
        @for (reason of reasons; track reason.code) {
          @let heading = headingOf(reason, texts);
          @if (reason.canUpdate) {
            <button type="button" list-row icon="warning" (click)="putRight(reason)">
              {{ heading }}<small>{{ textOf(reason, texts) }}</small>
            </button>
          } @else {
            <div list-row icon="warning">
              {{ heading }}<small>{{ textOf(reason, texts) }}</small>
            </div>
          }
        } @empty {
          <div list-row icon="warning">{{ texts.Txt_NotEligible }}</div>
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
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadAccountTexts('eBondsAOEligibility_100');
  protected isFormOpen = false;

  /**
   * An empty list still shows one row, with the general Txt_NotEligible, but no introduction. Rows
   * are tracked by code, so each code should occur once.
   */
  @Input({ required: true }) reasons!: readonly AccountObstacle[];
  /** Whose account it will be. */
  @Input() relationshipId?: string;
  /** The account that has waited for the tax form is open. */
  @Output() readonly solved = new EventEmitter<readonly FundAccount[]>();

  protected headingOf({ code, content }: AccountObstacle, texts: Texts): string {
    // The app's own heading wins over the bank's words: PENDING looks for Hdr_eBondsAO_PENDING,
    // then takes content, then Txt_NotEligible.
    return lookUp(texts, `Hdr_eBondsAO_${code}`, content ?? texts.Txt_NotEligible);
  }

  /** The bank's own words, where it has any that don't stand in the heading. */
  protected textOf(reason: AccountObstacle, texts: Texts): string {
    const { code, content } = reason;
    const text = content ?? lookUp(texts, `Txt_eBondsAO_${code}`, '');
    // For a code without a heading in the texts and with the content "Call us", the heading is
    // already "Call us", so the small text stays empty instead of saying it twice.
    return text === this.headingOf(reason, texts) ? '' : text;
  }

  protected putRight({ code }: AccountObstacle): void {
    // BondAccounts turns PENDING into APPLIED, without canUpdate, once the tax form is valid, so
    // from there PENDING comes only while the form is still wanted.
    if (code === 'PENDING') this.isFormOpen = true;
    else if (code === 'KNOWLEDGE') this.toKnowledge();
    else if (code === 'PROFILE') this.toRiskProfile(this.relationshipId);
    // Of a reason that the app doesn't know, somebody there does.
    else this.wayBack.leadOn(chat);
  }
}
