/*
 * Walks the ways of the group Wealth through the shared helper.
 */
import { walkWaysOf } from './support/every-way';

walkWaysOf(['Wealth']);
