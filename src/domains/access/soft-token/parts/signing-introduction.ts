/*
 * Explains to a customer about to sign why the soft token is needed, and leaves the next step to
 * the parent through an output. Two text keys are picked from the token's holder in the customer
 * store and a global switch, and the template turns them into paragraphs.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { holders } from '#core/soft-token/phone-token';
import { AppStore } from '#core/stores/app-store';
import { loadTexts } from '../texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Customers who have cards only sign with the soft token, too. */
    TWCOToggle?: boolean;
  }
}

/** Why a customer who is about to sign something needs the soft token first. */
@Component({
  selector: 'signing-introduction',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <line-icon class="picture" name="softToken" />
      <h2>{{ texts.Hdr_TxnSigning_DigipassIntro }}</h2>
      @for (key of paragraphs; track key) {
        <p [markup]="texts[key] | zorvCommonSuperscript"></p>
      }
      <zorv-button [text]="texts.Lbl_TxnSigning_DigipassEnableNow" (onTapEmitter)="GoToNextPage.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
      text-align: center;
    }
  `,
})
export class SigningIntroduction {
  readonly texts$ = loadTexts('TransactionSigning50');
  @Output() readonly GoToNextPage = new EventEmitter<void>();

  /**
   * Read once, as the component is created: a later change in the store leaves these paragraphs as
   * they are.
   */
  readonly paragraphs = paragraphsFor(inject(AppStore));
}

function paragraphsFor(store: AppStore) {
  if (store.getCustStore('digipass.DpMultiDive') === holders.someoneElse)
    return ['Lbl_TxnSigning_DigipassIntroDesc4', 'Lbl_TxnSigning_DigipassIntroDesc5'] as const;
  const { TWCOToggle } = store.getGlobalConfig().functionsEligible;
  // With TWCOToggle on, the keys end in Desc1 and Desc3; when it is off or absent, in Desc1 and
  // Desc2.
  return [
    'Lbl_TxnSigning_DigipassIntroDesc1',
    TWCOToggle ? 'Lbl_TxnSigning_DigipassIntroDesc3' : 'Lbl_TxnSigning_DigipassIntroDesc2',
  ] as const;
}
