/** Branches and cash machines, near the customer or near a place that he names. */
import '#legacy/runtime/steps/steps';
import type { StepFields } from '#bank/calls';
import { hasMaps, type Position, showMap, type ShownMap } from '#base/maps/map';
import { readPattern } from '#base/pattern';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { mapSource } from '#legacy/runtime/device/maps';
import { findCustomer } from '#legacy/runtime/device/whereabouts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import renderDetail from './detail.hbs';
import './locations.css';
import {
  distanceOf,
  factsOf,
  type Found,
  foundIn,
  getImageNameType,
  kindOf,
  type Place,
  placeTypes,
} from './places';
import renderResults from './results.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

const search = 'locationUtilities/ktro_location_proximitySearch';

const page = 'kettro-location';

interface Search {
  readonly flow: FormFlow<'locationUtilities'>;
  places: readonly Place[];
  /** Around which they lie. */
  centre?: Position;
  /** The customer is there himself. */
  isNearby: boolean;
  leave: () => void;
  map?: ShownMap | undefined;
}

/**
 * One state for each visit: what was found, where it lies, and the map that shows it.
 */
const road = new Road([page], (scope): Search => {
  const search: Search = {
    flow: new FormFlow('locationUtilities', scope),
    places: [],
    isNearby: false,
    leave: leaveRoad,
  };
  // Looks up the map when the visit ends. There is none yet at this point, and each new result may
  // replace it.
  scope.onEnd(() => search.map?.destroy());
  return search;
});

const field = 'locationSearchTextbox';

/** Another page that wants the nearest places at once says so. */
export function loadLocationPage(isNearby = false, leave = leaveRoad): void {
  road.end();
  // Must precede isForContact, which compares this very value to choose the screen and the title.
  road.state.leave = leave;
  const screen = isForContact() ? 'ktro_common_noForm' : 'ktro_location_loadLocation';
  const start = {
    ...bankStep(`locationUtilities/${screen}`, '', {}),
    viewmode: 'page',
    isOpening: true,
  } as const;
  void begin(road.state.flow.ask(start), () => {
    browserFunc.setHashValue('location');
    const { phrases } = KT.getlocationBranchContentForT58();
    const place = {
      id: field,
      label: phrases?.AddressCityZipSearch,
      input: { maxlength: 50, 'data-quiet': '' },
    };
    const title = isForContact() ? texts.visitUs : phrases?.ATM_LOCATOR_TXT;
    showSteps(page, renderSearch({ title, phrases, place, types: placeTypes() }));
    // Only after the search form is drawn, so that the customer can name a place if his position
    // isn't found. No kinds are passed, as he has chosen none.
    if (isNearby) void searchNearby();
  });
}

/** It is one of the ways to reach the bank, and says so. */
const isForContact = () => road.state.leave !== leaveRoad;

/**
 * With atm and branch ticked this gives "atm,branch", with nothing ticked an empty string.
 */
const chosenTypes = () =>
  Array.from(
    document.querySelectorAll<HTMLInputElement>('#locationListTypeElement :checked'),
    ({ value }) => value,
  ).join(',');

/** Without a position there is nothing near: the customer can still name a place. */
async function searchNearby(LocationType?: string): Promise<void> {
  const position = await findCustomer(road.scope);
  if (position) {
    const { lat: CurrentLatitude, lng: CurrentLongitude } = position;
    const near = { SearchType: 'ProximitySearch', CurrentLatitude, CurrentLongitude, LocationType } as const;
    // The position goes along twice: in the fields for the bank, and by itself to tell show that
    // this is a search around the customer.
    return find({ ...near, screenName: 'ktro_location_proximitySearch' }, position);
  }
  // Shown like a refusal of the bank, though the bank was never asked.
  const errorMsg = KT.getlocationBranchContentForT58().phrases?.LocationDisabledMessage;
  showRefusal({ status: 'error', errorCode: '', errorMsg });
}

/** @param position where the customer is, if that is what he has asked about. */
function find(where: StepFields<typeof search, 'search'>, position?: Position): void {
  // Undefined means that the customer had no choice of kinds, as when another page opens the
  // nearest places. An empty choice is still reported.
  if (where.LocationType !== undefined) SiteCatalystAPI.locationType = where.LocationType;
  const step = bankStep(search, 'search', where);
  const asking = road.state.flow.ask({ ...step, viewmode: 'popup' });
  void follow(telling(asking, 'objZorvLocation'), (reply) => show(foundIn(reply), where.address, position));
}

const [mapView, listView] = ['locationMapHolder', 'locationListContainerWrapper'] as const;

