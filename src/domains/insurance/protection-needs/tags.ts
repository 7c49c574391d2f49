/** What analytics hear. Whoever comes from the settings is counted there, all others with the discovery of insurance. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { area, click, type Control } from '../shared/discovery-tags';

type Fields = SiteCatalystData['overwriteData'];

/**
 * The strings go into the tags as they stand, between colons. Each place asks for what it needs:
 * inHongKong takes firstNeed, inDiscovery takes isKnown, and inSettings takes the whole.
 */
interface Words {
  readonly maritalString: string;
  readonly needsString: string;
  /** The first of them. */
  readonly firstNeed: string;
  readonly Txt_Done: string;
  readonly Txt_Cancel: string;
  readonly Txt_edit: string;
  readonly Txt_exit: string;
  readonly Txt_Retry: string;
  /** He has saved a profile before. */
  readonly isKnown: boolean;
}

/** By where he is, and what he taps there. A tap that one of the two doesn't count is missing there. */
type Tags = Readonly<Partial<Record<TagName, SiteCatalystData>>>;

/**
 * Tags is keyed by these names, so a misspelt key in one of the three builders below fails to
 * compile, while a name that a builder leaves out is simply undefined there.
 */
export type TagName =
  | 'viewProfile'
  | 'viewMarital'
  | 'viewNeeds'
  | 'viewLeaving'
  | 'viewSaved'
  | 'openMarital'
  | 'openNeeds'
  | 'maritalDone'
  | 'maritalCancel'
  | 'needsDone'
  | 'needsCancel'
  | 'save'
  | 'goBack'
  | 'close'
  | 'cancel'
  | 'edit'
  | 'exit'
  | 'retry'
  | 'okay'
  | 'explore';

/**
 * A prefix ends with a bar so that the next part can be put straight behind it; profile,
 * selection, marital and exit name a whole page and end without one.
 */
const app = 'MobileApp|';
const settings = `${app}Lumora|Profile & Settings|`;
const insurance = `${settings}Insurance|`;
const profile = `${insurance}Protection Needs`;
const selection = `${insurance}Select Insurance Needs`;
const marital = `${profile}|Marital Status Overlay`;
const exit = `${profile}|Are You Sure Want To Exit`;
const riskProfile = `${app}Lumora|Current Investment Risk Profile|`;

/**
 * The extra fields are spread last, so a caller can replace a standard field as well as add one:
 * viewProfile in the settings turns 'Investments' into 'Investment'. Sections that a caller adds
 * must already have gone through withCountryCode.
 */
const view = (pageName: string, flow_step_num: string, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageName: withCountryCode(pageName),
    site_name: 'Investments',
    site_section1: withCountryCode(app),
    site_section2: withCountryCode(`${app}Lumora|`),
    site_section3: withCountryCode(settings),
    pagecat: 'wesl account services',
    flow_name: 'Insurance Questionnaire',
    flow_step_num,
    ...more,
  },
});

/**
 * Shared by viewMarital and viewLeaving in the settings. As profile has no closing bar, it is
 * added here.
 */
const overProfile = {
  site_section4: withCountryCode(insurance),
  site_section5: withCountryCode(`${profile}|`),
};

/**
 * Takes over just the overwriteData of click and sets site_name and cta_clicks after it, so these
 * two win. Anything else that click returns is dropped; answered adds an action of its own.
 */
const tap = (page: string, control: Control, site_name = 'Investments'): SiteCatalystData => ({
  overwriteData: { ...click(withCountryCode(page), control).overwriteData, site_name, cta_clicks: 'Click' },
});

/** In Hong Kong, where the profile is a questionnaire: its clicks name the page as their action, too. */
const answered = (step: string, control: Control): SiteCatalystData => ({
  ...tap(`${insurance}${step}`, control, 'Investment'),
  action: withCountryCode(`${insurance}${step}`),
});

const benefit = 'Set Target Benefit Period';
const payment = 'Set Preferred Policy Payment Period';
/**
 * For 'Update' the control reads 'Set Target Benefit Period:Update'; page and action are both
 * 'MobileApp|Lumora|Profile & Settings|Insurance|Set Target Benefit Period', put through
 * withCountryCode.
 */
const onBenefit = (button: string) => answered(benefit, [`${benefit}:${button}`, 'Button', 'Footer']);

/** Counted alike, wherever he comes from. */
export const periodTags = {
  viewBenefit: view(`${insurance}${benefit}`, benefit, { drawer_direction: 'Bottom' }),
  viewPayment: view(`${insurance}${payment}`, payment, { drawer_direction: 'Bottom' }),
  updateBenefit: onBenefit('Update'),
  cancelBenefit: onBenefit('Cancel'),
};

const needs = 'Select Insurance Needs';

/**
 * Three names have a tag here; taps such as save or goBack find none. With 'Health' as firstNeed,
 * needsDone names its control 'Select Insurance Needs:Health:Select'.
 */
export const inHongKong = ({ firstNeed }: Pick<Words, 'firstNeed'>): Tags => ({
  viewProfile: view(`${insurance}Insurance Questionnaire`, 'Insurance Questionnaire'),
  viewNeeds: view(selection, needs, { drawer_direction: 'Bottom' }),
  needsDone: answered(needs, [`${needs}:${firstNeed}:Select`, 'Link', 'Middle']),
});

