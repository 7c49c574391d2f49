/*
 * Searches for leaks after the pages of two areas, cards and payments.
 */
import { forgetAfterPagesOf } from './support/forgotten-pages';

forgetAfterPagesOf((area) => area === 'cards' || area === 'payments');
