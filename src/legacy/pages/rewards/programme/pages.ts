/** The points that the customer's cards have earned, and what he can have for them. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import renderLanding from './landing.hbs';
import renderLifestyle from './lifestyle.hbs';
import './programme.css';
import { texts } from './texts';

interface Summary extends FlowReply {
  /** The customer's number in the programme. */
  readonly dravoUuid?: string;
  readonly points?: string;
  readonly expiring?: { readonly points: string; readonly day: string };
  readonly ledger?: readonly {
    readonly description: string;
    readonly day: string;
    /** Below zero where they have paid for something. */
    readonly points: string;
  }[];
}

interface Lifestyle extends FlowReply {
  readonly categories?: readonly {
    readonly name: string;
    readonly rewards: readonly { readonly name: string; readonly points: string }[];
  }[];
}

const page = 'kettro-dravo';

const road = new Road([page], (scope): { readonly flow: FormFlow<'DravoRewards'>; dravoUuid?: string } => ({
  flow: new FormFlow('DravoRewards', scope),
}));

const pointsOf = (points: string) => showAmount(points, KT.getMoneyFormat(), 0);

export function open(): void {
  road.end();
  const summary = { viewmode: 'page', screenName: 'ktro_common_noForm' } as const;
  void begin(road.state.flow.ask(summary), render);
}

function render({ dravoUuid, points = '0', expiring, ledger = [] }: Summary): void {
  road.state.dravoUuid = dravoUuid;
  browserFunc.setHashValue('DravoLanding');
  const view = {
    points: fillIn(texts.points, { points: pointsOf(points) }),
    expiring:
      expiring && fillIn(texts.expiring, { points: pointsOf(expiring.points), day: dayLabel(expiring.day) }),
    ledger: ledger.map((one) => ({
      label: `${one.description}, ${dayLabel(one.day)}`,
      value: `${Number(one.points) > 0 ? '+' : ''}${pointsOf(one.points)}`,
    })),
  };
  showSteps(page, renderLanding(view));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.DravoRewardsSummaryScreen);
}

/** What is on offer is asked for once. */
function lifeStyleTabSelection(tab: string): void {
  const place = document.getElementById(tab);
  if (!place) return;
  if (place.id !== 'lifestyleCategories' || place.hasChildNodes()) return turnTo(tab);
  const { flow, dravoUuid } = road.state;
  const asking = flow.ask({
    event: 'lifeStyleCategories',
    fields: { dravoUuid },
    viewmode: 'popup',
    screenName: 'ktro_dravo_lifestyletabselection',
  });
  void follow(asking, ({ categories = [] }: Lifestyle) => {
    const view = categories.map(({ name, rewards }) => ({
      name,
      rewards: rewards.map((reward) => ({
        label: reward.name,
        value: fillIn(texts.from, { points: pointsOf(reward.points) }),
      })),
    }));
    showMarkup(place, renderLifestyle({ categories: view }));
    turnTo(tab);
  });
}

bind(document, {
  'tap .dravo-back': HomeIconClick,
  'tap #kettro-dravo [data-view][aria-selected=false]': ({ dataset }) =>
    lifeStyleTabSelection(dataset['view'] ?? ''),
});
