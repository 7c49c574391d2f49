import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { catchError, of } from 'rxjs';
import { ContentService, type Texts } from '#core/texts/content-service';

/** Frequencies with three payments to name before the final one; the others have only the first. */
const fourfold = ['WEEKLY', 'QUARTERLY'];

/** When the payments of a standing instruction are made. */
@Component({
  selector: 'payment-schedule-widget',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <dl>
        @for (payment of payments; track payment.name) {
          <dt>{{ texts['Txt_TollwayReg_Pymt_Schd_' + payment.name] }}</dt>
          <dd>{{ payment.date }}</dd>
        }
      </dl>
    }
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: var(--pair);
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
  /** Of all payments, ready for display. */
  @Input() dateSchList: readonly string[] = [];

  get payments(): readonly { readonly name: string; readonly date?: string }[] {
    const { dateSchList: dates } = this;
    const first = fourfold.includes(this.freq)
      ? ['FirstPymtDt', 'SecondPymtDt', 'ThirdPymtDt']
      : ['FirstPymtDt'];
    return [
      ...first.slice(0, Math.max(0, dates.length - 1)).map((name, index) => ({ name, date: dates[index] })),
      ...dates.slice(-1).map((date) => ({ name: 'FinalPymtDt', date })),
    ];
  }
}
