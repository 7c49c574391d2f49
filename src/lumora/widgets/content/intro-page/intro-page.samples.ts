/*
 * Two sample inputs for the introduction page, which between them fill the header, the features,
 * the note and the footer.
 */
import { samplesOf } from '../../../samples/sample';
import { IntroPage } from './intro-page';

/**
 * The first shows its button because `isButton` is set and the record `shimmerProps.text` is
 * enabled; it has no note, as `title`, `desc` and `footerIcon` are all left out. The second gives
 * those three and has the note instead.
 */
export const introductions = samplesOf(IntroPage, {
  'With a button': {
    introImageLabel: {
      image1: 'c-lock',
      label1: 'Money Lock',
      label2: 'Set savings aside where no scam can reach them.',
    },
    introFeatures: [
      { listIcon: 'c-shield', title: 'Safe from transfers', desc: 'Locked money cannot be sent or spent.' },
      {
        listIcon: 'c-percent',
        title: 'Still earning',
        desc: 'Your interest stays the same.',
        link: 'See rates',
      },
    ],
    subValue: 'Unlocking takes a visit to a branch.',
    link: 'Read the terms',
    isButton: true,
    text: 'Lock money',
    shimmerProps: { text: { enabled: true, shimmerState: 'normal' } },
    showFooterDown: true,
    checkboxInputs: { labelText: 'Do not show this again' },
    whitelistedClickEvents: ['lbl3', 'lbl7'],
  },
  'With a note': {
    introImageLabel: {
      label1: 'Go paperless',
      title: 'Need a printed copy?',
      desc: 'Ask for one at any time.',
    },
    featureIcon: 'c-success',
    introFeatures: [{ title: 'Seven years of statements' }, { title: 'A message when one is ready' }],
    footerIcon: 'c-question',
  },
});
