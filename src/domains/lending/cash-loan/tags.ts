/** What the bank's analytics hear of the road to a cash loan. */
import { lookUp } from '#base/words';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, pageView } from '#lumora/builders';
import type { OfferedPlan } from '../shared/card-loans';

/**
 * The keys serve this file, while the values become the last part of the page name that is
 * reported. Changing a value changes the name under which the taps are counted.
 */
const pages = {
  start: 'Get Started',
  amount: 'Enter Amount',
  plans: 'Monthly Repayment',
  review: 'Review and Confirm',
} as const;

/**
 * Builds the record for a tap. For `amount` and `repayment200` the page name ends in `|Enter
 * Amount` and the key is `pagetandrillrepayment200_action`. The ending `_action` is added in any
 * case, so `GetCashNowAction` becomes `pagetandrillGetCashNowAction_action`.
 */
const tapped = (page: keyof typeof pages, action: string, key: string): SiteCatalystData => ({
  overwriteData: { pageName: `MobileApp|Lumora|Cards|Tandrill|${pages[page]}`, page_inter: action },
  action,
  upgrade: { module: 'TANDRILL', key: `pagetandrill${key}_action` },
});

export const getStarted = tapped('start', 'Tandrill: Get Started:Button Clicked', 'getstart');
export const monthlyRepayment = tapped(
  'amount',
  'Lumora:Tandrill:Monthly repayment Link Clicked',
  'repayment200',
);
export const questionsAsked = tapped('amount', 'Lumora:Tandrill:Question Link Clicked', 'Question200');
/**
 * Has the same action text as `questionsAsked`; the page and the key tell the two apart.
 */
export const reviewQuestionsAsked = tapped(
  'review',
  'Lumora:Tandrill:Question Link Clicked',
  'QuestionsAction400',
);

const offers = {
  RATEBASED: 'tandrill:rate based offer',
  FEEBASED: 'tandrill:fee based offer',
} as const;

/**
 * A function and not a constant, because the kind of offer is known only once a plan is chosen.
 * `RATEBASED` is reported as `tandrill:rate based offer`.
 */
export function planSelected(offer: OfferedPlan['offerIndicator']): SiteCatalystData {
  const action = 'Lumora:Tandrill:Monthly repayment:Select Button Clicked';
  const tag = tapped('plans', action, 'Onselect');
  // The inner object is spread as well, because a new `overwriteData` replaces the old one whole
  // and would lose `pageName` and `page_inter`.
  return { ...tag, overwriteData: { ...tag.overwriteData, offer_type: lookUp(offers, offer, '') } };
}

/**
 * Shared by both forms of `summaryOpened`, so desktop and app report the same event and differ in
 * the page.
 */
const opened = { eventCategory: 'interaction', eventAction: 'accordion', eventLabel: 'view summary' };

/** The bank's desktop site knows the page by other names. */
export const summaryOpened = (isDesktop: boolean): SiteCatalystData =>
  isDesktop
    ? {
        overwriteData: {
          pageName: 'post-login:lumora:tandrill:success',
          language: 'en',
          pageCategory: 'post-login application page',
          ...opened,
        },
      }
    : pageView('MobileApp|Lumora|Cards|Tandrill|Success', opened);

export const scheduleOpened = tapped(
  'review',
  'Lumora:Tandrill:Repayment Schedule Link Clicked',
  'RepaymentScheduleAction',
);
export const agreementOpened = tapped(
  'review',
  'Lumora:Tandrill:User Agreement Link Clicked',
  'UserAgreementAction',
);
export const cashNow = tapped('review', 'Tandrill: Get Cash Now:Button Clicked', 'GetCashNowAction');
export const termsOpened = tapped(
  'review',
  'Lumora:Tandrill:Terms and Conditions Link Clicked',
  'TermAndConditionAction',
);

const confirmation = 'MobileApp|Lumora|Cards|Tandrill|Confirm';

/**
 * The provider hands over an empty reference while the booking has no reply.
 */
export const loanConfirmed = (reference: string): SiteCatalystData => ({
  overwriteData: {
    pagename: confirmation,
    pagecat: 'wesl application',
    transaction_type: 'Tandrill:Loan Amount:Financial',
    page_type: 'page',
    application_ID: reference,
    form_type: 'Lumora Tandrill Form',
    application_step: 'complete',
  },
  action: confirmation,
});

/** The buttons below the terms. */
export function termsButton(dashboard: string, button: 'Agree&Submit' | 'Cancel'): SiteCatalystData {
  // One string serves as page, `pageName` and `action`, so the three can't differ. The dashboard
  // comes before `Cards`, unlike in `tapped`.
  const page = `MobileApp|Lumora|${dashboard}|Cards|Tandrill|Terms & Conditions`;
  return cta(page, [`Terms & Conditions:${button}`, 'Button', 'Footer'], {
    pageName: page,
    site_name: 'Credit Card',
    pagecat: 'wesl dashboard',
    page_type: 'page',
    action: page,
  });
}