export const inSettings = (words: Words): Tags => {
  // Puts needsString into the control, where inHongKong puts firstNeed.
  const onSelection = (button: string) =>
    tap(
      selection,
      [`Select Insurance Needs:${words.needsString}:${button}`, 'Button', 'Footer'],
      'Investment',
    );
  const onMarital = (button: string) =>
    tap(marital, [`Marital Status Overlay:${words.maritalString}:${button}`, 'Button', 'Footer']);
  const onExit = (button: string) =>
    tap(exit, [`Protection Needs:Are You Sure Want To Exit:${button}`, 'Button', 'Footer']);
  // With 'Single' as maritalString, a first save is counted as 'Protection Needs:Single:Save My
  // Profile', a later one as 'Protection Needs:Save Profile'.
  const saving = words.isKnown ? 'Save Profile' : `${words.maritalString}:Save My Profile`;
  return {
    viewProfile: view(profile, 'Protection Needs', { site_name: 'Investment' }),
    viewMarital: view(marital, 'Marital Status Overlay', { ...overProfile, flow_name: 'Protection Needs' }),
    viewNeeds: view(selection, 'Select Insurance Needs', { drawer_direction: 'Bottom' }),
    viewLeaving: view(exit, 'Are You Sure Want To Exit', overProfile),
    viewSaved: view(`${riskProfile}Investment Risk Profile Created`, 'Investment Risk Profile Created', {
      site_section3: withCountryCode(riskProfile),
    }),
    openMarital: tap(profile, ['Protection Needs:c-chevron-right', 'Icon', 'Middle'], 'Investment'),
    openNeeds: tap(profile, ['Protection Needs:Select insurance needs', 'Link', 'Footer']),
    maritalDone: onMarital(words.Txt_Done),
    maritalCancel: onMarital(words.Txt_Cancel),
    needsDone: onSelection(words.Txt_Done),
    needsCancel: onSelection(words.Txt_Cancel),
    save: tap(profile, [`Protection Needs:${saving}`, 'Button', 'Footer']),
    goBack: tap(profile, ['Protection Needs:c-chevron-left', 'Icon', 'Header']),
    close: tap(profile, ['Protection Needs:c-32-close', 'Icon', 'Header'], 'Investment'),
    cancel: tap(profile, ['Protection Needs:Cancel', 'Button', 'Footer']),
    edit: onExit(words.Txt_edit),
    exit: onExit(words.Txt_exit),
    retry: tap(`${profile}|Request Failed`, [
      `Protection Needs:Request Failed:${words.Txt_Retry}`,
      'Button',
      'Footer',
    ]),
  };
};

const ownProfile = `${area}|Insurance Profile`;

/**
 * The step goes by the page's name unless a caller gives another. Passing undefined, as
 * viewMarital does to reach the third argument, falls back to it too. Unlike view, this doesn't
 * apply withCountryCode.
 */
const discoveryView = (page: string, flow_step_num = page, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageName: `${area}|${page}`,
    site_name: 'Insurance',
    site_section3: area,
    pagecat: 'wesl account services',
    flow_name: 'Insurance Discovery',
    flow_step_num,
    ...more,
  },
});

const discoveryTap = (name: string, type: Control[1], position: string): SiteCatalystData =>
  click(ownProfile, [`Insurance Profile:${name}`, type, position]);

/** These two say in their action what they say of the control. */
const atTheEnd = (name: string): SiteCatalystData => {
  // The const assertion keeps this a fixed triple instead of a list of strings. Joined with bars
  // it becomes the action, for example 'Insurance Profile:Okay, Got it|Button|Middle'.
  const control = [`Insurance Profile:${name}`, 'Button', 'Middle'] as const;
  return click(ownProfile, control, { action: control.join('|') });
};

/** An icon of what can be insured. */
export const iconTapped = (label: string): SiteCatalystData =>
  click(ownProfile, [`Insurance Profile:${label}`, 'Button', 'Middle'], {
    page_inter: `Insurance Profile:${label}|Button|Center`,
  });

/**
 * Has no tags for the buttons of the sheets, for leaving or for going back; okay and explore are
 * tagged in this place alone.
 */
export const inDiscovery = ({ isKnown }: Pick<Words, 'isKnown'>): Tags => ({
  viewProfile: discoveryView(isKnown ? 'Insurance Profile' : 'Insurance Profile Detail'),
  viewMarital: discoveryView('Marital Status', undefined, { drawer_direction: 'Bottom' }),
  viewNeeds: discoveryView('Insurance Needs'),
  viewSaved: discoveryView('Insurance Profile|Updated Confirmation', 'Updated Confirmation', {
    site_section4: `${ownProfile}|`,
  }),
  openMarital: discoveryTap('Marital Status', 'Button', 'Footer'),
  openNeeds: discoveryTap('Insurance Needs', 'Link', 'Middle'),
  save: discoveryTap('Next', 'Button', 'Footer'),
  okay: atTheEnd('Okay, Got it'),
  explore: atTheEnd('Explore Offerings and Insights'),
});
