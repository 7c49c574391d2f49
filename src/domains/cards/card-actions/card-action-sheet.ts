/*
 * Carries out one card action in a sheet: activating, locking, unlocking or choosing a PIN.
 * `CardActions.asked` says which action and card are meant, and clearing it closes the sheet. A
 * tap on yes goes straight to `send`, while a new PIN passes through `takePin` twice before it
 * gets there. `send` builds a plan with the step-up and the bank call, and `change` keeps its
 * progress, from which the template chooses between asking and done. After an activation the sheet
 * can go on to the PIN for the same card.
 */
import { BankService } from '#core/calls/bank-service';
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { CardManageService } from '#business/cards/card-manage-service';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { Steps } from '#core/step-up/steps';
import { screenSubmission } from '#core/step-up/submission';
import { type CardAction, CardActions } from './card-actions';
import { loadTexts, type Texts } from './texts';

/** The bank's names of the change and of the step-up before it. */
const operations = {
  activate: { service: 'cards/activate', screen: 'CardActivation100' },
  lock: { service: 'cards/lock', screen: 'LockCard100' },
  unlock: { service: 'cards/unlock', screen: 'UnlockCard100' },
  createPin: { service: 'cards/createPin', screen: 'CreatePin200' },
} as const satisfies Record<CardAction, object>;

const pinLength = 4;

/** Asks whether to go on, or for a new PIN, and says what has become of it. */
@Component({
  selector: 'card-action-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (actions.asked; as asked) {
        <zorv-bottomsheet [status]="true" (resetContent)="actions.end()">
          @if (change.isDone) {
            <zorv-tickmark />
            <div role="status">
              <h2>{{ texts[asked.action].Hdr_Done }}</h2>
              <p>{{ ofCard(texts[asked.action].Txt_Done) }}</p>
            </div>
            @if (asked.action === 'activate' && actions.showAtmPinForLogo(asked.card)) {
              <p>{{ texts.Txt_NeedsPin }}</p>
              <zorv-button [text]="texts.Btn_ChoosePin" (onTapEmitter)="choosePin()" />
            }
            <button type="button" class="button button-quiet" (click)="actions.end()">
              {{ texts.Btn_Done }}
            </button>
          } @else if (asked.action === 'createPin') {
            <h2>{{ first ? texts.createPin.Hdr_Repeat : texts.createPin.Hdr_Ask }}</h2>
            <p>{{ ofCard(first ? texts.createPin.Txt_Repeat : texts.createPin.Txt_Ask) }}</p>
            <zorv-pin
              [pinLength]="pinLength"
              [a11yAria]="texts.Lbl_Pin"
              [isBusy]="change.isBusy"
              [errorText]="refusal"
              [(pinValue)]="pin"
              (onCompletePinEntry)="takePin(texts)"
            />
          } @else {
            <h2>{{ texts[asked.action].Hdr_Ask }}</h2>
            <p>{{ ofCard(texts[asked.action].Txt_Ask) }}</p>
            <notice-box kind="bad" [text]="refusal" />
            @if (refusal && asked.action === 'lock') {
              <call-us [text]="texts.Txt_Call" />
            }
            @if (!change.refusal?.errorMsg) {
              <zorv-button
                [text]="texts[asked.action].Btn_Yes"
                [spinnerBtn]="change.isBusy"
                (onTapEmitter)="send(texts)"
              />
            }
            <button type="button" class="button button-quiet" (click)="actions.cancel()">
              {{ texts.Btn_No }}
            </button>
          }
        </zorv-bottomsheet>
      }
    }
  `,
  styles: `
    :host {
      text-align: center;
    }

    h2 + p {
      margin-top: var(--space-2);
    }

    /* The sheet's own distance does. */
    :not([role='status']) > h2 + p {
      margin-top: calc(-1 * var(--space-2));
    }
  `,
})
export class CardActionSheet {
  private readonly manage = inject(CardManageService);
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly e2e = inject(E2EThinService);

  protected readonly actions = inject(CardActions);
  protected readonly texts$ = loadTexts('sheets');
  protected readonly change = screenSubmission();
  protected readonly pinLength = pinLength;
  protected refusal = '';
  protected pin = '';
  /** The PIN as it was typed first, until it has been repeated. */
  protected first = '';

  /**
   * Fills in the card's name and the last four digits, so a number ending in 123456 shows 3456.
   * With no card asked for, both are empty.
   */
  protected ofCard(text: string): string {
    const { cardName: name = '', cardNumber = '' } = this.actions.asked?.card ?? {};
    return fillIn(text, { name, digits: cardNumber.slice(-4) });
  }

  /**
   * The finished activation has to be renewed first, because the template looks at `isDone` before
   * it looks at the action. The card is taken from `asked` before `begin` replaces it.
   */
  protected choosePin(): void {
    const { asked } = this.actions;
    this.change.renew();
    if (asked) this.actions.begin('createPin', asked.card);
  }

  /**
   * Runs after each complete entry. Typing 1234 first stores it in `first` and asks again. A
   * second 1234 matches and is sent, while 1243 shows `Err_Differs` and the customer starts over
   * with an empty `first`.
   */
  protected takePin(texts: Texts): void {
    // The copies are needed because both fields are emptied before the comparison. The plain
    // digits are thus gone from the sheet before anything is sent.
    const { first, pin } = this;
    this.pin = '';
    this.first = first ? '' : pin;
    this.refusal = first && first !== pin ? texts.createPin.Err_Differs : '';
    // Only the encrypted form is handed on. An empty `first` means this was the first entry, so
    // nothing is sent yet.
    if (first && first === pin) this.send(texts, this.e2e.encryptPin(pin));
  }

  /**
   * `pin` is given for `createPin` alone, and the other actions send the card without one. If the
   * sheet was closed in the meantime, nothing is asked and nothing goes out.
   */
  protected send(texts: Texts, pin?: string): void {
    const { asked } = this.actions;
    if (!asked) return;
    const { service, screen } = operations[asked.action];
    // The screen name picks the step-up and the service name the change itself. Both come from the
    // same entry of `operations`, so a new action needs the pair.
    const plan = this.steps
      .given({ cardId: asked.card.encodedCardNumber, pin })
      .stepUp(screen)
      .request((body) => this.bank.call(service, { body }), {
        whereToLook: { text: texts.Txt_WhereToLook },
      });
    // An old refusal must not stand beside the new attempt.
    this.refusal = '';
    this.change.send(plan).subscribe((outcome) => {
      // An unknown outcome closes the sheet, as it can claim neither success nor refusal. After a
      // success it stays open, and the template shows what was done.
      if (outcome.kind === 'unknown') this.actions.end();
      if (outcome.kind !== 'refused') return;
      // Where no reason can be read from the failure, a general text takes its place, so a refusal
      // is not silent.
      this.refusal = reasonIn(outcome.why) ?? texts.Err_NoReason;
      this.actions.noteRefusal();
      // The card may not be what the screen takes it for.
      this.manage.apiCardListing().subscribe({ error: () => {} });
    });
  }
}
