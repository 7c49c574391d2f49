/** A customer gets money by his mobile or identity number. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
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

// The number is linked, moved to another account and unlinked in one go, so the later parts need
// the earlier ones. Link and Save must stay shut until there is something valid to send.
it('links a number, changes its account and unlinks it', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Get money by PayNow');
  await read('Get money without your account number');
  await lookAtBothSizes('first time');
  await press('Get started');
  await read(/Linked at Tidewater Savings/);
  await lookAtBothSizes('numbers');
  await tapRow(/9555/);

  await title('Link to an account').waitFor();
  // Loading the page again in the middle drops what was begun: the way starts at "Get started",
  // and Link is shut.
  await page.reload();
  await press('Get started');
  await tapRow(/9555/);
  expect(await button('Link').isDisabled()).toBe(true);
  await tapRow(/^Account/);
  await lookAtBothSizes('accounts');
  await tapRow(/Everyday Account/);
  await press('Choose');
  await read('Please enter a nickname.');
  await fill({ Nickname: 'Robin <b>' });
  await read(/Please use 2 to 35/);
  await tapRow(/PayNow terms/);
  await lookAtBothSizes('terms');
  await press('I accept');
  await lookAtBothSizes('wrong nickname');
  // The account is chosen and the terms are accepted, so the wrong nickname alone keeps the button
  // shut.
  expect(await button('Link').isDisabled()).toBe(true);
  await fill({ Nickname: 'Robin' });
  await button('Link').dblclick();
  await giveCodeByMessage();
  await title('Your number is linked').waitFor();
  await lookAtBothSizes('linked');
  // The double click may send one registration.
  expect(sent('payID/payNowRegistration')).toBe(1);
  await press('Done');
  await read(/Money that is sent to these numbers/);
  await lookAtBothSizes('list');
  await press('Link another number');
  await tapRow(/^•/);
  await press('Back');
  await read(/Money that is sent to these numbers/);

  await tapRow(/9555/);
  await lookAtBothSizes('number');
  await tapRow(/^Change account/);
  expect(await button('Save').isDisabled()).toBe(true);
  await tapRow(/^Account/);
  await tapRow(/Savings/);
  await press('Choose');
  await lookAtBothSizes('change');
  await press('Back');
  // Going back drops the choice that wasn't saved. The number still belongs to the Everyday
  // Account, and Save is shut again when the form is reopened.
  await read(/Everyday Account/);
  await tapRow(/^Change account/);
  expect(await button('Save').isDisabled()).toBe(true);
  await tapRow(/^Account/);
  await tapRow(/Savings/);
  await press('Choose');
  bank.trouble('payID/payNowUpdate', 'refusal');
  await press('Save');
  await passStepUp(title('Nothing has changed'));
  await lookAtBothSizes('refused');
  await press('Close');
  bank.trouble('payID/payNowUpdate', 'lost');
  // After the refusal the form still has Savings chosen, so it can be saved again at once. This
  // time the answer is lost.
  await press('Save');
  await passStepUp(page.getByText(/look at this setting again/));
  // More than one dialog may be open. The last in the document is the one with the message, and
  // its last button closes it.
  await tap(dialog().last().getByRole('button').last());
  // The change did reach the bank although its answer was lost, so the account must be read again
  // and not assumed.
  await read(/Savings/);

  await tapRow(/9555/);
  await tapRow(/^Unlink/);
  await read('Unlink this number?');
  await lookAtBothSizes('question');
  await press('Yes, unlink');
  await passStepUp(title('Your number is unlinked'));
  await lookAtBothSizes('unlinked');
  await press('Done');
  // It was the one linked number, so the page for first-time customers returns in place of an
  // empty list.
  await read('Get money without your account number');
  await press('Back');
  await homeSheet().waitFor();
  // The test itself causes a refusal and a lost answer. Complaints about these are let through,
  // and any other fails it.
  expect(unexpected(/payNow|REFUSED|no answer/)).toEqual([]);
});

it('is in the settings, and says what is in the way', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Payments and transfers/);
  bank.trouble('payments/managePayNowProxyList', 'unheard');
  await tapRow(/^PayNow/);
  await title("We can't show your PayNow numbers right now").waitFor();
  await lookAtBothSizes('unavailable');
  await press('Try again');
  await press('Get started');
  await read(/Linked at Tidewater Savings/);
  await page.keyboard.press('Escape');
  // Back is meant for the settings beneath, so the dialog has to be gone before it is pressed.
  await dialog().waitFor({ state: 'hidden' });
  await press('Back');
  await title('Payments and transfers').waitFor();
});

it('is nothing for who has no account', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open();
  await takeWay('Get money by PayNow');
  await title('You have no account for PayNow').waitFor();
  await lookAtBothSizes('no account');
  await press('Close');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it("links a number by the market's own rules", async () => {
  await start({ market: 'SG', customer: 'demo' });
  // Letters alone, 2 to 35 of them: "Robin" fits, while "Robin <b>" fails by its space and
  // brackets.
  const nickNameFieldConfig = { regex: '^[A-Za-z]{2,35}$' };
  const tncFieldConfig = { tncPopUpConfig: { body: 'Txt_LinkedNow' } };
  const errorCodes = [{ errorCode: 'ALREADY_LINKED', errorMsg: 'Txt_Nowhere' }];
  const payNowRule = {
    registerPageConfig: { nickNameFieldConfig, tncFieldConfig },
    errorPageConfig: { errorCodes },
  };
  // The rules have to be in place before open(), so that the page starts with them.
  await changeContainerRules({ lumora: { payNowRule } });
  await open();
  await takeWay('Get money by PayNow');
  await press('Get started');
  await tapRow(/9555/);
  await tapRow(/^Account/);
  await tapRow(/Everyday Account/);
  await press('Choose');
  await tapRow(/PayNow terms/);
  await read('You can now get money by PayNow.');
  expect(await page.getByText('1. ').count()).toBe(0);
  await look('terms without points');
  await press('I accept');
  await fill({ Nickname: 'Robin <b>' });
  await read(/Otherwise your number is linked without a nickname/);
  await look('nickname left out');

  // A refusal with this code matches the entry in errorCodes, whose text isn't found. The page
  // must fall back on its own heading.
  bank.trouble('payID/payNowRegistration', new Refusal('ALREADY_LINKED', ''));
  // Unlike in the first test, a nickname that doesn't fit leaves Link open: the number is linked
  // without it.
  await press('Link');
  await giveCodeByMessage();
  await title('Nothing has changed').waitFor();
  await look('refused without words');
  await press('Close');
  await press('Link');
  await passStepUp(title('Your number is linked'));
  await look('linked without a nickname');
  await press('Done');
});
