import { inject, Injectable } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { Lasts } from '#core/session/lasts';
import { LumoraService } from '../stores/lumora-service';

/** What the customer sees while he waits for the bank: the phone's loader, or in a browser the page's spinner. */
@Injectable({ providedIn: 'root' })
export class Loader {
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly bridge = inject(BridgeService);
  private readonly lumoraService = inject(LumoraService);
  @Lasts('page') private waits = 0;

  /** Shows until each who asked has called the function that he got. */
  show(): () => void {
    if (this.waits++ === 0) this.turn(true);
    return () => {
      if (--this.waits === 0) this.turn(false);
    };
  }

  /** The phone has shown its loader for the way to a page, which is there now or will not come. */
  takeOver(): void {
    if (this.hasPhone && this.waits === 0) this.turn(false);
  }

  private turn(isOn: boolean): void {
    if (this.hasPhone) this.bridge.showTransparentLoader(isOn);
    else if (isOn) this.lumoraService.showLoadingSpinner();
    else this.lumoraService.hideLoadingSpinner();
  }
}
