import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, take } from 'rxjs';
import { CommonService } from '#core/market/common-service';

const tallestPlainBar = 2.1;

/** Whether the phone's screen has a notch. The answer may come after the first drawing. */
export const askForNotch = (common = inject(CommonService)): Signal<boolean> =>
  toSignal(
    common.getStatusBarHeight().pipe(
      take(1),
      map(({ statusBarHeight }) => statusBarHeight > tallestPlainBar)
    ),
    { initialValue: false }
  );
