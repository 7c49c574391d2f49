/*
 * A sample of the footer with a group of links, one of legal links and one of icons.
 */
import { samplesOf } from '../../../samples/sample';
import { FooterNavV2 } from './footer-nav-v2';

/**
 * The entries under `subSocials` have an icon and no label, so each brings an `ariaLabel` to give
 * its link a name.
 */
export const samples = samplesOf(FooterNavV2, {
  Footer: {
    subLinks: [
      { label: 'Help', href: '#help' },
      { label: 'Branches', href: '#branches' },
      { label: 'Fees', href: '#fees' },
    ],
    subLegals: [
      { label: 'Privacy', href: '#privacy' },
      { label: 'Terms of use', href: '#terms' },
    ],
    subSocials: [
      { icon: 'c-chat', href: '#forum', a11yAria: { ariaLabel: 'Our forum' } },
      { icon: 'c-play', href: '#films', a11yAria: { ariaLabel: 'Our films' } },
    ],
  },
});
