/*
 * Keeps what the customer sees and chooses across the report pages, and turns the bank's answers
 * into rows, texts and outcomes for them. Nearly all of it lives in one visit, which openList
 * begins anew. The list is asked for by the customer or by a countdown, and both answers end in
 * the same two methods, keep and miss. A new report needs a relationship first, then days from
 * that relationship's evaluation dates, and only then can the wish be sent.
 */
import { inject } from '@angular/core';
import {
  catchError,
  concat,
  defer,
  filter,
  map,
  type Observable,
  of,
  startWith,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { type Day, showDay } from '#base/days';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import {
  type AdvisorReport,
  AdvisorReports,
  countingDown,
  REPORT_IN_PROGRESS,
  type ReportGroup,
  type ReportList,
  sortDates,
  type Span,
} from './advisor-reports';
import { ChosenInvestor } from '../shared/chosen-investor';
import { datesText, errorText, listText, newText, noticeText } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Seconds after which the list of reports is asked for anew. */
    fhwReportRefreshTimer?: number;
  }
}

/**
 * In seconds. It stands in only where the configuration has no value; a configured 0 would be
 * kept, since ?? lets it through.
 */
const usualTimer = 30;
/**
 * Works by matching no relationship: shownGroups finds no group with this id and falls back to
 * showing them all.
 */
const everybody = 'ALL';

interface Visit {
  readonly order: Submission;
  /** Whose reports he wants to see, if not all. */
  readonly relationshipId?: string;
  /**
   * Undefined until a list has been kept, whereas an empty array means that the customer has no
   * relationships. isEmpty relies on the difference.
   */
  readonly groups?: readonly ReportGroup[];
  /**
   * Reports that groupsIn could not match to one of the relationships. shownGroups puts them under
   * a heading of their own.
   */
  readonly others?: readonly AdvisorReport[];
  /** The latest question for them. */
  readonly hasFailed?: boolean;
  /** The one that he opens. */
  readonly report?: AdvisorReport;

  // Of the report that he wants to have
  readonly investor?: ReportGroup;
  /** On which its portfolio was evaluated. */
  readonly dates?: readonly Span[];
  readonly fromDate?: Day;
  readonly toDate?: Day;
  /** Which of the two he chooses, and which day he has tapped. */
  readonly end?: keyof Span;
  readonly picked?: Day;
}

/** What advisers report of the customer's portfolios, and new reports for the days that he chooses. */
export class AdvisorReportFdm extends LumoraProviderBase {
  private readonly investor = inject(ChosenInvestor);
  private readonly reports = inject(AdvisorReports);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(listText);
  private readonly noticeText = this.texts(noticeText);
  private readonly newText = this.texts(newText);
  private readonly datesText = this.texts(datesText);
  private readonly errorText = this.texts(errorText);
  private readonly visit = this.pageRoad((scope): Visit => ({ order: new Submission(scope) }));
  /**
   * Fires at each getReportList, so that the countdown starts over and doesn't ask again shortly
   * after the customer's own question.
   */
  private readonly refreshes = new Subject<void>();
  /**
   * Kept outside the visit, because openList begins a new one and would lose it.
   */
  private knowsReports = false;

  /**
   * The shared investor takes in the link's params first. Whatever relationshipId it then has
   * becomes the filter with which the list opens.
   */
  arrive({ params }: Entry) {
    this.investor.choose(params);
    this.visit.begin({ relationshipId: this.investor.relationshipId });
    return this.knowsReports ? 'known' : 'new';
  }

  proceed(): void {
    this.knowsReports = true;
  }

  // The list

  openList() {
    // Only the filter is carried over. The old groups, the opened report and a half-filled form
    // are left behind, so nothing chosen from an earlier list is mixed with the new one.
    const { relationshipId } = this.visit.state;
    this.visit.begin({ relationshipId });
    return this.getReportList();
  }

  /** The page shows in any case, and says what has gone wrong. */
  getReportList() {
    this.refreshes.next();
    return this.load(this.reports.getFhwReportList(), {
      ok: (list) => this.keep(list),
      failed: () => this.miss(),
    });
  }

