/** A card's limit is higher for some weeks: granted at once, looked at by the bank, or refused. */
import { expect, it } from 'vitest';
import { addDays, showDay, today, yearOf } from '#base/days';
import {
  answer,
  bank,
  button,
  fill,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Looks into the bank's books at each call, so a limit read after a request is the one that holds
 * then. Place 0 is the first card. A place beyond the last one gives undefined despite the `!`,
 * and reading its limit would throw.
 */
const card = (place = 0) => bank.customer().books.accounts('card')[place]!;

/**
 * Both journeys share this step. It begins on the page with nothing chosen, where "Next" is off,
 * and ends with the days and the reason filled in. Pressing "Next" is left to the caller.
 */
async function chooseDaysAndReason(): Promise<void> {
  await title('A higher limit for a while').waitFor();
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Last day/);
  await button('Set').waitFor();
  await lookAtBothSizes('calendar');
  const lastDay = addDays(today(), 20);
  // Twenty days may lead into the next year: from 15 December they end on 4 January. The calendar
  // shows the days of one year, so the other year has to be pressed before its day can be found.
  if (yearOf(lastDay) !== yearOf(today())) await press(String(yearOf(lastDay)));
  await press(showDay(lastDay, 'D MMMM YYYY'));
  await press('Set');
  await tapRow(/^Reason/);
  await answer('Travel');
}

it('raises a limit from the dashboard, and shows it wherever the card is', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await tap(page.getByRole('button', { name: /Available credit/ }));
  await lookAtBothSizes('what can be spent');
  await tapRow(/^A higher limit for a while/);
  await chooseDaysAndReason();
  await lookAtBothSizes('when and why');
  await press('Next');
  await title('How much more do you need?').waitFor();
  // 500 000 is above the RUB 300 000 that can be added at most, so "Review" stays off. 150 000
  // lies within the range, and with the box ticked it makes 300 000 + 150 000 = 450 000.
  await fill({ Increase: '500 000' });
  await read('From RUB 30 000 to RUB 300 000');
  expect(await button('Review').isDisabled()).toBe(true);
  await fill({ Increase: '150 000' });
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('how much');
  await press('Review');
  await read('RUB 450 000');
  await lookAtBothSizes('review');

  bank.trouble('tcli/applicationAdd', 'refusal');
  await press('Raise limit');
  await title('Your limit has not changed').waitFor();
  await lookAtBothSizes('refused');
  await answer('Close');

  // The refusal keeps what was filled in, so the review can be opened again at once.
  await press('Review');
  await button('Raise limit').dblclick();
  await title('Your limit is raised').waitFor();
  await lookAtBothSizes('raised');
  // One request was refused and one was granted. A third would mean that the double click had
  // asked twice.
  expect(sent('tcli/applicationAdd')).toBe(2);
  expect(card().limit.toFixed()).toBe('450000');
  await press('Done');
  await read('of RUB 450 000,00');
  await tap(page.getByRole('button', { name: /Available credit/ }));
  await read(/^Your limit is higher until/);
  await lookAtBothSizes('a higher limit on the dashboard');

  // What is to hold for good is measured by the usual limit.
  await tapRow(/^A higher limit for good/);
  await read('The usual limit of your Platinum Card is RUB 300 000,00');
  await takeWay('Spend more for a while');
  // The row now tells of the raise, and tapping it gives a notice instead of a second request.
  await tap(row(/^Platinum Card.*Raised from/));
  await title('The limit is raised already').waitFor();
  await lookAtBothSizes('raised already');
  await answer('Close');

  // A step without its data leads to the start.
  await openScreen('lumora?layoutId=lvq-pg-tclibookings-107');
  await read('Which card do you want to spend more with?');
  expect(unexpected()).toEqual([]);
});

it('looks at what goes beyond the usual, and gives no more than the customer can pay back', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Spend more for a while');
  await read('Which card do you want to spend more with?');
  await lookAtBothSizes('cards');
  await tap(row(/^Platinum Card/));
  await chooseDaysAndReason();
  await press('Next');
  // 300 000 is the most the page accepts, so it passes the form, and it is the bank that says no.
  await fill({ Increase: '300 000' });
  await tap(page.getByRole('checkbox'));
  await press('Review');
  await press('Raise limit');
  await title("We can't raise your limit by so much").waitFor();
  await lookAtBothSizes('too much');
  await press('Ask for less');

  // The bank has the request, and refuses its repetition.
  await fill({ Increase: '200 000' });
  // The answer is lost on its way, so the screen cannot tell how the request ended. The list of
  // cards can: it shows the request under review.
  bank.trouble('tcli/applicationAdd', 'cut');
  await press('Review');
  await press('Raise limit');
  await read("We don't know");
  await page.keyboard.press('Escape');
  await tap(row(/^Platinum Card.*We are looking at your request/));
  await title('We are looking at your request').waitFor();
  await lookAtBothSizes('under review');
  // A request that is being looked at changes nothing yet: the limit is still the usual one.
  expect(card().limit.toFixed()).toBe('300000');
  await answer('Close');

  await tap(row(/^Cashback Card/));
  await chooseDaysAndReason();
  await press('Next');
  // The amount may also be typed with points between the thousands and a comma before the
  // decimals.
  await fill({ Increase: '80.000,00' });
  await tap(page.getByRole('checkbox'));
  await press('Review');
  await press('Raise limit');
  await read(/^You have asked for more than we can give at once/);
  await lookAtBothSizes('to be looked at');
  await press('Call us');
  await press('Done');

  await takeWay('Card settings');
  await tapRow(/^Card number and agreement/);
  await read('Increase credit limit');
  await lookAtBothSizes('the way in from the card');
  // The way in from the card's settings knows of the request too, and "Back" returns to those
  // settings.
  await tapRow(/^A higher limit for a while/);
  await read('We are looking at your request');
  await press('Back');
  await read('Increase credit limit');
});
