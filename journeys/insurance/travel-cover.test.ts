/** A customer insures a trip. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { insurer } from '#stand-ins/bank/books/past';
import { policiesOf } from '#stand-ins/bank/books/policies';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  page,
  paidTo,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Counted from today, so that the trip lies ahead whenever this runs. Both days belong to it: from
 * 20 to 29 days ahead makes ten days.
 */
const [firstDay, lastDay] = [addDays(today(), 20), addDays(today(), 29)];

/**
 * Chooses by the words the customer sees, not by the option's value.
 */
const take = (list: string, label: string) => field(list).selectOption({ label });

/**
 * Fills in the traveller's form without sending it, so that the caller can look at its mistakes
 * first or correct single fields.
 */
async function enter(firstName: string, dob: string, idNumber: string, relationship: string) {
  await fill({ 'First name': firstName, 'Last name': 'Sample', 'NRIC or FIN': idNumber });
  await field('Date of birth').fill(dob);
  await take('Residence status', 'Citizen');
  await page.getByText('Female', { exact: true }).last().tap();
  await take('Relationship to you', relationship);
}

it('insures a family, and pays from an account', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Travel cover');
  await title('Travel cover').waitFor();
  // No plans can be asked for until the trip has been described.
  expect(await button('See plans').isDisabled()).toBe(true);
  await take('Where are you going?', 'South-East Asia');
  await take('Who is travelling?', 'A family');
  await take('Adults', '2');
  await field('First day').fill(firstDay);
  await field('Last day').fill(lastDay);
  await lookAtBothSizes('trip');
  await press('See plans');

  await page.getByRole('radio', { name: /Deluxe/ }).tap();
  await read(/less with the code GETAWAY10/);
  await page.getByRole('switch', { name: 'Cruises' }).tap();
  // Promotion codes are taken as typed: in small letters this one is invalid and blocks Continue,
  // in capitals it is accepted and takes the place of GETAWAY10.
  await fill({ 'Promotion code': 'quenlo25' });
  await field('Promotion code').press('Enter');
  await read(/This code isn't valid/);
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Promotion code': 'QUENLO25' });
  await field('Promotion code').press('Enter');
  await read(/less with the code QUENLO25/);
  await page.evaluate('scrollTo(0, 0)');
  await lookAtBothSizes('plan');
  await press('Continue');

  await title('Who is travelling?').waitFor();
  // Two mistakes at once: a spouse born in 2015 is under 18, and the letter at the end of the
  // number does not fit its digits. With D instead of A it does, even in small letters.
  await enter('Kim', '2015-02-28', 'S1234567A', 'Spouse');
  await read('This traveller has to be 18 or older.');
  await read(/Please check this number/);
  await lookAtBothSizes('wrong traveller');
  await field('Date of birth').fill('1986-02-28');
  await fill({ 'NRIC or FIN': 's1234567d' });
  await press('Add traveller');
  await heading('Next child').waitFor();
  // The form for the next traveller must have the cursor in its first field. The focus moves after
  // the heading has appeared, hence the polling.
  await expect.poll(() => field('First name').evaluate((box) => box === document.activeElement)).toBe(true);
  // The same date of birth that was refused for the spouse is right for a child.
  await enter('Lee', '2015-02-28', 'T1234567J', 'Child');
  await press('Add traveller');
  // A traveller already added can be opened again, and saving changes him instead of adding
  // another: the policy below names three people.
  await tapRow(/^Lee Sample/);
  await fill({ 'First name': 'Leo' });
  await press('Save');
  await row(/^Leo Sample/).waitFor();
  await lookAtBothSizes('travellers');
  await tapRow(/^Pay from an account/);
  await title('Choose an account').waitFor();
  await lookAtBothSizes('accounts');
  await tapRow(/^Everyday Account/);

  await title('Check and buy').waitFor();
  await lookAtBothSizes('review');
  // A refusal with a code of its own, which the page answers with a heading of its own. The
  // customer stays at the review and can buy from there.
  bank.trouble('travelCover/issuePolicy', new Refusal('NOT_ISSUED', ''));
  await press('Buy cover');
  await giveCodeByMessage();
  await heading("Your policy wasn't issued").waitFor();
  await lookAtBothSizes('not issued');
  // The double tap must issue one policy. Together with the refused attempt that makes 2 requests.
  await button('Buy cover').dblclick();
  await giveCodeByMessage();
  await title('You are insured').waitFor();
  await lookAtBothSizes('issued');
  expect(sent('travelCover/issuePolicy')).toBe(2);
  // The books may hold other policies, so they are narrowed down to those ending with this trip.
  // Anything in the rest would be a second purchase.
  const [policy, ...others] = policiesOf(bank.customer()).filter(({ endsOn }) => endsOn === lastDay);
  expect(policy).toMatchObject({
    insuredPersons: ['Robin Sample', 'Kim Sample', 'Leo Sample'],
    startsOn: firstDay,
    endsOn: lastDay,
  });
  expect(others).toEqual([]);
  // The account must have paid the very premium of the policy, written with two decimals.
  expect(paidTo(insurer)[0]).toBe(`-${policy?.premium.toFixed(2)}`);
  await press('Certificate of insurance');
  await dialog()
    .getByText(/Certificate of insurance/)
    .first()
    .waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('pays a year of trips with points, and begins anew after it', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Insurance');
  await press('Travel');
  await tapRow(/^Travel cover/);
  await page.getByText('All trips of a year').tap();
  await take('Where are you going?', 'South-East Asia');
  await take('Who is travelling?', 'One person');
  // A year of trips asks for its first day and not for a last one.
  await field('Insured from').fill(firstDay);
  await press('See plans');
  await page.getByRole('radio', { name: /Classic/ }).tap();
  await read(/less with the code ALLYEAR15/);
  await press('Continue');
  await tapRow(/^Pay with points/);
  await tapRow(/^Platinum Card/);
  await read(/^[\d,]+ points - SGD/);
  await lookAtBothSizes('points');
  // Back from the review returns to the choice of the card, which can then be made anew.
  await page.goBack();
  await title('Choose a card').waitFor();
  await tapRow(/^Platinum Card/);
  // The card is held as an object of the books, and its points are read from it both before and
  // after the purchase. Were there no card, both would be 0 and the difference could not be
  // 20,400.
  const card = bank.customer().books.accounts('card')[0];
  const before = card?.points ?? 0;
  await press('Buy cover');
  await giveCodeByMessage();
  await title('You are insured').waitFor();
  expect(before - (card?.points ?? 0)).toBe(20_400);
  // After the purchase, Back must not return to the review, where one could buy again. It opens an
  // empty form, as the disabled button shows.
  await page.goBack();
  await title('Travel cover').waitFor();
  expect(await button('See plans').isDisabled()).toBe(true);
  await press('Back');
  await tapRow(/^Your policies/);
  await read(/Travel cover, Classic/);
  await lookAtBothSizes('policies');
  expect(complaints).toEqual([]);
});

it('says at once who cannot buy, and why', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  // The offer is asked for on entering travel cover, so the refusal is set before that and meets
  // the customer ahead of the first question.
  bank.trouble('travelCover/offer', new Refusal('mobileNumberMissing', ''));
  await takeWay('Travel cover');
  await read('We need your mobile number');
  await lookAtBothSizes('no number');
  await press('Leave travel cover');
  await read(/Travel cover/);
  expect(unexpected(/mobileNumberMissing/)).toEqual([]);
});
