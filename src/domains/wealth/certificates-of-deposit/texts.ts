import { textsOf } from '#core/controls/page-texts';
import content from './texts/certificates-of-deposit.en.json';

export type Texts = (typeof content)['eCD'];

const textsOfPage = textsOf('certificates-of-deposit', content);

/** For a component that is being made. */
export const loadTexts = () => textsOfPage('eCD');
