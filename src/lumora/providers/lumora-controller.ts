/*
 * Passes five methods of `AppController` on to whoever injects this class, with the same
 * signatures and no logic added.
 */
import { inject, Injectable } from '@angular/core';
import { AppController } from '#core/calls/app-controller';

/** The providers' way to the bank, which is the container's. */
@Injectable({ providedIn: 'root' })
export class LumoraController {
  private readonly controller = inject(AppController);

  /**
   * Bound, or `this` would be the `LumoraController` inside them. Fields are set in order, so
   * `controller` has to stay above these.
   */
  readonly call: AppController['call'] = this.controller.call.bind(this.controller);
  readonly read: AppController['read'] = this.controller.read.bind(this.controller);
  readonly readText: AppController['readText'] = this.controller.readText.bind(this.controller);
  readonly readFile: AppController['readFile'] = this.controller.readFile.bind(this.controller);
  readonly step: AppController['step'] = this.controller.step.bind(this.controller);
}
