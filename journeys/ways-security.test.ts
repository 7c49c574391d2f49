/*
 * Walks the ways of the group Security through the shared helper.
 */
import { walkWaysOf } from './support/every-way';

walkWaysOf(['Security']);
