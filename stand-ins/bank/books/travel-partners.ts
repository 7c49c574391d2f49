/** Airlines and hotels whose programmes take the points of cards, and who is a member where. */
import Big from 'big.js';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { redemptions } from './points';
import type { Account } from './records';

interface TravelPartner {
  readonly id: string;
  readonly kind: 'airline' | 'hotel';
  readonly name: string;
  readonly programme: string;
  /** What the programme gives for one point of a card. */
  readonly rate: string;
  /** Characters in its membership numbers. */
  readonly numberLength: readonly [least: number, most: number];
}

export const partners: readonly TravelPartner[] = [
  {
    id: 'LKS',
    kind: 'airline',
    name: 'Larkspur Air',
    programme: 'Larkspur Club',
    rate: '0.4',
    numberLength: [8, 10],
  },
  {
    id: 'SKW',
    kind: 'airline',
    name: 'Skerry Airways',
    programme: 'Skerry Wings',
    rate: '0.5',
    numberLength: [9, 9],
  },
  {
    id: 'TMR',
    kind: 'airline',
    name: 'Tamarind Airlines',
    programme: 'Tamarind Miles',
    rate: '0.25',
    numberLength: [7, 12],
  },
  {
    id: 'MIR',
    kind: 'hotel',
    name: 'Hotel Miramar',
    programme: 'Miramar Guests',
    rate: '0.5',
    numberLength: [6, 10],
  },
  {
    id: 'OQH',
    kind: 'hotel',
    name: 'Old Quay Hotels',
    programme: 'Old Quay Circle',
    rate: '0.2',
    numberLength: [8, 8],
  },
];

/** A card that earns miles passes them on as they are, and to airlines only. */
export const partnersFor = ({ earns }: Account): readonly TravelPartner[] =>
  earns === 'MILES'
    ? partners.filter(({ kind }) => kind === 'airline').map((partner) => ({ ...partner, rate: '1' }))
    : partners;

/** The programmes take no less at once. */
export const leastTransfer = 500;

/** In whole units, as receipts show it. */
export const transferFee = ({ priceLevel }: Market): Big => new Big(250).times(priceLevel).round();

/** The membership numbers that the bank keeps for the holder of a card, by partner. */
export const memberships = remember((card: Account) => {
  const hasFlown = redemptions(card).some(({ detail }) => detail.startsWith('Larkspur'));
  return new Map<string, string>(hasFlown ? [['LKS', `LC${card.number.slice(-7)}`]] : []);
});
