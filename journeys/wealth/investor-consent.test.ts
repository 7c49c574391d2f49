/** An investor decides whether exchanges get to know his name, from his order and from the settings. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import {
  answer,
  bank,
  button,
  field,
  fill,
  heading,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  press,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The name sounds like a question, but this is the service whose refusal shows when he confirms
 * his answer for Hong Kong.
 */
const update = 'ebrokerage/showHKConsent';

it('agrees in the middle of his order, and goes on with it', async () => {
  await start({ market: 'HK', customer: 'demo-wealth', signedOn: true });
  const agreed = agreementsOf(bank.customer('demo-wealth').books);
  // The general agreement is written straight into the bank's books, so that the question about
  // his name is what stands between him and the order.
  agreed.markets.add('SH');
  await openScreen('ebrokerage/trade-now-300?stockCode=601207&side=BUY');
  await fill({ 'Number of shares': '100' });
  await press('Review order');
  await heading('Who buys there?').waitFor();
  await answer('Read what it gets');
  await title('China Connect trading services').waitFor();
  await press('Back');
  // Reading and going back is no answer, so the next review of the order puts the same question
  // again.
  await press('Review order');
  await answer('Read what it gets');
  await title('China Connect trading services').waitFor();
  // Neither answer is chosen beforehand, and nothing can be confirmed until he picks one.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await press("I don't agree");
  await read("Then you can't buy shares there. What you hold already, you can still sell.");
  await lookAtBothSizes('asked');
  await press('I agree');
  await button('Confirm').dblclick();
  await title('We have noted your answer').waitFor();
  await lookAtBothSizes('agreed');
  // The double click on "Confirm" has sent his answer once.
  expect(sent('ebrokerage/showCNConsent')).toBe(1);
  // The books are read through the object fetched before the order, so the bank must change that
  // same object and not put another in its place.
  expect(agreed.identification.get('CN')).toBe(true);
  await press('Done');
  await title('Your order').waitFor();
  // The question came in between, yet the order still has the number typed before it.
  expect(await field('Number of shares').inputValue()).toBe('100');
  await press('Review order');
  await title('Check and confirm').waitFor();
  expect(unexpected(/BCAN_CN/)).toEqual([]);
});

it('withdraws his consent in the settings', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Investments/);
  await tapRow(/^Your name at exchanges/);
  await read('They get your name');
  await lookAtBothSizes('markets');
  await tapRow(/^Hong Kong/);
  await title("Hong Kong's investor identification").waitFor();
  await press("I don't agree");
  bank.trouble(update, 'refusal');
  await press('Confirm');
  await title("We couldn't keep your answer").waitFor();
  await look('refused');
  await press('Close');
  // The refusal has left his choice on the page. He confirms again without choosing, and this time
  // the bank takes it.
  await press('Confirm');
  await read("You can't buy shares there until you agree. What you hold already, you can still sell.");
  // A plain false is expected. A missing entry would mean that he has not answered, and would fail
  // here.
  expect(agreementsOf(bank.customer().books).identification.get('HK')).toBe(false);
  await press('Done');
  await tapRow(/^Your name at exchanges/);
  await read("They don't get your name");
  expect(unexpected(/REFUSED/)).toEqual([]);
});
