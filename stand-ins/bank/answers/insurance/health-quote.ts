/*
 * Quotes a price for one health insurance, and serves the page that describes it. The page joins
 * fixed texts with the customer's plan and his last quotation, if that still holds. He can have
 * the plan reckoned anew without obligation, or ask for a quotation, which is dated, remembered as
 * his last one and sent to him by e-mail. No policy is taken out here.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addDays, type Day, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { referenceFrom } from '#stand-ins/bank/books/books';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import { insurer } from '#stand-ins/bank/books/past';
import { insuranceNames } from '#stand-ins/bank/insurance-products';
import { ageOf, checkAge, planAnew, planOf } from '#stand-ins/bank/partner-covers';
import { pdfOf } from '#stand-ins/bank/pdf';
import { remember } from '#stand-ins/bank/sessions';

const name = insuranceNames.HEALTHQUOTE;
/**
 * Goes as a whole to the functions that check the age and reckon the plan. The last age is also
 * written out in the terms below, so the two have to be changed together.
 */
const product = { planName: 'Private ward', sumAssured: 3_000_000, premium: 1600, lastAge: 65 };

const site = '/public/insurance/health-cover';
/**
 * Two strings for each paper: its title, then its only line. The key is the name of the file. The
 * documents at the end take exactly these two, so a third string would not be printed.
 */
const papers = {
  summary: [
    'Summary of the product',
    `${insurer} pays for hospital stays, operations and what follows them.`,
  ],
  terms: ['Terms of the insurance', 'It runs for a year, and goes on by itself unless you end it.'],
  privacy: [
    'What Quenlo does with your data',
    `We tell ${insurer} your age and whether you smoke, and nothing else before you take out the insurance.`,
  ],
  'insurer-privacy': [
    `What ${insurer} does with your data`,
    'We reckon with them, and delete them after 30 days unless you take out the insurance.',
  ],
} as const;

/**
 * Puts the address together in the same way as the table of documents at the end. If one of them
 * changes alone, the link leads to no paper.
 */
const paper = (file: keyof typeof papers) => ({ title: papers[file][0], address: `${site}/${file}.pdf` });

/**
 * The same for everybody. The plan and the quotation are added to a copy for each request, so
 * nothing of a customer gets in here.
 */
const text: Answer<'healthQuote/getContent'> = {
  contentId: 'HEALTHQUOTE',
  landing: {
    Hdr_AIASIG_Header: name,
    Txt_Proceed:
      'We tell Fairwater Insurance your age, and whether you smoke. It costs nothing, and you are not bound to anything.',
  },
  benefits: [
    {
      name: 'Coverage',
      title: 'What it covers',
      lines: [
        'Hospital stays, from the first day.',
        'Operations, with all that they need.',
        'Visits and medicine for 90 days afterwards.',
        'Not: illnesses of which you knew before, and teeth.',
      ],
    },
  ],
  illustration: {
    name: 'Illustration',
    title: 'An example',
    lines: [
      'Mei is 38. She breaks her knee while skiing, and stays in hospital for six days.',
      'The insurance pays for the operation, her room, and twelve visits to a therapist.',
      'Mei pays for nothing but her phone calls.',
    ],
  },
  sections: [
    {
      name: 'Promotions',
      title: 'Promotions',
      lines: ['Whoever takes it out with a quotation from this app gets the second month for nothing.'],
    },
    {
      name: 'Product Provisions',
      title: 'Terms in short',
      lines: [
        'You are between 18 and 65, and live in this country.',
        'You can give it back within 21 days, and get all your money back.',
        'Premiums rise with your age, once a year.',
      ],
    },
    {
      name: 'Premium Payment',
      title: 'How you pay',
      lines: ['Monthly or yearly, from an account or a card.', 'A year paid at once costs eleven months.'],
    },
  ],
  Productdocuments: { documents: [paper('summary'), paper('terms')] },
  Spk_With_Us: {
    Txt_Speak_With_Us_Pdf: paper('privacy').address,
    Txt_Speak_With_Us_Pdf2: paper('insurer-privacy').address,
    enablePDFinDrawer: true,
  },
  faq: {
    FAQList: [
      {
        question: 'Is the quotation binding?',
        answer:
          'Not for you. The insurer stands by it for 30 days, if your answers about your health are good.',
      },
      {
        question: 'Do I need to see a doctor?',
        answer: 'Only if you have been in hospital in the last two years.',
      },
      { question: 'Does it pay abroad?', answer: 'Yes, for the first 60 days of a trip.' },
    ],
  },
};

/**
 * Demands the last day on top of what the app gets, since validQuotation() can't decide without
 * it.
 */
type Quoted = Answer<'healthQuote/getQuotation'> & { readonly validUntil: Day };

/**
 * Remembers one quotation for a customer. A new one takes the place of the old, even if that would
 * still have been valid.
 */
const quotations = remember((_: Customer): { last?: Quoted } => ({}));

/** The insurer stands by it until its last day. */
function validQuotation(customer: Customer): Quoted | undefined {
  // The last day itself still counts: what was quoted on 1 March holds until 31 March, and is gone
  // on 1 April. An old quotation isn't deleted, just no longer shown.
  const { last } = quotations(customer);
  return last && last.validUntil >= today() ? last : undefined;
}

/**
 * quote() takes only the campaign from the result. The smoker status is there to be checked,
 * before the whole call goes on to planAnew().
 */
const wish = v.object({
  smokerStatus: v.picklist(['smoker', 'non-smoker']),
  campaignId: v.optional(v.string(), ''),
});

function quote(call: ServiceCall): Quoted {
  const { customer, body } = call;
  const { campaignId } = v.parse(wish, body);
  // Stands before the new id, the stored quotation and the e-mail, so that a customer who is
  // refused for his age leaves no trace of a quotation.
  checkAge(product, customer);
  const reference = referenceFrom('QQ', customer.books.newId());
  // Keeps the plan as it was reckoned at this moment. The page later shows it beside a plan that
  // is worked out afresh, and the two may differ. The 30 days are also promised in the answers to
  // frequent questions above.
  const quotation = {
    reference,
    quotedOn: today(),
    validUntil: addDays(today(), 30),
    insuredPersonDetails: { insuredName: customer.name, age: ageOf(customer) },
    plan: planAnew(product, call),
  };
  // Replaces the remembered quotation only when the new one is complete, so a failure before this
  // line leaves the old one in force.
  quotations(customer).last = quotation;
  writeTo(customer, customer.contact.email, 'INSURANCE_QUOTE', { reference, campaignId });
  return quotation;
}

/** What a partner's health insurance would cost. */
export const healthQuote: Answers = {
  ways: [{ group: 'Insurance', label: name, key: 'LUMORA_HEALTHQUOTE', shows: name }],
  services: {
    'healthQuote/getContent': (call) => ({
      ...text,
      plan: planOf(product, call),
      quotation: validQuotation(call.customer),
    }),
    'healthQuote/updatePlan': (call) => planAnew(product, call),
    'healthQuote/getQuotation': quote,
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([file, [title, line]]) => [
      `${site}/${file}.pdf`,
      () => pdfOf(title, [line]),
    ]),
  ),
};
