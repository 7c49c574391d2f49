/*
 * Asks the phone who holds its soft token and draws the page by the answer: the customer's own
 * token gets the actions for unlock code, clock and disabling, any other known holder gets the
 * introduction. Two flags open the setup and disable sheets, which stay in the template
 * throughout. When either closes, its flag is lowered and the holder is looked up again, so the
 * page follows what was changed there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/platform/animation-service';
import { DigipassService } from '#core/soft-token/digipass-service';
import { type Holder, holders, PhoneToken } from '#core/soft-token/phone-token';
import { DigipassDisable } from '../parts/digipass-disable';
import { DigipassSetup } from '../parts/digipass-setup';
import { Introduction } from '../parts/introduction';
import type { State } from '../parts/progress';
import { loadTexts } from '../texts';

/** What the customer can do with the soft token of this phone. Where there is none, it is introduced. */
@Component({
  selector: 'digipass-settings',
  imports: [AsyncPipe, controls, DigipassDisable, DigipassSetup, Introduction],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <header class="page-header">
          <button type="button" [attr.aria-label]="texts.Lbl_Back" (click)="goBack()">
            <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m15 5-7 7 7 7" /></svg>
          </button>
          <h1>{{ texts.Hdr_DigipassSettings }}</h1>
        </header>

        @if (holder === holders.customer) {
          <main class="page-body">
            <p>{{ texts.Txt_DigipassSettingsActive }}</p>
            <div class="card">
              <button
                type="button"
                [attr.aria-label]="texts.Txt_DigipassSettingsResetUnlockCode"
                [innerHTML]="texts.Txt_DigipassSettingsResetUnlockCode | zorvCommonSuperscript"
                (r47ActionClick)="CallDigipassResetUnlock()"
              ></button>
              <button type="button" [disabled]="clock === 'busy'" (click)="setClock()">
                {{ texts.Txt_DigipassSettingsResync }}
                @if (clock === 'busy') {
                  <span class="spinner"></span>
                }
              </button>
              <button type="button" (click)="isDisabling = true">
                {{ texts.Txt_DigipassSettingsDisable }}
              </button>
            </div>
            <div role="status">
              @if (clock === 'success') {
                <p class="notice">{{ texts.Txt_DigipassSettingsResyncSuccess }}</p>
              } @else if (clock === 'error') {
                <p class="notice notice-bad">{{ texts.Err_DigipassSettingsResync }}</p>
              }
            </div>
          </main>
        } @else if (holder) {
          <digipass-introduction
            [isTaken]="holder === holders.someoneElse"
            (setup)="CallDigipassResetUnlock()"
          />
        }
      </zorv-page>
      <digipass-setup [status]="isSettingUp" (resetContent)="isSettingUp = false; look()" />
      <digipass-disable [status]="isDisabling" (resetContent)="isDisabling = false; look()" />
    }
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--action);
      text-align: start;
      cursor: pointer;
    }

    header > button {
      justify-content: center;
      color: inherit;
    }

    svg {
      width: 1.5rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    .card {
      padding-block: 0;
    }

    .card > button {
      width: 100%;
      min-height: 3.5rem;
    }

    .card > button + button {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class DigipassSettings {
  private readonly digipass = inject(DigipassService);
  private readonly token = inject(PhoneToken);
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('DigipassSettings200');
  /**
   * The template sees only members of the class, so the imported constant needs a field to be
   * compared with there.
   */
  readonly holders = holders;

  /** Nothing until the phone has said. */
  holder?: Holder;
  /**
   * This flag and the next have to go back to false when their sheet closes. Left at true, the
   * next tap would change no input, and the disable sheet, for one, would not return to its
   * question.
   */
  isSettingUp = false;
  isDisabling = false;
  /**
   * Unset until the customer first sets the clock, so no message shows before that. Afterwards it
   * keeps the last outcome until the next try.
   */
  clock?: State;

  constructor() {
    this.look();
  }

  /**
   * Runs at the start and after each sheet, even one closed without a change. The former holder
   * stays on the page until the answer is there, so the page does not go blank in between. After a
   * removal, for example, the answer moves it from the actions to the introduction.
   */
  look(): void {
    this.token.findHolder().subscribe((holder) => (this.holder = holder));
  }

  /** The first unlock code comes about like any later one. */
  CallDigipassResetUnlock(): void {
    // Serves both the reset button and the introduction's setup event.
    this.isSettingUp = true;
  }

  /**
   * Busy disables the button while the request runs, which keeps a second one from starting, and
   * takes away the message of the last try. The service answers with a boolean: true becomes
   * success, false becomes error.
   */
  setClock(): void {
    this.clock = 'busy';
    this.digipass.SyncResyncRequest().subscribe((isSet) => (this.clock = isSet ? 'success' : 'error'));
  }

  goBack(): void {
    this.animation.routingService('backward', 'auth/DigipassSettings200', '');
  }
}
