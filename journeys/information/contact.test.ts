/** Help, the ways to the bank and the form in which people write to it, for customers and visitors. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeRules,
  choose,
  chooseInLegacyMenu,
  complaints,
  dialog,
  fill,
  look,
  lookAtBothSizes,
  openLegacyHome,
  openLegacySignOn,
  page,
  press,
  read,
  row,
  start,
  tap,
  title,
} from '../support/journey';

afterEach(() => expect(complaints).toEqual([]));

it('answers questions, and says what the bank does with data', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Help');
  await title('Help').waitFor();
  await lookAtBothSizes('help');
  await choose('Topic', 'Staying safe');
  await press('My phone is lost or stolen');
  await read(/nobody can confirm payments/);
  await look('answer');
  await press('Back');
  await press('Terms and conditions');
  await answer('Close');
  await press('Privacy');
  await read('What we keep');
  await look('privacy');
  await press('Back');
  await press('Contact Us');
  await title('Contact Us').waitFor();
  // Contact Us was opened from Help this time, so Back must return there.
  await press('Back');
  await title('Help').waitFor();
});

it('leads to telephone, branches and a form, which sends one message', async () => {
  await start({ customer: 'demo' });
  await openLegacyHome();
  await chooseInLegacyMenu('Contact Us');
  await title('Contact Us').waitFor();
  await lookAtBothSizes('contact us');
  await tap(row(/^Call us/));
  await read('Lost and stolen cards');
  expect(await page.getByRole('link').first().getAttribute('href')).toBe('tel:+0800000000');
  await look('telephone numbers');
  await press('Back');

  await tap(row(/^Write to us/));
  await title('Write to us').waitFor();
  await lookAtBothSizes('form');
  await fill({ 'Your message': 'When do you open?\nOn Saturdays, too?' });
  // Leaving with a message begun brings up a question first. After "Stay" the text is still in
  // place, so a topic and the tick are all that Send still needs.
  await press('Back');
  await answer('Stay');
  await choose('What is it about?', 'My accounts');
  // Message and topic are given by now, but the box is not yet ticked, and that alone must keep
  // the button disabled.
  expect(await button('Send').isDisabled()).toBe(true);
  await page.getByRole('checkbox').check();
  // Makes the first attempt fail. The form has to show an alert and stay filled in, as the next
  // click sends it again without any new entry.
  bank.trouble('kanaform', 'refusal');
  await press('Send');
  await page.getByRole('alert').filter({ visible: true }).first().waitFor();
  // Two clicks in quick succession must not send two messages. The count of 1 in the list further
  // down covers this as well as the refused attempt.
  await button('Send').dblclick();
  await read(/We have got your message/);
  await look('sent');
  await press('Done');
  await title('Contact Us').waitFor();
  await tap(row(/^Write to us/));
  await read('What you have written to us');
  expect(await page.getByText('My accounts, ').count()).toBe(1);
  await press('Back');

  await tap(row(/^Find a branch/));
  await title('Visit us').waitFor();
  await press('Back');
  await title('Contact Us').waitFor();
});

it('takes messages of visitors who copy a picture', async () => {
  await start({ market: 'RU' });
  await openLegacySignOn();
  await press('Offers and branches');
  await answer('Activate a card, use it abroad');
  // The title leads to what stands beside it in the list.
  await press('Activate a card');
  await answer('Contact Us');
  await tap(row(/^Write to us/));
  await choose('What is it about?', 'What you offer');
  await fill({ 'Your message': 'Do you have savings accounts?', 'Your name': 'Noor' });
  await page.getByRole('radio', { name: 'By telephone' }).check();
  // Everything but the characters is filled in properly, so the message that follows can be put
  // down to them.
  await fill({ 'Telephone number': '+44 20 7946', 'Characters in the picture': 'wrong' });
  await page.getByRole('checkbox').check();
  await press('Send');
  await read('These are not the characters in the picture.');
  await look('form of a visitor');
  // The picture is a data address whose part after the comma is an SVG in base64. Each sign stands
  // in a text element of its own: from ">A</text>" and ">7</text>" the pattern takes "A" and "7",
  // and join makes "A7" of them.
  const source = await page.getByAltText('Letters and digits to copy').getAttribute('src');
  const svg = Buffer.from(source?.split(',')[1] ?? '', 'base64').toString();
  const copied = [...svg.matchAll(/>(\w)<\/text>/g)].map(([, sign]) => sign).join('');
  // Nothing else is entered again, so the other fields, the choice and the tick must have survived
  // the refusal.
  await fill({ 'Characters in the picture': copied });
  await press('Send');
  await read(/We have got your message/);
  await press('Done');
  await press('Back');
  await title('Sign On').waitFor();
});

it("opens the partner's page where the market has no form of its own, and the survey on the way out", async () => {
  await start({ signedOn: true });
  // Changed before the first page opens, so that the pages meet the new rule from the beginning.
  await changeRules({ kanaInAppStatus: 'false' });
  await openLegacyHome();
  await chooseInLegacyMenu('Contact Us');
  await tap(row(/^Write to us/));
  // The row now opens a dialog, so the text is looked for inside it. The same words stand on the
  // row itself and would be found on the page in any case.
  await read('Write to us', dialog());
  await answer('Close');
  await press('Back');
  await press('Menu');
  await press('Sign off and give feedback');
  await read('Tell us what you think', dialog());
  await answer('Close');
  // The survey lies over the way out: once it is closed, the customer must be signed off and back
  // at the sign-on.
  await title('Sign On').waitFor();
});
