import { afterNextRender, Component, inject, NgZone } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';

/** Milliseconds that the phone's splash screen stays once there is something behind it. */
const overlap = 50;

/** The coloured upper part of the screens before the sign-on. The phone's splash screen gives way to it. */
@Component({
  selector: 'app-backdrop',
  host: { role: 'banner' },
  template: '<ng-content />',
  styles: `
    :host {
      display: block;
      padding: var(--space-4) var(--space-5) var(--space-5);
      border-radius: 0 0 var(--radius-l) var(--radius-l);
      background: linear-gradient(160deg, var(--brand), var(--action));
      color: var(--on-action);
    }
  `,
})
export class Backdrop {
  constructor() {
    const bridge = inject(BridgeService);
    const utils = inject(AppUtils);
    const zone = inject(NgZone);
    const { getIsThick } = inject(AppStore).getGlobalConfig();
    afterNextRender(() => {
      utils.switchBodyClass();
      if (getIsThick()) zone.runOutsideAngular(() => setTimeout(() => bridge.clearSplashScreen(), overlap));
    });
  }
}
