/** An investor sees how all that he has has done, how ready he is, and what he could borrow against it. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import {
  answer,
  answerFirst,
  bank,
  button,
  complaints,
  dialog,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

it('looks at all that he has, and closer at what he invests with his partner', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  // Set before he opens the screen that asks for this, so that its first request fails and 'Try
  // again' has something to mend.
  bank.trouble('wealthAnalysis/totalAssetsTrending', 'unheard');
  await takeWay('Home of investors');
  await press('Accounts and reports');
  await press('Your wealth over time');
  await read("We couldn't load this.");
  await press('Try again');
  // Either word will do: the journey checks that a comparison is shown, not which way the amounts
  // have moved.
  await read(/(more|less) than on/);
  await turnTo('7D');
  await read(/gained|lost/);
  await lookAtBothSizes('overview');
  await press('How we work this out');
  // `dialog()` narrows the search to the dialog, so the same words on the page beneath can't
  // satisfy this step.
  await read(/Each amount counts/, dialog());
  await press('Close');
  await tapRow('Statement highlights');
  await lookAtBothSizes('whose statement');
  await answer(/partner/);
  // Matches a whole line such as 'On 5 March 2031': the day in digits, a capitalised month and a
  // year of four digits. No fixed date is named, so it holds on any day.
  await read(/^On \d+\s[A-Z][a-z]+\s\d{4}$/);
  await press('Back');

  await turnTo('Deposits');
  await read('Month by month');
  await press('Savings');
  await lookAtBothSizes('deposits');
  await turnTo('Investments');
  await read('Money market');
  await turnTo('Region');
  await read('North America');
  await turnTo('Currency');
  await read('USD');
  await lookAtBothSizes('investments');

  await tapRow(/Balanced/);
  await title('Portfolio analysis').waitFor();
  await read(/we recommend: Income and Growth/);
  await read('Meet your relationship manager');
  await lookAtBothSizes('portfolio');
  await tapRow('Reports from your adviser');
  await title('Before you proceed').waitFor();
  await press('Back');
  await read(/we recommend: Income and Growth/);
  // The pattern matches a choice that nowhere says 'partner', so he turns from the shared
  // investments to others. The recommended model changes with them, from Income and Growth to
  // World Growth.
  await pick(/^Investments of/, /^(?!.*partner)/);
  await read(/we recommend: World Growth/);
  await press('How close you are to the model: what is this?');
  await read(/^So much of your money/, dialog());
  await press('Close');
  await tapRow('How the model has done');
  await turnTo('Details');
  await read('Global Equity Fund');
  await turnTo('3Y');
  await read('Return a year');
  await lookAtBothSizes('model');
  await press('Back');
  // The choice of investments must outlast the visit to the model: falling back to the shared ones
  // would show Income and Growth again.
  await read(/we recommend: World Growth/);
  await press('Update your risk profile');
  await giveCodeByMessage();
  await title('Your risk profile').waitFor();
  await press('Back');
  await read(/we recommend: World Growth/);
  await press('Back');
  await read('Where your money is invested');
  await press('Back');
  await title('Your wealth').waitFor();
  // He has come back to this screen from others, yet the deposits were asked for just once in the
  // whole journey.
  expect(sent('wealthAnalysis/deposits')).toBe(1);
  expect(unexpected(/totalAssetsTrending/)).toEqual([]);
});

it('hears that his chart has not come, and asks for it again', async () => {
  await start({ customer: 'demo', signedOn: true, losesScripts: true });
  // Fails the first request for the script that draws the chart, whose file name ends in eight
  // characters that vary, as in chunks/chart-Ab3_x-9Z.js. It has to be set before the screen opens
  // and asks for it.
  await answerFirst(/chunks\/chart-[\w-]{8}\.js/, (route) => route.abort());
  await openScreen('wealth-analysis/wealth-analysis-main');
  await read("We couldn't load this.");
  // Passes only if the script itself is requested again; repeating the request for the figures
  // would bring no chart.
  await press('Try again');
  await read(/(more|less) than on/);
});

it('finds what he has not settled yet, and settles it', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // Taken out of the books before the screen opens, so that he has something left to settle.
  bank.customer('demo-wealth').books.relationships[0].riskProfile = undefined;
  await openScreen('wealth-analysis/wealth-analysis-main');
  await read(/how ready you are for what comes/);
  await turnTo('Readiness');
  await read('80%');
  await read('1 more to become: Planner');
  await lookAtBothSizes('readiness');
  await press('Buy a fund');
  await title('Buy a fund').waitFor();
  await press('Back');
  // Turns to 'Readiness' again after coming back, so the journey doesn't depend on whether the
  // screen has kept his place.
  await turnTo('Readiness');
  await press('Open an account');
  await title('Open a further account').waitFor();
  expect(complaints).toEqual([]);
});

it('begins with a model when he has no investments yet', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  await openScreen('wealth-analysis/wealth-analysis-main');
  await turnTo('Investments');
  await press('See a model portfolio');
  await read(/Tell us first how much risk suits you/);
  await lookAtBothSizes('no profile');
  expect(complaints).toEqual([]);
});

it('sees what he has borrowed against his investments, and when they no longer cover it', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Borrow against investments');
  await read('Available credit');
  await lookAtBothSizes('a loan');
  await press('What the figures mean');
  await read(/at today's prices/, dialog());
  await press('Close');
  await press('Borrowed: what is this?');
  await read(/not paid back yet/, dialog());
  await press('Close');
  await tapRow('What stands behind the loan');
  await lookAtBothSizes('what stands behind it');
  await tapRow(/^Funds/);
  await read('Good for a loan of', dialog());
  await press('Close');
  await press('Back');

  const { books } = bank.customer('demo-wealth');
  const account = books.accounts('investment').find(({ lent }) => lent);
  // Raises the loan to 62.5% of what the account holds, rounded to two decimals: a balance of
  // 100000 would give 62500.00. The factor is text, so the reckoning stays decimal throughout.
  if (account) account.lent = new Big(books.balance(account).times('0.625').toFixed(2));
  // Takes the way anew, as the books have changed behind the screen and the figures must be
  // fetched again.
  await takeWay('Borrow against investments');
  await read(/no longer cover 20/);
  await lookAtBothSizes('not covered');
  expect(complaints).toEqual([]);
});

it('finds the same on pages', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  // The page asks for all three kinds at once, and they reach the bank in any order.
  await answerFirst(/customersPortfolio.*ASSET_CLASS/, (route) => route.abort());
  await takeWay('Wealth at a glance');
  await read(/(more|less) than on/);
  await read('Together');
  await read("We couldn't load this.");
  // The others have come.
  await press('Region');
  await read('North America');
  await press('Kind');
  await press('Try again');
  // The button goes once the missing part has arrived, so the picture below isn't taken halfway.
  await button('Try again').waitFor({ state: 'hidden' });
  await lookAtBothSizes('page');
  await tapRow('How we work this out');
  await read(/Each amount counts/);
  await press('OK');
  await row(/Balanced/).click();
  await title('Portfolio analysis').waitFor();
  await read('Meet your relationship manager');
  await lookAtBothSizes('portfolio page');
  await tapRow('Reports from your adviser');
  await title('Before you proceed').waitFor();
  await press('Back');
  await title('Portfolio analysis').waitFor();
  await tapRow('How the model has done');
  await read('Year by year');
  await lookAtBothSizes('model page');

  // It is his own that no model suits now, and not that of the investments at which he has looked.
  bank.customer('demo-wealth').books.relationships[0].riskProfile = {
    rating: 1,
    expiresOn: addDays(today(), 300),
  };
  // Rating 1 is the change that counts here. The profile runs for 300 more days, so it isn't an
  // expired one that leaves him without a model.
  await takeWay('Model portfolio');
  await tapRow('Update your risk profile');
  await giveCodeByMessage();
  await read(/^Which investments is it for/);
  expect(unexpected(/customersPortfolio/)).toEqual([]);
});

it('sees what there is where the bank has nothing else', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // Just one part of the overview is refused. The investments must show all the same, which the
  // row below proves.
  bank.trouble('wealthAnalysis/totalInvestmentGainLoss', 'refusal');
  await openScreen('wealth-analysis/wealth-analysis-main');
  await read("We couldn't load this.");
  await turnTo('Investments');
  await row(/Balanced/).waitFor();
  // He tries again from 'Investments', and the overview is mended too when he turns back to it.
  await press('Try again');
  await turnTo('Overview');
  await read(/gained|lost/);

  bank.trouble('wealthDashboard/investmentProfileSummaryForIRP', 'refusal');
  // The reload makes the app ask for everything again, so that the refusal just set can strike.
  // The overview must do without the risk profile, and the investments must say that it can't be
  // shown.
  await page.reload();
  await read(/gained|lost/);
  await turnTo('Investments');
  // Several rows may carry this text, and waiting for a locator that matches more than one element
  // is an error in Playwright, hence `first()`.
  await row(/We can't show the risk profile now/)
    .first()
    .waitFor();
  expect(unexpected(/totalInvestmentGainLoss|investmentProfileSummaryForIRP/)).toEqual([]);
});

it('comes back to the model that suits him once he has a risk profile', async () => {
  await start({ customer: 'demo-accounts' });
  await open();
  await takeWay('Wealth at a glance');
  await tapRow('See a model portfolio');
  await read(/Tell us first how much risk suits you/);
  await tapRow('Update your risk profile');
  await giveCodeByMessage();
  await title('Your risk profile').waitFor();
  const [own] = bank.customer('demo-accounts').books.relationships;
  // Stands in for the questions that he would answer on this screen. Counting 300 days from today
  // keeps the profile valid whenever the journey runs.
  own.riskProfile = { rating: 4, expiresOn: addDays(today(), 300) };
  // The model page said a moment ago that it knew no profile. Coming back must make it ask the
  // bank again and not show what it remembers.
  await press('Back');
  await read('Year by year');
  expect(complaints).toEqual([]);
});

it('leads private clients to research, too', async () => {
  await start({ market: 'HK', customer: 'demo-research' });
  await open();
  for (const way of ['Wealth analysis', 'Wealth at a glance']) {
    await takeWay(way);
    await tapRow(/^Research and insights/);
    await read('The week in five charts');
    await press('Back');
    // Waits until he is back on the first screen before the loop takes the next way.
    await title('Your wealth over time').waitFor();
  }
  expect(complaints).toEqual([]);
});

it('reads what moves the markets, and hears why research is not for him', async () => {
  await start({ market: 'HK', customer: 'demo-research', signedOn: true });
  await openScreen('wealth-analysis/wealth-analysis-main');
  await press('Read on: Small companies are back');
  await read(/^Small companies borrow more/, dialog());
  await press('Close');
  await lookAtBothSizes('insights');
  // Changes the customer while the screen is already open, so the link to research is still there
  // and it is the bank's answer that turns him away.
  Object.assign(bank.customer('demo-research'), { segment: 'GOLD' });
  await tapRow(/^Research and insights/);
  await read('This research is not open to you yet');
  await lookAtBothSizes('research refused');
  await press('OK');
  await press('View all');
  await tapRow(/^Gold has two faces/);
  await read(/^Gold often rises/);
  await lookAtBothSizes('an insight');
  // Being refused research is an ordinary answer: it must leave no complaint behind.
  expect(complaints).toEqual([]);
});
