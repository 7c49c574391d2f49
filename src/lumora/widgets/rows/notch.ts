import { inject, InjectionToken, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, take } from 'rxjs';
import { CommonService } from '#core/market/common-service';

const tallestPlainBar = 2.1;

/** Whether the phone's screen has a notch: asked once for all rows. The answer may come after the first drawing. */
export const HAS_NOTCH = new InjectionToken<Signal<boolean>>('has notch', {
  factory: () =>
    toSignal(
      inject(CommonService)
        .getStatusBarHeight()
        .pipe(
          take(1),
          map(({ statusBarHeight }) => statusBarHeight > tallestPlainBar)
        ),
      { initialValue: false }
    ),
});
