/*
 * Offers a searchable list of funds to replace the one in `fund`, on a sheet that is open as long
 * as that input is set. AskedList calls `ask` with a keyword; the search gets the currency and
 * risk rating along with it, and what the portfolio already holds is sifted out here. A tap leads
 * to the step for that fund and changes nothing in the portfolio. The parent has to unset `fund`
 * on `closed`, since the sheet doesn't do so itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { map, type Observable, zip } from 'rxjs';
import { fillIn } from '#base/text';
import { rsData } from '#core/calls/reply';
import { AskedList } from '#core/controls/asked-list';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { AnimationService } from '#core/routing/animation-service';
import type { FundRow } from '../../shared/fund-records';
import { MutualFundApiService } from '../../shared/mutual-fund-api';
import type { PortfolioFund } from '../records';
import { portfolioRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

interface Row extends SelectorRow {
  /**
   * Travels with the label, so that show() can take the fund's code from the tapped row.
   */
  readonly fund: FundRow;
}

/** The funds that can take the place of one: in its currency, and no riskier than suits the customer. */
@Component({
  selector: 'other-funds',
  imports: [AskedList, AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="fund !== undefined" (resetContent)="closed.emit()">
        @if (fund; as fund) {
          <asked-list
            [headerTxt]="fillIn(texts.Hdr_Others, { fund: fund.fundName })"
            [labels]="{ search: texts.Txt_Find, noMatch: texts.Txt_NoOther, failure: texts.Err_Others }"
            [ask]="ask"
            (listEmitter)="show($event)"
          />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    /* The list brings its own room. */
    asked-list {
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class OtherFunds {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(MutualFundApiService);
  private readonly state = portfolioRoad.state;
  protected readonly texts$ = loadTexts('eMFPortfolioCustomization');
  protected readonly fillIn = fillIn;

  /** Without it, the sheet is closed. */
  @Input() fund?: PortfolioFund;
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * A field with an arrow function, because the template hands it over as a value and a plain
   * method would lose its `this`. It reads `fund` and the state at each call, so it goes by the
   * current ones.
   */
  protected readonly ask = (keyword: string): Observable<readonly Row[]> => {
    const currencies = this.fund && [this.fund.fundCurrencyCode];
    const { riskRating } = this.state.relationship ?? {};
    // Waits for both, as each note needs the texts. Then funds already in the portfolio drop out
    // by their code: if A, B and C are found and B is held, A and C remain.
    return zip(this.api.search({ keyword, currencies, riskRating }), this.texts$).pipe(
      map(([reply, texts]) =>
        rsData(reply)
          .funds.filter(({ fundCode }) => !this.state.funds.some((one) => one.fundCode === fundCode))
          .map((fund) => ({ fund, label: fund.fundName, note: aboutOf(fund, texts) })),
      ),
    );
  };

  /** He reads about it before he takes it. */
  protected show({ fund: { fundCode } }: Row): void {
    this.animation.routingService('forward', '', steps.fund, { queryParams: { fundCode } });
  }
}

/**
 * Can stand below the class because it runs only when a search has answered. Called while the
 * module still loads, a const further down could not be used yet.
 */
const aboutOf = (
  { fundHouseName: house, riskRating: rating }: FundRow,
  { Txt_Other }: Texts['eMFPortfolioCustomization'],
): string => fillIn(Txt_Other, { house, rating });
