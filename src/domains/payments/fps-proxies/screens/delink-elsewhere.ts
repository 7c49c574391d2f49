/*
 * Lets the customer tick links at other banks and sends their removal as one request. The road
 * supplies the proxies, the ticks gather in selected, and the button hands them through
 * removalElsewhere to the fps-sent-change part. The button stays disabled while nothing is ticked.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { FpsSentChange } from '../parts/sent-change';
import { endableAt, type FpsOtherBank, removalElsewhere, YES } from '../proxies';
import { fpsRoad } from '../road';
import { wordFor } from '../status';
import { loadTexts } from '../texts';

/** Removes links at other banks. */
@Component({
  selector: 'fps-delink-other-banks',
  imports: [AsyncPipe, controls, FpsSentChange],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_FPS150_DelinkOtherBanks" (back)="goToSetup()" />
        <main class="page-body">
          <p>{{ texts.Txt_DelinkOtherBanks }}</p>
          @for (proxy of proxyList; track proxy.regNumber) {
            <section class="card">
              <h2>{{ texts.Txt_Kinds[proxy.regType] }} {{ proxy.regNumber }}</h2>
              @for (bank of endableAt(proxy); track bank.id) {
                <zorv-checkbox
                  [checkBoxInputs]="{
                    checked: selected.has(bank),
                    labelText:
                      bank.bankName +
                      (bank.isDefault === YES ? ' (' + wordFor('isDefault', proxy, texts) + ')' : ''),
                  }"
                  (checkboxResult)="bankSelection(bank)"
                />
              }
            </section>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_DeLinkChosen"
            [disabled]="selected.size === 0"
            [spinnerBtn]="change.isBusy"
            (onTapEmitter)="sent.send('elsewhere', removalElsewhere([...selected]))"
          />
        </div>
        <fps-sent-change #sent />
      </zorv-page>
    }
  `,
})
export class FpsDelinkOtherBanksComponent {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts();
  readonly YES = YES;
  readonly wordFor = wordFor;
  readonly endableAt = endableAt;
  readonly removalElsewhere = removalElsewhere;
  /**
   * The Submission that belongs to the whole visit, read here so that the button can show that a
   * request is under way.
   */
  readonly change = fpsRoad.state.change;
  /**
   * Proxies without a removable link elsewhere are left out, or they would show as a card with no
   * boxes.
   */
  readonly proxyList = fpsRoad.state.proxyListObj.filter((proxy) => endableAt(proxy).length > 0);
  /**
   * Holds the bank objects themselves, not their names, so the same bank under two proxies can be
   * ticked separately. Ticked banks with ids 1 and 2 are sent as "1,2".
   */
  readonly selected = new Set<FpsOtherBank>();

  bankSelection(bank: FpsOtherBank): void {
    // Set.delete returns true if the bank was there, so one call both unticks and tells whether to
    // add.
    if (!this.selected.delete(bank)) this.selected.add(bank);
  }

  goToSetup(): void {
    this.animation.routingService('backward', '', '');
  }
}
