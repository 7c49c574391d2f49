/** What the customer sees of the bank's special offers, for as long as he looks at them. */
import type { Position, ShownMap } from '#base/maps/map';
import type { EntryOf, StepReply } from '#bank/calls';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Known } from '../shared/offers';

type Told = StepReply<'splOffers-search/splOffers-searchLanding', 'getOffers'>['offers'];

export type Offer = Known<EntryOf<Told>>;

/** What a tab of the first page holds, or a category that the customer has chosen. */
export interface Collection {
  readonly name: string;
  readonly offers: readonly Offer[];
  /** The bank hasn't said which offers these are. */
  readonly isUnknown?: boolean;
}

/** The offers of a category are asked for by a field and its value. */
export interface Category {
  readonly name: string;
  readonly selected: string;
  readonly filter: string;
}

interface Looking {
  readonly flow: FormFlow<'splOffers-search'>;
  tabs: readonly Collection[];
  tab: number;
  /** How many the lists of the tab show, by the lists' names. */
  shown: Readonly<Partial<Record<string, number>>>;
  /** Once the bank has told them. */
  categories?: readonly Category[];
  /** What he has found by category. */
  found?: Collection;
  /** The steps to which the ways back lead from the categories, from the map and from an offer. */
  browseOutPage: string;
  mapOutPage: string;
  offerOutPage: string;
  position?: Position;
  map?: ShownMap;
}

export const page = 'kettro-splOffers';

export const steps = {
  landing: 'kettro-promotionLanding',
  browse: 'kettro-browseBycategory',
  found: 'kettro-browseBycategoryResult',
  map: 'sploffer-location-element',
} as const;

export const road = new Road([page], (scope): Looking => {
  const looking: Looking = {
    flow: new FormFlow('splOffers-search', scope),
    tabs: [],
    tab: 0,
    shown: {},
    browseOutPage: steps.landing,
    mapOutPage: steps.landing,
    offerOutPage: steps.landing,
  };
  scope.onEnd(() => looking.map?.destroy());
  return looking;
});

export const currentTab = (): Collection =>
  road.state.tabs[road.state.tab] ?? { name: '', offers: [], isUnknown: true };

/** For the bar with the tabs. */
export const tabRows = (): readonly object[] =>
  road.state.tabs.map(({ name }, index) => ({ name, isActive: index === road.state.tab }));
