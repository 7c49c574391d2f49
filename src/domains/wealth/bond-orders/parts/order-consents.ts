import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { BondPapers } from '../../bond-detail/public';
import type { BondSide } from '../../shared/bond-limits';
import type { BondConsents, BondDocument } from '../../shared/bond-records';
import { ChosenTransactions } from '../../shared/special-transactions';
import { loadTexts } from '../texts';

/** The terms that an order needs, for a screen that is being made. */
export function loadTerms(): Loading<BondDocument> {
  const papers = inject(BondPapers);
  return new Loading(() => papers.getTnC());
}

/**
 * What the customer agrees to before he confirms. Whoever hasn't seen yet what a box is about gets to see it first. Terms
 * that can't be had keep nobody from selling what he owns, or from changing his order.
 */
@Component({
  selector: 'order-consents',
  imports: [AsyncPipe, ChosenTransactions, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let paper = terms.value;
      @if (paper || terms.hasFailed) {
        <div class="consents">
          @if (!paper) {
            <notice-box kind="warn" [text]="texts.Err_Load" />
            <zorv-button quiet [text]="texts.Btn_TryAgain" (onTapEmitter)="askAgain()" />
          }
          <div class="card">
            <label>
              <input
                #agreed
                type="checkbox"
                class="tick-box"
                [checked]="consents.termsAndConditionAgreementFlag"
                (change)="selectCheck(agreed, paper)"
              />
              {{ paper ? texts.Txt_Terms : texts.Txt_TermsUnread }}
            </label>
            @if (special.length) {
              <label>
                <input
                  #known
                  type="checkbox"
                  class="tick-box"
                  [checked]="consents.specialTransactionTypeAgreementFlag"
                  (change)="selectCheckSpec(known)"
                />
                <span>{{ texts.Txt_Special }}<chosen-transactions [codes]="special" /></span>
              </label>
            }
            @if (paper) {
              <button type="button" list-row icon="document" (click)="openPdf(paper)">
                {{ texts.Lbl_Terms }}
              </button>
            }
          </div>
        </div>
        <question-sheet
          [status]="isNoticeOpen"
          [title]="texts.Hdr_Special"
          [text]="texts.Txt_SpecialNotice"
          [noText]="texts.Btn_Close"
          (no)="isNoticeOpen = false"
        />
      } @else {
        <loading-state [of]="terms" [failure]="texts.Err_Load" />
      }
    }
  `,
  styles: `
    .consents {
      display: grid;
      gap: var(--space-4);
    }

    label {
      align-items: start;
      padding-block: var(--space-3);
    }

    label + label {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class OrderConsents {
  private readonly papers = inject(BondPapers);
  protected readonly texts$ = loadTexts('eBondsConsents');
  protected consents: BondConsents = {};
  protected isNoticeOpen = false;
  private hasOpenedTerms = false;
  private hasOpenedNotice = false;

  @Input({ required: true }) terms!: Loading<BondDocument>;
  @Input({ required: true }) side!: BondSide;
  /** What makes it no order like others, by the bank's codes. */
  @Input({ required: true }) special!: readonly string[];
  /** All that is asked of him, or nothing as long as something is missing. */
  @Output() readonly given = new EventEmitter<BondConsents | undefined>();

  protected selectCheck(box: HTMLInputElement, terms?: BondDocument): void {
    if (!terms || this.hasOpenedTerms) return this.note({ termsAndConditionAgreementFlag: box.checked });
    box.checked = false;
    this.openPdf(terms);
  }

  protected selectCheckSpec(box: HTMLInputElement): void {
    if (this.hasOpenedNotice) return this.note({ specialTransactionTypeAgreementFlag: box.checked });
    box.checked = false;
    this.hasOpenedNotice = true;
    this.isNoticeOpen = true;
  }

  /** What he has agreed to unread he may be able to read now. */
  protected askAgain(): void {
    this.note({ termsAndConditionAgreementFlag: false });
    this.terms.again();
  }

  protected openPdf(terms: BondDocument): void {
    this.hasOpenedTerms = true;
    this.papers.open(terms);
  }

  private note(consent: BondConsents): void {
    this.consents = { ...this.consents, ...consent };
    const { termsAndConditionAgreementFlag: agrees, specialTransactionTypeAgreementFlag: knows } =
      this.consents;
    // Of the notice, the bank wants to hear from buyers only.
    const asked = this.side === 'BUY' ? this.consents : { termsAndConditionAgreementFlag: agrees };
    this.given.emit(agrees && (knows || this.special.length === 0) ? asked : undefined);
  }
}
