/*
 * Lists the accounts and cards that have statements, in sections that fold, and fetches the
 * statements of the one that is tapped. The list loads through a Loading, whose value decides
 * between the sections, the text for an empty list and the loading state. A tap runs
 * showMonthYearPicker, which puts the relationship and its statements on statementRoad and then
 * routes to the months, where the next screen picks them up. If there are no statements or the
 * call fails, the customer stays here and the error sheet says why.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { EStatementService } from '../e-statement-service';
import { ErrorSheet } from '../parts/error-sheet';
import { sectionsOf, type StatementRelationship } from '../relationship';
import { statementRoad, steps } from '../road';
import { tags } from '../tags';
import { loadTexts } from '../texts';

/** Whose statements the customer wants to see. */
@Component({
  selector: 'e-statement-relationship',
  imports: [AsyncPipe, controls, ErrorSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_EStatements" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (sections.length) {
            <p>{{ texts.Txt_Choose }}</p>
            @for (section of sections; track section.title) {
              <details class="card" open>
                <summary list-row>
                  <h2>{{ texts[section.title] }}</h2>
                  <span class="visually-hidden when-open">{{ texts.Lbl_ChevronUp }}</span>
                  <span class="visually-hidden when-shut">{{ texts.Lbl_ChevronDown }}</span>
                </summary>
                @for (row of section.rows; track row.id) {
                  <button
                    type="button"
                    list-row
                    [spinnerBtn]="selectedStmtListItem === row"
                    (click)="showMonthYearPicker(row)"
                  >
                    <span class="visually-hidden">{{ row.RelationshipNumA11Y }}</span>
                    <span aria-hidden="true">{{ row.relationShipHeader }}</span>
                    <small>{{ row.relationShipName }}</small>
                  </button>
                }
              </details>
            }
          } @else if (relationships.value) {
            <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
          } @else {
            <loading-state [of]="relationships" [failure]="texts.Err_Load" />
          }
        </main>
        <statement-error-sheet [error]="error" (closed)="error = undefined" />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    [open] .when-shut,
    :not([open]) > summary .when-open {
      display: none;
    }
  `,
})
export class EStatementRelationshipComponent {
  private readonly calls = inject(EStatementService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once for this screen and used twice, for the tag at the start and for the section of
   * closed cards, so the two agree.
   */
  private readonly enableClosedCardStmt =
    inject(AppStore).getGlobalConfig().functionsEligible.enableClosedCardStmt;
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('estatement-100');
  readonly relationships = new Loading(() => this.calls.getRelationships());
  /** The one whose statements are on their way. */
  selectedStmtListItem?: StatementRelationship;
  /**
   * Opens the sheet while it is set. The template clears it when the sheet closes, so the same
   * error can show again after another tap.
   */
  error?: 'none' | 'failed';

  constructor() {
    // Loading the screen is tagged just where closed cards are offered.
    if (this.enableClosedCardStmt) this.analytics.triggerSiteCatalyst('PAGELOAD', tags.closedCardLoad);
  }

  /**
   * Worked out anew whenever the template reads it. The arrays are new each time but the rows in
   * them are the same objects, so the comparison with selectedStmtListItem that drives the spinner
   * still holds. Before the answer, and after a failure, it is empty; the template then looks at
   * relationships.value to tell an empty answer from a missing one.
   */
  get sections() {
    return sectionsOf(this.relationships.value ?? [], this.enableClosedCardStmt);
  }

  showMonthYearPicker(relationship: StatementRelationship): void {
    // One call at a time: further taps are ignored until finalize has cleared the field, or two
    // answers could compete for the road and the route.
    if (this.selectedStmtListItem) return;
    this.selectedStmtListItem = relationship;
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.selectedStatement(relationship));
    // finalize clears the row after success, failure and the end of the screen alike, so it can't
    // stay locked. takeUntilDestroyed drops a late answer, which would otherwise route a customer
    // who has already left.
    this.calls
      .getStatements(relationship.id)
      .pipe(
        finalize(() => (this.selectedStmtListItem = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: ({ statements }) => {
          // An answer without statements is no failure, but the next screen would be blank, so the
          // road is left untouched and the sheet explains.
          if (statements.length === 0) return void (this.error = 'none');
          // Has to be set before routing, because the next screen reads it once, while it is being
          // created.
          statementRoad.state.chosen = { relationship, statements };
          this.animation.routingService('forward', '', steps.chooseMonth);
        },
        error: () => (this.error = 'failed'),
      });
  }
}
