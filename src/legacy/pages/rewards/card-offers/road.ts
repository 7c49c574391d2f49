/** What the customer sees of the offers on his cards, for as long as he looks at them. */
import type { Position, ShownMap } from '#base/maps/map';
import type { EntryOf, StepReply } from '#bank/calls';
import { accountLabel } from '#base/text';
import { listedOrNone } from '#base/told';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { activeCards } from '#legacy/runtime/profile/profile';
import type { Known } from '../shared/offers';

type OffersPage = 'inappoffers/ktro_common_noForm';
type Beginning = StepReply<OffersPage, ''>;

interface Card {
  readonly accountID: string;
  readonly accountNameOfferTruncated: string;
}

/** Where the bank doesn't say which of his cards have offers. */
const ownCards = () =>
  activeCards().map((card) => ({
    accountID: card.accountId,
    accountNameOfferTruncated: accountLabel(card),
  }));

export const cardsIn = ({ accountTypeArray = ownCards() }: Beginning): readonly Card[] =>
  listedOrNone('accountID', accountTypeArray).map(({ accountID, accountNameOfferTruncated = '' }) => ({
    accountID,
    accountNameOfferTruncated,
  }));

export type Offer = Known<EntryOf<StepReply<OffersPage, 'offers'>['offers']>>;

interface Looking {
  readonly flow: FormFlow<'inappoffers' | 'offerSettings'>;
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
    flow: new FormFlow<'inappoffers' | 'offerSettings'>('inappoffers', scope),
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
