/** What analytics hear where the card is a child's. */
import { cta, pageView, siteOf } from '#lumora/builders';

const family = 'MobileApp|Lumora|Profile & Settings|My Family';
/**
 * Both the view and the click are built on this, so a change renames them together.
 */
const limit = 'Oversea Daily ATM Withdrawal Limit';

/**
 * The step ends the page's name and its action alike: `Oversea Use` gives
 * `MobileApp|Lumora|Profile & Settings|My Family|Oversea Use`.
 */
const view = (step: string) =>
  pageView(`${family}|${step}`, {
    ...siteOf(`${family}|`),
    pagecat: 'wesl account services',
    flow_name: 'Junior Debit Card Account Setting',
    flow_step_num: step,
    action: `${family}|${step}`,
  });

export const childsUseView = view('Oversea Use');
export const childsLimitView = view(limit);
export const childsScheduleClick = cta(`${family}|${limit}`, [`${limit}:Set schedule`, 'Button', 'Footer'], {
  site_name: 'Banking',
  action: `|${family}|${limit}`,
});
