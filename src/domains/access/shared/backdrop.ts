import { afterNextRender, Component, inject, NgZone } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';

/** Milliseconds that the phone's splash screen stays once there is something behind it. */
const overlap = 50;

/** Milliseconds that it waits for the picture at most. */
const longestWait = 3000;

/** The coloured upper part of the screens before the sign-on. The phone's splash screen gives way to its picture. */
@Component({
  selector: 'app-backdrop',
  host: { role: 'banner' },
  template: `
    <img
      alt=""
      src="/r47/assets/images/splash/splash.jpg"
      srcset="/r47/assets/images/splash/splash-2x.jpg 2x"
      [class.splashwrapper]="isLoaded"
      (load)="loginBackgroundLoaded()"
      (error)="clearSplash()"
    />
    <ng-content />
  `,
  styles: `
    :host {
      position: relative;
      isolation: isolate;
      display: block;
      padding: var(--space-4) var(--space-5) var(--space-5);
      border-radius: 0 0 var(--radius-l) var(--radius-l);
      background: linear-gradient(160deg, var(--brand), var(--action));
      color: var(--on-action);
    }

    img {
      position: absolute;
      inset: 0;
      z-index: -1;
      width: 100%;
      height: 100%;
      border-radius: inherit;
      object-fit: cover;
      opacity: 0;
      /* A customer's segment may have other colours. */
      mix-blend-mode: luminosity;
      transition: opacity var(--calm);
    }

    .splashwrapper {
      opacity: 1;
    }
  `,
})
export class Backdrop {
  private readonly bridge = inject(BridgeService);
  private readonly utils = inject(AppUtils);
  private readonly zone = inject(NgZone);
  private readonly isThick = inject(AppStore).getGlobalConfig().getIsThick();
  isLoaded = false;

  constructor() {
    // On a line that has come to a halt, the page is there without its picture.
    afterNextRender(() => this.clearSplash(longestWait));
  }

  /** On a fine screen it is the sharper of the two. */
  loginBackgroundLoaded(): void {
    this.utils.switchBodyClass();
    this.isLoaded = true;
    this.clearSplash();
  }

  clearSplash(delay = overlap): void {
    if (!this.isThick) return;
    this.zone.runOutsideAngular(() => setTimeout(() => this.bridge.clearSplashScreen(), delay));
  }
}
