/** A newcomer's first day, with nothing but what the start of the app has told him. */
import type { Locator } from 'playwright-core';
import { expect, it } from 'vitest';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import {
  balance,
  bank,
  button,
  choose,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  read,
  signOn,
  start,
  takeWay,
  tap,
  title,
} from './support/journey';

/**
 * Hidden matches are dropped, and the first of several is taken, since Playwright refuses to act
 * on a locator that matches more than one element.
 */
const row = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first();
const paper = () => dialog().getByRole('link', { name: 'Open' });

/** On the legacy page, which has opened. */
async function payPlatinumCard(amount: string): Promise<void> {
  // Waits for the page itself, so the caller may come from either the legacy menu or the phone's
  // sheet.
  await title('Pay or transfer').waitFor();
  await choose('From', /Everyday Account/);
  await choose('To', /Platinum Card/);
  await fill({ Amount: amount });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Transfer');
  await read('The money has been moved.');
  await look('card paid');
  // Where Done leads depends on where the payment began, so the caller checks that: the title
  // Payments in one test, the home sheet in the other.
  await press('Done');
}

/** From the list of cards. */
async function lockDebitCard(): Promise<void> {
  await title('Cards and accounts').waitFor();
  await tap(row(/^Debit Card/));
  await press('Lock this card');
  await press('Lock the card');
  await giveCodeByMessage();
  await heading('The card is locked').first().waitFor();
  await press('Done');
  await press('Back');
  // The list must show the new state too, not just the card's own page that has changed it.
  await row(/^Debit Card.*Locked/).waitFor();
  await look('card locked');
  // Leaves the list as well, so the caller goes on from the page before it: Settings in the first
  // test, the home sheet in the second.
  await press('Back');
  // Asks the bank's books, so a page that merely claims the lock doesn't pass.
  expect(bank.customer().books.debitCards[0]?.status).toBe('locked');
}

it('leads through all generations, each of which knows what was done in the others', async () => {
  await start();
  await open();
  await press('Sign on');
  await signOn();
  await read('RUB 271 569,80');
  await press('All your accounts');
  await tap(row(/^Everyday Account.*84 250,75/));
  await title('Everyday Account').waitFor();
  await press('Back');
  await tap(row(/^Platinum Card.*28 430,20/));
  await read('Please pay at least RUB 712,04');
  await look('a card in the legacy pages');
  await press('Back');
  await row(/^Platinum Card/).waitFor();
  await press('Back');
  await read('RUB 712,04');

  await press('Payments');
  await press('Bills and transfers');
  await press('Pay or transfer');
  await press('Yes, go on');
  await payPlatinumCard('5000');
  await title('Payments').waitFor();
  await press('Back');
  // The figure on the dashboard rises by the 5 000 paid onto the card, from 271 569,80 to 276
  // 569,80.
  await read('RUB 276 569,80');
  await row(/^Card payment.*5 000,00/).waitFor();
  await look('the payment on the dashboard');

  // Settings may be a link or a button, depending on what is drawn. The last match of either kind
  // is clicked.
  await page.getByRole('link', { name: 'Settings' }).or(button('Settings')).last().click();
  await press('Cards and accounts');
  // A page that leads to a screen of the container, and a way back through both.
  await tap(row(/^Platinum Card/));
  await title('Card settings').waitFor();
  await press('Back');
  await lockDebitCard();
  await title('Settings').waitFor();

  await press('E-statements');
  await tap(row(/^Platinum Card/));
  // Any month will do, as a word and four digits, so the test doesn't depend on the day it runs;
  // row() takes the first.
  await tap(row(/^[A-Z][a-z]+ \d{4}$/));
  await passStepUp(paper());
  await look('a statement');
  await press('Close');
  await press('Back');
  await title('E-statements').waitFor();
  await press('Back');
  await title('Settings').waitFor();
  await press('Back');
  await press('Sign off');
  await button('Sign on').waitFor();
  expect(complaints).toEqual([]);
});

it("leads from the phone's sheet and back to it where the dashboard is the phone's own", async () => {
  await start({ market: 'HK' });
  await open();
  await press('Sign on');
  await signOn();
  await read('HKD 42,125.38', homeSheet());
  await takeWay('Pay or transfer');
  await payPlatinumCard('500');
  // 42,125.38 less 500 is 41,625.38. The next line expects the same amount in plain digits.
  await read('HKD 41,625.38', homeSheet());
  expect(balance('Everyday Account')).toBe('41625.38');

  await takeWay('Card transactions');
  await row(/^Card payment.*500.00/).waitFor();
  await look('the payment among the transactions');
  await press('Back');
  await takeWay('Cards and accounts');
  await lockDebitCard();
  await takeWay('All statements');
  await tap(row(/^Platinum Card/));
  await tap(row(/^[A-Z][a-z]+ \d{4}$/));
  await passStepUp(paper());
  await press('Close');
  await press('Back');
  await press('Back');
  await takeWay('Sign off');
  // Signing off may end at the button or at the sign-on form itself; either proves that the
  // customer is out.
  await button('Sign on').or(page.getByLabel('User ID')).first().waitFor();
  expect(complaints).toEqual([]);
});

