import { drawPagesOf } from '../support/every-page';

/** These have a file of their own, so that they are walked side by side. */
const large = ['cards', 'servicing', 'accounts', 'payments', 'wealth'];

await drawPagesOf((area) => !large.includes(area));