  /** The seconds until the list is asked for anew. */
  reportListSubHeader(): Observable<string> {
    const seconds = this.lumoraRules.functionsEligible?.fhwReportRefreshTimer ?? usualTimer;
    // With 30 seconds the text runs from 30 down to 0, and then the list is asked for. The next
    // round waits until that answer is in. After six rounds the resting text stays until the next
    // refresh.
    const texts = countingDown(seconds, this.lookAgain()).pipe(
      // The market's own text may call the seconds by another name.
      map((left) => this.text.Txt_WealthFHWLanding_RefreshCountdown.replace(/\{.*?\}/, String(left))),
    );
    // startWith begins the first count without waiting for a refresh. At a refresh, switchMap
    // drops the running count together with a look that is still under way, so that older answer
    // no longer reaches keep.
    return this.refreshes.pipe(
      startWith(undefined),
      switchMap(() => concat(texts, of(this.text.Txt_Resting))),
    );
  }

  fhwListErr = () => this.visit.live(({ hasFailed }) => hasFailed === true);

  hasInvested = () => this.visit.live(({ groups = [] }) => groups.length > 0);
  hasSeveral = () => this.visit.live(({ groups = [] }) => groups.length > 1);

  /**
   * The chip for all is checked whenever the chosen id matches no group, the same rule by which
   * shownGroups shows everything. An id from a link that isn't in the list thus still leaves one
   * chip checked.
   */
  filters = () =>
    this.visit.live(({ groups = [], relationshipId = everybody }) => [
      {
        name: this.text.Btn_WealthFHWLanding_All,
        value: everybody,
        checked: !groups.some((one) => one.relationshipId === relationshipId),
      },
      ...groups.map(({ relationshipId: value, relationshipName: name }) => ({
        name,
        value,
        checked: value === relationshipId,
      })),
    ]);

  /**
   * The value for all is no relationship, so it is set as the filter here but not handed to the
   * shared investor.
   */
  filter({ payload: { clickedItem: relationshipId } }: Tap<Selection>): void {
    if (relationshipId !== everybody) this.investor.choose({ relationshipId });
    this.visit.set({ relationshipId });
  }

  /**
   * Waits for a first list and keeps quiet after a failure. Otherwise the page would claim that
   * there are no reports while it is still loading, or beside the error text.
   */
  isEmpty = () =>
    this.visit.live(
      ({ groups, hasFailed }) =>
        groups !== undefined && !hasFailed && this.shownGroups.every(({ reports }) => reports.length === 0),
    );

  emptyText = () =>
    this.visit.live(({ groups = [] }) =>
      groups.length > 0 ? this.text.Txt_NoReport : this.text.Txt_NoInvestment,
    );

  /**
   * Groups without reports vanish in the flatMap, and only the first row of a group carries its
   * title: three reports give one heading and three rows. The payload is the report that
   * chooseReport receives.
   */
  reportRows = () =>
    this.visit.live(() =>
      this.shownGroups.flatMap(({ relationshipName, reports }) =>
        reports.map((report, place) => ({
          sectionTitle: place === 0 ? relationshipName : undefined,
          title: this.nameOf(report),
          note: report.isReady ? undefined : this.text.Txt_InProgress,
          imageIcon: report.isReady ? 'c-document' : 'c-clock',
          payload: report,
        })),
      ),
    );

  // One report

  chooseReport({ payload: report }: Tap<AdvisorReport>) {
    // No outcome is returned for a report that is still being made, so the notice doesn't open.
    if (!report.isReady) {
      this.toast(this.text.Txt_NotReady, { variation: 'news' });
      return undefined;
    }
    this.visit.set({ report });
    return 'ready' as const;
  }

  hasReport = () => this.visit.has('report');

  /** A closed step-up leads nowhere. */
  openReport(): Observable<'shown' | ReturnType<typeof refused>> {
    // Read before the step-up, so the document fetched is the one for which he confirmed the
    // notice. The request goes out only once stepUp has given a truthy value.
    const report = this.visit.need('report');
    return this.stepUp('fhwReport').pipe(
      filter(Boolean),
      switchMap(() =>
        this.load(this.reports.getDocument(report), {
          ok: ({ pdfBinary }) => {
            // The outcome doesn't wait for the phone: the sheet can close while the document is
            // still opening, and an error from there arrives as a toast.
            this.show(pdfBinary, report);
            return 'shown' as const;
          },
          failed: (why) => refused(why, this.noticeText, this.noticeText.Txt_Later),
        }),
      ),
    );
  }

  // A new one

  /** Who has invested with nobody else need not say whose portfolio he means. */
  beginNewReport() {
    const { groups = [], relationshipId } = this.visit.state;
    if (groups.length === 0) return 'lost';
    // With several groups the filter of the list decides. If it stands at all, find gives
    // undefined, and the form has to ask for the relationship before it can offer days.
    const investor = onlyOne(groups) ?? groups.find((one) => one.relationshipId === relationshipId);
    this.begin(investor);
    return 'begun';
  }

