/*
 * Fetches the analysts' view of the given share and draws it as a rating table, a target scale, a
 * graph and a table of similar shares. A change of the input makes the loader ask again, and the
 * answer passes a side step that prepares the graph before the loader receives it. The template
 * turns the same record into display texts through an imported function. Until a record is there,
 * a loading line takes its place. The graph's plan is held apart from the record, so a chart that
 * fails drops out alone and the tables stay.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnChanges } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import { StockPricesApi } from '../../shared/stock-prices-api';
import type { StockQuote } from '../../shared/stock-records';
import { consensusView, courseOfRatings, explained } from '../consensus';
import { loadTexts } from '../texts';

/** What analysts say of a share: how they rate it, what they expect it to cost, and how others like it do. */
@Component({
  selector: 'analyst-consensus',
  imports: [AsyncPipe, ChartCanvas, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (consensus.value; as consensus) {
        @let view = consensusView(consensus, stock, texts, utils);
        <div class="head">
          <div>
            <strong>{{ view.rating }}</strong>
            <small>{{ view.score }}</small>
            <small>{{ view.analysts }}</small>
          </div>
          <button type="button" class="icon-button" [attr.aria-label]="texts.Btn_About" (click)="showpopup()">
            <line-icon name="info" />
          </button>
        </div>
        <table>
          <tr>
            <th scope="col">{{ texts.Lbl_Rating }}</th>
            @for (when of texts.When; track when) {
              <th scope="col">{{ when }}</th>
            }
          </tr>
          @for (rating of view.ratings; track rating.name) {
            <tr class="bar" [style.--share.%]="rating.share">
              <th scope="row">{{ rating.name }}</th>
              @for (count of rating.data; track $index) {
                <td>{{ count }}</td>
              }
            </tr>
          }
        </table>
        <h3>{{ texts.Hdr_Target }}</h3>
        <div class="scale" aria-hidden="true">
          <span [style.left.%]="view.trianglePosition"></span>
        </div>
        <div>
          @for (fact of view.target; track fact.title) {
            <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
          }
        </div>
        <p>{{ view.forecast }}</p>
        @if (plan) {
          <h3>{{ texts.Hdr_Graph }}</h3>
          <div class="graph" aria-hidden="true">
            <div class="axis">
              <small>{{ texts.graph.yaxis.po }}</small>
              <small>{{ texts.graph.yaxis.neu }}</small>
              <small>{{ texts.graph.yaxis.neg }}</small>
            </div>
            <div class="plot"><canvas [lumoraChart]="plan" (chartFailed)="plan = undefined"></canvas></div>
          </div>
        }
        @if (view.peers.length) {
          <h3>{{ texts.Hdr_Peers }}</h3>
          <table class="peers">
            <thead>
              <tr>
                @for (column of columns; track column) {
                  <th scope="col">{{ texts.Peers[column] }}</th>
                }
              </tr>
            </thead>
            @for (peer of view.peers; track peer.name) {
              <tbody>
                <tr>
                  <th scope="rowgroup" [attr.colspan]="columns.length">{{ peer.name }}</th>
                </tr>
                <tr>
                  @for (change of peer.data; track $index) {
                    <td>{{ change }}</td>
                  }
                </tr>
              </tbody>
            }
          </table>
        }
      } @else {
        <loading-state [of]="consensus" [failure]="texts.Err_Load" />
      }
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.popup.title }}</h2>
        @for (paragraph of explained(texts); track paragraph) {
          <p>{{ paragraph }}</p>
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
      padding-block: var(--space-4);
    }

    .head {
      display: flex;
      justify-content: space-between;
    }

    .head small {
      display: block;
    }

    strong {
      font-size: var(--text-l);
    }

    small,
    p {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    h3 {
      font-size: var(--text-m);
    }

    table {
      width: 100%;
      border-collapse: collapse;
      /* With large letters, too, all columns stay within the page. */
      font-size: min(var(--text-s), 5vw);
      font-variant-numeric: tabular-nums;
    }

    :is(th, td) {
      padding-block: var(--space-2);
      font-weight: normal;
      text-align: end;
    }

    :is(th, td):first-child {
      text-align: start;
    }

    [scope='col'] {
      color: var(--ink-soft);
    }

    .bar {
      background: linear-gradient(to right, var(--series-1) var(--share), var(--neutral-soft) 0) bottom / 100%
        3px no-repeat;
    }

    .peers [scope='rowgroup'] {
      padding-bottom: 0;
      border-top: var(--hairline) solid var(--line);
      font-weight: 600;
    }

    .scale {
      height: var(--space-1);
      margin-top: var(--space-3);
      border-radius: var(--radius-s);
      background: var(--series-1);
    }

    .scale > span {
      position: relative;
      display: block;
      width: 0;
      border: 6px solid transparent;
      border-top-color: var(--ink);
      translate: -50% -10px;
    }

    .graph {
      display: flex;
      gap: var(--space-3);
      height: 9rem;
    }

    /* It ends above the names of the months. */
    .axis {
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      padding-bottom: 1.75rem;
    }

    .plot {
      position: relative;
      flex: 1;
      min-width: 0;
    }
  `,
})
export class AnalystConsensusComponent implements OnChanges {
  private readonly stocks = inject(StockPricesApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('AnalystConsensus');
  /**
   * A template reaches only members of its class, so this imported function and the next are held
   * as fields. Both are called from the template, again and again as the view is checked, so they
   * have to stay cheap and free of side effects.
   */
  protected readonly consensusView = consensusView;
  protected readonly explained = explained;
  /**
   * Keys into texts.Peers, in the order of the headings. The cells below come from peer.data by
   * position alone, so this order has to match the one in which consensusView fills that list. The
   * length, five, is also the colspan of the row that carries a peer's name.
   */
  protected readonly columns = ['sixm', 'threem', 'onem', 'onew', 'now'] as const;
  /** Kept, because each new plan moves the chart. */
  protected plan?: ChartPlan;
  /**
   * Set by showpopup and cleared when the sheet emits resetContent. Without the clearing, a second
   * tap would set true over true, and the sheet's status binding would not change.
   */
  protected isExplained = false;

  /**
   * The sole input, so a call of ngOnChanges means that another share object has arrived.
   */
  @Input({ required: true }) stock!: StockQuote;

  /**
   * Without a share the loader gets EMPTY, which completes without a value, and no request is
   * sent. With one, tap sets the plan before the record travels on to the loader, so the template
   * finds both together. A record with an empty history sets the plan to undefined; otherwise the
   * graph of an earlier share would stay below the new tables.
   */
  protected readonly consensus = new Loading(() =>
    // The field is made before the input is set.
    (this.stock as StockQuote | undefined)
      ? this.stocks
          .retrieveAnalystConsensus(this.stock.stockCode)
          .pipe(
            tap(
              (consensus) =>
                (this.plan = consensus.history.length ? linePlan(courseOfRatings(consensus)) : undefined),
            ),
          )
      : EMPTY,
  );

  /**
   * Angular calls this before the first rendering too, once the input is set, so it starts the
   * first request as well as the later ones. Inputs are compared by identity: a new object for the
   * same share also asks again.
   */
  ngOnChanges(): void {
    this.consensus.again();
  }

  /**
   * Only raises the flag. The paragraphs come from the texts already loaded, so nothing is fetched
   * here.
   */
  protected showpopup(): void {
    this.isExplained = true;
  }
}
