/*
 * Lists portfolio reports, has new ones made and delivers them as PDFs. All of it rests on the
 * evaluation dates, the quarter ends among the statement dates of a relationship's investment
 * accounts: neighbouring dates form the spans of the standard reports, and a customer may ask for
 * a report between any two of them. A report being made is listed but can't be read yet. Its text
 * is put together from the books when the document is fetched.
 */
import * as v from 'valibot';
import { addMonths, type Day, monthIndexOf } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { isReady, makeReport, reportsOf, type Span } from '#stand-ins/bank/books/advisor-reports';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { notYours } from '#stand-ins/bank/books/books';
import { security } from '#stand-ins/bank/books/prices';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { labelOf, relationshipNumber } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { balanceOn, periodsOf } from '#stand-ins/bank/statements';

const investedBy = ({ customer: { books } }: ServiceCall, relationship: Relationship) =>
  books.accounts('investment').filter((account) => account.relationship === relationship);

/**
 * A relationship with several investment accounts appears once, since the set drops repeated
 * objects.
 */
const investorsOf = ({ customer: { books } }: ServiceCall): readonly Relationship[] => [
  ...new Set(books.accounts('investment').map(({ relationship }) => relationship)),
];

/** At the end of each quarter, the latest first. */
const evaluationsOf = (call: ServiceCall, relationship: Relationship): readonly Day[] =>
  periodsOf(call, investedBy(call, relationship))
    .map(({ statementDate }) => statementDate)
    .filter((day) => monthIndexOf(day) % 3 === 2);

const spansOf = (call: ServiceCall, relationship: Relationship): readonly Span[] => {
  const days = evaluationsOf(call, relationship);
  // The days run from latest to earliest, so dropping the first pairs each day with the one after
  // it in time. From 30 September, 30 June and 31 March come two spans: June to September, then
  // March to June. Fewer than two days give none. The fallback is never used, as place always lies
  // within days; it only satisfies the type checker.
  return days.slice(1).map((fromDate, place) => ({ fromDate, toDate: days[place] ?? fromDate }));
};

const groupOf = (call: ServiceCall, relationship: Relationship) => ({
  relationshipNumbers: [{ displayRelationshipNumber: relationshipNumber(call.customer.books, relationship) }],
  reports: reportsOf(relationship, spansOf(call, relationship)).map((report) => ({
    reportId: report.id,
    fromDate: report.fromDate,
    toDate: report.toDate,
    isReady: isReady(report),
  })),
});

const day = v.pipe(v.string(), v.isoDate());
const wanted = v.object({ fromDate: day, toDate: day });

function generate(call: ServiceCall) {
  const relationship = call.customer.books.relationship(call.body['relationshipId']);
  const span = v.parse(wanted, call.body);
  const days = evaluationsOf(call, relationship);
  // Both days must be evaluation dates, but they needn't be neighbours: 31 March to 30 September
  // passes if both are listed. Equal or reversed days are refused. Comparing them as text works
  // because ISO dates sort by time.
  if (!days.includes(span.fromDate) || !days.includes(span.toDate) || span.fromDate >= span.toDate)
    throw new Refusal('NOT_EVALUATED', 'There is no report for these days.');
  // Only an unfinished report for the same two days stands in the way. Once it is ready, the same
  // span can be ordered again.
  const isUnderWay = reportsOf(relationship, spansOf(call, relationship)).some(
    (one) => !isReady(one) && one.fromDate === span.fromDate && one.toDate === span.toDate,
  );
  if (isUnderWay) throw new Refusal('REPORT_IN_PROGRESS', 'This report is being made already.');
  makeReport(relationship, span);
  return {};
}

/** What the account held on that day. The books tell of older days by later ones. */
function linesOn(call: ServiceCall, account: Account, date: Day): string[] {
  // The lag counts months and comes from the statement period that ends on this date; a date
  // without a period has a lag of 0.
  const { lag = 0 } = periodsOf(call, [account]).find(({ statementDate }) => statementDate === date) ?? {};
  // With a lag of 12, the lines for 31 March 2023 are read from the books as of 31 March 2024,
  // while the heading keeps the date asked for.
  const known = addMonths(date, lag);
  return [
    '',
    `On ${date}`,
    `Cash  ${moneyText(balanceOn(call, account, known), account.currency, call.market)}`,
    ...call.customer.books
      .holdings(account, known)
      .map(({ code, quantity }) => `${security(code).name}  ${quantity.toFixed()}`),
  ];
}

async function document(call: ServiceCall) {
  // The report is sought only among the customer's own investing relationships, so an id from
  // elsewhere ends in the refusal after the loop.
  for (const relationship of investorsOf(call)) {
    const reports = reportsOf(relationship, spansOf(call, relationship));
    const report = reports.find(({ id }) => id === call.body['reportId']);
    // Comes before the step to the next relationship, so a report that exists but isn't finished
    // gets its own refusal and not the one for an unknown id.
    if (report && !isReady(report)) throw new Refusal('NOT_READY', 'This report is still being made.');
    if (!report) continue;
    const { fromDate, toDate } = report;
    // Each account gets its label and then two sets of lines, one for each end of the span, so
    // that the reader can compare them.
    const lines = investedBy(call, relationship).flatMap((account) => [
      '',
      labelOf(account),
      ...linesOn(call, account, fromDate),
      ...linesOn(call, account, toDate),
    ]);
    return {
      pdfBinary: await pdfBinary(relationship.title, [
        `Fernhollow Report from ${fromDate} to ${toDate}`,
        ...lines,
      ]),
    };
  }
  throw notYours();
}

/** Customers read what their advisers report of their portfolios, and have further reports made. */
export const advisorReports: Answers = {
  ways: [
    { group: 'Wealth', label: 'Fernhollow Reports', key: 'LUMORA_FHWREPORT', shows: 'Before you proceed' },
  ],
  rules: { functionsEligible: { fhwReportRefreshTimer: 30 } },
  services: {
    'advisorReports/getFhwReportList': (call) => ({
      relationshipKey: investorsOf(call).map((relationship) => groupOf(call, relationship)),
    }),
    'advisorReports/getEvaluationDates': (call) => {
      // Only the first relationship in the list is read; an empty list fails the parse.
      const [{ relationshipId }] = v.parse(
        v.tuple([v.object({ relationshipId: v.string() })]),
        call.body['relationshipNumbers'],
      );
      const relationship = call.customer.books.relationship(relationshipId);
      // Despite the field's name the app gets spans, each with a fromDate and a toDate, and not
      // single days.
      return { relationships: [{ evaluationDates: spansOf(call, relationship) }] };
    },
    'advisorReports/generate': generate,
    'advisorReports/document': protect('authentication/fhwReport', document),
  },
};
