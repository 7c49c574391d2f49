/** The points that the customer's cards have earned, and what he can have for them. */
import '#legacy/runtime/steps/steps';
import type { StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type BankAmount, type Decimal, readDecimal, showAmount } from '#base/money';
import { fillIn, joined } from '#base/text';
import { listedOrNone, listedIfTold } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { openFeature } from '#legacy/runtime/links/features';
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

interface Summary {
  /** The customer's number in the programme. */
  readonly dravoUuid?: string;
  /**
   * Missing means that no points could be read from the reply; render then passes undefined on to
   * the template instead of a text.
   */
  readonly points?: Decimal;
  readonly expiring?: { readonly points: Decimal; readonly day?: Day };
  /** Below zero where points have paid for something. */
  readonly ledger?: readonly { readonly what?: string; readonly day?: Day; readonly points?: Decimal }[];
}

/**
 * Reads the texts of the reply into decimals in one place, so that render only has to format them.
 * A day of expiry without readable points is dropped with its points, and a ledger that the bank
 * hasn't told stays undefined, apart from one that is empty.
 */
function summaryIn({ dravoUuid, ...told }: StepReply<'DravoRewards/ktro_common_noForm', ''>): Summary {
  const expiring = readDecimal(told.expiring?.points);
  return {
    dravoUuid,
    points: readDecimal(told.points),
    expiring: expiring && { points: expiring, day: told.expiring?.day },
    ledger: listedIfTold('points', told.ledger)?.map(({ description: what, day, points }) => ({
      what,
      day,
      points: readDecimal(points),
    })),
  };
}

const page = 'kettro-dravo';

/**
 * The state links two calls: render stores dravoUuid from the summary, and lifeStyleTabSelection
 * sends it back to the bank. Until the summary has come, it is undefined.
 */
const road = new Road([page], (scope): { readonly flow: FormFlow<'DravoRewards'>; dravoUuid?: string } => ({
  flow: new FormFlow('DravoRewards', scope),
}));

const pointsOf = (points: BankAmount) => showAmount(points, KT.getMoneyFormat(), 0);

/**
 * The road ends before road.state is first read, so that the question goes through the flow of the
 * new visit and not that of an earlier one.
 */
export function open(): void {
  road.end();
  const summary = {
    ...bankStep('DravoRewards/ktro_common_noForm', '', {}),
    viewmode: 'page',
    isOpening: true,
  } as const;
  void begin(road.state.flow.ask(summary), (reply) => render(summaryIn(reply)));
}

function render({ dravoUuid, points, expiring, ledger }: Summary): void {
  road.state.dravoUuid = dravoUuid;
  browserFunc.setHashValue('DravoLanding');
  // Parts that weren't told stay undefined here. In the ledger, 250 points get a plus in front;
  // for -40 the test fails and nothing is added, and missing points become NaN, which isn't above
  // zero either.
  const view = {
    points: points && fillIn(texts.points, { points: pointsOf(points) }),
    expiring:
      expiring && fillIn(texts.expiring, { points: pointsOf(expiring.points), day: dayLabel(expiring.day) }),
    ledger: ledger?.map((one) => ({
      label: joined(', ', one.what, dayLabel(one.day)),
      value: `${Number(one.points) > 0 ? '+' : ''}${pointsOf(one.points)}`,
    })),
  };
  showSteps(page, renderLanding(view));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.DravoRewardsSummaryScreen);
}

/** What is on offer is asked for once. */
function lifeStyleTabSelection(tab: string): void {
  // The tab's name is also the id of the element that it shows, so a name without an element, such
  // as the empty one, ends here.
  const place = document.getElementById(tab);
  if (!place) return;
  // Only the lifestyle tab needs a call, and only while its element is empty: the markup drawn
  // there is the sole record that the answer has come. Until then a further tap asks again.
  if (place.id !== 'lifestyleCategories' || place.hasChildNodes()) return turnTo(tab);
  const { flow, dravoUuid } = road.state;
  const asking = flow.ask({
    ...bankStep('DravoRewards/ktro_dravo_lifestyletabselection', 'lifeStyleCategories', { dravoUuid }),
    viewmode: 'popup',
  });
  // The view turns after the markup is in place, so the customer stays on the former tab while the
  // bank answers. Categories that weren't told reach the template as undefined, while a category
  // without rewards still gets a list, if an empty one.
  void follow(asking, ({ categories }) => {
    const view = listedIfTold('name', categories)?.map(({ name, rewards }) => ({
      name,
      rewards: listedOrNone('name', rewards).map((reward) => ({
        label: reward.name,
        value: fillIn(texts.from, { points: pointsOf(reward.points) }),
      })),
    }));
    showMarkup(place, renderLifestyle({ categories: view }));
    turnTo(tab);
  });
}

// The selector takes only tabs that aren't selected, so a tap on the one that shows does nothing.
bind(document, {
  'tap .dravo-back': HomeIconClick,
  'tap #dravo-vouchers': () => void openFeature(['LUMORA_REDEMPTIONCATALOGUE']),
  'tap #kettro-dravo [data-view][aria-selected=false]': ({ dataset }) =>
    lifeStyleTabSelection(dataset['view'] ?? ''),
});
