/*
 * Lets applicants find a working day and book a visit to a branch. The page first asks for the
 * days in a range, then sends branch, day and time, which are stored on the applicant's prospect.
 * Both services judge days by the same calendar and by today's date in the market, so a day that
 * was offered can still be refused later.
 */
import * as v from 'valibot';
import { addDays, type Day, daysBetween, saturday, weekdayOf } from '#base/days';
import type { Answers, ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { cityOf, placesIn } from '#stand-ins/bank/books/places';
import { handedOver, openProspect } from '#stand-ins/bank/books/prospects';
import { Refusal } from '#stand-ins/bank/refusal';

type Call = ServiceCall<Visitor>;

/** Of each year: those that follow the moon are not known here. */
const holidays = ['01-01', '05-01', '07-01', '10-01', '12-25', '12-26'];
/**
 * Takes the days numbered below Saturday. Cutting off the year turns 2026-12-25 into 12-25, so one
 * list of holidays serves each year.
 */
const isWorkingDay = (day: Day) => weekdayOf(day) < saturday && !holidays.includes(day.slice(5));

/** New customers are seen in one market. */
const branches = placesIn({ name: 'HK' })
  .filter(({ kind }) => kind === 'BRANCH')
  .map(({ name: branchName, address: branchAddress }) => ({ branchName, branchAddress }));

/**
 * Moves the clock ahead by the city's hours and then reads the UTC date. With 8 hours ahead, 20:00
 * UTC on 1 March is already 2 March.
 */
const todayAt = ({ market }: Call): Day =>
  new Date(Date.now() + cityOf(market).ahead * 3_600_000).toISOString().slice(0, 10);

const day = v.pipe(v.string(), v.isoDate());

function workingDays(call: Call) {
  const { fromDate, toDate } = v.parse(v.strictObject({ fromDate: day, toDate: day }), call.body);
  // Both ends count, so 1 to 3 March makes three days. A longer range is cut to its first 92 days.
  const length = Math.min(daysBetween(fromDate, toDate) + 1, 92);
  const days = Array.from({ length: Math.max(0, length) }, (_, count) => addDays(fromDate, count));
  return { calenderDays: days.filter((one) => one > todayAt(call) && isWorkingDay(one)) };
}

function book(call: Call) {
  const prospect = openProspect(call, call.uri[0], call.body['controlFlowId']);
  // The flow's id is taken out, so that it is not stored with the appointment. Times run from
  // 09:00 to 16:30 in half hours.
  const { controlFlowId: _, ...appointment } = v.parse(
    v.strictObject({
      controlFlowId: v.string(),
      branchName: v.picklist(branches.map(({ branchName }) => branchName)),
      day,
      time: v.pipe(v.string(), v.regex(/^(09|1[0-6]):[03]0$/)),
    }),
    call.body,
  );
  if (appointment.day <= todayAt(call) || !isWorkingDay(appointment.day))
    throw new Refusal('DAY_OVER', 'Nobody can see you on that day any more. Please choose another one.');
  Object.assign(prospect, { appointment, status: 'AT_BRANCH' });
  return {};
}

/** Applicants show themselves and their papers at a branch. */
export const branchAppointment: Answers = {
  markets: { HK: { texts: { branchappointment: { BranchAppointment: { Branch_List: branches } } } } },
  ways: [
    {
      group: 'Getting started',
      label: 'Show your papers at a branch',
      key: 'LUMORA_BRANCHAPPOINTMENT',
      params: { ...handedOver, NTBFlow: 'true' },
      shows: 'Book an appointment',
      leave: ['Back', 'Confirm and exit', "Phone's home"],
      markets: ['HK'],
      visitor: 'only',
    },
    {
      group: 'Getting started',
      label: 'Show your papers as a customer',
      key: 'LUMORA_BRANCHAPPOINTMENT',
      params: { ...handedOver, NTBFlow: 'false' },
      shows: 'Book an appointment',
      leave: ['Back', 'Confirm and exit', "Phone's home"],
      markets: ['HK'],
      visitor: 'only',
    },
  ],
  visitors: {
    services: {
      'tradelinkBookAppointment/getWorkingdayList': workingDays,
      'tradelinkBookAppointment/bookAppointmentApplicationSubmission': book,
    },
  },
};
