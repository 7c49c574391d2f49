/** Customers tell the bank about their situation, and renew later what they have told it. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { policiesOf, takeOut } from '#stand-ins/bank/books/policies';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  pickAnswer,
  press,
  read,
  sent,
  start,
  tap,
  tapAnswer,
  tapRow,
  title,
  unexpected,
  writeAnswer,
} from '../support/journey';

/**
 * Answers the first section and leaves it with Continue. The order matters, as a question may
 * depend on the answer before: "Others" for the school brings up "What was it?", which is not
 * asked otherwise.
 */
async function tellAboutHimself(): Promise<void> {
  await tapAnswer('How may we address you?', 'Mr');
  await tapAnswer('Are you married?', 'Married');
  await tapAnswer('How far did you go to school?', 'Others');
  await writeAnswer('What was it?', 'Your education', 'Evening school');
  await tapAnswer('Which language do you read best?', 'English');
  await tapAnswer('Which language do you speak best?', 'Malay');
  await tapAnswer('Do you smoke?', 'No');
  await lookAtBothSizes('about you');
  await press('Continue');
}

/**
 * Fills in one dependant and confirms. The form must be open already; here the Continue after
 * "Yes" has opened it. The date is typed as bare digits, without separators.
 */
async function nameChild(): Promise<void> {
  await writeAnswer('What is the first name?', 'First name', 'Mia');
  await writeAnswer('And the last name?', 'Last name', 'Tan');
  await tapAnswer('How are you related?', 'Child');
  await writeAnswer('Born on which day?', 'Date of birth', '01022020');
  await tapAnswer('A woman or a man?', 'Female');
  await writeAnswer('For how many more years will you have to help?', 'Years of help', '12');
  await press('That is right');
}

it('leads back from a page that a link opens whoever has typed wrong codes before it', async () => {
  await start({ market: 'TW', customer: 'demo-services' });
  // The request goes on to the bank with another body, which makes the bank ask for a code.
  // Without it this link opens with no code, as the next test shows.
  await page.route('**/interdiction/start', (route) =>
    route.continue({ postData: { group: 'authentication', screen: 'any' } }),
  );
  await open('?link=LUMORA_FACTFIND');
  // Three wrong codes are given. The first two bring the message that the code didn't work, the
  // third ends the check, so that message is not awaited in the last round.
  for (let time = 1; time <= 3; time++) {
    // The wait for the answer is set up together with the typing, as a quick answer could
    // otherwise slip past. It is needed because the message of the first try may still be on the
    // page during the second.
    await Promise.all([page.waitForResponse('**/interdiction/answer'), giveCodeByMessage('111111')]);
    if (time < 3) await read("That code didn't work");
  }
  await read('Too many wrong codes');
  await answer('OK');
  // The page opened by the link has nothing before it in the app, so giving up has to lead to the
  // dashboard.
  await page.waitForURL(/\/postlogin\/dashboard/);
});

