/** An investor looks after the plans that buy funds for him. */
import { expect, it } from 'vitest';
import { addDays, addMonths, dayNumberOf, monthOf, showDay, today } from '#base/days';
import { fundAccountsOf, openFundAccount, plansIn } from '#stand-ins/bank/books/fund-orders';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  refuseRepeat,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';

/**
 * Finds the first fund account of his own relationship in the bank's books. The plans come as a
 * function, not a list, so that each call reads the books anew and sees what the screens have
 * changed since.
 */
function ownPlans() {
  const { books } = bank.customer(userId);
  const [account] = fundAccountsOf(books, books.relationships[0]);
  // Stops with a plain reason when the customer has no fund account, and lets the code below rely
  // on there being one.
  if (!account) throw new Error('He has no fund account');
  return { books, plans: () => plansIn(books, account) };
}

it('gives a plan other dates, and cancels it', async () => {
  await start({ customer: userId });
  const functionsEligible = {
    mutualFundLumoraRule: { keyfactFlag: true },
    rspUntilCancelledDate: '2099-12-31',
  };
  await changeContainerRules({ lumora: { functionsEligible } });
  const { plans } = ownPlans();
  // Worked out from today, so that the date lies ahead on whatever day the test runs.
  const next = addDays(monthOf(addMonths(today(), 1)), 14);
  await open();
  await takeWay('Savings plans');
  await row(/^Asian Income Fund/).waitFor();
  await lookAtBothSizes('plans');
  await tapRow(/^Asian Income Fund/);
  await title('Savings plan').waitFor();
  await lookAtBothSizes('a plan');
  await press('Change');
  await title('Change your savings plan').waitFor();
  await press('Until a day');
  await lookAtBothSizes('change');
  await tapRow(/^Buys next on/);
  await button('Set').waitFor();
  await lookAtBothSizes('calendar');
  // The name must hold both the day and the month, as a calendar can show the same number for two
  // months. The word boundaries keep a 5 from matching 15 or 25.
  await dialog()
    .getByRole('button', { name: new RegExp(`\\b${dayNumberOf(next)}\\b.*${showDay(next, 'MMMM')}`) })
    .first()
    .click();
  await press('Set');
  await press('Continue');
  await title('Terms for fund orders').waitFor();
  await lookAtBothSizes('terms');
  await page.getByRole('checkbox').check();
  await press('Accept and continue');
  await title('Check your changes').waitFor();
  await read(showDay(next));
  await lookAtBothSizes('review');
  // The refusal comes after the code. He closes the message, finds his changes still there and
  // saves them again, for which he needs to give a code once more.
  bank.trouble('mutualFund/updateRegularSavingsPlan', new Refusal('BUSY', ''));
  await press('Save the changes');
  await giveCodeByMessage();
  await read('It may have changed elsewhere. Your savings plans show how it stands.');
  await lookAtBothSizes('refused');
  await press('Close');
  await press('Save the changes');
  await giveCodeByMessage();
  await title('Your savings plan is changed').waitFor();
  await press('Details of your plan');
  await lookAtBothSizes('changed');
  // He chose a plan with an end but picked no day for it. What is stored ends one day after the
  // next purchase.
  expect(plans()[0]).toMatchObject({ nextOn: next, endsOn: addDays(next, 1) });
  await press('Done');
  await tapRow(/^Asian Income Fund/);
  await press('Cancel this plan');
  await lookAtBothSizes('cancel');
  await press('Yes, cancel it');
  await giveCodeByMessage();
  await title('Your savings plan is cancelled').waitFor();
  await press('Done');
  await read('No plan buys funds for this account.');
  await lookAtBothSizes('none');
  expect(plans()).toEqual([]);
  // The books are empty and the order to cancel went out once, so the screen and the bank agree.
  expect(sent('mutualFund/cancelRegularSavingsPlan')).toBe(1);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('never hears that a plan goes on which the bank has cancelled', async () => {
  await start({ customer: userId });
  await open();
  await takeWay('Savings plans');
  await tapRow(/^Asian Income Fund/);
  await press('Cancel this plan');
  // Set after the dialog is open and just before he agrees, so that it is the order itself whose
  // outcome stays in doubt. The app may then claim neither success nor failure, but has to send
  // him to look at his plans.
  refuseRepeat('mutualFund/cancelRegularSavingsPlan');
  await press('Yes, cancel it');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await read(/^Please look at your savings plans first/);
  expect(unexpected(/doubt/)).toEqual([]);
});

it('chooses the account, and renews his profile before he changes a plan', async () => {
  await start({ market: 'TW', customer: userId });
  const { books } = ownPlans();
  const [own, joint] = books.relationships;
  if (!joint) throw new Error('He invests alone');
  // With a second fund account the app can't tell which one is meant and has to ask.
  openFundAccount(books, { relationship: joint, kind: 'MF_AND_RSP', currency: 'TWD', linked: [] });
  const { riskProfile } = own;
  // Taken away before the app opens and kept aside, so that the way to change a plan is barred
  // until the profile is put back below.
  own.riskProfile = undefined;
  await open();
  await takeWay('Savings plans');
  await read('Which account are the plans for?');
  await lookAtBothSizes('accounts');
  // The joint title can begin with the same words as his own, so the pattern may fit both rows.
  // The first is his own.
  await tap(row(new RegExp(`^${own.title}`)).first());
  await tapRow(/^Asian Income Fund/);
  await press('Change');
  await read('Please tell us first how much risk suits you.');
  await lookAtBothSizes('hindered');
  await tapRow('Your risk profile');
  await heading('Investment risk profile').waitFor();
  // Put back in the books while he is on the screen for it, as if he had renewed it there. Going
  // back must then lead to the plan again.
  own.riskProfile = riskProfile;
  await press('Back');
  await title('Savings plan').waitFor();
  await read('Asian Income Fund');
  await press('Back');
  await tapRow(/^Account Investment Account/);
  await answer(/^Jordan Ashby and partner/);
  await read('No plan buys funds for this account.');
  await takeWay('Fund orders');
  // The account chosen among the plans must still be the chosen one when he goes over to the fund
  // orders.
  await row(/^Account\s*Joint Investment Account/).waitFor();
  expect(complaints).toEqual([]);
});
