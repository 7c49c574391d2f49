import { forgetAfterPagesOf } from './support/forgotten-pages';

/** These have a file of their own, so that they are seen side by side. */
const large = ['wealth', 'cards', 'payments'];

forgetAfterPagesOf((area) => !large.includes(area));
