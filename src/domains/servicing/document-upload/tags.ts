/** What the analytics are told of the pages on which customers prove who they are. */
import { click, cta, milestone, pageView } from '#lumora/builders';
import type { Proof } from './document-uploads';

type Prefix = (name: string) => string;

const flow = 'Document Upload';
const sections = ['MobileApp', 'Lumora', 'Account Opening'];
const proofPage = 'MobileApp|Lumora|Account Opening|Proof of Identity';

/**
 * The satisfies clause makes the compiler ask for an entry for each Proof, while the literal texts
 * keep their exact types.
 */
const labels = {
  'nric-fin': {
    option: 'Clear copy of NRIC/FIN',
    form: 'NRIC FIN Upload',
    upload: 'Upload copy of NRIC/FIN',
  },
  'pass-upload': {
    option: 'Latest copy of Passport',
    form: 'Passport Upload',
    upload: 'Upload latest copy of passport',
  },
} as const satisfies Readonly<Record<Proof, object>>;

/**
 * The sections become numbered keys that count from 1: 'MobileApp' turns into site_section1,
 * 'Lumora' into site_section2 and 'Account Opening' into site_section3. Each value is prefixed on
 * its own and ends in a bar.
 */
const place = (prefix: Prefix) => ({
  ...Object.fromEntries(sections.map((name, index) => [`site_section${index + 1}`, `${prefix(name)}|`])),
  site_name: 'Banking',
  pagecat: 'account opening',
  flow_name: flow,
});

export const proofsView = (prefix: Prefix) => {
  const action = prefix(proofPage);
  return pageView(action, { ...place(prefix), action });
};

export function proofClick(prefix: Prefix, proof: Proof) {
  const page = prefix(proofPage);
  const { option } = labels[proof];
  return cta(page, [option, 'Button', 'Footer'], {
    pageName: page,
    pageEvent: `${page}_e:interaction-radio`,
    eventAction: 'radio',
    site_name: 'Banking',
    action: page,
  });
}

/**
 * The prefix goes before the whole path once, not before its parts. For 'pass-upload' the name
 * ends in 'Proof of Identity|Passport Upload'.
 */
export const formView = (prefix: Prefix, proof: Proof) => {
  const action = `${prefix(proofPage)}|${labels[proof].form}`;
  return milestone(action, ['service', 'start', flow], { ...place(prefix), action });
};

/**
 * The suffix follows the form's label without a bar, so the last part reads 'Passport Upload
 * Successfully' and differs from that of the form itself.
 */
export const sentView = (prefix: Prefix, proof: Proof) => {
  const action = `${prefix(proofPage)}|${labels[proof].form} Successfully`;
  return milestone(action, ['service', 'complete', flow], { ...place(prefix), action });
};

/**
 * cta_name and page_inter are the same for both buttons. What tells them apart is the second
 * argument: 'Submit' for one, the upload label of the chosen proof for the other.
 */
export function formClick(prefix: Prefix, proof: Proof, button: 'upload' | 'submit') {
  const { form, upload } = labels[proof];
  const page = `${prefix(proofPage)}|${form}`;
  const name = 'NRIC FIN Passport:Upload';
  return click(page, button === 'submit' ? 'Submit' : upload, {
    site_name: 'Banking',
    cta_name: name,
    cta_type: 'Button',
    cta_position: 'Middle',
    cta_clicks: 'click',
    page_inter: `${name}|Button|Middle`,
    action: page,
  });
}
