/*
 * Lists the customer's proxies with their status and leads on to the screen that fits the one he
 * taps. Creating the screen ends the previous road, then loads the list and puts it into
 * fpsRoad.state as well, where other screens can find it. A tap stores the proxy there before
 * routing. The back arrow has two ways out, depending on where the customer came from.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { FpsApiService } from '../fps-api-service';
import { endableAt, type FpsProxy } from '../proxies';
import { fpsRoad, steps } from '../road';
import { statusOf } from '../status';
import { loadTexts, reasonOf } from '../texts';

/** By what others can send the customer money, and where it arrives. */
@Component({
  selector: 'fps-proxy-overview',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Registration" (back)="closeWebView()" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          @if (setup.value; as proxies) {
            <div class="card">
              @for (proxy of proxies; track proxy.regNumber) {
                <button type="button" list-row (click)="proxySelection(proxy)">
                  <small>{{ texts.Txt_Kinds[proxy.regType] }}</small>
                  {{ proxy.regNumber }}
                  <small>{{ statusOf(proxy, texts) }}</small>
                </button>
              }
            </div>
            @if (otherBankEligible(proxies)) {
              <div class="card">
                <button type="button" list-row (click)="deLinkOtherBanks()">
                  {{ texts.Txt_FPS100_DeLink }}
                  <small>{{ texts.Lbl_FPS100_AddService_DelinkOtherBankAcc }}</small>
                </button>
              </div>
            }
          } @else {
            <loading-state
              [of]="setup"
              [failure]="refusal ? reasonOf(refusal, texts, texts.Err_Links) : texts.Err_Links"
            />
          }
        </main>
      </zorv-page>
    }
  `,
  // A long address would push the arrow out of the row.
  styles: 'button { overflow-wrap: anywhere; }',
})
export class FpsProxyOverviewComponent {
  private readonly api = inject(FpsApiService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly app = inject(AppService);

  readonly texts$ = loadTexts();
  readonly statusOf = statusOf;
  readonly reasonOf = reasonOf;
  /**
   * The template tests the value for truth. An empty list is truthy, so it shows an empty card,
   * while the loading state appears only as long as there is no value.
   */
  readonly setup: Loading<readonly FpsProxy[]>;
  /**
   * Kept beside the loading state so that the template can name the bank's reason. While it is
   * undefined, the general text Err_Links stands in.
   */
  refusal?: CallFailure;

  constructor() {
    // What was chosen for one proxy is nothing for the next.
    fpsRoad.end();
    // Built after fpsRoad.end(), so that the list is written into the state of the new road. The
    // state is looked up when the answer arrives, and tap passes both the list and a failure on
    // unchanged to Loading.
    this.setup = new Loading(() =>
      this.api.proxyDetails().pipe(
        tap({
          next: (proxies) => (fpsRoad.state.proxyListObj = proxies),
          error: (failure: CallFailure) => (this.refusal = failure),
        }),
      ),
    );
  }

  /**
   * One proxy that endableAt finds something for is enough to show the row. With an empty list it
   * stays hidden.
   */
  otherBankEligible(proxies: readonly FpsProxy[]): boolean {
    return proxies.some((proxy) => endableAt(proxy).length > 0);
  }

  /**
   * The choice must be stored before the routing, since the next screen asks for its proxy as soon
   * as it is created. A linked proxy leads to manage, any other to link.
   */
  proxySelection(proxy: FpsProxy): void {
    fpsRoad.state.currentProxy = proxy;
    this.goTo(proxy.isLinked ? steps.manage : steps.link);
  }

  deLinkOtherBanks(): void {
    this.goTo(steps.delinkElsewhere);
  }

  /** Whoever has come from his profile goes back there. */
  closeWebView(): void {
    // Both the feature rule and the stored flag must hold. With the rule off, the flag is ignored
    // and the customer leaves by the usual way back.
    const isFromProfile =
      this.common.getFeatureRuleByKey('isProfileandSearchEnabled') && this.store.getCustStore('isNavFromPNS');
    if (!isFromProfile) return this.wayBack.leave();
    // The flag is cleared before going back, or a later visit from elsewhere would be taken for
    // one from the profile.
    this.store.addCustStore('isNavFromPNS', false);
    this.app.backToLumora();
  }

  private goTo(step: string): void {
    this.animation.routingService('forward', '', step);
  }
}
