/** A calendar over the page, on which a day is chosen, month by month. */
import { getDateString } from '#base/dates';
import {
  addMonths,
  type Day,
  dayNumberOf,
  monthIndexOf,
  monthOf,
  today,
  weekdayOf,
  weeksOf,
  yearOf,
} from '#base/days';
import { KT } from '../../record/record';
import { bind } from '../../toolkit/elements';
import { addTemplates, showMarkup } from '../../toolkit/templates';
import { dayIn, dayLabel } from '../fields/dates';
import { clearText } from '../fields/field';
import { closeDialog } from '../page/dialogs';
import renderDays from './calendar-days.hbs';
import render from './calendar.hbs';
import { onPick, setPicked } from './pickers';
import { openSheet } from '../page/sheets';

export interface Days {
  /** The first and the last that can be chosen. */
  readonly earliest?: Day;
  readonly latest?: Day;
  /** By year and month, written as in "20245" for May 2024: days of that month, with commas between them. */
  readonly blockedDates?: Readonly<Record<string, string>>;
  /** Such as "SAT", in any spelling. */
  readonly blockedWeekdays?: readonly string[];
}

addTemplates({ 'calendar-days': renderDays });

interface Calendar extends Days {
  readonly title: string;
  readonly chosen?: Day;
  readonly take: (day: Day) => void;
}

const weekdays = ['MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT', 'SUN'];

export function canBeChosen(day: Day, { earliest, latest, blockedDates, blockedWeekdays }: Days): boolean {
  const dates = blockedDates?.[`${yearOf(day)}${monthIndexOf(day) + 1}`]?.split(',').map(Number);
  const isBlocked =
    dates?.includes(dayNumberOf(day)) ||
    blockedWeekdays?.some((code) => code.toUpperCase() === weekdays[weekdayOf(day)]);
  return !isBlocked && (!earliest || day >= earliest) && (!latest || day <= latest);
}

function showCalendar({ title, chosen, take, ...days }: Calendar): void {
  const marked = chosen || today();
  let month = monthOf(nearest(chosen || days.earliest || today(), days));
  const sheet = openSheet(title, render(view(month, marked, days)));
  const part = (selector: string) => sheet.querySelector(selector);

  /** The arrows stay, and with them the focus; the heading does, too, so that the new month is read out. */
  const turn = (count: number) => () => {
    month = addMonths(month, count);
    const shown = view(month, marked, days);
    part('h2')?.replaceChildren(shown.month);
    part('[data-previous]')?.toggleAttribute('disabled', !shown.hasPrevious);
    part('[data-next]')?.toggleAttribute('disabled', !shown.hasNext);
    const grid = part('.calendar-days');
    if (grid) showMarkup(grid, renderDays(shown));
  };
  bind(sheet, {
    'tap [data-previous]': turn(-1),
    'tap [data-next]': turn(1),
    'tap [data-day]': ({ dataset }) => {
      closeDialog(sheet);
      take(dataset['day'] ?? '');
    },
  });
}

function nearest(day: Day, { earliest, latest }: Days): Day {
  if (earliest && day < earliest) return earliest;
  return latest && day > latest ? latest : day;
}

/** The market writes its names as a list, or as one text with commas between them. */
function nameAt(place: number, names: readonly string[] | string = []): string | undefined {
  return (typeof names === 'string' ? names.split(',') : names)[place]?.trim();
}

const monthName = (day: Day): string =>
  nameAt(monthIndexOf(day), KT.getCalendarMonths()?.message ?? KT.getCalendarMonthFullNames()) ||
  getDateString(day, 'MMMM');

/** The market's list begins with Sunday. Short names stay whole: in some scripts they differ at their end only. */
function weekdayName(day: Day): string {
  const name = nameAt((weekdayOf(day) + 1) % 7, KT.getDaysOfWeek()) || getDateString(day, 'dddd');
  return name.length > 3 ? name.slice(0, 2) : name;
}

function view(month: Day, marked: Day, days: Days) {
  const { earliest, latest } = days;
  // The market counts its week from Sunday.
  const firstWeekday = (Number(KT.getCalendarConfig()?.['firstDay'] ?? 1) + 6) % 7;
  const weeks = weeksOf(month, firstWeekday);
  return {
    month: `${monthName(month)} ${yearOf(month)}`,
    hasPrevious: !earliest || month > monthOf(earliest),
    hasNext: !latest || month < monthOf(latest),
    weekdays: weeks[0]?.map(weekdayName),
    weeks: weeks.map((week) =>
      week.map((day) => ({
        day,
        number: dayNumberOf(day),
        spoken: `${dayNumberOf(day)} ${monthName(day)} ${yearOf(day)}`,
        isOfMonth: monthOf(day) === month,
        isBlocked: !canBeChosen(day, days),
        isMarked: day === marked,
      })),
    ),
  };
}

interface DateField {
  readonly title: string;
  /** Asked for each time the calendar opens. */
  readonly days?: () => Days;
  readonly chosen?: Day;
  readonly take?: (day: Day) => void;
}

/** Bounds of the bank's come in any of its forms. One that is no day bounds nothing. */
const bounded = (days: Days): Days => ({
  ...days,
  earliest: dayIn(days.earliest),
  latest: dayIn(days.latest),
});

/** Lets the field be a day. It stands for one such as "2027-01-31", however the bank has written what is `chosen`. */
export function offerDays(fieldId: string, { title, days = () => ({}), chosen, take }: DateField): void {
  const choose = (day: Day) => {
    pickDay(fieldId, day);
    take?.(day);
  };
  onPick(fieldId, (field) =>
    showCalendar({ title, chosen: clearText(field), ...bounded(days()), take: choose }),
  );
  const first = dayIn(chosen);
  if (first) choose(first);
}

/** Writes a day into the field; none empties it. */
export const pickDay = (fieldId: string, day: Day = ''): void =>
  setPicked(fieldId, day, day && dayLabel(day));
