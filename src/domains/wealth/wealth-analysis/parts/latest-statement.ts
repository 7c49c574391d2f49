/*
 * Leads to the statement of one relationship. A tap on the row goes there directly if there is
 * just one, and otherwise opens a sheet in which the customer picks. Both paths end in
 * navigateStatementToLumora, which hands the chosen relationship on as parameters, so what the
 * target gets doesn't depend on the path taken.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { rooms, RoomWays } from '../../dashboard/public';
import type { InvestmentReturns } from '../records';
import { clicks, views } from '../tags';
import { loadTexts } from '../texts';

/** The way to the latest statement. Whoever also invests with others says first whose he wants to see. */
@Component({
  selector: 'latest-statement',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row icon="document" (click)="statementClicked()">
          {{ texts.Btn_Statement }}
        </button>
      </div>
      <zorv-bottomsheet [status]="isChoosing" (resetContent)="isChoosing = false">
        <h2>{{ texts.Hdr_Statement }}</h2>
        <div class="card">
          @for (one of of; track one.relationshipId) {
            <button type="button" list-row icon="document" (click)="choose(one)">
              {{ one.relationshipTitle }}
            </button>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class LatestStatement {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('wealthanalysis_200');
  protected isChoosing = false;

  /** At least one. */
  @Input({ required: true }) of!: readonly InvestmentReturns[];

  protected statementClicked(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.statement);
    // Two or more relationships open the sheet, and its page view is reported as well. Exactly one
    // skips it. With an empty list first is undefined, and nothing opens though the tap was
    // reported.
    const [first, ...others] = this.of;
    if (others.length > 0) {
      this.isChoosing = true;
      this.analytics.triggerSiteCatalyst('PAGELOAD', views.statements);
    } else if (first) this.navigateStatementToLumora(first);
  }

  /**
   * Reported apart from the tap that opened the sheet, so a customer with several relationships
   * causes two actions on the way.
   */
  protected choose(one: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.statementChosen);
    this.navigateStatementToLumora(one);
  }

  /**
   * The parameter relationShipId has a capital S, unlike the field it is filled from, so shorthand
   * would send another key.
   */
  private navigateStatementToLumora({ relationshipId, relationshipTitle }: InvestmentReturns): void {
    this.ways.open({
      link: rooms.reports.statementHighlights.link,
      params: { relationShipId: relationshipId, relationshipName: relationshipTitle, param: 'WA' },
    });
  }
}
