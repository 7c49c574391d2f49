import { groups } from '#stand-ins/way';
import { walkWaysOf } from './support/every-way';

/** These have files of their own, so that they are walked side by side. */
const large = ['Accounts', 'Cards', 'Payments', 'Security', 'Wealth', 'Rewards', 'Borrowing', 'Insurance'];

walkWaysOf(groups.filter((group) => !large.includes(group)));
