import { groups } from '#stand-ins/way';
import { walkWaysOf } from './support/every-way';

/** These have a file of their own, so that they are walked side by side. */
const large = ['Accounts', 'Cards', 'Payments', 'Security'];

walkWaysOf(groups.filter((group) => !large.includes(group)));
