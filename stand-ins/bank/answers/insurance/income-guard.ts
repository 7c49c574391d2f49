/*
 * Leads a customer from the bank's app to the insurer's pages, where he takes out a cover for his
 * income. The services give the app its texts and price, and hand checks him and wraps his offer
 * in a visitor behind a token. The insurer's pages swap that token for an application id, show the
 * offer, and call the visitor's takeOut, which enters the policy in the bank's books. Open
 * applications live in one map in memory, so the pages work only in this order, and a restart
 * forgets them.
 */
import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Customer, userIdOf, writeTo } from '#stand-ins/bank/books/customers';
import { insurer } from '#stand-ins/bank/books/past';
import { policiesOf, takeOut } from '#stand-ins/bank/books/policies';
import { payingCards } from '#stand-ins/bank/cards';
import { redirect } from '#stand-ins/bank/http';
import { insuranceNames } from '#stand-ins/bank/insurance-products';
import { tokenFor, visitorWith } from '#stand-ins/bank/insurer-site';
import { link, partnerPage } from '#stand-ins/bank/partner-page';
import { checkAge, planAnew, planOf, priceOf } from '#stand-ins/bank/partner-covers';
import { pdfOf } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const name = insuranceNames.INCOMEGUARD;
const productCode = 'INCOMEGUARD';
/**
 * The texts below repeat the last age of 60 and the three quarters in their own words, so a change
 * here has to be made there too.
 */
const product = { planName: 'Three quarters of your income', sumAssured: 900_000, premium: 690, lastAge: 60 };

const site = '/public/insurance/income-guard';
const insurerSite = '/partner-insurer';
const domains = { UAT2: 'uat.fairwater.example', OTHERS: 'www.fairwater.example' };
const consumerOrgCode = 'QUENLO';

/**
 * Each has a title and one line of text. The key is also the file's name: summary becomes
 * /public/insurance/income-guard/summary.pdf, both in the links that paper makes and in the
 * documents served further down.
 */
const papers = {
  summary: [
    'Summary of the product',
    'It pays you an income for as long as an illness or an accident keeps you from work.',
  ],
  terms: [
    'Terms of the insurance',
    `${insurer} insures you. You take out the cover on its site, and can end it there.`,
  ],
  privacy: [
    'What we tell the insurer about you',
    `When you go on to ${insurer}, we tell it your name, your customer number, whether you smoke, and which account would pay. So you needn't sign on there.`,
  ],
} as const;

/**
 * Takes only a key of papers, and the documents are made from the same keys, so a link can't lead
 * to a paper that isn't served.
 */
const paper = (file: keyof typeof papers) => ({ title: papers[file][0], address: `${site}/${file}.pdf` });

/**
 * The same for every customer. The service adds the plan and the number of a running policy, which
 * depend on who asks.
 */
const text: Answer<'incomeGuard/getContent'> = {
  contentId: 'INCOMEGUARD',
  Hdr_AIASIG_Header: name,
  sections: [
    {
      name: 'Product Eligibility',
      title: 'Who can have it',
      lines: [
        'You are between 18 and 60, and have worked for a year or longer.',
        'You live in this country.',
      ],
    },
    {
      name: 'Exclusions',
      title: "What it doesn't cover",
      lines: ['The first 30 days without work.', 'Illnesses of which you knew before you were insured.'],
    },
    {
      name: 'Renewals',
      lines: [
        'It goes on by itself each year, until you are 65.',
        "The insurer can't end it because you fall ill.",
      ],
    },
    {
      name: 'Promotions',
      title: 'Promotions',
      lines: ["Quenlo's customers get a yearly health check for nothing."],
    },
    {
      name: 'Important Information',
      title: 'Important information',
      lines: [`${insurer} insures you. Quenlo only shows you the way there, and answers for none of it.`],
    },
  ],
  benefits: [
    {
      name: 'Coverage',
      lines: [
        'Three quarters of your income, each month.',
        'For up to two years.',
        'From the 31st day without work.',
      ],
    },
    {
      name: 'Case',
      lines: [
        "Tom is a cook. He burned his hand, and couldn't work for five months.",
        'The cover paid four of them.',
      ],
    },
    {
      name: 'Prime Scheme',
      lines: [
        'For a little more, it also pays for a room of your own in hospital.',
        'Ask the insurer for the prime scheme.',
      ],
    },
  ],
  Productdocuments: { documents: [paper('summary'), paper('terms')] },
  Spk_With_Us: { Txt_Speak_With_Us_Pdf: paper('privacy').address },
  vhistips: [
    {
      question: 'What if I lose my job?',
      answer: "The cover is for illnesses and accidents. It doesn't pay then.",
    },
    { question: 'Do I pay tax on it?', answer: "As a rule you don't." },
    { question: 'Where do I tell of an illness?', answer: `On the site of ${insurer}, or by phone.` },
  ],
  learnMoreLinks: { WhyVHISlink: `${insurerSite}/why` },
};