function show({ places, centre, near: named }: Found, address?: string, position?: Position): void {
  const { state } = road;
  // The old map goes before the results are drawn anew.
  state.map?.destroy();
  // The bank's centre comes first, then the customer's position, then the first place that has
  // one. If the bank names no centre for a typed address and only the second place has a position,
  // the map centres on that. With none at all there is no map.
  const middle = centre ?? position ?? places.find((place) => place.position)?.position;
  // Clearing map matters: changeView draws only when there is none, and would otherwise keep the
  // destroyed one.
  Object.assign(state, { places, centre: middle, isNearby: position !== undefined, map: undefined });
  // A search around the customer has no name. Otherwise the bank's name for the place goes before
  // what was typed, and an empty text ends up as nearYou.
  const near = position ? undefined : (named ?? address);
  // Rows keep the order of places, since data-location is a position in that list.
  const rows = places.map((place) => ({
    name: place.name,
    address: place.address,
    distance: distanceOf(place),
  }));
  const hasMap = Boolean(middle) && hasMaps(mapSource());
  const title = near ? fillIn(texts.near, { place: near }) : texts.nearYou;
  showSteps(
    page,
    renderResults({
      title: isForContact() ? texts.visitUs : title,
      rows,
      hasMap,
      isMapOnly: isForContact(),
      nothingFound: KT.getNoLocFoundError() ?? texts.nothingFound,
    }),
  );
  // Needs the results on the page, because drawMap looks for its holder there. With nothing found,
  // no map is drawn.
  if (rows.length > 0 && hasMap) changeView(mapView);
}

/** Who turns to a map that has failed has it tried again. */
function changeView(view: string): void {
  turnTo(view);
  // A map that is there is kept, so going to the list and back doesn't draw it again.
  if (view === mapView && !road.state.map) drawMap();
}

/** Where the map fails, the list tells the same. */
function drawMap(): void {
  const { state } = road;
  const { centre, places, isNearby } = state;
  const holder = document.getElementById(mapView);
  const notice = document.getElementById('locationNoMap');
  if (!holder || !centre) return;
  notice?.setAttribute('hidden', '');
  // A place without a position gets no marker but stays in the list. The place travels with its
  // marker, so that a pick can open its details.
  const markers = places.flatMap((place) => {
    const { position, name: label } = place;
    return position ? [{ ...position, label, iconUrl: getImageNameType(place), place }] : [];
  });
  // Only a search around the customer marks the centre as his own place.
  const plan = { centre, markers, own: isNearby ? centre : undefined };
  state.map = showMap(holder, { ...plan, onPick: ({ place }) => showDetail(place) }, mapSource());
  // Drawing can fail after showMap has returned. Forgetting the map lets changeView try again, and
  // the notice stays until the next attempt hides it.
  state.map.drawn.catch(() => {
    state.map = undefined;
    turnTo(listView);
    notice?.removeAttribute('hidden');
  });
}

function showDetail(place: Place): void {
  showSteps(page, renderDetail({ title: place.name, kind: kindOf(place), facts: factsOf(place) }));
}

/** Leaves only what an address can have. */
function checkValidChar(box: HTMLInputElement): void {
  const { validCharacters } = KT.getLocSearchValidation() ?? {};
  // A market without a rule leaves the text alone.
  if (!validCharacters) return;
  // The class is negated to find what is not allowed: with "a-z0-9 " as the rule, "main st. 5"
  // becomes "main st 5". If no pattern comes of it, the text stays.
  const others = readPattern(`[^${validCharacters}]`, 'g');
  const kept = others ? box.value.replace(others, '') : box.value;
  // Stops before the box is touched, so ordinary typing never moves the caret.
  if (kept === box.value) return;
  // Read before the value is set, because setting it moves the caret to the end.
  const caret = box.selectionStart;
  box.value = kept;
  box.setSelectionRange(caret, caret);
}

bind(document, {
  'tap .location-leave': () => road.state.leave(),
  [`input #${field}`]: (box) => box instanceof HTMLInputElement && checkValidChar(box),
  'tap #useCurrentLocationSearch': () => void searchNearby(chosenTypes()),
  'tap #locationSearchOuterBtn': () =>
    find({ address: textIn(field), SearchType: 'AddressSearch', LocationType: chosenTypes() }),
  'tap .location-back': () => goToStep('kettro-locationSearch', 'reverse'),
  'tap #kettro-location [data-view]': ({ dataset }) => changeView(dataset['view'] ?? ''),
  'tap [data-location]': ({ dataset }) => {
    // The text "0" means the first of the places last found. A position that isn't in the list
    // opens nothing.
    const place = road.state.places[Number(dataset['location'])];
    if (place) showDetail(place);
  },
  'tap .location-fromDetail': () => goToStep('locationMapViewInner', 'reverse'),
});
