import { textsIn } from '#lumora/builders';
import content from './texts/vc-status.en.json';

/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', content)('VcValidation');
