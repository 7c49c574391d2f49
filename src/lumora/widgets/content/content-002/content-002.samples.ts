/*
 * Sample input for the list of links: one entry, `Links`, whose two links each have a text and an
 * address.
 */
import { samplesOf } from '../../../samples/sample';
import { Content002 } from './content-002';

export const links = samplesOf(Content002, {
  Links: {
    linkList: [
      { LinkText: 'Terms and conditions', LinkUrl: 'https://bank.example/terms' },
      { LinkText: 'How we use your data', LinkUrl: 'https://bank.example/privacy' },
    ],
  },
});
