/** Where a trip can go. */
import type { StepReply } from '#bank/calls';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { telling } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import render from './countries.hbs';
import { type Place, placesIn } from './notice';
import { road, sliding } from './road';
import { texts } from './texts';
import { lineOf, setPlace } from './trip';

const screen = 'travelSelectCountry/ktro_common_noForm';

/** What the customer chooses takes this place in his list. */
const chosen = road.keep((): { index: number; from: readonly Place[] } => ({ index: 0, from: [] }));

/**
 * Notes the tapped line before asking, because the place is chosen later, on another step, and
 * choosePlace has only this index to tell which line it is for.
 */
export function selectCountryClicked(line: HTMLElement): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TravelNTCountry);
  chosen().index = lineOf(line);
  const step = bankStep(screen, '', {});
  void follow(telling(road.state.flow.ask({ ...step, ...sliding }), 'countries'), getStates);
}

function getStates(reply: StepReply<typeof screen, ''>): void {
  const [countries, states] = [placesIn(reply.countries), placesIn(reply.states)];
  // The record holds the permission as text, so it is compared with 'true'. Without any states the
  // domestic list is left out even where it is allowed.
  const hasDomestic = KT.getMaximumNumberOfTNT()?.isDomesticAllowed === 'true' && states.length > 0;
  const lists = [
    { id: 'trvlAbroad', places: countries },
    { id: 'trvlHome', places: hasDomestic ? states : [] },
  ];
  // Exactly the places that are offered, so a state can't be found where domestic trips aren't
  // allowed. Countries come first, and a code that stood in both lists would give the country.
  chosen().from = lists.flatMap(({ places }) => places);
  draw('trvlCountries', render({ hasDomestic, lists }));
  goToStep('travel-SelectCountry-landing');
}

export function choosePlace({ dataset }: HTMLElement): void {
  const { index, from } = chosen();
  const place = from.find(({ code }) => code === dataset['place']);
  if (!place) return;
  // A restricted place is explained and not taken: the function returns before setPlace, so the
  // line keeps what it had and the customer can choose another place.
  if (place.isRestricted) {
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TravelNTRestrictedCountry);
    showPopup({
      popupid: 'trvlnt-restricted',
      content: fillIn(texts.restricted, { place: place.name }),
      leftLabel: KT.getOKLbl(),
    });
    return;
  }
  setPlace(place, index);
  goToStep('travelNTAddNew', 'reverse');
}
