/*
 * Shows the month picker, the day strip and the span picker on one screen under a fixed clock and
 * taps their days. The first two push what they emit into one shared list, so its order tells
 * which taps counted. The span picker emits nothing, so its value is read from the component
 * itself.
 */
import { Component, ViewChild } from '@angular/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { DatePicker } from './date-picker';
import { DateRangePicker, type DateSpan } from './date-range-picker';
import { DateStrip } from './date-strip';

beforeEach(() => {
  // Months count from 0, so this is noon on 10 May 2027. Only Date is faked: real timers keep
  // running for whatever rendering waits on.
  vi.useFakeTimers({ now: new Date(2027, 4, 10, 12), toFake: ['Date'] });
  startApp();
});
afterEach(() => vi.useRealTimers());

@Component({
  imports: [DatePicker, DateRangePicker, DateStrip],
  template: `
    <date-picker [options]="options" (selectedDate)="chosen.push($event)" />
    <date-picker-horizontal
      [options]="options"
      (selectedDate)="chosen.push($event)"
      (calendarClick)="chosen.push('calendar')"
    />
    <date-range-picker [value]="span" title="Orders" startDatePlaceholder="From" endDatePlaceholder="To" />
  `,
})
class Screen {
  @ViewChild(DateRangePicker) readonly range!: DateRangePicker;
  /**
   * The range begins before today, so the month picker has to raise its first day to 10 May by
   * itself.
   */
  readonly options = { rangeMinDate: '2027-04-01', rangeMaxDate: '2027-07-10', disableDates: ['2027-05-12'] };
  readonly chosen: string[] = [];
  span: DateSpan = {};
}

async function open() {
  const screen = await show(Screen);
  const element = screen.nativeElement as HTMLElement;
  const tap = async (place: string, part: string) => {
    // A part that isn't there is passed over in silence, and click() does nothing on a disabled
    // button, so refused taps show only as gaps in the list.
    element.querySelector<HTMLElement>(`${place} ${part}`)?.click();
    await screen.whenStable();
  };
  return { screen: screen.componentInstance, element, tap };
}

it('offers days from today on, by the month or in a row', async () => {
  const { screen, element, tap } = await open();
  // The 9th is past and the 12th is disabled, so only the 13th is emitted.
  for (const day of ['2027-05-09', '2027-05-12', '2027-05-13'])
    await tap('date-picker', `[data-day="${day}"]`);
  await tap('date-picker', 'month-turns button:first-child');
  expect(element.querySelector('date-picker [data-month]')?.getAttribute('data-month')).toBe('2027-05-01');
  // July is two turns from May; the third has nowhere to go.
  for (let turns = 0; turns < 3; turns++) await tap('date-picker', 'month-turns button:last-child');
  await tap('date-picker', '[data-day="2027-07-10"]');
  const row = [...element.querySelectorAll('date-picker-horizontal [data-day]')];
  // The row is made of whole months, though the last day on offer is 10 July.
  expect([row[0], row.at(-1)].map((day) => day?.getAttribute('data-day'))).toEqual([
    '2027-05-01',
    '2027-07-31',
  ]);
  await tap('date-picker-horizontal', '[data-day="2027-05-12"]');
  await tap('date-picker-horizontal', '[data-day="2027-05-14"]');
  await tap('date-picker-horizontal', '.icon-button');
  expect(screen.chosen).toEqual(['2027-05-13', '2027-07-10', '2027-05-14', 'calendar']);
});

it('begins a span with today, and moves the end whose turn it is', async () => {
  const { screen, tap } = await open();
  const spans = [screen.range.value];
  // The 20th moves the end, the 5th the start. The 3rd lies before that start and moves it again,
  // while the end stays at 20.
  for (const day of ['20', '05', '03']) {
    await tap('date-range-picker', `[data-day="2027-05-${day}"]`);
    spans.push(screen.range.value);
  }
  expect(spans.map(({ start = '', end = '' }) => `${start.slice(-2)}-${end.slice(-2)}`)).toEqual([
    '10-10',
    '10-20',
    '05-20',
    '03-20',
  ]);
});