/**
 * Goes there by the Tab key, whichever way is shorter. Whatever came before has left the focus in the page, and it is
 * seen where it arrives.
 */
async function reach(target: Locator): Promise<void> {
  await target.waitFor();
  // No key may be pressed while the loader is open. The state also holds where there was no
  // loader.
  await page.locator('dialog.loader[open]').waitFor({ state: 'detached' });
  // While the body is the active element nothing has the focus, and neither the direction nor the
  // way to the target could be told from it.
  await expect.poll(() => page.evaluate('document.activeElement !== document.body')).toBe(true);
  const isThere = () => target.evaluate((element) => element === document.activeElement);
  // A screen begins at its heading, which stands below the way back.
  const isBehind = (element: Element) =>
    (document.activeElement?.compareDocumentPosition(element) ?? 0) & Node.DOCUMENT_POSITION_PRECEDING;
  // The direction is chosen once, by document order: a target that stands before the focused
  // element gives a bit that isn't 0, hence Shift+Tab; one that stands after it gives 0, hence
  // Tab.
  const key = (await target.evaluate(isBehind)) ? 'Shift+Tab' : 'Tab';
  // The check comes before the key, so a target that has the focus already costs no step. Tab goes
  // round in circles, so without a limit a target out of reach would keep the loop going; it gives
  // up after 61 presses.
  for (let steps = 0; !(await isThere()); steps++) {
    if (steps > 60) throw new Error(`No key leads to ${String(target)}`);
    await page.keyboard.press(key);
  }
  // Asks what lies on top at the middle of the element: with left 20 and width 100 that is 70
  // across. Something covering it fails the test, and so does a place outside the window, where
  // the browser finds no element. Inputs are excused from the outline.
  const isSeen = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const shown = document.elementFromPoint(left + width / 2, top + height / 2);
    return (
      element.contains(shown) &&
      (element.matches('input') || getComputedStyle(element).outlineStyle !== 'none')
    );
  };
  // Polled, because the page may still be scrolling or moving when the focus arrives.
  await expect.poll(() => target.evaluate(isSeen)).toBe(true);
}

async function enter(target: Locator, key = 'Enter'): Promise<void> {
  await reach(target);
  await page.keyboard.press(key);
}

/**
 * Types key by key at the focus and clears nothing, so the field should be empty beforehand.
 */
async function typeInto(label: string, text: string): Promise<void> {
  await reach(field(label));
  await page.keyboard.type(text);
}

/**
 * Doesn't go to the field first: the sheet itself must have put the focus there. No Enter follows,
 * so the last digit has to be enough.
 */
const typeCode = async () => {
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.type(codeByMessage);
};

/**
 * Exact, because a short name such as To would otherwise match any name that contains it.
 */
const picker = (name: string) => page.getByRole('combobox', { name, exact: true });

it('can be walked with the keyboard alone', async () => {
  await start();
  await open();
  await enter(button('Sign on'));
  await typeInto('User ID', customer.userId);
  await typeInto('Password', customer.password);
  // Sent from the password field, so the form must take Enter without a way to its button.
  await page.keyboard.press('Enter');
  await enter(button('Payments'));
  await dialog().getByRole('button', { name: 'Close' }).waitFor();
  await page.keyboard.press('Escape');
  await dialog().waitFor({ state: 'hidden' });
  // A sheet gives the focus back to what has opened it.
  expect(await button('Payments').evaluate((element) => element === document.activeElement)).toBe(true);
  // Pressed without reach(), so it opens the sheet again just because the focus is back on
  // Payments. It also tries the second key that works a button.
  await page.keyboard.press('Space');
  await enter(button('Bills and transfers'));
  await enter(button('Pay or transfer'));
  await enter(button('Yes, go on'));
  await enter(picker('From'));
  await enter(dialog().getByRole('button', { name: /Everyday Account/ }));
  await enter(picker('To'), 'Space');
  await enter(dialog().getByRole('button', { name: /Platinum Card/ }));
  await typeInto('Amount', '5000');
  await enter(button('Continue'));
  await enter(button('Transfer'));
  await enter(button('Done'));
  await title('Payments').waitFor();
  await enter(button('Back'));
  // Here no key follows: it is enough that the row can be reached and is seen.
  await reach(row(/^Card payment.*5 000,00/));

  await enter(button('Settings'));
  await enter(button('Cards and accounts'));
  await enter(row(/^Debit Card/));
  await enter(button('Lock this card'));
  await enter(button('Lock the card'));
  await typeCode();
  await enter(button('Done'));
  // That this button can be reached shows that the lock has taken effect on the card's page.
  await reach(button('Unlock this card'));
  await enter(button('Back'));
  await title('Cards and accounts').waitFor();
  await enter(button('Back'));
  await enter(button('E-statements'));
  await enter(row(/^Platinum Card/));
  await enter(row(/^[A-Z][a-z]+ \d{4}$/));
  await typeCode();
  await reach(paper());
  await enter(dialog().getByRole('button', { name: 'Close' }));
  await enter(button('Back'));
  await title('E-statements').waitFor();
  await enter(button('Back'));
  await title('Settings').waitFor();
  await enter(button('Back'));
  await enter(button('Sign off'));
  await reach(button('Sign on'));
  expect(complaints).toEqual([]);
});
