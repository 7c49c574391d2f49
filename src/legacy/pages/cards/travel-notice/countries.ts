/** Where a trip can go. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { draw } from '#legacy/toolkit/templates';
import render from './countries.hbs';
import type { Place } from './notice';
import { ask, road } from './road';
import { texts } from './texts';
import { lineOf, setPlace } from './trip';

interface Places extends FlowReply {
  readonly countries?: readonly Place[];
  readonly states?: readonly Place[];
}

/** What the customer chooses takes this place in his list. */
const chosen = road.keep((): { index: number; from: readonly Place[] } => ({ index: 0, from: [] }));

export function selectCountryClicked(line: HTMLElement): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TravelNTCountry);
  chosen().index = lineOf(line);
  void ask({ pagename: 'travelSelectCountry' }, getStates);
}

function getStates({ countries = [], states = [] }: Places): void {
  const hasDomestic = KT.getMaximumNumberOfTNT()?.isDomesticAllowed === 'true' && states.length > 0;
  const lists = [
    { id: 'trvlAbroad', places: countries },
    { id: 'trvlHome', places: hasDomestic ? states : [] },
  ];
  chosen().from = lists.flatMap(({ places }) => places);
  draw('trvlCountries', render({ hasDomestic, lists }));
  goToStep('travel-SelectCountry-landing');
}

export function choosePlace({ dataset }: HTMLElement): void {
  const { index, from } = chosen();
  const place = from.find(({ code }) => code === dataset['place']);
  if (!place) return;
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
