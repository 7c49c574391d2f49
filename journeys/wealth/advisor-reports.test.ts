/** An investor reads what his adviser reports of his portfolio, and has a report made for days of his choice. */
import { expect, it } from 'vitest';
import { finishReports } from '#stand-ins/bank/books/advisor-reports';
import {
  bank,
  button,
  dialog,
  giveCodeByMessage,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  option,
  page,
  pick,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Fits the row of a report by its days: a year, the word "to" and the first digit of the next
 * date, as in "2024 to 3".
 */
const span = /\d{4} to \d/;
const generate = 'advisorReports/generate';

/**
 * Picks the first or the last day that the calendar offers. Done has to be disabled until a day is
 * chosen. The days are found as the buttons whose names end in a year.
 */
async function chooseDay(end: 'From' | 'To', which: 'first' | 'last') {
  await tapRow(new RegExp(`^${end}`));
  await title(`Select ${end.toLowerCase()} date`).waitFor();
  expect(await option('Done').isDisabled()).toBe(true);
  const days = dialog().getByRole('button', { name: /\d{4}$/ });
  await tap(which === 'first' ? days.first() : days.last());
  if (end === 'From') await lookAtBothSizes('day');
  await press('Done');
}

/**
 * Asks for a report over the widest span on offer. Two calls in a row therefore ask for the same
 * days, which the test needs for the conflict.
 */
async function order() {
  await press('Generate new report');
  await title('Generate new report').waitFor();
  await pick(/^Relationship/, /^Jordan Ashby$/);
  expect(await button('Generate report').isDisabled()).toBe(true);
  await chooseDay('From', 'first');
  await chooseDay('To', 'last');
  await lookAtBothSizes('new report');
  await press('Generate report');
}

it('reads a report, and orders another one once', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  // Has to come before the page opens, so that the page's own timers run on this clock and can be
  // moved on later.
  await page.clock.install();
  await open();
  // Hits only the first request for the list, so that Retry succeeds.
  bank.trouble('advisorReports/getFhwReportList', 'fault');
  await takeWay('Fernhollow Reports');
  await title('Before you proceed').waitFor();
  await lookAtBothSizes('before');
  await press('Okay, proceed');
  await read('Unable to load');
  await lookAtBothSizes('unable to load');
  await press('Retry');
  await lastRow(span).waitFor();
  await read(/^Refreshing in \d+ seconds$/);
  await lookAtBothSizes('reports');

  await tapRow(span);
  await lookAtBothSizes('notice');
  bank.trouble('advisorReports/document', 'fault');
  await press('Okay');
  await giveCodeByMessage();
  await title("We can't show this report").waitFor();
  await read('Please try again in a moment.');
  await look('not shown');
  await press('Close');
  await tapRow(span);
  await press('Okay');
  // A new code is needed, as the one before was spent on the attempt that failed.
  await giveCodeByMessage();
  expect(await dialog().last().getByRole('link').getAttribute('href')).toMatch(/^data:application\/pdf/);
  await tap(dialog().last().getByRole('button', { name: 'Close' }));

  await press('Jordan Ashby and partner');
  await order();
  await title('We are making your report').waitFor();
  await lookAtBothSizes('requested');
  await press('See my reports');
  await read('Being made');
  await lookAtBothSizes('being made');
  // The first report is still being made, so the same span now runs into it.
  await order();
  await title('Conflicting date range').waitFor();
  await lookAtBothSizes('conflict');
  await press('Cancel Report');
  await title('Fernhollow Reports').waitFor();
  // The order that was taken and the one that conflicted. Leaving by Cancel Report sends no
  // further one.
  expect(sent(generate)).toBe(2);

  // Finishes the reports in the bank's books only. The page has to learn of it by its own
  // countdown.
  for (const one of bank.customer('demo-wealth').books.relationships) finishReports(one);
  // Moves the page's clock on by 32 seconds at once, so that the refresh comes without a real
  // wait.
  await page.clock.runFor(32_000);
  await page.getByText('Being made').waitFor({ state: 'detached' });
  expect(await page.getByRole('button', { name: span }).count()).toBe(5);
  await press('Back');
  // The pattern allows for the fault and the conflict that the test brought about itself.
  expect(unexpected(/500|REPORT_IN_PROGRESS/)).toEqual([]);
});
