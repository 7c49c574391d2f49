/*
 * Builds the analytics tags of the card-not-present limit and of the debit card's limits and
 * functions. What is the same for everybody is built once, as the module loads; limitedCard and
 * limitToggled are functions because they need the customer, the card or the new position of the
 * switch. The names get their country code first and are then used for both the page and the
 * action, so that the two agree.
 */
import { click, event, milestone, pageView, withCountryCode } from '#lumora/builders';

const name = withCountryCode('MobileApp|Lumora|Set Card Not Present Limit');
const doneName = withCountryCode('MobileApp|Lumora|Successfully Changed The Settings of The Card');
const flow_name = 'Manage Credit Card Spending Limit';
const pagecat = 'wesl account services';

/**
 * Opens the flow that limitDone closes: both carry the same flow_name.
 */
export const limitView = milestone(name, ['transaction', 'start', flow_name], {
  pagecat,
  flow_name,
  action: name,
});

interface Holder {
  readonly customerType?: string;
  readonly cCSID?: string;
}

/** Whose card the page is about, and which. */
export const limitedCard = (user: Holder, cardName: string) => ({
  overwriteData: {
    page: { language: '{{language}}' },
    user: { ...user },
    product: { productSubCategory: cardName.toLowerCase() },
  },
});

/**
 * Turning it on gives the label "Card Not Present Transaction:Toggle:ONConfirm".
 */
export const limitToggled = (isOn: boolean) =>
  event(name, ['toggle', 'click', `Card Not Present Transaction:Toggle:${isOn ? 'ON' : 'OFF'}Confirm`], {
    action: name,
  });

/**
 * Used as both errorMessage and eventLabel, which thus stay the same.
 */
const fault = 'Daily Card-Not-Present Transaction Amount should not exceed existing credit limit';

export const limitExceeded = {
  overwriteData: {
    language: '{{language}}',
    errorMessage: fault,
    errorCode: 'exceeded the limit',
    errorType: 'exceeded the limit',
    eventCategory: 'error',
    eventAction: 'exceeded the limit',
    eventLabel: fault,
  },
};

export const questionsClick = click(name, 'Set Card Not Present Limit:Questions', { action: name });
export const termsClick = click(name, 'Set Card Not Present Limit:Terms and Conditions', { action: name });

/**
 * The page is added to a name that has its country code already, so withCountryCode is not called
 * again here.
 */
const viewOf = (page: string) =>
  pageView(`${name}|${page}`, { pagecat, flow_name, action: `${name}|${page}` });

export const questionsView = viewOf('Frequently Asked Questions');
export const termsView = viewOf('Terms & Conditions');

export const limitDone = milestone(doneName, ['transaction', 'complete', flow_name], {
  pagecat,
  flow_name,
  action: doneName,
});

const functionsName = withCountryCode('MobileApp|Lumora|Debit Card|Manage Limits and Functions');
const functionsClick = (label: string) => click(functionsName, label, { action: functionsName });

export const spendingClick = functionsClick('Daily Spending Limit:Tooltip');
export const functionsQuestionsClick = functionsClick('Manage Limits and Functions:Questions');

const functionsQuestionsName = `${functionsName}|Frequently Asked Questions`;

export const functionsQuestionsView = pageView(functionsQuestionsName, {
  pagecat,
  flow_name: 'Manage Debit Card Limits and Functions',
  action: functionsQuestionsName,
});
