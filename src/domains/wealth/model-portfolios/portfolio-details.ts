/*
 * Asks for the details of the funds in the chosen portfolio and shapes the answers for a page.
 * ofFunds() holds the stream, with `ask` to combine the questions and `view` to shape the records;
 * papersBy() uses it to list documents.
 */
import { inject, Injectable } from '@angular/core';
import { distinctUntilChanged, EMPTY, map, type Observable, switchMap } from 'rxjs';
import { eachOr } from '#business/api/answers';
import type { FundDocument, FundRecord } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { PortfolioPagesRoad } from './page-road';
import type { ModelPortfolio } from './records';

/** What the bank tells of the funds in the portfolio that the pages show. */
@Injectable({ providedIn: 'root' })
export class PortfolioDetails {
  private readonly funds = inject(FundsApi);
  private readonly road = inject(PortfolioPagesRoad);

  /**
   * Makes one flat list in which just the first paper of a fund bears its name as sectionTitle. An
   * undefined record adds no rows.
   */
  papersBy(nameOf: (paper: FundDocument) => string) {
    return this.ofFunds(
      (questions) => eachOr(questions, undefined),
      (_, records) =>
        records.flatMap((fund) =>
          (fund?.documents ?? []).map((paper, place) => ({
            sectionTitle: place === 0 ? fund?.fundName : undefined,
            title: nameOf(paper),
            imageIcon: 'c-document',
            payload: paper,
          })),
        ),
    );
  }

  /**
   * Asks again only when `chosen` becomes another object, and then drops answers still under way
   * for the previous one. With nothing chosen it emits nothing, so a subscriber keeps the last
   * view.
   */
  ofFunds<Found, View>(
    ask: (questions: readonly Observable<FundRecord>[]) => Observable<readonly Found[]>,
    view: (portfolio: ModelPortfolio, records: readonly Found[]) => View,
  ) {
    return this.road
      .live(({ chosen }) => chosen)
      .pipe(
        distinctUntilChanged(),
        switchMap((chosen) =>
          chosen
            ? ask(chosen.productListing.map(({ fundCode }) => this.funds.getFundDetail(fundCode))).pipe(
                map((records) => view(chosen, records)),
              )
            : EMPTY,
        ),
      );
  }
}
