/*
 * Makes a new refusal at each call, with fixed code and words.
 */
import { Refusal } from './refusal';

export const outOfOrder = () => new Refusal('OUT_OF_ORDER', 'We cannot do this here. Please start again.');
