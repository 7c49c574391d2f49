/*
 * Lets the customer find an address by typing part of it, and hands the complete one to the
 * parent. Typed text brings a list of candidates; choosing one stores its suggestion and loads the
 * full address, which is emitted when it arrives. The entry for "none of these" has no suggestion
 * and leads to noneFits instead.
 */
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { EMPTY, type Observable, of, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import type { Address } from '../records';
import type { DemographicRules } from '../rules';
import { tellFind } from '../tags';
import type { Texts } from '../texts';
import { AddressLookUp, type Candidate } from './look-up';

/** Fills an address in from a few words of it. Who doesn't find his writes it himself. */
@Component({
  selector: 'address-search',
  imports: [controls],
  template: `
    <list-field
      [label]="label"
      [a11yAria]="block + ', ' + label"
      [labels]="{
        search: texts.Txt_AddressSearch_Hint,
        noMatch: texts.Txt_DemoEdit_No_SearchRecords,
        failure: texts.Err_AddressSearch,
      }"
      [ask]="findAuAddress"
      [otherwise]="{ label: texts.Txt_AddressSearch_None }"
      (chosenChange)="addressListEmitter($event)"
    />
    @if (picked && !full.value) {
      <loading-state [of]="full" [failure]="texts.Err_AddressSearch_Full" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }
  `,
})
export class DemoAddressSearchComponent {
  private readonly lookUp = inject(AddressLookUp);
  private readonly analytics = inject(AnalyticsEngine);

  @Input({ required: true }) texts!: Texts['DemoUpdate_200'];
  @Input({ required: true }) rules!: DemographicRules;
  @Input({ required: true }) label!: string;
  /** The title of what is filled in. */
  @Input({ required: true }) block!: string;
  @Input() country = '';
  @Output() readonly addressEmitter = new EventEmitter<Address>();
  /** The customer's address isn't on the list. */
  @Output() readonly noneFits = new EventEmitter<void>();

  /**
   * Undefined before a choice and after "none of these", which also hides the loading state.
   */
  picked?: Candidate['suggestion'];
  /**
   * Reads `picked` when it is called, not when it is set up. EMPTY completes without a value, so
   * nothing is emitted where there is no suggestion.
   */
  readonly full = new Loading(() =>
    this.picked
      ? this.lookUp
          .getFinalAddress(this.picked, this.rules)
          .pipe(tap((address) => this.addressEmitter.emit(address)))
      : EMPTY,
  );

  /**
   * An arrow function, because the list gets it as a bare value and `this` would otherwise be
   * lost. Empty text is answered without a look-up.
   */
  readonly findAuAddress = (text: string): Observable<readonly Candidate[]> =>
    text ? this.lookUp.getAddressSuggestion(text, this.country, this.rules) : of([]);

  addressListEmitter({ suggestion }: Candidate): void {
    // Has to come before the restart, or the loader would fetch the previous choice.
    this.picked = suggestion;
    this.full.again();
    // Reports the choice itself, whether or not the full address arrives.
    if (suggestion) tellFind(this.analytics);
    else this.noneFits.emit();
  }
}
