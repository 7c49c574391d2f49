/*
 * Draws the pages of the wealth area by themselves.
 */
import { drawPagesOf } from '../support/every-page';

await drawPagesOf((area) => area === 'wealth');
