/*
 * Walks three groups in one file: Rewards, Borrowing and Insurance.
 */
import { walkWaysOf } from './support/every-way';

walkWaysOf(['Rewards', 'Borrowing', 'Insurance']);
