/** What the customer sees of the offers on his cards, for as long as he looks at them. */
import type { Position, ShownMap } from '#base/maps/map';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

export interface Card {
  readonly accountID: string;
  readonly accountNameOfferTruncated: string;
}

export interface Offer {
  readonly offerCode: string;
  readonly merchant: string;
  readonly deal: string;
  readonly terms: string;
  readonly category: string;
  readonly validTo: string;
  /** How it is redeemed: by a code that the shop scans, by paying with the card, or by whoever has enrolled. */
  readonly redeemedBy: 'code' | 'card' | 'enrolment';
  /** It is on the card, or the customer has enrolled. */
  readonly isTaken: boolean;
  /** The address of the code's picture, once the offer is on the card. */
  readonly qrCode?: string;
  readonly hasPass?: boolean;
  readonly phone?: string;
  /** A shop that only sells online has no place. */
  readonly place?: { readonly address: string; readonly latitude: string; readonly longitude: string };
  /** Kilometres from the customer, if he lets the bank know where he is. */
  readonly distance?: string;
}

interface Looking {
  readonly flow: FormFlow<'inappoffers'>;
  accountTypeArray: readonly Card[];
  selectedAccountID: string;
  /** The customer lets the offers use his location. */
  obtainCTA: boolean;
  /** By which this phone remembers what the customer has answered. */
  userKey: string;
  /** Where he is. */
  position?: Position;
  offers: readonly Offer[];
  selectedDetail?: Offer;
  /** By the ids of their holders: that of one offer leaves that of all as it is. */
  readonly maps: Map<string, ShownMap>;
}

export const page = 'kettro-ofr';

export const road = new Road([page], (scope): Looking => {
  const looking: Looking = {
    flow: new FormFlow('inappoffers', scope),
    accountTypeArray: [],
    selectedAccountID: '',
    obtainCTA: false,
    userKey: '',
    offers: [],
    maps: new Map(),
  };
  scope.onEnd(() => looking.maps.forEach((map) => map.destroy()));
  return looking;
});
