import { maybe, number, text, word } from '../fields';
import { partnerContent, partnerPlan, partnerPlanUpdate, section } from '../records/insurance';
import type { ServiceRows } from '../rows';

const quotation = {
  reference: text,
  quotedOn: text,
  validUntil: text,
  insuredPersonDetails: { insuredName: text, age: number },
  plan: partnerPlan,
};

/** What a partner's health insurance would cost the customer. */
export const healthQuote = {
  /** What customers read of it, an example, and the quotation that they have. */
  'healthQuote/getContent': {
    reply: {
      ...partnerContent,
      /** The bank's own words, where it has any. */
      landing: {
        /** The product's name. */
        Hdr_AIASIG_Header: text,
        /** Leads to the example. */
        bottomlistvalue2: text,
        /** Of the sheet that offers a quotation: its title, what comes next, and its button. */
        Txt_Personalised_quote: text,
        Txt_Proceed: text,
        Txt_Btn_Personalised_quote: text,
      },
      faq: { FAQList: [{ question: text, answer: text }] },
      /** What the insurance pays to somebody else. */
      illustration: section,
      /** The last one, while it holds. */
      quotation,
    },
  },
  /** What the plan costs who smokes, or who doesn't. */
  'healthQuote/updatePlan': partnerPlanUpdate,
  /** A quotation for the customer himself, which holds for a while. */
  'healthQuote/getQuotation': {
    body: {
      smokerStatus: word('smoker', 'non-smoker'),
      /** Of the offer that has brought the customer here. */
      campaignId: maybe(text),
    },
    reply: quotation,
  },
} as const satisfies ServiceRows;
