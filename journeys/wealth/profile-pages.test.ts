/** Investors make and renew their risk profile, and say what they know, on pages of the design system. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { notDisclosed } from '#stand-ins/bank/books/insurance-needs';
import { currencies, investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapAnswer,
  tapRow,
  title,
  unexpected,
  writeAnswer,
} from '../support/journey';

/**
 * The name has to match exactly. Playwright otherwise takes a part of a name, in upper or lower
 * case, and one answer could find the box of another.
 */
const box = (name: string) => page.getByRole('checkbox', { name, exact: true });

/**
 * Answers a question that allows several answers. Such a question takes two steps: "That is all"
 * closes the choice, and "Continue" leaves the page.
 */
async function tick(question: string, ...answers: readonly string[]): Promise<void> {
  await read(question);
  for (const answer of answers) await tap(box(answer));
  await press('That is all');
  await press('Continue');
}

/** Opens what he has answered before. The summary that has led there says it, too. */
async function change(answer: RegExp): Promise<void> {
  // The summary has a button with the same answer. Until it is gone, the tap could hit that one
  // and open nothing.
  await title('What you have told us').waitFor({ state: 'hidden' });
  await tap(page.getByRole('button', { name: answer }).last());
}

/** Moves the handle from "Please choose" by so many answers. */
async function slide(question: string, places: number): Promise<void> {
  // The heading comes first, because the slider of the question before would be found just as
  // well. One press of the arrow is one answer: 3 places lead to the third, and 0 only put the
  // focus on the handle.
  await heading(question).waitFor();
  const handle = page.getByRole('slider');
  await handle.focus();
  for (let place = 0; place < places; place++) await handle.press('ArrowRight');
}

