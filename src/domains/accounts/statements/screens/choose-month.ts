/*
 * Shows the statements that the screen before has put on statementRoad, grouped by year with the
 * latest year unfolded, and has the service show the one that is tapped. It fetches no list
 * itself: what is on the road at creation is what it shows. A tap runs downloadPdf, which marks
 * the statement as loading, tags the action and calls showStatement. A missing document or a
 * failed call sets error, which opens the sheet.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { showDay } from '#base/days';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { EStatementService } from '../e-statement-service';
import { ErrorSheet } from '../parts/error-sheet';
import { type EStatement, filePrefix, yearsOf } from '../relationship';
import { statementRoad } from '../road';
import { tags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The statements of one account or card, by their years. The phone shows the one that the customer taps. */
@Component({
  selector: 'e-statement-list',
  imports: [AsyncPipe, controls, ErrorSheet],
  template: `
    @if (chosen && (texts$ | async); as texts) {
      @if (fileTexts$ | async; as fileTexts) {
        <zorv-page>
          <page-header [title]="chosen.relationship.relationShipHeader" />
          <main class="page-body">
            @for (one of yearList; track one.year; let isLatest = $first) {
              <details class="card" [open]="isLatest">
                <summary list-row>{{ one.year }}</summary>
                @for (statement of one.months; track statement.statementId) {
                  <button
                    type="button"
                    list-row
                    icon="document"
                    [spinnerBtn]="loading === statement"
                    (click)="downloadPdf(statement, fileTexts)"
                  >
                    {{ nameOf(statement) }}
                  </button>
                }
              </details>
            }
          </main>
          <statement-error-sheet [error]="error" (closed)="error = undefined" />
        </zorv-page>
      }
    }
  `,
  styles: `
    summary {
      font-weight: 600;
    }
  `,
})
export class EStatementListComponent {
  private readonly calls = inject(EStatementService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);

  readonly texts$ = loadTexts('estatement-200');
  readonly fileTexts$ = loadTexts('estatement-700');
  /**
   * Undefined if no account was chosen in this session of the road, for instance when the address
   * is opened directly. The template then renders nothing and downloadPdf returns at once.
   */
  readonly chosen = statementRoad.state.chosen;
  /**
   * Must stand below chosen, since fields are set in the order in which they are written.
   */
  readonly yearList = yearsOf(this.chosen?.statements ?? []);
  /** The one that is on its way. */
  loading?: EStatement;
  error?: 'missing' | 'failed';

  /**
   * Gives both the label of the button and the title of the document, such as "March 2024", so the
   * two match.
   */
  nameOf({ statementDate }: EStatement): string {
    return showDay(statementDate, 'MMMM YYYY');
  }

  downloadPdf(statement: EStatement, texts: Texts['estatement-700']): void {
    // While one document is on its way, taps on any statement are ignored.
    if (!this.chosen || this.loading) return;
    // Told without a call or a tag, since it is known from the list that there is no document.
    if (statement.statementOnDemandStatus) return void (this.error = 'missing');
    const { relationship } = this.chosen;
    const month = this.nameOf(statement);
    this.loading = statement;
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.doDownloadPDF(relationship, month));
    // The prefix depends on the type: "BS" and "CS" share one, and a type without a text gets
    // Txt_PDF_HeaderLabel. Leaving the screen ends the subscription, and finalize clears the
    // spinner in every case.
    this.calls
      .showStatement(statement, { title: month, filePrefix: filePrefix(relationship.stmtType, texts) })
      .pipe(
        finalize(() => (this.loading = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: () => (this.error = 'failed') });
  }
}
