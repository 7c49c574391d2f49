/** Customers learn what partners' insurance would cost them, and go on to the partner's site. */
import { expect, it } from 'vitest';
import { policiesOf } from '#stand-ins/bank/books/policies';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  look,
  lookAtBothSizes,
  open,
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
  wholeDocument,
} from '../support/journey';

const smoker = () => page.getByRole('switch', { name: /I smoke/ });

/** Where the phone would open the insurer's site. */
async function goToInsurer(): Promise<string> {
  await press('Get your preliminary quotation');
  await press('Go to Fairwater Insurance');
  // Reads the address without following the link. The link is good once, so opening it here would
  // use it up before the journey does.
  const address = await dialog().getByRole('link', { name: 'Open' }).getAttribute('href');
  // Leaves the dialog, so that the next call can start from the same page again.
  await answer('Close');
  return address ?? '';
}

it('sees what health cover costs, keeps a quotation, and asks for a call about it', async () => {
  await start({ signedOn: true });
  // The content is fetched as the page opens, so the trouble must be in place before that.
  bank.trouble('healthQuote/getContent', 'fault');
  await open('?link=LUMORA_HEALTHQUOTE');
  await title("This insurance can't be shown now").waitFor();
  await press('Try again');
  await title('Health cover').waitFor();
  await lookAtBothSizes('health cover');

  await tapRow('Promotions');
  await read(/second month for nothing/);
  await look('promotions');
  await press('Close');
  await tapRow('See an example');
  await read(/Mei is 38/);
  await press('Close');
  await tapRow('Product documents');
  await look('documents');
  await press('Close');
  await tapRow('Questions and answers');
  await press('Does it pay abroad?');
  await look('questions');
  await press('Back');

  bank.trouble('healthQuote/updatePlan', 'refusal');
  await tap(smoker());
  await title("That hasn't worked").waitFor();
  await press('Close');
  // The closed dialog has to be gone before the switch is looked at. After a refusal the switch
  // must stand where it stood, at not smoking.
  await dialog().waitFor({ state: 'hidden' });
  expect(await smoker().isChecked()).toBe(false);
  await tap(smoker());
  // The switch follows the bank's answer, so its state is polled instead of read once.
  await expect.poll(() => smoker().isChecked()).toBe(true);
  await look('as a smoker');

  await press('Get your preliminary quotation');
  await lookAtBothSizes('quote');
  // Two quick taps must ask for one quotation: one request and one letter are counted below.
  await button('Show me the price').dblclick();
  await title('Your preliminary quotation').waitFor();
  await lookAtBothSizes('quotation');
  expect(sent('getQuotation')).toBe(1);
  expect(bank.customer().letters).toHaveLength(1);

  await press('Speak with us');
  await press('Preferred time');
  await answer(/9:00–12:00/);
  await press('Ask for a call');
  await title("We'll call you").waitFor();
  await press('Done');
  await title('Your preliminary quotation').waitFor();
  await press('Done');
  await tapRow('Your last quotation');
  await title('Your preliminary quotation').waitFor();
  await press('Done');
  await press('Get your preliminary quotation');
  // The quotation is made although its answer is lost. The customer lands on the cover's first
  // page, where his last quotation is to be found.
  bank.trouble('healthQuote/getQuotation', 'lost');
  await press('Show me the price');
  await read(/shows your last quotation/);
  await press('OK');
  await title('Health cover').waitFor();
  await row('Your last quotation').waitFor();
  // Letters lie in the order they were written: the first came with the quotation, the second with
  // the request for a call, which has to say what the call is about.
  expect(bank.customer().letters[1]?.notes['about']).toBe('Health cover');

  // An offer of the dashboard begins with the price.
  Object.assign(bank.customer(), { needs: { codes: 'HOSPITAL' } });
  // The needs are put into the books before the dashboard opens, since its offer goes by them.
  // From there the customer starts at the price, and Back leads him through the cover's page to
  // his money.
  await open('?link=LUMORA_DASHBOARD');
  await tapRow('Insurance, with a price made for you');
  await press('Show me the price');
  await title('Your preliminary quotation').waitFor();
  await press('Done');
  await title('Health cover').waitFor();
  await press('Back');
  await title('Your money').waitFor();
  expect(unexpected(/REFUSED|healthQuote|doubt/)).toEqual([]);
});

it('takes out the income guard at the insurer’s, by a link that is good once and stays nowhere', async () => {
  await start({ signedOn: true });
  const addresses: string[] = [];
  // Listens before the first page is opened, so that no request of the app is missed. It hears
  // this page alone: the insurer's page opened below has to request the address with the token in
  // it, and that must not count as a find.
  page.on('request', (request) => addresses.push(request.url(), request.postData() ?? ''));
  await open('?link=LUMORA_INCOMEGUARD');
  await title('Income guard').waitFor();
  await lookAtBothSizes('income guard');
  await tapRow('How it goes on');
  await look('renewals');
  await press('Close');
  await press('Get started');
  await read('Your plan');
  await lookAtBothSizes('plan');
  await tapRow('Why incomes need a guard');
  await answer('Close');

  await press('Get your preliminary quotation');
  await lookAtBothSizes('leaving');
  bank.trouble('incomeGuard/getToken', 'refusal');
  await press('Go to Fairwater Insurance');
  await title("That hasn't worked").waitFor();
  await press('Close');
  // Two links fetched one after the other, each with a token of its own. The first takes the cover
  // out; the second is still unused when the customer has the cover already.
  const links = [await goToInsurer(), await goToInsurer()] as const;
  const [address] = links;
  const token = new URL(address).searchParams.get('token') ?? '';
  // A page of the same context shares its cookies and storage, so the storage examined below
  // includes what the insurer's site keeps.
  const insurer = await page.context().newPage();
  await insurer.goto(address);
  // Reloading must not need the token again. The address shown afterwards is kept, as it has to be
  // free of the token too.
  await insurer.reload();
  const shown = insurer.url();
  await insurer.getByRole('link', { name: 'Take it out' }).click();
  await insurer.getByText(/You are insured/).waitFor();
  // The first address once more: its token is spent, whatever has become of the cover.
  await insurer.goto(address);
  await insurer.getByText(/This link has been used/).waitFor();
  // Here the token is fresh, so the answer comes from the policy in the books and not from the
  // link.
  await insurer.goto(links[1]);
  await insurer.getByRole('link', { name: 'Take it out' }).click();
  await insurer.getByText(/You have this cover already/).waitFor();
  await insurer.close();

  // Also guards the search below: an empty token would split into one part, and every text
  // includes the empty string.
  expect(token.split('.')).toHaveLength(3);
  const kept = [
    await wholeDocument(),
    JSON.stringify(await page.context().storageState()),
    shown,
    ...addresses,
    ...complaints,
  ];
  // The token may stand in none of these: the document, the storage, the insurer's address bar,
  // the app's requests and the complaints.
  expect(kept.filter((text) => text.includes(token))).toEqual([]);
  const [policy] = policiesOf(bank.customer());
  expect(policy?.productName).toBe('Income guard');
  await press('Get your preliminary quotation');
  await press('Go to Fairwater Insurance');
  await read(/You will find it among your policies/);
  await press('Close');
  // Once the customer is told that he has the cover, the way to a quotation disappears without a
  // reload.
  await button('Get your preliminary quotation').waitFor({ state: 'detached' });
  await open('?link=LUMORA_INCOMEGUARD');
  await read(`You have this cover already: policy ${policy?.id}.`);
  await look('has it');
  expect(await button('Get started').count()).toBe(0);
  expect(unexpected(/REFUSED|incomeGuard/)).toEqual([]);
});
