import type { Reply } from '#bank/calls';
import { inject, Injectable } from '@angular/core';
import {
  catchError,
  concat,
  defer,
  ignoreElements,
  map,
  type Observable,
  of,
  repeat,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { type Day, readDay } from '#base/days';
import { listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { relationshipBy } from '../shared/relationships';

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
  /** The bank says which reports are theirs. Else those of nobody in particular may be, too. */
  readonly isTold: boolean;
  /** The latest first. */
  readonly reports: readonly AdvisorReport[];
}

export interface ReportList {
  /** One for each relationship, also where there is no report yet. */
  readonly relationshipKey: readonly ReportGroup[];
  /** The bank doesn't say in a way that we know whose they are. */
  readonly others: readonly AdvisorReport[];
  /** The bank has nothing to list now. What it has listed before still holds. */
  readonly isRefused: boolean;
  /** It hasn't listed any. New ones can be made all the same. */
  readonly isUntold: boolean;
}

/** Since when and until when a report can tell. */
interface EvaluationDates {
  readonly relationships: readonly { readonly evaluationDates: readonly Span[] }[];
}

/** The customer has asked for the same report, which is still being made. */
export const REPORT_IN_PROGRESS = 'REPORT_IN_PROGRESS';

/** Refused with this code where there is no report to list. */
const nothingToList = 'businessValidationError';

@Injectable({ providedIn: 'root' })
export class AdvisorReports extends ApiBase {
  private readonly steps = inject(Steps);

  getFhwReportList(): Observable<ReportList> {
    return this.call('mutualFund/getRelationshipsAndAccounts').pipe(
      map((reply) => relationshipsIn(reply, this.appStore.getCustomerProfile())),
      switchMap((relationshipNumbers) =>
        this.call('advisorReports/getFhwReportList', {
          body: { relationshipNumbers, reportLanguageCode: 'en' },
        }).pipe(
          catchError((why: unknown) => {
            if (why instanceof CallFailure && why.customCode === nothingToList) return of(undefined);
            throw why;
          }),
          map((list): ReportList => {
            const isUntold = list !== undefined && !areTold(list);
            const groups = groupsIn(isUntold ? {} : (list ?? {}), relationshipNumbers);
            return { ...groups, isRefused: !list, isUntold };
          }),
        ),
      ),
    );
  }

  getEvaluationDates(relationshipId: string): Observable<EvaluationDates> {
    return this.call('advisorReports/getEvaluationDates', {
      body: { relationshipNumbers: [{ relationshipId }] },
    }).pipe(
      map(({ relationships }) => ({
        relationships: listed(
          ({ evaluationDates }) =>
            evaluationDates ? { evaluationDates: listed(spansIn, evaluationDates) } : [],
          relationships,
        ),
      })),
    );
  }

  /** @param text says where to look when nobody knows whether it has worked. */
  generate(wish: Span & Pick<ReportGroup, 'relationshipId'>, text: string): Plan {
    return this.steps
      .given({ ...wish, reportLanguageCode: 'en' } as const)
      .request((body) => this.call('advisorReports/generate', { body }), { whereToLook: { text } });
  }

  /** For whoever has passed the step-up "fhwReport". */
  getDocument({ reportId }: AdvisorReport): Observable<{ readonly pdfBinary: string }> {
    return this.call('advisorReports/document', { body: { reportId } }).pipe(
      map(({ pdfBinary }) => ({ pdfBinary: needed(pdfBinary) })),
    );
  }
}

/** None where either end isn't known. */
function spansIn(one: { readonly fromDate?: string; readonly toDate?: string }): readonly Span[] {
  const [fromDate, toDate] = [readDay(one.fromDate), readDay(one.toDate)];
  return fromDate && toDate ? [{ fromDate, toDate }] : [];
}

interface NumberedRelationship {
  readonly relationshipId: string;
  readonly relationshipName: string;
  readonly displayRelationshipNumber?: string;
}

/** The bank tells of each as often as it has accounts. */
const relationshipsIn = (
  { mutualFundAccountRelationship }: Reply<'mutualFund/getRelationshipsAndAccounts'>,
  profile: CustomerProfile | undefined,
): readonly NumberedRelationship[] => [
  ...new Map(
    listed('relationshipId', mutualFundAccountRelationship).map(
      ({ relationshipId, relationshipTitle, displayRelationshipNumber }) => {
        const relationshipName =
          relationshipTitle || relationshipBy(profile, relationshipId).accountNames || relationshipId;
        return [relationshipId, { relationshipId, relationshipName, displayRelationshipNumber }];
      },
    ),
  ).values(),
];

/** Whether we can read which reports there are, or that there are none. */
function areTold({ relationshipKey }: Reply<'advisorReports/getFhwReportList'>): boolean {
  const groups = relationshipKey?.filter((one) => one.relationshipNumbers ?? one.reports);
  const isEmpty = relationshipKey?.length === 0;
  // Beside others that have theirs, a relationship without a list has no report.
  const areListed = groups?.some(({ reports }) => reports) === true;
  return isEmpty || (areListed && groups.every(({ reports = [] }) => listedIfTold('reportId', reports)));
}

/** What tells one relationship from another, also where the rest of its number is masked. */
const markOf = (displayRelationshipNumber = ''): string => displayRelationshipNumber.slice(5, 9);

export function groupsIn(
  { relationshipKey = [] }: Reply<'advisorReports/getFhwReportList'>,
  relationships: readonly NumberedRelationship[],
): Pick<ReportList, 'relationshipKey' | 'others'> {
  const told = relationshipKey.map(({ relationshipNumbers, reports = [] }) => ({
    mark: markOf(relationshipNumbers?.[0]?.displayRelationshipNumber),
    reports: listed(
      ({ reportId, isReady, ...span }) =>
        spansIn(span).map((known) => ({ reportId, ...known, isReady: isReady !== false })),
      listed('reportId', reports),
    ),
  }));
  const marks = relationships.map((one) => markOf(one.displayRelationshipNumber));
  const reportsOf = (isWanted: (mark: string) => boolean) =>
    told.filter(({ mark }) => isWanted(mark)).flatMap(({ reports }) => reports);
  return {
    relationshipKey: relationships.map(({ relationshipId, relationshipName }, place) => ({
      relationshipId,
      relationshipName,
      isTold: relationships.length > 1 && marks[place] !== '',
      reports: reportsOf((mark) => mark !== '' && mark === marks[place]),
    })),
    others: reportsOf((mark) => mark === '' || !marks.includes(mark)),
  };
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
