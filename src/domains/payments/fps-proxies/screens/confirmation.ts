/*
 * Shows the result of the change just made, with the proxy and, except after a delink, the account
 * it is linked to. It sends nothing and only reads what earlier steps left in fpsRoad; its button
 * leaves through WayBack.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { nameOf } from '../proxies';
import { fpsRoad } from '../road';
import { wordFor } from '../status';
import { loadTexts } from '../texts';

/** What has become of a link. */
@Component({
  selector: 'fps-proxy-confirmation',
  imports: [AsyncPipe, controls],
  template: `
    @if (flowType && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Done[flowType]" [text]="texts.Txt_Done[flowType]" />
          @if (proxy) {
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Txt_Kinds[proxy.regType]"
                [contentValue]="proxy.regNumber"
              />
              @if (account && flowType !== 'delink') {
                <zorv-label-value
                  [labelValue]="wordFor('linkedTo', proxy, texts)"
                  [contentValue]="nameOf(account)"
                />
              }
            </div>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_FPS_DeLinkOrUpdateConfirmation_700_Done"
            (onTapEmitter)="goToDashboardPage()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class FpsProxyConfirmationComponent {
  private readonly wayBack = inject(WayBack);
  readonly texts$ = loadTexts();
  readonly nameOf = nameOf;
  readonly wordFor = wordFor;
  /**
   * These three are read once, when the component is created, so the road must be filled by then.
   * Without a flowType the template shows nothing at all.
   */
  readonly flowType = fpsRoad.state.flowType;
  readonly proxy = fpsRoad.state.currentProxy;
  /**
   * May be undefined, for instance when the linked account isn't in the list; the template then
   * leaves out its row.
   */
  readonly account = fpsRoad.state.selectSrcObj;

  goToDashboardPage(): void {
    this.wayBack.leave();
  }
}
