/*
 * Binds the names of four providers and two pages to constants, so that each is spelled once.
 */
import { open, provider } from '#lumora/builders';

export const advice = provider('EBonds');
export const order = provider('EBondsOrder');
export const calculation = provider('EBondsCalculator');
export const bond = provider('EBondsDetail');
export const start = open('lvq-pg-ebonds-summaries');
export const refused = open('lvq-pg-ebonds-refused');
