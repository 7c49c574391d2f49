import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Product } from './discovery';

const area = 'MobileApp|Lumora|Discovery';
const landing = `${area}|Insurance Landing`;
const partner = 'Proceeding to AIA Singapore';

type Fields = SiteCatalystData['overwriteData'];

/** The name of the page below the area, and of its step. */
const view = (page: string, step = page, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageName: `${area}|${page}`,
    site_name: 'Insurance',
    site_section3: area,
    pagecat: 'wesl account services',
    flow_name: 'Insurance Discovery',
    flow_step_num: step,
    product_type: 'Investment',
    product_category: 'Investment',
    ...more,
  },
});

const ofTheArea = { site_section3: `${area}|` };

export const views = {
  landing: view('Insurance Landing', undefined, ofTheArea),
  info: view('Insurance Info', undefined, ofTheArea),
  listing: (icon: string) => view(`Insurance Listing:${icon}`, undefined, ofTheArea),
  partner: view(`Insurance Landing|${partner}`, partner, {
    site_section4: landing,
    drawer_direction: 'Bottom',
  }),
  product: ({ name }: Product) => view(name),
  speak: view('Speak With Us', 'Speak with us', {
    service_name: 'Investment:Discovery',
    service_type: 'Investment:Discovery-Speak with us:Non-Financial',
    self_serv: 'start',
  }),
  preferredTime: view('Speak with us|Preferred Time', 'Preferred Time', {
    site_section4: `${area}|Speak with us|`,
  }),
};

type Control = readonly [name: string, type: 'Button' | 'Icon' | 'Link', position: string];

function click(
  evarPageName: string,
  [name, type, position]: Control,
  { page_inter = [name, type, position].join('|'), action = name }: Readonly<Record<string, string>> = {},
): SiteCatalystData {
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Insurance',
      cta_name: name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'click',
      page_inter,
    },
    action,
  };
}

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
  cancelTalk: click(`${area}|Speak with us`, ['Speak with us:Cancel', 'Button', 'Middle']),
  sendForm: click(`${area}|Speak with us`, ['Speak with us:Send Contact Form', 'Button', 'Middle']),
};

/** On the page of a partner's product. */
export const onProduct = ({ name }: Product, what: string, type: 'Button' | 'Link'): SiteCatalystData => {
  const control = [`${name}:${what}`, type, 'Middle'] as const;
  return click(`${area}|${name}`, control, { action: control.join('|') });
};

/** The button that leads to a talk: its action names the product as customers know it. */
export const talkWanted = ({ name, offerTitle, buttonText }: Product): SiteCatalystData =>
  click(`${area}|${name}`, [`${name}:${buttonText}`, 'Button', 'Middle'], {
    action: `${offerTitle}:${buttonText}`,
  });
