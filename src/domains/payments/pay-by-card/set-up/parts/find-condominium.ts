/*
 * Looks up a condominium by its number when the button is tapped, and writes the answer into the
 * shared setUpRoad.state. The state of the Loading then picks what is seen: a spinner, a box for a
 * call that failed, or another box for the answer 'unknown'.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { of, tap } from 'rxjs';
import { ifRefused } from '#business/api/answers';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { TollwayDataService } from '../../tollway-data-service';
import { setUpRoad } from '../road';
import { loadTexts } from '../../texts';

/** Asks the bank whose condominium has this number. */
@Component({
  selector: 'find-condominium',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (found.hasFailed) {
        <notice-box kind="bad" [text]="texts.Err_CondominiumNotSought" />
      } @else if (found.value === 'unknown') {
        <notice-box kind="bad" [text]="texts.Err_TollwayReg_RcptDtInput_MCSTNum" />
      }
      <zorv-button
        [text]="texts.Btn_FindCondominium"
        [disabled]="!number"
        [spinnerBtn]="!found.hasFailed && found.value === undefined"
        (onTapEmitter)="getCondoName()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class FindCondominium {
  private readonly service = inject(TollwayDataService);
  protected readonly texts$ = loadTexts('TollwaySetup_200');
  private sought = '';
  protected readonly found = new Loading(() => {
    // Held in a constant for the whole call, so the condominium is stored with the number that was
    // asked for. isToBeFound compares that number with the input.
    const number = this.sought;
    // Null and not undefined, because the button spins while the value is undefined.
    if (!number) return of(null);
    return this.service.apiCondominiumDetailsInquiry(number).pipe(
      tap((condominium) => (setUpRoad.state.condominium = { ...condominium, number })),
      ifRefused(of('unknown' as const)),
    );
  });

  @Input({ required: true }) number!: string;

  protected getCondoName(): void {
    // Set before again(), because the loader reads sought and not the input.
    this.sought = this.number;
    this.found.again();
  }
}
