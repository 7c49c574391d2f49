import { textsIn } from '#lumora/builders';
import content from './texts/approvals.en.json';

/** The words of the container's screens serve the design-system pages, too. */
export const text = textsIn('approvals', content)('TransactionManagerContent');
