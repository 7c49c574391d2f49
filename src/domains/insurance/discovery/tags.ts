/*
 * Builds the analytics data for views and taps on the insurance pages from a few shared name
 * parts. Events with fixed names are built once, while those that depend on a kind, an offer or a
 * product are functions, which the providers call with the value at hand. onLanding, onProduct and
 * talkWanted put the name of the page or product before that of the control, so that callers pass
 * just the control's part.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { area, click, type Control, ofTheArea, view } from '../shared/discovery-tags';
import type { Product } from './discovery';

const landing = `${area}|Insurance Landing`;
const partner = 'Proceeding to AIA Singapore';

export const views = {
  landing: view('Insurance Landing', undefined, ofTheArea),
  info: view('Insurance Info', undefined, ofTheArea),
  listing: (icon: string) => view(`Insurance Listing:${icon}`, undefined, ofTheArea),
  partner: view(`Insurance Landing|${partner}`, partner, {
    site_section4: landing,
    drawer_direction: 'Bottom',
  }),
  product: ({ name }: Product) => view(name),
};

/**
 * onLanding('Questions', 'Icon', 'Header') gives a click on the landing with the control
 * 'Insurance Landing:Questions', 'Icon', 'Header'; further fields in more are handed on as they
 * are.
 */
const onLanding = (name: string, type: Control[1], position: string, more?: Record<string, string>) =>
  click(landing, [`Insurance Landing:${name}`, type, position], more);

export const clicks = {
  info: onLanding('QuestionMark', 'Icon', 'Header'),
  questions: onLanding('Questions', 'Icon', 'Header'),
  profile: onLanding('Profiling', 'Button', 'Header'),
  insight: onLanding('Proceed to read insight', 'Button', 'Footer'),
  icon: (icon: string) => onLanding(icon, 'Button', 'Middle'),
  quickGlance: (buttonText: string) => onLanding(`Arrow_${buttonText}`, 'Button', 'Footer'),
  justForYou: (offer: string) =>
    onLanding(`JustForYou|${offer}`, 'Button', 'Header', {
      page_inter: 'Insurance Landing:JustForYou|Button|Header',
      action: 'Insurance Landing:JustForYou',
    }),
  continueFromInfo: click(
    'MobileApp|Lumora|Insurance Info',
    ['Insurance Info:Continue', 'Button', 'Footer'],
    { page_inter: 'Insurance Info:Continue' },
  ),
  partner: click(`${landing}|${partner}`, [`${partner}:Proceed to read insight`, 'Button', 'Footer']),
};

/** Only there the action names the whole control. */
const healthProtection = 'Health Protection';

/** On the page of a partner's product. */
export const onProduct = ({ name }: Product, what: string, type: 'Button' | 'Link'): SiteCatalystData => {
  // For the product named Health Protection and a Button 'Share with friend', the action becomes
  // 'Health Protection:Share with friend|Button|Middle'. Other products hand on no fields of their
  // own.
  const control = [`${name}:${what}`, type, 'Middle'] as const;
  return click(
    `${area}|${name}`,
    control,
    name === healthProtection ? { action: control.join('|') } : undefined,
  );
};

/** The button that leads to a talk: its action names the product as customers know it. */
export const talkWanted = ({ name, offerTitle }: Product, button: string): SiteCatalystData =>
  click(`${area}|${name}`, [`${name}:${button}`, 'Button', 'Middle'], {
    action: `${offerTitle}:${button}`,
  });
