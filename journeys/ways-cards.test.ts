/*
 * Walks the ways of the group Cards through the shared helper.
 */
import { walkWaysOf } from './support/every-way';

walkWaysOf(['Cards']);
