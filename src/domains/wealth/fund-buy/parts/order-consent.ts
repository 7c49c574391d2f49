import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { isEmailAddress } from '../purchase';
import { loadTexts, type Texts } from '../texts';

export interface Consent {
  /** Gets the confirmation. Missing where it is the one that the bank knows. */
  readonly emailAddress?: string;
}

/** What the customer declares before he orders, and where the confirmation goes. */
@Component({
  selector: 'order-consent',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (text of declarationsIn(texts); track text; let place = $index) {
          <label>
            <input
              type="checkbox"
              class="tick-box"
              [checked]="declared.has(place)"
              (change)="declare(place, texts)"
            />
            <span [markup]="text | safeMarkup: 'content'"></span>
          </label>
        }
      </div>
      <zorv-textbox
        valueType="email"
        [labelText]="texts.Lbl_Email"
        [value]="isWriting && email === usualEmail ? '' : email"
        [errorText]="canBeWrittenTo ? '' : texts.Txt_MFTradeRecap_EmailErrorMessage"
        (focusInEmitter)="isWriting = true"
        (focusOutEmitter)="isWriting = false"
        (onChangeEmitter)="write($event, texts)"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    label {
      align-items: start;
      padding-block: var(--space-3);
    }
  `,
})
export class OrderConsent {
  /** As the bank shows it. It can't be written to, but the bank knows the whole of it. */
  private readonly knownEmail = inject(AppStore).getCustomerProfile()?.maskedEmailId ?? '';
  private readonly needsNone =
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.hideDocumentation === true;
  protected readonly texts$ = loadTexts('orderConsent').pipe(
    tap(({ Text_Review_defaultEmail }) => {
      this.usualEmail ||= Text_Review_defaultEmail;
      this.email ||= this.usualEmail;
    }),
  );
  /** Gets the confirmation unless the customer writes another. */
  protected usualEmail = this.knownEmail;
  protected readonly declared = new Set<number>();
  protected email = this.usualEmail;
  /** He finds an empty field then, and no mask to correct. */
  protected isWriting = false;

  /** Once he has confirmed the order, the phone shows the documents, and it is placed only then. */
  @Input() readsLater = false;
  /** Nothing while something is missing. */
  @Output() readonly consentChange = new EventEmitter<Consent | undefined>();

  /**
   * Whoever changes a part of the known address has to write all of it: the bank can't reach a masked one. Where he reads
   * the documents on the phone, he needs none, and words can stand in its place.
   */
  protected get canBeWrittenTo(): boolean {
    const { email, knownEmail, usualEmail } = this;
    return (
      (this.needsNone && email === usualEmail) ||
      (isEmailAddress(email) && (email === knownEmail || !/[*•]/.test(email)))
    );
  }

  protected declarationsIn(texts: Texts['orderConsent']): readonly string[] {
    return this.readsLater ? texts.Txt_DeclarationsAhead : texts.Txt_Declarations;
  }

  protected declare(place: number, texts: Texts['orderConsent']): void {
    if (!this.declared.delete(place)) this.declared.add(place);
    this.tell(texts);
  }

  protected write(typed: string, texts: Texts['orderConsent']): void {
    this.email = typed.trim() || this.usualEmail;
    this.tell(texts);
  }

  private tell(texts: Texts['orderConsent']): void {
    const isGiven = this.declared.size === this.declarationsIn(texts).length && this.canBeWrittenTo;
    const emailAddress =
      this.email === this.knownEmail || !isEmailAddress(this.email) ? undefined : this.email;
    this.consentChange.emit(isGiven ? { emailAddress } : undefined);
  }
}