it('answers all questions, submits them once, and changes a section later', async () => {
  await start({ market: 'TW', customer: 'demo-services' });
  // Two different requests fail in turn, first the check and then the loading of the answers, and
  // both have to end at the same page with Try again.
  bank.trouble('interdiction/start', 'fault');
  await open('?link=LUMORA_FACTFIND');
  await title("We can't ask you now").waitFor();
  bank.trouble('insuranceFactFind/retrieve', 'refusal');
  // The same title stands there before and after this attempt, so seeing it proves nothing.
  // Waiting for the response makes sure that the refusal has come before the next attempt.
  await Promise.all([page.waitForResponse('**/insuranceFactFind/retrieve'), press('Try again')]);
  await title("We can't ask you now").waitFor();
  await press('Try again');
  await title('Your situation').waitFor();
  await lookAtBothSizes('facts start');
  await press('Begin');
  await tellAboutHimself();

  await tapAnswer('Does somebody live on your money?', 'Yes');
  await press('Continue');
  await nameChild();
  await tapRow('Mia Tan');
  await lookAtBothSizes('dependant');
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  await lookAtBothSizes('dependants');
  await press('Continue');

  await tapAnswer('What do you do?', 'Employed');
  await writeAnswer('Where do you work?', 'Employer or business', 'Lantern Books');
  await press('Occupation');
  await dialog().getByRole('searchbox').fill('nurse');
  await lookAtBothSizes('occupations');
  await dialog().getByRole('button', { name: 'Nurse' }).click();
  await pickAnswer('And what does the company do?', 'Nature of business', 'Health');
  await lookAtBothSizes('work');
  await press('Continue');

  await writeAnswer('What do you earn in a month?', 'Monthly income', '5,250.50');
  await tapAnswer('Will your income or your expenses change much in the next year?', 'No');
  await look('income');
  await press('Continue');

  // The bank knows what he has taken out here.
  await read('Are you insured already, here or elsewhere?');
  await press('Continue');
  // The customer removes the home policy from his answers only. The bank keeps it in its books,
  // and the test finds it there again below.
  await tapRow(/^Home/);
  await lookAtBothSizes('policy');
  await press('Remove');
  await dialog().waitFor({ state: 'hidden' });
  // A new policy is begun and left with Back, after which the section must still let him continue.
  await press('Add a policy');
  await press('Back');
  await lookAtBothSizes('policies');
  await press('Continue');
  // Answered questions stay on the page with their boxes and buttons, so last() picks the question
  // asked most recently. Three come in turn: two are answered with "None of these", the third with
  // hospital bills.
  for (const need of ['None of these', 'None of these', 'Hospital bills']) {
    await tap(page.getByRole('checkbox', { name: need }).last());
    await tap(button('That is all').last());
  }
  // Zero has to count as an answer. After Back to section 5, one Continue leaves that section and
  // the next one leaves the sixth, so the zero was kept and accepted.
  await writeAnswer('What sum should you be insured for?', 'Insured sum', '0');
  await press('Back');
  await read('5 of 6');
  await press('Continue');
  await press('Continue');

  await title('What you have told us').waitFor();
  await press('Show the summary');
  await press('Income and expenses');
  await read(/5,250/);
  await press('Who depends on you');
  await press('Insurance that you have');
  await lookAtBothSizes('summary');
  await tap(page.getByRole('checkbox'));
  bank.trouble('insuranceFactFind/submit', 'refusal');
  await press('Submit');
  await title('Your profile was not saved').waitFor();
  // After a refusal the box stays ticked, and he can submit again directly. After the attempt that
  // never arrived he has to tick it once more.
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  // This time the bank does not get the answers at all, and the app must say so plainly instead of
  // leaving him in doubt.
  bank.trouble('insuranceFactFind/submit', 'unheard');
  await press('Submit');
  await press('OK');
  await read(/We have not received your answers/);
  await tap(page.getByRole('checkbox'));
  await button('Submit').dblclick();
  await title('Your profile is saved').waitFor();
  await lookAtBothSizes('facts saved');
  // Three requests went out: the refused one, the one that was not received, and a single one from
  // the double click.
  expect(sent('insuranceFactFind/submit')).toBe(3);
  // "None of these" leaves no trace in the needs, so of the three questions only the hospital
  // bills remain as a code.
  expect(bank.customer('demo-services').needs).toEqual({ codes: 'HOSPITAL', maritalStatus: 'MARRIED' });

  // What he takes out later, the bank adds.
  const customer = bank.customer('demo-services');
  const home = policiesOf(customer).find(({ productCode }) => productCode === 'HOME_CONTENTS')!;
  // The new policy copies the old one, runs twelve months from today and is paid from the same
  // account. The summary has to list it although the customer had removed the earlier one from his
  // answers.
  takeOut(customer, { ...home, startsOn: today(), endsOn: addMonths(today(), 12) }, home.paidFrom);
  await open('?link=LUMORA_FACTFIND');
  await read(/You confirmed this on/);
  await button('Renew profile with existing details').waitFor();
  await press('Show the summary');
  await press('Insurance that you have');
  await read(/^Home$/);
  await look('with a new policy');
  await press('Insurance that you have');
  await press('Your work');
  await tapRow('Change these answers');
  await tap(page.getByRole('button', { name: /Employed/ }).last());
  await tapAnswer('What do you do?', 'Retired');
  // Back drops the change: the section is left with "Retired" chosen, yet the summary still names
  // the employer. The same change made with Continue further down is kept.
  await press('Back');
  await title('What you have told us').waitFor();
  await press('Your work');
  await read('Lantern Books');
  await tapRow('Change these answers');
  await tap(page.getByRole('button', { name: /Employed/ }).last());
  await tapAnswer('What do you do?', 'Retired');
  await press('Continue');
  await press('Your work');
  await read('Retired');
  // A change that is kept but not submitted would be lost by leaving, so the page asks first. Stay
  // keeps him on the summary with his change.
  await press('Back');
  await title('Leave without submitting?').waitFor();
  await press('Stay');
  await dialog().waitFor({ state: 'hidden' });
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('renewal');
  // The bank saves these answers, but the app does not learn of it. It refers him to the summary,
  // which then shows "Retired" as the bank has it.
  bank.trouble('insuranceFactFind/submit', 'lost');
  await press('Submit');
  await read(/it shows what we have/);
  await press('OK');
  await press('Show the summary');
  await press('Your work');
  await read('Retired');
  // The pattern covers the refusals, the troubled check and the doubtful submission that this test
  // has caused.
  expect(unexpected(/REFUSED|interdiction|insuranceFactFind|doubt/)).toEqual([]);
});