  relationships = () =>
    this.visit.live(({ groups = [], investor }) =>
      groups.map((one) => ({
        title: one.relationshipName,
        isChosen: one.relationshipId === investor?.relationshipId,
        payload: one,
      })),
    );

  /**
   * Picking the same relationship again keeps the days already chosen. Another one clears them
   * through begin.
   */
  chooseRelationship({ payload: investor }: Tap<ReportGroup>): void {
    if (investor.relationshipId !== this.visit.state.investor?.relationshipId) this.begin(investor);
  }

  chosenRelationship = () => this.visit.live(({ investor }) => ({ chosen: investor?.relationshipName }));
  selectedFromDate = () => this.visit.live(({ fromDate }) => ({ chosen: fromDate && showDay(fromDate) }));
  selectedToDate = () => this.visit.live(({ toDate }) => ({ chosen: toDate && showDay(toDate) }));

  chooseFromDate = () => this.getEvaluationDatesList('fromDate');
  chooseToDate = () => this.getEvaluationDatesList('toDate');

  /**
   * getEvaluationDatesList sets both before it answers that the sheet can open.
   */
  hasDates = () => this.visit.has('dates', 'end');

  getDateSelectionHeader = () =>
    this.visit.live(({ end }) =>
      end === 'toDate'
        ? this.datesText.Txt_WealthFHWDates_SelectTo
        : this.datesText.Txt_WealthFHWDates_SelectFrom,
    );

  /** A report ends after it has begun. */
  dates = () =>
    this.visit.live(({ dates = [], end = 'fromDate', fromDate = '', picked }) =>
      dates
        .map((span) => span[end])
        .filter((day) => end === 'fromDate' || day > fromDate)
        .map((day) => ({ title: showDay(day), isChosen: day === picked, payload: day })),
    );

  pickDate({ payload: picked }: Tap<Day>): void {
    this.visit.set({ picked });
  }

  hasPickedDate = () => this.visit.has('picked');

  takeDate(): void {
    const { end = 'fromDate', picked = '', toDate = '' } = this.visit.state;
    this.visit.set({ [end]: picked });
    // A start on or after the chosen end clears that end, which dates would no longer offer. Days
    // are compared as strings, so their text must sort in the order of time, as sortDates needs
    // too. Without an end, toDate is empty, sorts first, and clearing it changes nothing.
    if (end === 'fromDate' && toDate <= picked) this.visit.set({ toDate: undefined });
  }

  canGenerate = () => this.visit.has('investor', 'fromDate', 'toDate');

  generateReport() {
    const { relationshipId } = this.visit.need('investor');
    const wish = { relationshipId, fromDate: this.visit.need('fromDate'), toDate: this.visit.need('toDate') };
    // The list may have shown those of others only, and is where he looks next, whatever the bank says.
    this.visit.set({ relationshipId: undefined });
    // The visit's own submission goes along, and isRequested reads the same object. The page that
    // confirms the request therefore depends on this very order being done.
    return this.send(this.reports.generate(wish, this.newText.Txt_WhereToLook), {
      once: this.visit.state.order,
      ok: () => 'requested',
      // explain stores the title, message and buttons under the error page's name before the
      // outcome is returned, so they are in place when that page opens.
      failed: ({ customCode }) => {
        const { errorText: text } = this;
        if (customCode === REPORT_IN_PROGRESS)
          this.explain(text.Hdr_WealthFHWError_Conflict, text.Txt_WealthFHWError_Conflict);
        else this.explain(text.Hdr_WealthFHWError_Error, text.Txt_WealthFHWError_Error);
        return 'refused';
      },
    });
  }

  isRequested = () => this.visit.live(({ order }) => order.isDone);

  summary = () => [
    { title: this.newText.Lbl_Relationship, value: this.visit.need('investor').relationshipName },
    { title: this.newText.Lbl_From, value: showDay(this.visit.need('fromDate')) },
    { title: this.newText.Lbl_To, value: showDay(this.visit.need('toDate')) },
  ];

  /**
   * Evaluation dates belong to one relationship, so they go whenever the investor is set. If dates
   * stayed, getEvaluationDatesList would skip its request and offer the days of the previous one.
   */
  private begin(investor?: ReportGroup): void {
    this.visit.set({ investor, dates: undefined, fromDate: undefined, toDate: undefined });
  }

