/*
 * Shows the accordion open and folded. The open one has a side icon and an edit icon in each row,
 * and the folded one has only what a header and a row need to show a title and a value.
 */
import { samplesOf } from '../../../samples/sample';
import { AccordionListV2 } from './accordion-list-v2';

/**
 * "Folded" leaves expandHeader out, which counts as closed. Its row has no id either and is
 * tracked by its position.
 */
export const samples = samplesOf(AccordionListV2, {
  Open: {
    accordionHeader: {
      title: 'Standing orders',
      expandHeader: true,
      sideIcon: 'c-info',
      sideIconAria: { ariaLabel: 'About standing orders' },
    },
    titleIconColor: 'tap',
    accordionBody: [
      {
        id: 'rent',
        title: 'Rent',
        value: 'USD 1,150.00',
        icons: [{ iconSrc: 'c-edit', iconColor: 'tap' }],
        a11yUIUXAria: { subImage: { ariaLabel: 'Change the rent' } },
      },
      {
        id: 'choir',
        title: 'Choir',
        value: 'USD 12.00',
        icons: [{ iconSrc: 'c-edit', iconColor: 'tap' }],
        a11yUIUXAria: { subImage: { ariaLabel: 'Change the choir’s fee' } },
      },
    ],
  },
  Folded: {
    accordionHeader: { title: 'Direct debits' },
    accordionBody: [{ title: 'Water', value: 'USD 31.20' }],
  },
});