/** None that has ended: he may take it out again. */
const policyOf = (customer: Customer) =>
  policiesOf(customer).find((one) => one.productCode === productCode && one.endsOn > today());

/**
 * The rules below publish the domains and the consumerOrgCode, and the request has to bring back
 * one of these domains and the same code. With anything else v.parse throws, and no token is made.
 */
const request = v.object({
  customerNumber: v.string(),
  userId: v.string(),
  mfaType: v.string(),
  appMode: v.string(),
  domain: v.picklist(Object.values(domains)),
  consumerOrgCode: v.literal(consumerOrgCode),
});

/**
 * Returns nothing, and throws if he can't have the cover. A policy that ends today no longer
 * stands in the way, since policyOf asks for an end later than today.
 */
function checkOpen(customer: Customer): void {
  if (policyOf(customer))
    throw new Refusal('HAS_COVER', 'You have this cover already. You will find it among your policies.');
  checkAge(product, customer);
}

/** Only for whoever is signed on, and only to the insurer. */
function hand(call: ServiceCall) {
  const { customer, market, body } = call;
  const sent = v.parse(request, body);
  // Both have to match the customer of the call; one alone isn't enough. The refusal comes before
  // anything is said about his policies or accounts.
  const isHimself = sent.customerNumber === customer.number && sent.userId === userIdOf(customer);
  if (!isHimself) throw new Refusal('NOT_YOU', 'This is somebody else.', { status: 403 });
  checkOpen(customer);
  // The premium is in the market's currency, so cards in another one drop out. Cash accounts stand
  // first in the list below, so a card pays only if there is no such account.
  const cards = payingCards(call).filter(({ currency }) => currency === market.currency);
  const [payer] = [...cashAccounts(call), ...cards];
  if (!payer) throw new Refusal('NO_PAYER', 'To pay for it, you need an account or a card here.');
  // Price and payer are settled here and kept by the visitor. The offer page and the policy
  // therefore agree on the premium, however long he takes to decide.
  const { monthly, sumAssured } = priceOf(product, call);
  const visitor = {
    customer,
    offer: `${moneyText(monthly, market.currency, market)} a month, from your ${labelOf(payer)}`,
    takeOut() {
      // He may have come twice.
      checkOpen(customer);
      // The end is counted from his birth, not from today: born on 5 March 1980, he is insured
      // until 5 March 2045, which is 780 months later.
      const policy = takeOut(
        customer,
        {
          productCode,
          productName: name,
          insurer,
          insuredPersons: [customer.name],
          sumAssured,
          currency: market.currency,
          premium: monthly,
          frequency: 'monthly',
          startsOn: today(),
          // It goes on by itself each year until then.
          endsOn: addMonths(customer.bornOn, 12 * 65),
        },
        payer,
      );
      // Comes after takeOut, because the message needs the policy's number and a refused cover
      // must not send one.
      writeTo(customer, customer.contact.email, 'INSURANCE_POLICY', { policyNumber: policy.id });
      return policy.id;
    },
  };
  // The address carries the token, not the offer. The insurer's first page gets this visitor back
  // from visitorWith, and his takeOut still works with the customer, price and payer found here.
  const token = tokenFor(visitor, sent.domain, consumerOrgCode);
  return { externalLink: `${insurerSite}/income-guard?token=${token}` };
}

