import { amount, flag, id, loose, maybe, number, text, word } from '../fields';

/** When a specialist can call: the day, and hours such as "9:00–12:00". */
export const callTime = { day: text, time: text };

/** Where the customer can pay the premiums from. Without either list, from whatever he has in the market's money. */
export const payers = {
  cards: [{ accountId: id, availableAmount: amount }],
  bankAccounts: [{ accountId: id, availableAmount: amount }],
};

/** The insurer has it, and waits for the customer's last word. */
export const reviewedPolicy = {
  controlFlowId: text,
  insurerName: text,
  insuredPersonDetails: { insuredName: text },
  /** Each time it is due. */
  premiumAmount: amount,
  startDate: text,
  /** Ready for display. */
  insurancePolicyMaturityDate: text,
};

/** Why a customer can't be insured. */
const hindrance = word('HAS_COVER', 'TOO_YOUNG', 'NO_PAYER', 'NO_ADDRESS', 'NO_HKID');

const picture = { Drawer_Image: text };

/** What a partner insures, for which customers enrol, and whether this one can. */
export const enrolmentContent = {
  /** The one that a link names, of several under one roof. */
  body: { productCode: maybe(text) },
  reply: {
    productCode: text,
    productDetails: { productName: text },
    /** Missing while the insurer can't say it. */
    isEligibilitySuccess: loose,
    hindrance,
    /** Of the bundle: the customer's identity card. Empty: he has signed up with another document. */
    HONGKONGID: text,
    HKBundle_Landing: picture,
    zurichLifestyle: picture,
    /** Of home insurance, and of all else that is sold beside it. */
    HomeProduct: picture,
    PurchaseProduct: picture,
    currencyCode: text,
    /** Each month. */
    premiumAmount: amount,
    covers: [{ title: text, note: text, sumAssuredAmount: amount }],
    exclusions: [text],
    /** The payload is the answer. */
    learn_More: { faqs: [{ question: text, payload: text }] },
    /** Address of a PDF. */
    terms: text,
    /** Whoever can't deny all of them talks to somebody first. */
    declarations: [text],
    disclaimers: [{ payload: number, text }],
    ...payers,
    /** Where the insurer reaches him, as he may see it. */
    email: text,
    phone: text,
  },
};

/** Behind a step-up. Nothing is paid yet. */
export const enrolment = {
  body: {
    productCode: maybe(text),
    accountId: text,
    /** That nothing of what the insurer has listed applies to him. Missing where it has listed nothing. */
    hasDeclared: maybe(flag),
    /** Those to which he has agreed. */
    disclaimers: [number],
  },
  reply: reviewedPolicy,
};

/** The customer's last word: the first premium is paid. */
export const purchase = {
  body: { controlFlowId: text },
  reply: { policyNumber: text },
};

const plan = {
  /** Without one, the product's code says enough. */
  planCode: text,
  planName: text,
  /** It can be offered to this customer. Spelt so. */
  preferedPlanFlag: flag,
  sumAssuredAmount: amount,
  premium: { monthly: amount, yearly: amount },
  /** What it pays. */
  benefits: text,
};
const planData = { planDetails: [plan] };
const fact = { title: text, note: text };

/** Health insurance that is taken out in the app, and what the customer could have of it. */
export const coverContent = {
  /** The one that a link names, else the one on sale. */
  body: { productCode: maybe(text) },
  reply: {
    productCode: text,
    productDetails: { productName: text },
    currencyCode: text,
    benefits: [fact],
    exclusions: [fact],
    /** PDFs, the product summary first. */
    documents: [{ title: text, url: text }],
    riskQuestionnaire: [{ questionId: id, question: text, answers: [{ key: id, title: text }] }],
    /** Whoever has one of these talks to somebody first. */
    conditions: [text],
    planData,
    /** Why none of the plans can be offered. */
    hardStop: word('TOO_YOUNG', 'HAS_COVER', 'NO_PAYER'),
    ...payers,
  },
  refuses: ['NOT_ON_SALE'],
};

/** The plans, as they are for somebody with these answers. */
export const coverDeclaration = {
  body: {
    productCode: maybe(text),
    /** Each the key of an answer. */
    answers: [{ questionId: text, key: text }],
    hasCondition: flag,
  },
  reply: { planData },
};

export const coverReview = {
  body: {
    productCode: maybe(text),
    planCode: maybe(text),
    frequency: word('monthly', 'yearly'),
    accountId: text,
  },
  reply: reviewedPolicy,
};

/** Somebody answers by e-mail. */
export const coverQuestion = { body: { message: text } };

/** What customers read of a product, a part at a time. `name`: as tags know it. */
export const section = { name: text, title: text, lines: [text] };

/** What the customer's cover costs, at his age and with this status. */
export const partnerPlan = {
  planName: text,
  currencyCode: text,
  sumAssuredAmount: amount,
  monthlyPremiumAmount: amount,
  yearlyPremiumAmount: amount,
  smokerStatus: word('smoker', 'non-smoker'),
};

/** What a partner insures at its own site, or by way of a specialist. */
export const partnerContent = {
  /** By which a talk about it is asked for. */
  contentId: text,
  plan: partnerPlan,
  /** What the plan is good for. */
  benefits: [section],
  /** All else about the product. */
  sections: [section],
  Productdocuments: { documents: [{ title: text, address: text }] },
  /** Who gets to know what of the customer: addresses of the bank's paper, and of the insurer's. */
  Spk_With_Us: {
    Txt_Speak_With_Us_Pdf: text,
    Txt_Speak_With_Us_Pdf2: text,
    /** Whether he finds them beside his quotation, too. */
    enablePDFinDrawer: flag,
  },
};

/** The bank reckons with this status from now on. */
export const partnerPlanUpdate = {
  body: { smokerStatus: word('smoker', 'non-smoker') },
  reply: partnerPlan,
};
