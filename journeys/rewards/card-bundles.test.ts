/** Customers subscribe to a bundle for a card, see what it gives back, and change their minds. */
import { expect, it } from 'vitest';
import type { Account } from '#stand-ins/bank/books/records';
import {
  answer,
  bank,
  button,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const dashboard = 'postlogin/dashboard/dashboard_101';
/**
 * A function, so that page is read when the switch is needed and not while the file is being
 * loaded.
 */
const renewal = () => page.getByRole('switch', { name: /Monthly renewal/ });

it('subscribes from the dashboard of the cards, and gets something back', async () => {
  await start({ signedOn: true });
  const { books } = bank.customer();
  const [card] = books.accounts('card') as [Account];
  // Filters the postings anew at each call by how their description begins, so it counts the fees
  // charged up to that moment.
  const feesPaid = () =>
    books.postings(card).filter(({ description }) => description.startsWith('Card bundle'));
  await openScreen(dashboard);
  await row('More from your Platinum Card').scrollIntoViewIfNeeded();
  await lookAtBothSizes('offered');
  await tapRow('More from your Platinum Card');
  await title('Choose a bundle').waitFor();
  await lookAtBothSizes('bundles');
  await press('How it works');
  await tapRow('What does it cost?');
  await read(/The card pays RUB\s150,00/);
  await lookAtBothSizes('how it works');
  await press('Back');
  await press('Terms and conditions');
  await look('terms');
  await press('Close');
  await tapRow(/Eating out/);
  await press('Choose this bundle');
  await lookAtBothSizes('selection');
  // Hits the first attempt alone. Nothing has been subscribed after it, so the customer has to
  // choose the bundle again.
  bank.trouble('rewardsBundles/subscribe', 'refusal');
  await press('Subscribe');
  await read('Nothing has changed');
  await look('refused');
  await press('Close');
  await tapRow(/Eating out/);
  await press('Choose this bundle');
  await button('Subscribe').dblclick();
  await read(/Eating out is yours/);
  await look('subscribed');
  await read('RUB 34,00');
  // Two requests, the refused one and a single one for the double click, but one fee: the refusal
  // must not cost anything.
  expect(sent('rewardsBundles/subscribe')).toBe(2);
  expect(feesPaid()).toHaveLength(1);
  await lookAtBothSizes('subscription');
  await press('Back');
  await row(/RUB 34,00 back this month/).scrollIntoViewIfNeeded();
  await look('dashboard with a bundle');
  await tapRow(/RUB 34,00 back this month/);
  await title('Subscription details').waitFor();
  // The other card has no bundle, so changing to it must lead from the details to the choice of
  // bundles.
  await tapRow(/Platinum Card/);
  await answer(/Cashback Card/);
  await title('Choose a bundle').waitFor();
  await press('Back');
  await read('Welcome back,');
  expect(unexpected()).toEqual([]);
});

it('manages a subscription', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_PELVANTO');
  await tapRow(/Free time/);
  await press('Choose this bundle');
  // Both are planted before the press: the answer to the subscription gets lost although it goes
  // through, and the shops of the bundle are refused on the screen that follows. Each failure has
  // to be reported in its own place.
  bank.trouble('rewardsBundles/subscribe', 'lost');
  bank.trouble('rewardsMarketing/rewardsPromotions', 'refusal');
  await press('Subscribe');
  await read("We don't know whether this went through");
  await press('OK');
  await title('Subscription details').waitFor();
  await button('Try again').waitFor();
  await look('shops unknown');
  await press('Try again');
  await read('Starlight Cinema');
  await press('Manage subscription');
  await lookAtBothSizes('manage');
  // After a change, nobody has to ask how things stand.
  bank.trouble('rewardsBundles/inquiry', 'refusal');
  // Ends the renewal while the next inquiry is set to fail, so the end date has to come from the
  // answer to the change itself.
  await tap(renewal());
  await read(/Your bundle ends on/);
  await look('no renewal');
  await tapRow('Switch to another bundle');
  await read(/Another bundle costs nothing more/);
  await lookAtBothSizes('switch');
  await tapRow(/On the move/);
  await button('Switch').dblclick();
  await read('You have switched');
  await lookAtBothSizes('switched');
  await press('Done');
  // Here the refused inquiry shows at last. The renewal and the switch have passed without one,
  // and trying again brings the shops of the new bundle.
  await press('Try again');
  await read('Metro Transit');
  // Who pays can always end it.
  const [card] = bank.customer().books.accounts('card') as [Account];
  // Set in the bank's books behind the app's back, which is why the page is loaded again before
  // going on.
  card.status = 'locked';
  await page.reload();
  await press('Manage subscription');
  await tapRow('Cancel subscription');
  await lookAtBothSizes('about to cancel');
  await answer('Unsubscribe');
  await read('Unsubscribed successfully');
  await lookAtBothSizes('cancelled');
  await press('Pick a new bundle');
  await title('Choose a bundle').waitFor();
  await press('Back');
  expect(unexpected(/rewardsBundles|no answer/)).toEqual([]);
});
