/*
 * Shows the default-bank switch for the current proxy and lists its other banks, if there are any.
 * The position of the switch lives in the shared road state, from which the note below it and the
 * screen that sends the change can read it. Switching off also opens a sheet that tells what this
 * means.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { YES } from '../proxies';
import { chosenProxy, fpsRoad } from '../road';
import { defaultNote, wordFor } from '../status';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** Whether money that names no bank arrives here, and which other banks could get it. */
@Component({
  selector: 'fps-default-bank',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <zorv-switch
          [toggleSwitchLabel]="wordFor('setDefault', proxy, texts)"
          [toggleState]="state.toggleStateObj === true"
          [disableSwitch]="isFixed"
          (toggleOutPut)="onToggleChange($event.switchState)"
        />
        <small>{{ defaultNote(state.toggleStateObj, texts) }}</small>
        <question-sheet
          [status]="showTogglePopup"
          [title]="texts.Hdr_NoDefault"
          [text]="texts.Txt_NoDefault"
          [noText]="texts.FPS_Error_Ok"
          (no)="showTogglePopup = false"
        />
      </div>
      @if (proxy.otherBanks.length) {
        <card-section [title]="texts.Txt_FPS_DeLinkMobile_120_LinkedOtherBanks">
          <ul>
            @for (bank of proxy.otherBanks; track $index) {
              <li list-row>
                {{ bank.bankName }}
                @if (bank.isDefault === YES) {
                  <small>{{ wordFor('isDefault', proxy, texts) }}</small>
                }
              </li>
            }
          </ul>
        </card-section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FpsDefaultBank {
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts();
  /**
   * A template sees only members of its class, so the imported constant and the two functions
   * below are repeated as fields.
   */
  protected readonly YES = YES;
  protected readonly defaultNote = defaultNote;
  protected readonly wordFor = wordFor;
  /**
   * The toggle may still be unset here: the switch then shows as off, since it asks for exactly
   * true, while the note gets the unset value itself.
   */
  protected readonly state = fpsRoad.state;
  protected readonly proxy = chosenProxy();
  /**
   * Starts closed and is opened only by the customer's own switching, so a proxy that begins as
   * off brings up no sheet.
   */
  protected showTogglePopup = false;
  /** The scheme leaves the customer no choice. */
  @Input() isFixed = false;

  /**
   * Switching off sets the state to false, opens the sheet and sends the tag; switching on sets
   * true, closes the sheet and sends none. The sheet only informs: closing it leaves the switch
   * off.
   */
  protected onToggleChange(isOn: boolean): void {
    this.state.toggleStateObj = isOn;
    this.showTogglePopup = !isOn;
    if (!isOn) tellPage(this.analytics, 'fpsRegActUncheckDefault');
  }
}
