/*
 * Lists the warnings of a bond and below them its features, once all three sets of texts have
 * loaded. A tap on a warning opens the sheet where it can be accepted; a tap on a feature reports
 * its label and opens the drawer, unless it has no explanation and is disabled. The sheet records
 * an agreement in BondReviews and the marks here are read from there, so no event has to pass
 * between them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondRecord } from '../../shared/bond-records';
import { featuresOf } from '../facts';
import { bondTags } from '../tags';
import { loadTexts, loadWords } from '../texts';
import { BondReviews, warningsOf } from '../warnings';
import { InformationDrawer } from './information-drawer';
import { WarningSheet } from './warning-sheet';

/** What a buyer should know of a bond: first what he has to accept, then what is only good to know. */
@Component({
  selector: 'special-features',
  imports: [AsyncPipe, controls, InformationDrawer, WarningSheet],
  template: `
    @let warnings = warnings$ | async;
    @let texts = texts$ | async;
    @let features = features$ | async;
    @if (warnings && texts && features) {
      @for (warning of warningsOf(bond); track warning) {
        <button type="button" list-row icon="warning" (click)="sheet.open(warning)">
          {{ warnings[warning].label }}
          @if (isFromRecap) {
            <small>{{
              reviews.hasViewed(bond, warning)
                ? texts.Txt_eBondsProductDetails_VIEWED
                : texts.Txt_eBondsProductDetails_REVIEW_REQUIRED
            }}</small>
          }
        </button>
      }
      @for (words of featuresOf(bond, features); track words.label) {
        <button
          type="button"
          list-row
          [icon]="words.about ? 'info' : undefined"
          [disabled]="!words.about"
          (click)="tags.explain(words.label); drawer.open(words)"
        >
          {{ words.label }}
        </button>
      }
      <warning-sheet #sheet [bond]="bond" />
      <ebonds-information-drawer #drawer />
    }
  `,
})
export class SpecialFeatures {
  protected readonly reviews = inject(BondReviews);
  protected readonly tags = bondTags();
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly features$ = loadWords('features');
  /**
   * Looked up by the bare codes that `warningsOf` returns, whereas `featuresOf` takes its words as
   * an argument and returns entries ready to show.
   */
  protected readonly warnings$ = loadWords('warnings');
  protected readonly warningsOf = warningsOf;
  protected readonly featuresOf = featuresOf;
  /**
   * List and sheet share this one bond, so an agreement is noted under the same bond whose marks
   * are shown.
   */
  @Input({ required: true }) bond!: BondRecord;
  /** He reviews an order: what he still has to read is marked. */
  @Input() isFromRecap = false;
}
