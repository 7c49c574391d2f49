import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { catchError, of } from 'rxjs';
import { ContentService, type Texts } from '#core/texts/content-service';

/** Frequencies with four payments to name; the others have a first and a final one. */
const fourfold = ['WEEKLY', 'QUARTERLY'];

/** When the payments of a standing instruction are made. */
@Component({
  selector: 'payment-schedule-widget',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <dl>
        @for (payment of payments; track payment) {
          @if (dateSchList[$index]; as date) {
            <dt>{{ texts['Txt_TollwayReg_Pymt_Schd_' + payment] }}</dt>
            <dd>{{ date }}</dd>
          }
        }
      </dl>
    }
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: 1fr auto;
      gap: var(--space-3) var(--space-4);
      margin: 0;
    }

    dt {
      color: var(--ink-soft);
    }

    dd {
      margin: 0;
    }
  `,
})
export class PaymentScheduleWidget {
  readonly texts$ = inject(ContentService)
    .loadAndGetContents('postlogin', 'TollwayManage_110')
    .pipe(catchError(() => of<Texts>({})));
  /** "WEEKLY", "BIWEEKLY" and so on. */
  @Input() freq = '';
  /** Ready for display. */
  @Input() dateSchList: readonly string[] = [];

  get payments(): readonly string[] {
    return fourfold.includes(this.freq)
      ? ['FirstPymtDt', 'SecondPymtDt', 'ThirdPymtDt', 'FinalPymtDt']
      : ['FirstPymtDt', 'FinalPymtDt'];
  }
}
