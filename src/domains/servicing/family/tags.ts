/*
 * Names the analytics events of the family pages: one page view and three clicks, all built once
 * when the module loads. The paths in family, options and control share the prefix in settings, so
 * a change to that prefix renames the three together.
 */
import { cta, pageView, withCountryCode } from '#lumora/builders';

const settings = 'MobileApp|Lumora|Profile & Settings';
const family = withCountryCode(`${settings}|My Family`);
const options = withCountryCode(`${settings}|My Family|Child Option List`);
const control = withCountryCode(`${settings}|Security & App|Parental Controls`);
const site_name = 'Banking';

export const familyView = pageView(family, {
  site_name,
  site_section1: withCountryCode('MobileApp'),
  site_section2: withCountryCode('MobileApp|Lumora'),
  site_section3: withCountryCode(settings),
  pagecat: 'wesl account services',
  flow_name: 'Junior Debit Card Account Setting',
  flow_step_num: 'My Family',
  action: family,
});

export const overseasClick = cta(options, ['My Family:Child Option List', 'Button', 'Header'], {
  site_name,
  page_inter: 'My Family|Child Option List|Button|Header',
  action: options,
});

export const upgradeClick = cta(control, ['Parental Controls:Upgrade Now', 'Button', 'Footer'], {
  site_name,
  action: control,
});

/**
 * Its name lies one step below the Parental Controls path, while its action stays the plain path,
 * as in upgradeClick.
 */
export const upgradedClick = cta(
  `${control}|Account Upgraded`,
  ['Parental Controls:Account Upgraded:Upgrade Now', 'Button', 'Footer'],
  { site_name, action: control },
);
