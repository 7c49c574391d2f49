/*
 * Lists accounts as framed option rows, each with an optional title and its blocks of details. The
 * rows and the handling of a choice are inherited from ChoiceList: the template hands every row to
 * lumora-option-row as its tick, and passes the row's index back to checkboxChanged. The lazyLoad
 * directive around the list raises loadMoreEvents, which is reported to the host under the same
 * name.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { LazyLoad, type LazyLoading } from '../../../primitives/directives/lazy-load';
import { basics } from '../../core/basics';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { ChoiceList, type Option } from '../choice-list';
import { OptionRow } from '../option-row';

/**
 * One block in an account's row, drawn by LabelIconGroupV2. The template binds field by field, so
 * a field added here has no effect until it is bound there too.
 */
export interface AccountDetail {
  readonly title?: string;
  readonly value?: string;
  readonly desc?: string;
  readonly variation?: string;
  readonly layoutVariation?: string;
  /**
   * Becomes a11yAria of the block, and the next field its a11yUIUXAria.
   */
  readonly accountDtlsOptionAria?: Aria;
  readonly accountDtlsOptionUIUXAria?: Readonly<Record<string, unknown>>;
}

interface AccountOption extends Option {
  /**
   * An option without a title draws no label, whereas a row without any option does draw one, in
   * the row's state.
   */
  readonly title?: string;
  /**
   * Blocks are counted afresh in each row, so their hooks take row.index into the name: the second
   * block of the first row gets "acc3-0" and 1.
   */
  readonly details?: readonly AccountDetail[];
}

/** Accounts to choose from, each a card with its details. */
@Component({
  selector: 'lumora-widget-basic-v2-account-details-checkbox-group',
  imports: [basics, LabelIconGroupV2, LazyLoad, OptionRow],
  template: `
    <div [lumoraAria]="a11yAria" [lazyLoad]="lazyLoad" (loadMoreEvents)="report('loadMoreEvents')">
      <div class="lv-options">
        @for (row of rows; track $index) {
          <lumora-option-row
            [tick]="row"
            [framed]="true"
            [lumoraAria]="row.option?.a11yAria"
            (ticked)="checkboxChanged(row.index, $event)"
          >
            <div class="lv-stack lv-fill">
              @if (!row.option || row.option.title) {
                <lumora-uiux-v2-label
                  class="lv-title"
                  [contentValue]="row.option?.title"
                  [state]="row.state"
                />
              }
              @for (detail of row.option?.details; track $index) {
                <lumora-widget-basic-v2-label-icon-group
                  class="crsr-pnt"
                  [class]="hook('acc3-' + row.index, $index)"
                  [title]="detail.title"
                  [value]="detail.value"
                  [desc]="detail.desc"
                  [variation]="detail.variation"
                  [layoutVariation]="detail.layoutVariation"
                  [a11yAria]="detail.accountDtlsOptionAria"
                  [a11yUIUXAria]="detail.accountDtlsOptionUIUXAria"
                />
              }
            </div>
          </lumora-option-row>
        }
      </div>
    </div>
  `,
})
export class AccountDetailsCheckboxGroupV2 extends ChoiceList<AccountOption, 'loadMoreEvents'> {
  /** The page is asked for more when the end comes near. */
  @Input() lazyLoad?: LazyLoading;

  protected override readonly hookKey = 'checkbox-group';
}
