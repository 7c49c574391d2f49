/** Customers look for insurance, ask for a call, and see what they have insured. */
import { expect, it } from 'vitest';
import { policiesOf } from '#stand-ins/bank/books/policies';
import {
  bank,
  button,
  complaints,
  dialog,
  homeSheet,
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

it('reads of a partner’s product, and asks for one call', async () => {
  await start({ signedOn: true });
  // The content is asked for while the page loads, so the fault has to be laid before open.
  bank.trouble('insuranceDiscovery/getDiscoveryContent', 'fault');
  await open('?link=LUMORA_INSURANCE');
  await title("Insurance can't be shown now").waitFor();
  await press('Try again');
  await title('Insurance').waitFor();
  await lookAtBothSizes('landing');
  await press('How insurance works here');
  await lookAtBothSizes('info');
  await press('Continue');

  await press('Family');
  await lookAtBothSizes('listing');
  await tapRow('Protection Builder');
  await title('Protection Builder').waitFor();
  await lookAtBothSizes('product');
  await tapRow("What it doesn't cover");
  await read(/Illnesses of which you knew/);
  await look('exclusions');
  await press('Back');
  await tapRow('Questions and answers');
  await press('Do I need to see a doctor?');
  await look('questions');
  await press('Back');

  await press('Speak with us');
  await press('Preferred time');
  await lookAtBothSizes('times');
  await dialog()
    .getByRole('button', { name: /9:00–12:00/ })
    .first()
    .click();
  await lookAtBothSizes('talk');
  // The first wish is refused and must leave nothing with the bank, which the letters further down
  // prove.
  bank.trouble('insuranceTalk/sendContactForm', 'refusal');
  await press('Ask for a call');
  await title("We haven't got your wish").waitFor();
  await press('Close');
  // The closed dialog has to be gone before the next click, or it could still cover the button.
  await dialog().waitFor({ state: 'hidden' });
  // Two quick clicks may send only one wish. With the refused one, the count below comes to two.
  await button('Ask for a call').dblclick();
  await title("We'll call you").waitFor();
  await lookAtBothSizes('promised');
  expect(sent('sendContactForm')).toBe(2);
  // Of two requests only one has become a letter, and it names the product from which the customer
  // asked.
  expect(bank.customer().letters.map(({ notes }) => notes['about'])).toEqual(['Protection Builder']);
  await press('Done');
  await title('Protection Builder').waitFor();
  await press('Back');
  await title('Family').waitFor();
  await press('Back');
  // The landing page repeats the promised time, so the customer can see that a call is coming.
  await read(/We call you on .*, 9:00–12:00/);

  // A second wish takes the last slot offered instead of the first, so that its hours, 15:00 to
  // 18:00, can be told from the earlier ones on the landing page.
  await tapRow('Speak with us');
  await press('Preferred time');
  await dialog()
    .getByRole('button', { name: /15:00–18:00/ })
    .last()
    .click();
  // The bank takes this wish, but the app gets no word of it. The message sends the customer to
  // the page that shows the truth, and the new hours appear there.
  bank.trouble('insuranceTalk/sendContactForm', 'lost');
  await press('Ask for a call');
  await read(/shows whether we call you/);
  await press('OK');
  await read(/We call you on .*, 15:00–18:00/);
  // The pattern lists the troubles laid above, so that complaints from elsewhere still come to
  // light.
  expect(unexpected(/REFUSED|insurance(Discovery|Talk)|doubt/)).toEqual([]);
});

it('follows an offer, reads at the partner’s, and finds the credit protection on the phone', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await takeWay('Offer of insurance');
  await title('Insurance').waitFor();
  // Following the offer has to be reported to the bank once, not again with each page shown on the
  // way.
  expect(sent('offersStatus')).toBe(1);
  await tapRow('Sleep well, live longer');
  // The partner's article lies outside the app, so the customer is asked first. Cancel keeps him
  // on the insurance page, from which the next step goes on.
  await title('You are leaving the app').waitFor();
  await look('leaving');
  await press('Cancel');
  await button('View: Credit protection').click();
  // Credit protection is no page of the app: the request goes to the phone, and its home sheet
  // names the screen that it was asked to open.
  await read(/its own screen "CSE"/, homeSheet());
  await look('phone');
  expect(complaints).toEqual([]);
});

it('sees what he has insured', async () => {
  await start({ market: 'TW', customer: 'demo-services' });
  await openScreen('lumora?layoutId=dashboardpage');
  await tapRow('Insurance');
  await tapRow('Your policies');
  await title('Your policies').waitFor();
  await lookAtBothSizes('policies');
  // Only the first policy opened meets the refusal. Try again must load it in place, without a way
  // back through the list.
  bank.trouble('accountDetails/getInsurancePolicy', 'refusal');
  await tapRow('Growth plan');
  await read(/We can't show this policy right now/);
  await press('Try again');
  await read('Total account value');
  await lookAtBothSizes('fund policy');
  await press('Back');
  await tapRow('Home cover');
  await read('Premiums paid');
  await lookAtBothSizes('home policy');
  // The books hold two policies, the same number as the test has opened, so the list has left none
  // out.
  expect(policiesOf(bank.customer('demo-services'))).toHaveLength(2);
  await press('Back');
  await press('Back');
  await title('Insurance').waitFor();
  expect(unexpected(/REFUSED|getInsurancePolicy/)).toEqual([]);
});
