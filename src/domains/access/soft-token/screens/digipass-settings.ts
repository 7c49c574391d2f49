/*
 * Asks who holds the soft token on this phone and shows the page to match: actions for the
 * customer's own token, otherwise the introduction. Setting up and disabling happen in two sheets,
 * which flags on this class open. When either sheet reports back, its flag is lowered and the
 * holder is looked up again, so the page follows what the sheet has changed. Setting the clock
 * runs on the page itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { TaskState } from '#core/controls/task-progress';
import { DigipassService } from '#core/soft-token/digipass-service';
import { type Holder, holders, PhoneToken } from '#core/soft-token/phone-token';
import { DigipassDisable } from '../parts/digipass-disable';
import { DigipassSetup } from '../parts/digipass-setup';
import { Introduction } from '../parts/introduction';
import { loadTexts } from '../texts';

/** What the customer can do with the soft token of this phone. Where there is none, it is introduced. */
@Component({
  selector: 'digipass-settings',
  imports: [AsyncPipe, controls, DigipassDisable, DigipassSetup, Introduction],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_DigipassSettings" />
        @if (holder === holders.customer) {
          <main class="page-body">
            <p>{{ texts.Txt_DigipassSettingsActive }}</p>
            <div class="card">
              <button
                type="button"
                list-row
                [attr.aria-label]="texts.Txt_DigipassSettingsResetUnlockCode"
                (r47ActionClick)="CallDigipassResetUnlock()"
              >
                <span [markup]="texts.Txt_DigipassSettingsResetUnlockCode | zorvCommonSuperscript"></span>
              </button>
              <button type="button" list-row [spinnerBtn]="clock === 'busy'" (click)="setClock()">
                {{ texts.Txt_DigipassSettingsResync }}
              </button>
              <button type="button" list-row (click)="isDisabling = true">
                {{ texts.Txt_DigipassSettingsDisable }}
              </button>
            </div>
            <notice-box [text]="clock === 'success' ? texts.Txt_DigipassSettingsResyncSuccess : ''" />
            <notice-box kind="bad" [text]="clock === 'error' ? texts.Err_DigipassSettingsResync : ''" />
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
})
export class DigipassSettings {
  private readonly digipass = inject(DigipassService);
  private readonly token = inject(PhoneToken);
  readonly texts$ = loadTexts('DigipassSettings200');
  /**
   * Templates reach only members of the class, so the imported constant is passed on here.
   */
  readonly holders = holders;

  /** Nothing until the phone has said. */
  holder?: Holder;
  /**
   * It must go back to false when the sheet closes: Angular passes an input on only when its value
   * changes, so a second tap would otherwise not reach the sheet.
   */
  isSettingUp = false;
  isDisabling = false;
  clock?: TaskState;

  constructor() {
    this.look();
  }

  /**
   * The former holder stays on screen until the new answer comes, so the page doesn't go blank
   * after a sheet closes.
   */
  look(): void {
    this.token.findHolder().subscribe((holder) => (this.holder = holder));
  }

  /** The first unlock code comes about like any later one. */
  CallDigipassResetUnlock(): void {
    this.isSettingUp = true;
  }

  setClock(): void {
    // A second tap while the first request is under way is ignored.
    if (this.clock === 'busy') return;
    this.clock = 'busy';
    // A false answer is shown as an error. Each notice belongs to one state, so a new attempt also
    // clears the notice of the last one.
    this.digipass.SyncResyncRequest().subscribe((isSet) => (this.clock = isSet ? 'success' : 'error'));
  }
}