/** What customers are about to take out at the insurer's. */
const applications = new Map<string | null, ReturnType<typeof visitorWith>>();

/**
 * If an address lacks its application, the result is no key of the map, whose keys are random
 * UUIDs. The page then answers with used instead of failing.
 */
const fieldOf = ({ url }: Request, field: string) => new URL(url).searchParams.get(field) ?? '';
const used = () => partnerPage(insurer, "This link has been used. Please come again from your bank's app.");

/** Pays an income to customers who can't work. They take it out at the insurer's. */
export const incomeGuard: Answers = {
  rules: {
    texts: {
      halcyra: {
        landing: {
          AIA_DOMAIN: domains,
          consumerOrgCode,
          Txt_Btn_Personalised_quote: `Go to ${insurer}`,
        },
      },
    },
  },
  ways: [{ group: 'Insurance', label: name, key: 'LUMORA_INCOMEGUARD', shows: name }],
  services: {
    'incomeGuard/getContent': (call) => ({
      ...text,
      plan: planOf(product, call),
      policyNumber: policyOf(call.customer)?.id,
    }),
    'incomeGuard/updatePlan': (call) => planAnew(product, call),
    'incomeGuard/getToken': hand,
  },
  documents: {
    ...Object.fromEntries(
      Object.entries(papers).map(([file, [title, line]]) => [
        `${site}/${file}.pdf`,
        () => pdfOf(title, [line]),
      ]),
    ),
    // The learnMoreLinks of the text lead here.
    [`${insurerSite}/why`]: () =>
      partnerPage(insurer, "One in four can't work for half a year or longer before he is 65."),
    // The page has an address without the token: the browser's history keeps it, and the next page hears of it.
    [`${insurerSite}/income-guard`]: (request) => {
      // Without a visitor for this token there is nothing to offer, so he is sent back to the app
      // for a new link.
      const visitor = visitorWith(fieldOf(request, 'token'));
      if (!visitor) return used();
      const id = randomUUID();
      applications.set(id, visitor);
      return redirect(`${insurerSite}/offer?application=${id}`);
    },
    // Only reads the map, so he can reload the offer or return to it before he decides.
    [`${insurerSite}/offer`]: (request) => {
      const id = fieldOf(request, 'application');
      const visitor = applications.get(id);
      if (!visitor) return used();
      return partnerPage(
        insurer,
        `Welcome, ${visitor.customer.name}. Your income guard costs ${visitor.offer}.`,
        link(`${insurerSite}/taken-out?application=${id}`, 'Take it out'),
      );
    },
    [`${insurerSite}/taken-out`]: (request) => {
      const id = fieldOf(request, 'application');
      const visitor = applications.get(id);
      if (!visitor) return used();
      try {
        // Checks once more whether he may have the cover. With two applications open, the first
        // gets its policy and the second is refused with HAS_COVER.
        const policy = visitor.takeOut();
        // Reached only when the policy exists. After a refusal the application stays and can be
        // tried again; after a success, a reload finds nothing and shows used.
        applications.delete(id);
        return partnerPage(insurer, `You are insured. Your policy has the number ${policy}.`);
      } catch (error) {
        // A refusal is worded for customers, so its message goes on the page. Other errors are
        // thrown on, so that a failure doesn't pass for a decision about him.
        if (error instanceof Refusal)
          return partnerPage(insurer, `Nothing has been taken out. ${error.message}`);
        throw error;
      }
    },
  },
};
