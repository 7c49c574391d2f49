/*
 * Lists a bond's documents as buttons, or one line of text where there are none. A tap reports the
 * document's type, notes the document in BondReviews and opens it through BondPapers. Nothing is
 * drawn before the texts have come. The marks beside the rows are read from BondReviews whenever
 * the template is drawn, so they follow a tap without any state kept here.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondDocument, BondRecord } from '../../shared/bond-records';
import { BondPapers } from '../bond-papers';
import { bondTags } from '../tags';
import { loadTexts } from '../texts';
import { BondReviews } from '../warnings';

/** What there is to read of a bond. */
@Component({
  selector: 'bond-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (document of documents; track document.url) {
        <button type="button" list-row icon="document" (click)="goViewDocument(document)">
          {{ document.title }}
          @if (isFromRecap) {
            <small>{{
              reviews.hasViewed(bond, document.item)
                ? texts.Txt_eBondsProductDetails_VIEWED
                : texts.Txt_eBondsProductDetails_REVIEW_REQUIRED
            }}</small>
          }
        </button>
      } @empty {
        <p>{{ texts.Txt_NoDocument }}</p>
      }
    }
  `,
})
export class BondDocuments {
  private readonly papers = inject(BondPapers);
  private readonly tags = bondTags();
  protected readonly reviews = inject(BondReviews);
  protected readonly texts$ = loadTexts('ebonds200Content');
  @Input({ required: true }) bond!: BondRecord;
  @Input({ required: true }) documents!: readonly BondDocument[];
  /** He reviews an order: what he still has to read is marked. */
  @Input() isFromRecap = false;

  protected goViewDocument(document: BondDocument): void {
    this.tags.openDocument(document.documentTypeKey);
    // Noted under `item`, the key that the template asks `hasViewed` for, while the rows are
    // tracked by `url`. The note doesn't wait for the paper to open.
    this.reviews.note(this.bond, document.item);
    this.papers.open(document);
  }
}
