/*
 * Offers the rows of one level of the address classifier in a searchable list field. Typed text
 * goes through `ask` to the service, together with the level and the address so far, and the row
 * picked leaves through the output. Nothing is written to the address here, so what shows as
 * chosen follows from the inputs alone.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Observable } from 'rxjs';
import { controls } from '#core/controls/controls';
import { DemographicUpdateService } from '../demographic-update-service';
import type { Address } from '../records';
import type { DemographicRules } from '../rules';
import { loadTexts, type Texts } from '../texts';
import type { KladrLevel, KladrRow } from './classifier';

/** A field of an address that is picked from the classifier, under what was picked above it. */
@Component({
  selector: 'kladr-selector',
  imports: [AsyncPipe, controls],
  template: `
    @let listTexts = listTexts$ | async;
    <list-field
      [label]="label"
      [a11yAria]="a11yAria"
      [labels]="{
        search: texts.Lbl_Search,
        noMatch: texts.Txt_DemoEdit_No_SearchRecords,
        failure: listTexts?.Err_DemoEdit_RegionLIstUnableToLoad,
        retry: listTexts?.Err_DemoEdit_RegionLIstUnableToLoadRetry,
      }"
      [ask]="ask"
      [chosen]="value ? { label: value, code: address.kladrCode ?? '' } : undefined"
      [errorText]="errorText"
      (chosenChange)="outputParamsEmitter.emit($event)"
    />
  `,
})
export class DemoKladrSelectorComponent {
  private readonly service = inject(DemographicUpdateService);
  protected readonly listTexts$ = loadTexts('DemoUpdate_kladr');

  @Input({ required: true }) texts!: Texts['DemoUpdate_200'];
  @Input({ required: true }) rules!: DemographicRules;
  @Input({ required: true }) level!: KladrLevel;
  @Input({ required: true }) label!: string;
  @Input() a11yAria = '';
  /**
   * While this is empty, the list field gets nothing as chosen; otherwise it goes there with the
   * address's `kladrCode`, or with '' where there is none.
   */
  @Input() value = '';
  @Input() errorText = '';
  /** With what was picked last for it. */
  @Input({ required: true }) address!: Address;
  @Output() readonly outputParamsEmitter = new EventEmitter<KladrRow>();

  /** Few letters are no search yet: all that lies there shows. */
  readonly ask = (typed: string): Observable<readonly KladrRow[]> => {
    // Without a minimum in the rules, no text is too short.
    const { minSearchLengthForKladr: least = 0 } = this.rules;
    // With a minimum of 3, "Tv" asks with '' and "Tve" as typed.
    return this.service.findKladr(this.level, this.address, typed.length < least ? '' : typed);
  };
}