  /**
   * Returns what to open next. Without an investor that is the relationship sheet, and with dates
   * already in the visit it is the date sheet, with no further request.
   */
  private getEvaluationDatesList(end: keyof Span) {
    const { investor, dates, [end]: picked } = this.visit.state;
    if (!investor) return of('relationship' as const);
    // Puts the marked day back to the one taken for this end, or to none. A day that was tapped
    // and then cancelled, or one tapped for the other end, doesn't linger.
    this.visit.set({ end, picked });
    if (dates) return of('dates' as const);
    return this.load(this.reports.getEvaluationDates(investor.relationshipId), {
      ok: ({ relationships: [first] }) => {
        // The request names one relationship, so only the first in the answer is read. No
        // relationship at all and one without usable spans both count as having no dates.
        if (!first?.evaluationDates.length)
          return { key: 'refused', args: { reason: this.datesText.Txt_NoDates } };
        // From here on these are two sorted columns, not the bank's own pairs: spans 3 to 5 and 1
        // to 9 become 1 to 5 and 3 to 9. The sheet can then list either end in order.
        this.visit.set({ dates: sortDates(first.evaluationDates) });
        return 'dates';
      },
      failed: (why) => refused(why, this.datesText, this.datesText.Txt_Later),
    });
  }

  /** He can choose other days, or give the report up. */
  private explain(title: string, errorMsg: string): void {
    const { Btn_WealthFHWError_Cancel: label, Btn_Change: change } = this.errorText;
    const btns = [{ label, type: 'primary', targetPage: 'lvq-pg-fhw-reports' }, change] as const;
    this.setValue('lvqCommonErrorPageStartTask', {
      pageName: 'lvq-pg-fhw-error',
      payload: { title, errorMsg, btns },
    });
  }

  /**
   * Without a match for the filter, all groups show, followed by the unmatched reports. With a
   * match, those are added only if the group isn't told, since they may belong to it. Of A and B,
   * choosing A shows A alone when it is told, and A with the others when it isn't.
   */
  private get shownGroups(): readonly Pick<ReportGroup, 'relationshipName' | 'reports'>[] {
    const { groups = [], others = [], relationshipId } = this.visit.state;
    const chosen = groups.filter((one) => one.relationshipId === relationshipId);
    const ofNobody = { relationshipName: this.text.Txt_Others, reports: others };
    if (chosen.length === 0) return [...groups, ofNobody];
    return chosen.every(({ isTold }) => isTold) ? chosen : [...chosen, ofNobody];
  }

  private nameOf({ fromDate, toDate }: Span): string {
    return fillIn(this.text.Txt_Span, { from: showDay(fromDate), to: showDay(toDate) });
  }

  /**
   * A refused or unreadable list never replaces reports already in the visit, and only the
   * unreadable one counts as a failure. If it is the first answer, its groups are taken although
   * they hold no reports, because hasInvested and the form for a new report need the
   * relationships.
   */
  private keep({ relationshipKey, others, isRefused, isUntold }: ReportList) {
    const { groups = relationshipKey } = this.visit.state;
    this.visit.set(
      isRefused || isUntold
        ? { groups, hasFailed: isUntold }
        : { groups: relationshipKey, others, hasFailed: false },
    );
    return 'listed' as const;
  }

  /** What he has seen so far stays. */
  private miss() {
    this.visit.set({ hasFailed: true });
    return 'listed' as const;
  }

  /** Without a loader: the customer may be reading. */
  private lookAgain(): Observable<unknown> {
    // defer calls getFhwReportList anew in each round of the countdown. A failed call is turned
    // into a value, so the rounds go on, while an error of another kind is thrown again and ends
    // them.
    return defer(() => this.reports.getFhwReportList()).pipe(
      tap((list) => this.keep(list)),
      catchError((error: unknown) => {
        if (!(error instanceof CallFailure)) throw error;
        return of(this.miss());
      }),
    );
  }

  private show(pdf: string, report: AdvisorReport): void {
    // The heading uses the days as shown to the customer. The file name below takes them as
    // stored, so it doesn't depend on the wording of the texts.
    const name = this.nameOf(report);
    this.phone
      .r47GetPDFObservable(pdf, {
        pdfHeaderLabel: name,
        pdfFileName: `Fernhollow_${report.fromDate}_${report.toDate}.pdf`,
        isLumora: 'YES',
      })
      .subscribe({ error: () => this.toast(this.noticeText.Txt_NotShown) });
  }
}
