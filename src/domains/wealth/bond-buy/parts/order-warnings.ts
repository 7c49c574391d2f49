import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showPercent } from '#base/money';
import { lookUp } from '#base/words';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { BondSide } from '../../shared/bond-limits';
import { ContactManager } from '../../shared/contact-manager';
import type { BondConcentration, ReviewedBondOrder } from '../../shared/bond-records';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, wantsAssessment } from '../../shared/vc-validation';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import {
  careFor,
  isPlain,
  isTooRisky,
  type OrderWarning,
  type PlainWarning,
  warningBehind,
  warningsFor,
} from '../warnings';

/** Stands between an order for a bond and its review: `begin` with what the bank has made of it. */
@Component({
  selector: 'order-warnings',
  imports: [AsyncPipe, ContactManager, controls, VcStatusSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="warning === 'concentration'" (resetContent)="stop()">
        <h2>{{ texts.Hdr_Concentration }}</h2>
        <p>{{ texts.Txt_Concentration }}</p>
        @if (order && isTooRisky(order)) {
          <div list-row icon="warning">
            {{ texts.Txt_eBondsInpBuySell_ErrorList_PortRisk
            }}<small>{{ texts.Txt_eBondsInpBuySell_ErrorList_PortRiskInfo }}</small>
          </div>
          <button type="button" list-row icon="warning" (click)="toRiskProfile(relationshipId)">
            {{ texts.Txt_eBondsInpBuySell_ErrorList_IRP
            }}<small>{{ texts.Txt_eBondsInpBuySell_ErrorList_IRPInfo }}</small>
          </button>
        }
        @for (place of order?.concentration; track place.category) {
          @let words = wordsFor(place, texts);
          <div list-row icon="warning">
            <span [markup]="words.text | safeMarkup: 'content'"></span>
            @if (place.threshold) {
              <small>{{ words.threshold }}{{ showPercent(place.threshold, utils.format) }}</small>
            }
            <strong [class.over]="place.result === 'F'">{{ words.result }}</strong>
          </div>
        }
        <zorv-button quiet [text]="texts.Btn_Proceed" (onTapEmitter)="tell('proceed'); next()" />
        <zorv-button [text]="texts.Btn_LowerAmount" (onTapEmitter)="tell('lowerAmount'); stop()" />
        @if (warning === 'concentration') {
          <contact-manager />
        }
      </zorv-bottomsheet>
      <question-sheet
        isWarning
        [status]="warning === 'disclaimer'"
        [title]="texts.Hdr_Disclaimer"
        [text]="texts.Txt_Disclaimer"
        [yesText]="texts.Btn_Agree"
        [noText]="texts.Btn_Cancel"
        (yes)="tell('agree'); next()"
        (no)="tell('disagree'); stop()"
      />
      <question-sheet
        [isWarning]="plain === 'collateral' || plain === 'visibility'"
        [status]="isPlain(warning)"
        [title]="texts.Plain[plain].Title"
        [text]="texts.Plain[plain].Text"
        [yesText]="texts.Btn_GoOn"
        [noText]="texts.Btn_Cancel"
        (yes)="next()"
        (no)="stop()"
      >
        @if (isPlain(warning)) {
          <contact-manager at-end />
        }
      </question-sheet>
      <retail-vc-validation
        [showVcStatusDrawer]="warning === 'care' ? notice : undefined"
        (tapped)="tags.care($event, isChange ? 'Modify' : 'Buy')"
        (closeVcValidationPopUp)="stop()"
        (proceedNextEmitter)="next()"
      />
    }
  `,
  styles: `
    strong {
      display: block;
      font-size: var(--text-s);
    }

    .over {
      color: var(--bad);
    }
  `,
})
export class OrderWarnings {
  protected readonly tags = orderTags();
  protected readonly utils = inject(AppUtils);
  protected readonly showPercent = showPercent;
  protected readonly texts$ = loadTexts('ebondsInputBuyContent');
  protected readonly isPlain = isPlain;
  protected readonly isTooRisky = isTooRisky;
  protected readonly wordsFor = wordsFor;
  protected readonly toRiskProfile = wayToRiskProfile();
  protected order?: ReviewedBondOrder;
  protected notice?: VcNotice;
  protected warning?: OrderWarning;
  /** Stays while its sheet sinks. */
  protected plain: PlainWarning = 'late';
  private queue: readonly OrderWarning[] = [];
  /** The codes by which the bank has refused this order, as long as he may want it all the same. */
  private refused: readonly string[] = [];

  @Input({ required: true }) side!: BondSide;
  /** He changes an order that he has placed. */
  @Input() isChange = false;
  /** For whom he buys. */
  @Input() relationshipId?: string;
  /** He has heard them all, or there was none. */
  @Output() readonly passed = new EventEmitter<void>();
  /** He wants what the bank has refused: it takes the order, if it hears that he knows these codes. */
  @Output() readonly insisted = new EventEmitter<readonly string[]>();

  /** What he has heard already counts as heard. */
  begin(order: ReviewedBondOrder): void {
    this.order = order;
    this.notice = careFor(order, this.side);
    const warnings = order.warnings.filter((code) => !this.refused.includes(code));
    this.queue = warningsFor({ ...order, warnings }, this.side);
    this.refused = [];
    this.next();
  }

  /** @returns whether the refusal is one that he can pass. Nobody passes the same one twice. */
  warn(why: unknown): boolean {
    const code = why instanceof CallFailure ? why.customCode : '';
    const warning = warningBehind(code, this.isChange ? 'change' : this.side);
    if (!warning || this.refused.includes(code)) {
      this.refused = [];
      return false;
    }
    this.refused = [...this.refused, code];
    this.queue = [warning];
    this.next();
    return true;
  }

  /** Of changes, the analytics don't hear how much would be in one place. */
  protected tell(tapped: 'proceed' | 'lowerAmount' | 'agree' | 'disagree'): void {
    if (!this.isChange) this.tags.tap(tapped);
  }

  private tellWarning(warning: OrderWarning): void {
    if (this.isChange && warning !== 'care' && !isPlain(warning)) return;
    const isAssessment = warning === 'care' && !this.isChange && this.notice && wantsAssessment(this.notice);
    this.tags.open(isAssessment ? 'assessment' : warning);
  }

  protected next(): void {
    [this.warning, ...this.queue] = this.queue;
    if (isPlain(this.warning)) this.plain = this.warning;
    if (this.warning) this.tellWarning(this.warning);
    else if (this.refused.length > 0) this.insisted.emit(this.refused);
    else this.passed.emit();
  }

  /** Back to his order. */
  protected stop(): void {
    this.warning = undefined;
    this.queue = [];
    this.refused = [];
  }
}

/** A word of the bank's that the app doesn't know shows as it has come. */
function wordsFor({ category, result }: BondConcentration, texts: Texts['ebondsInputBuyContent']) {
  const places = {
    1: {
      text: texts.Txt_eBondsInpBuySell_SingleProdText,
      threshold: texts.Txt_eBondsInpBuySell_SingleProdThreshold,
    },
    2: {
      text: texts.Txt_eBondsInpBuySell_ProdCatText,
      threshold: texts.Txt_eBondsInpBuySell_ProdCatThreshold,
    },
    3: {
      text: texts.Txt_eBondsInpBuySell_IssuerCatText,
      threshold: texts.Txt_eBondsInpBuySell_IssuerCatThreshold,
    },
  };
  const results = { P: texts.Txt_eBondsInpBuySell_Moderate, F: texts.Txt_eBondsInpBuySell_Over };
  return { ...places[category], result: lookUp(results, result, result) };
}
