/*
 * Lays out an account's details from top to bottom: a lock line, icon and name, category and
 * currency, number, IBAN and a further line, then a button. Each part has its own check through
 * field, keyed by the input's name as a string, so renaming an input means changing that string
 * too. The class itself holds only inputs; the one thing it reports is buttonClicked.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import type { ButtonRecord } from '../../core/button-record';
import { LumoraWidgetBase } from '../../core/widget-base';

/** What heads an account's page: its name, its numbers, and whether it is locked. */
@Component({
  selector: 'lumora-widget-basic-v2-account-header-card',
  imports: [basics],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      <div class="lv-cluster lv-note">
        <lumora-uiux-v2-image-loader-component
          *shows="field('lockIconName')"
          variation="medium"
          [src]="lockIconName"
          [color]="lockIconColor"
        />
        <lumora-uiux-v2-label *shows="field('lockLable')" [contentValue]="lockLable" />
      </div>
      <div class="lv-row">
        <lumora-uiux-v2-image-loader-component
          *shows="field('accountHeaderIcon', '', { loading: 'accountHeader' })"
          variation="smaller"
          [src]="accountHeaderIcon"
        />
        <lumora-uiux-v2-label
          *shows="field('accountHeader')"
          class="lv-title"
          [contentValue]="accountHeader"
          [variation]="accountHeaderVariation ?? 'secondary'"
        />
      </div>
      <div class="lv-cluster">
        <lumora-uiux-v2-label
          *shows="field('accountCategory')"
          [contentValue]="accountCategory"
          [variation]="accountCategoryVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('accountSymbol')"
          class="lv-title"
          [class.with-category-label]="shimmerProps?.['accountCategory']?.enabled"
          [contentValue]="accountSymbol"
        />
      </div>
      <lumora-uiux-v2-label
        *shows="field('accountNumber')"
        class="lv-figure"
        [contentValue]="accountNumber"
        [variation]="accountNumberVariation"
      />
      <div class="lv-stack lv-note">
        <lumora-uiux-v2-label
          *shows="field('accountIBAN')"
          [contentValue]="accountIBAN"
          [variation]="accountIbanVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('accountSubHeader')"
          [contentValue]="accountSubHeader"
          [variation]="accountSubHeaderVariation"
        />
      </div>
      <div class="lv-buttons">
        <lumora-uiux-v2-button
          *shows="field('actionButton', '', { rule: 'enabled' })"
          usualVariation="secondary"
          [record]="actionButton"
          (action)="report('buttonClicked', $event)"
        />
      </div>
    </div>
  `,
  styles: `
    .lv-row {
      gap: var(--space-2);
    }
  `,
})
export class AccountHeaderCardV2 extends LumoraWidgetBase<'buttonClicked'> {
  /** A line that says that it is locked. */
  @Input() lockIconName?: string;
  /**
   * Colours the icon only, not the words beside it.
   */
  @Input() lockIconColor?: string;
  /**
   * Checked apart from lockIconName, so the words do not depend on an icon being given.
   */
  @Input() lockLable?: string;
  /** Its name, after an icon. */
  @Input() accountHeaderIcon?: string;
  /**
   * The icon before it names this field as its loading option, which ties the icon's loading to
   * the name's.
   */
  @Input() accountHeader?: string;
  /**
   * Null or undefined gives 'secondary'; an empty string is kept.
   */
  @Input() accountHeaderVariation?: string;
  /** Its category, before its currency's sign. */
  @Input() accountCategory?: string;
  /**
   * Passed on without a fallback, unlike the name's variation.
   */
  @Input() accountCategoryVariation?: string;
  /**
   * Takes the class with-category-label while the loading record of accountCategory is enabled,
   * whether or not there is a category to show.
   */
  @Input() accountSymbol?: string;
  /**
   * A string, so that a leading zero and the grouping survive, as in '0412 558 907'.
   */
  @Input() accountNumber?: string;
  @Input() accountNumberVariation?: string;
  @Input() accountIBAN?: string;
  /**
   * Spelt Iban here but IBAN in the field it belongs to; a binding has to match each exactly.
   */
  @Input() accountIbanVariation?: string;
  @Input() accountSubHeader?: string;
  @Input() accountSubHeaderVariation?: string;
  /**
   * The button takes the whole record, with 'secondary' given beside it as the usual variation. A
   * press passes only the button's event to report, not this record.
   */
  @Input() actionButton?: ButtonRecord;
}
