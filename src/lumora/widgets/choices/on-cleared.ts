import { ChangeDetectorRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, merge, skip } from 'rxjs';
import { LumoraService } from '../../stores/lumora-service';

type Key = 'atmChipsSelectedSubject' | 'checkboxSelectedSubject' | 'chipsSelectedSubject';

/** A provider takes a choice back by setting the empty text. What it set before the widget was there is not meant. */
export function onCleared(keys: readonly Key[], clear: () => void): void {
  const shared = inject(LumoraService);
  const view = inject(ChangeDetectorRef);
  merge(...keys.map((key) => shared.getSubject(key).pipe(skip(1))))
    .pipe(
      filter((choice) => choice === ''),
      takeUntilDestroyed()
    )
    .subscribe(() => {
      clear();
      view.markForCheck();
    });
}
