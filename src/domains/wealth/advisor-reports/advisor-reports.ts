import { inject, Injectable } from '@angular/core';
import { concat, defer, ignoreElements, map, type Observable, repeat, take, timer } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** From one evaluation of a portfolio to a later one. */
export interface Span {
  readonly fromDate: Day;
  readonly toDate: Day;
}

export interface AdvisorReport extends Span {
  readonly reportId: string;
  /** Until then it is being made. */
  readonly isReady: boolean;
}

/** The reports on what the customer has invested alone, or with the same people. */
export interface ReportGroup {
  readonly relationshipId: string;
  readonly relationshipName: string;
  /** The latest first. */
  readonly reports: readonly AdvisorReport[];
}

/** Since when and until when a report can tell. */
export interface EvaluationDates {
  readonly relationships: readonly { readonly evaluationDates: readonly Span[] }[];
}

export type Requested = Pick<AdvisorReport, 'reportId'>;

/** The customer has asked for the same report, which is still being made. */
export const REPORT_IN_PROGRESS = 'REPORT_IN_PROGRESS';

const group = 'advisorReports';

@Injectable({ providedIn: 'root' })
export class AdvisorReports extends ApiBase {
  private readonly steps = inject(Steps);

  /** One group for each relationship that has invested something, also where there is no report yet. */
  getFhwReportList(): Observable<ServiceReply<{ readonly relationshipKey: readonly ReportGroup[] }> | null> {
    return this.request(group, 'getFhwReportList', { reportLanguageCode: 'en' });
  }

  getEvaluationDates(relationshipId: string): Observable<ServiceReply<EvaluationDates> | null> {
    return this.request(group, 'getEvaluationDates', { relationshipNumbers: [{ relationshipId }] });
  }

  /** @param text says where to look when nobody knows whether it has worked. */
  generate(wish: Span & Pick<ReportGroup, 'relationshipId'>, text: string): Plan<Requested> {
    return this.steps
      .given({ ...wish, reportLanguageCode: 'en' })
      .request((given) => this.request<Requested>(group, 'generate', given), { whereToLook: { text } });
  }

  /** For whoever has passed the step-up "fhwReport". */
  getDocument({ reportId }: AdvisorReport): Observable<ServiceReply<{ readonly pdfBinary: string }> | null> {
    return this.request(group, 'document', { reportId });
  }
}

/** The bank gives them in no order. The earliest beginning goes with the earliest end, and so on. */
export function sortDates(dates: readonly Span[]): readonly Span[] {
  const ends = dates.map(({ toDate }) => toDate).sort();
  return dates
    .map(({ fromDate }) => fromDate)
    .sort()
    .map((fromDate, place) => ({ fromDate, toDate: ends[place] ?? fromDate }));
}

/** So many times in a row. Each answer of the bank's keeps the customer signed on, also one who has put his phone down. */
const most = 6;

/** Counts the seconds down to zero, looks again, and starts over. */
export const countingDown = (seconds: number, lookAgain: Observable<unknown>): Observable<number> =>
  defer(() =>
    concat(
      timer(0, 1000).pipe(
        map((passed) => seconds - passed),
        take(seconds + 1),
      ),
      lookAgain.pipe(ignoreElements()),
    ),
  ).pipe(repeat(most));
