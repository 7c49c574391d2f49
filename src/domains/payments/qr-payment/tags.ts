import { addTags } from '#core/analytics/app-constants';

const enabling = { pageName: 'MobileApp|R47 Core|Payments&Transfer|Enable Scan & Pay' };

/** Of the screen that switches scan and pay on. That of Indonesia is counted apart. */
export const tags = addTags({ 'snp-enable-600': enabling, 'snp-id-enable-600': enabling });