it('renews the profile of his investments, with a lower rating than his answers say', async () => {
  await start({ market: 'TW', customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  const [own] = customer.books.relationships;
  // Elsewhere he may choose as many currencies as he likes.
  const all = Object.keys(currencies);
  // His answers are written back with all the currencies there are, and with the rating he has.
  // The summary can then be tested with more of them than the six that the next test may choose.
  rate(own, { ...investorAnswersOf(customer, own, 1)!, currencies: all }, own.riskProfile?.rating);
  await open();
  await takeWay('Investments');
  await press('Your risk profile');
  await read('4 - Growing');
  await lookAtBothSizes('profile');
  await press('Update my profile');
  await title('Update it again?').waitFor();
  await lookAtBothSizes('proceed');
  await press('Go on');
  await giveCodeByMessage();
  // He may read his old answers before he changes any. Going back and starting again costs him
  // another code.
  await press('Look through it first');
  await dialog().waitFor({ state: 'hidden' });
  await press('Back');
  await press('Update my profile');
  await press('Go on');
  await giveCodeByMessage();
  // Only what is missing is asked now: his work, his money, his trading online and how well he
  // knows investments. The rest is taken from his last profile.
  await title('Your profile is incomplete').waitFor();
  await lookAtBothSizes('incomplete');
  await press('Answer them');

  await writeAnswer('For whom do you work?', 'Employer', 'Lantern Books');
  await writeAnswer('As what?', 'Position', 'Editor');
  await writeAnswer('For how many years?', 'Years there', '7');
  await press('Continue');
  await title('Income and expenses').waitFor();
  // What the bank knows already is filled in, so he only adds the amounts.
  expect(await field('Main source of income').inputValue()).toBe('Salary');
  // The expenses are still empty, and that holds him up. Once they are filled in, the page lets
  // him go on with the income unchanged.
  await fill({ 'Income in a year, before taxes': '96,000.50' });
  await press('Continue');
  await read('Please enter an amount.');
  await lookAtBothSizes('income');
  await fill({ 'Expenses in a year': '60000' });
  await press('Continue');
  // Of these the bank knows nothing, not even that he has none.
  await title('Investments and cards').waitFor();
  // Nothing is entered here. Unlike income and expenses, these amounts may stay empty.
  await press('Continue');
  await title('Property and other loans').waitFor();
  await press('Continue');
  await tapAnswer('How much have you traded online in the last year?', 'Nothing');
  await press('Continue');
  await slide('How well do you know investments?', 3);
  await lookAtBothSizes('level');
  await press('Continue');

  await title('What you have told us').waitFor();
  // The parts of the summary are folded, and their rows can be tapped only once the part is open.
  await press('About you');
  await tapRow(/^Where you pay taxes/);
  await change(/None of these/);
  await tap(box('United States'));
  // "None of these" excludes the other answers: ticking it takes the tick from the United States,
  // which had been set just before.
  await tap(box('None of these'));
  expect(await box('United States').isChecked()).toBe(false);
  await lookAtBothSizes('residence');
  await press('That is all');
  await press('Continue');
  await title('What you have told us').waitFor();
  await press('Your money');
  await press('How much risk you can take');
  await lookAtBothSizes('summary');
  // All eight may stay, and one has to.
  await tapRow(/^Currencies/);
  await change(/AUD/);
  // The boxes start out ticked, so each tap is meant to clear one. Seven of the eight go, and the
  // last refuses, since one currency has to remain.
  for (const code of all) await tap(box(code));
  expect(await page.getByRole('checkbox', { checked: true }).count()).toBe(1);
  await press('That is all');
  await press('Continue');
  await title('What you have told us').waitFor();
  await press('How much risk you can take');
  await tapRow(/^When will you need this money/);
  // With 0 places the handle only gets the focus. Home then takes it back to "Please choose", so
  // the page can be seen without an answer, and one step to the right gives the first answer
  // again.
  await slide('When will you need this money?', 0);
  await page.getByRole('slider').press('Home');
  await look('no choice');
  await page.getByRole('slider').press('ArrowRight');
  await press('Continue');
  await title('What you have told us').waitFor();
  await tap(page.getByRole('checkbox'));
  await press('See my rating');
  await title('Your rating').waitFor();
  // The box he ticked on the summary must not turn up here. The next one comes after "Proceed".
  expect(await page.getByRole('checkbox').count()).toBe(0);
  await lookAtBothSizes('rating');
  await tapRow(/^Rating of your profile/);
  await lookAtBothSizes('lower ratings');
  // Choosing a lower rating closes the dialog by itself. It has to be gone before "Proceed" is
  // pressed on the page beneath.
  await press('2 - Careful');
  await dialog().waitFor({ state: 'hidden' });
  await press('Proceed');
  await tap(page.getByRole('checkbox'));
  // The bank turns the confirmation down with a code of its own, for which the app has a page that
  // says so plainly.
  bank.trouble('irpknepi/irpConfirm', new Refusal('NOT_UPDATED', ''));
  await press('Confirm my profile');
  await title('Your profile was not updated').waitFor();
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  // After the refusal the books still hold the old rating of 4, not the 2 that he has chosen.
  expect(own.riskProfile?.rating).toBe(4);
  await button('Confirm my profile').dblclick();
  await title('Your profile is updated').waitFor();
  await press('Show what you have told us');
  await read('Lantern Books');
  await lookAtBothSizes('updated');
  // One request was refused, and the double click adds one, not two.
  expect(sent('irpknepi/irpConfirm')).toBe(2);
  // The books take the rating he chose, not the one his answers gave, and it holds for twelve
  // months from today.
  expect(own.riskProfile).toEqual({ rating: 2, expiresOn: addMonths(today(), 12) });
  await press('Done');
  await title('Your investments').waitFor();
  await press('Your risk profile');
  // With a fresh profile, the way to it leads through a question about his protection needs. Going
  // back from there brings him to the profile with its new rating, not to the question again.
  await title('Update your protection needs, too?').waitFor();
  await lookAtBothSizes('protect');
  await press('Yes, update now');
  await title('Your situation').waitFor();
  await press('Back');
  await read('2 - Careful');
  await tapRow('Professional investor status');
  await title('Professional investor').waitFor();
  await press('Back');
  await read('2 - Careful');
  await press('Back');
  await title('Your investments').waitFor();
  await press('Your risk profile');
  // He has used up his updates for the day. The page has to say why, as the button is there but
  // disabled.
  await read(/as often as you can in a day/);
  await lookAtBothSizes('too often');
  expect(await button('Update my profile').isDisabled()).toBe(true);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('makes a first profile, together with his needs', async () => {
  await start({ market: 'HK', signedOn: true });
  const customer = bank.customer();
  const [own] = customer.books.relationships;
  // With neither a rating nor known products in the books, the app has to treat this as a first
  // profile, though the customer himself is known to the bank.
  Object.assign(own, { riskProfile: undefined, knowledge: [] });
  // Of these he would rather not tell where he is asked for them alone.
  customer.needs = { codes: notDisclosed, maritalStatus: notDisclosed, benefitPeriod: 'TEN' };
  await open('?link=LUMORA_IRPFNA');
  await title('Investment risk profile').waitFor();
  await lookAtBothSizes('first profile');
  await press('Start');
  await giveCodeByMessage();
  await tick('Do you live or pay taxes in one of these?', 'Canada');
  // The bank knows it from his assessment.
  await tapRow(/^Secondary school/);
  // The known answer can be changed. "Something else" isn't enough by itself, so the app goes on
  // to ask for the name.
  await tapAnswer('What is your highest qualification?', 'Something else');
  await writeAnswer('What is it called?', 'Name of the qualification', 'Evening school');
  await press('Continue');
  // Someone self-employed is asked for his business, its kind and its turnover, where the test
  // before was asked for employer, position and years.
  await tapAnswer('What do you do?', 'Self-employed');
  await writeAnswer('What is your business called?', 'Business', 'Kite Works');
  await tapAnswer('What kind of business is it?', 'I own it alone');
  await writeAnswer('What does it turn over in a year?', 'Yearly turnover', '450,000');
  await lookAtBothSizes('work');
  await press('Continue');
  await title('Income and expenses').waitFor();
  await fill({
    'Main source of income': 'Kites that I make',
    'Income in a year, before taxes': '0',
    'Expenses in a year': '80,000',
  });
  await press('Continue');
  await title('Savings and loans').waitFor();
  await fill({ 'Cash and accounts': '120,000.50', Mortgages: '2,000,000' });
  await lookAtBothSizes('savings');
  await press('Back');
  await title('Income and expenses').waitFor();
  // Zero is an answer and must not be taken for an empty field. It comes back as an amount with
  // two decimals.
  expect(await field('Income in a year, before taxes').inputValue()).toBe('0.00');
  await press('Continue');
  await title('Savings and loans').waitFor();
  // He left this page by "Back" without continuing, and what he had entered is still there.
  await read('HKD 120,000.50');
  await press('Continue');
  await title('Investments and cards').waitFor();
  await press('Continue');
  await fill({ 'Houses, flats and land': '3,000,000' });
  await press('Continue');
  await read('In which currencies do you invest?');
  // Seven are one too many here. The app allows the seventh tick and complains only at "That is
  // all"; without SGD six are left, and it lets him go on.
  for (const code of ['AUD', 'CNY', 'EUR', 'GBP', 'HKD', 'JPY', 'SGD']) await tap(box(code));
  await press('That is all');
  await read('Please choose one to six.');
  await lookAtBothSizes('currencies');
  await tap(box('SGD'));
  await press('That is all');
  await press('Continue');
  await slide('When will you need this money?', 4);
  await press('Continue');
  await slide('How much of all that you own do you want to invest?', 2);
  await press('Continue');
  await slide('Each month I spend ______ of what I earn.', 3);
  await look('spending');
  await press('Continue');
  await tapRow(/^See it grow/);
  await look('goal');
  await press('Continue');
  await tapRow(/^Growing/);
  await lookAtBothSizes('objective');
  await press('Continue');
  await slide('How much may your investments swing in a year?', 3);
  await lookAtBothSizes('swings');
  await press('Continue');
  await tapRow(/^Wait/);
  await press('Continue');
  await read('Which of these do you know?');
  // Each product ticked here brings its own questions: how he knows it and how often he has traded
  // in it. "From elsewhere" adds one more, so Shares have three and Investment funds two.
  await tap(box('Investment funds'));
  await tap(box('Shares'));
  await press('That is all');
  await tapAnswer('Investment funds: how do you know them?', 'I have bought or sold them');
  await tapAnswer('Investment funds: how often have you traded in the last three years?', '6 to 10 times');
  await tapAnswer('Shares: how do you know them?', 'From elsewhere');
  await writeAnswer('From where?', 'Shares, from', 'My uncle');
  await tapAnswer('Shares: how often have you traded in the last three years?', 'Never');
  await tapAnswer('How much have you traded online in the last year?', 'Nothing');
  await lookAtBothSizes('products');
  await press('Continue');
  await slide('How well do you know investments?', 2);
  await press('Continue');
  await title('What you have told us').waitFor();
  await press('What you know');
  await lookAtBothSizes('first summary');
  await press('Back');
  // Nothing has reached the bank yet, so going back from the summary would lose his answers. The
  // app asks first, and "Stay" leaves him where he was.
  await title('Leave without confirming?').waitFor();
  await lookAtBothSizes('leave');
  await press('Stay');
  await dialog().waitFor({ state: 'hidden' });
  for (const part of ['About you', 'Your money']) await press(part);
  await tap(page.getByRole('checkbox'));
  await press('See my rating');
  // The needs follow the questions about risk. He is asked for what he would not tell before, but
  // not for the benefit period, which the bank has.
  await tapAnswer('Are you married?', 'Single');
  await tick('What would you like to insure yourself for?', 'Accidents');
  await title('What you want to protect').waitFor();
  await press('What you know');
  await lookAtBothSizes('needs');
  // Where no word comes of them, he keeps his answers, and nothing is sent twice.
  bank.trouble('irpfna/irpfnaUpdate', 'lost');
  // The needs are saved, but the answer gets lost. After the OK he can continue to his rating, and
  // the count of 1 shows that the second "Continue" has not sent them again.
  await press('Continue');
  await press('OK');
  await press('Continue');
  await title('Your rating').waitFor();
  expect(sent('irpfna/irpfnaUpdate')).toBe(1);
  // The bank has his needs by now, and nothing else.
  await press('Back');
  await title('What you want to protect').waitFor();
  await press('Back');
  await title('What you have told us').waitFor();
  await press('Back');
  // The same step back is met by other words than before: his needs are saved by now, and the
  // profile isn't. The warning must not say that everything would be lost.
  await read(/^We have saved what you want to protect/);
  await press('Stay');
  await dialog().waitFor({ state: 'hidden' });
  await press('See my rating');
  await title('What you want to protect').waitFor();
  await press('Continue');
  await press('Proceed');
  await tap(page.getByRole('checkbox'));
  bank.trouble('irpknepi/irpConfirm', 'lost');
  await press('Confirm my profile');
  // Whether the profile was confirmed, the app can't know, so it points him to the profile itself.
  // There the rating shows that the confirmation had arrived.
  await read(/it shows what we have/);
  await press('OK');
  await read('4 - Growing');
  // Both products he ticked are stored as known, the one he never traded in as well.
  expect(own).toMatchObject({ riskProfile: { rating: 4 }, knowledge: ['fund', 'stock'] });
  // The two answers he had withheld are replaced, and TEN is untouched: saving some needs must not
  // wipe out the others.
  expect(customer.needs).toEqual({ codes: 'ACCIDENT', maritalStatus: 'SINGLE', benefitPeriod: 'TEN' });
  expect(unexpected(/irpConfirm|irpfnaUpdate|doubt/)).toEqual([]);
});

it('says that he knows none of the products, and changes his mind', async () => {
  await start({ signedOn: true });
  const [own] = bank.customer().books.relationships;
  // Only his knowledge is emptied. This way asks for that alone, so his answers about risk play no
  // part.
  Object.assign(own, { knowledge: [] });
  await open();
  await takeWay('Knowledge and experience');
  await title('Knowledge and experience').waitFor();
  await lookAtBothSizes('knowledge');
  // The refusal meets the questions themselves, after he has given his code. He can't go on from
  // there, and so the test opens the app anew by a link.
  bank.trouble('irpknepi/irpKneInquiry', 'refusal');
  await press('Start');
  await giveCodeByMessage();
  await title("We can't ask you now").waitFor();
  await lookAtBothSizes('unable');
  await press('Close');
  await open('?link=LUMORA_IRPKNE');
  await press('Start');
  await giveCodeByMessage();
  await read('Secondary school');
  await press('Continue');
  // A student is asked for neither employer nor business. The next question is already the one
  // about products.
  await tapAnswer('What do you do?', 'Student');
  await press('Continue');
  // Without a product there is nothing to ask about trading, online or otherwise, and the slider
  // comes next. Further down, Bonds bring those questions back.
  await tick('Which of these do you know?', 'None of these');
  await slide('How well do you know investments?', 1);
  await press('Continue');
  await tap(page.getByRole('checkbox'));
  await press('Continue');
  await title('You know none of our products yet').waitFor();
  await lookAtBothSizes('insufficient');
  // This leads back to the summary with his answers kept, so he need change only the one about
  // products.
  await press('No, change my answers');
  await dialog().waitFor({ state: 'hidden' });
  await press('What you know');
  await tapRow(/^Products/);
  await change(/None of these/);
  // Bonds take the place of "None of these", as the two can't stand together. In the end the books
  // hold the bonds alone.
  await tap(box('Bonds'));
  await press('That is all');
  await tapAnswer('Bonds: how do you know them?', 'I have studied them');
  await tapAnswer('Bonds: how often have you traded in the last three years?', 'Never');
  await tapAnswer('How much have you traded online in the last year?', 'Nothing');
  await press('Continue');
  await title('What you have told us').waitFor();
  // He has changed his answers since he last ticked this box, so he has to tick it again. If the
  // tick had stayed, this tap would remove it.
  await tap(page.getByRole('checkbox'));
  await press('Continue');
  // How well he knows investments wasn't asked a second time. The judgement rests on the slider's
  // answer from the first round.
  await read('Your answers say: I am new to them.');
  await lookAtBothSizes('knowledge judged');
  await press('Proceed');
  await tap(page.getByRole('checkbox'));
  await press('Confirm my profile');
  await title('Your profile is updated').waitFor();
  await lookAtBothSizes('knowledge updated');
  expect(own.knowledge).toEqual(['bond']);
  // The one refusal provoked at the start is allowed for. That he knew none of the products is an
  // ordinary answer, and must not show up as a complaint.
  expect(unexpected(/REFUSED/)).toEqual([]);
});
