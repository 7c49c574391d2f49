import { AsyncPipe } from '@angular/common';
import { afterEveryRender, Component, ElementRef, inject } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { DeviceService } from '#core/device/device-service';
import { LoggerService } from '#core/analytics/loggers';
import { loadPopupTexts } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank no longer serves this version of the app. */
    forceUpgrade: boolean;
    forceUpgradeURLAndroid: string;
    forceUpgradeURLIOS: string;
  }
}

/** Leaves the customer no way but to the store: the bank no longer serves this version of the app. */
@Component({
  selector: 'app-upgrade-popup',
  imports: [AsyncPipe, controls],
  template: `
    @if (isForced) {
      @if (texts$ | async; as texts) {
        <zorv-bottomsheet
          [status]="true"
          [isForAllGenerations]="true"
          [displayHeader]="false"
          [clickOutsideToClose]="false"
        >
          <h2>{{ texts.Hdr_Upgrade }}</h2>
          <p>{{ texts.Txt_Upgrade }}</p>
          <zorv-button [text]="texts.Btn_Upgrade" (onTapEmitter)="appMandatoryUpgradeR47Link()" />
        </zorv-bottomsheet>
      }
    }
  `,
  styles: `
    h2,
    p {
      text-align: center;
    }

    p {
      margin: var(--space-3) 0 var(--space-5);
      color: var(--ink-soft);
    }
  `,
})
export class UpgradePopup {
  private readonly common = inject(CommonService);
  private readonly device = inject(DeviceService);
  private readonly phone = inject(BridgeService);
  private readonly logger = inject(LoggerService).prettyLogger('UpgradePopup');

  readonly texts$ = loadPopupTexts();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // The container's own element is hidden behind a legacy page.
    afterEveryRender(() => {
      if (this.isForced && nativeElement.parentElement !== document.body) document.body.append(nativeElement);
    });
  }

  /** Rules that have not come at the start can come later. */
  get isForced(): boolean {
    return this.common.getFeatureRuleByKey('forceUpgrade') === true;
  }

  appMandatoryUpgradeR47Link(): void {
    const isAndroid = this.device.getDeviceInfo().device === 'android';
    const store = this.common.getFeatureRuleByKey(
      isAndroid ? 'forceUpgradeURLAndroid' : 'forceUpgradeURLIOS',
    );
    this.phone.openLinkInBrowser(store || '').subscribe({
      error: (error: unknown) => this.logger.error('appMandatoryUpgradeR47Link()', error),
    });
  }
}
