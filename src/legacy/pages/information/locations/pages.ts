/** Branches and cash machines, near the customer or near a place that he names. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { type ShownMap, hasMaps, showMap } from '#base/maps/map';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { mapSource } from '#legacy/runtime/device/maps';
import { findCustomer } from '#legacy/runtime/device/whereabouts';
import { textIn } from '#legacy/runtime/fields/field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, inPlace, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import renderDetail from './detail.hbs';
import './locations.css';
import { distanceOf, factsOf, getImageNameType, kindOf, type Place, placeTypes } from './places';
import renderResults from './results.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

interface Found extends FlowReply {
  /** Around which they lie. */
  readonly centre?: { readonly latitude: string; readonly longitude: string; readonly name?: string };
  readonly objZorvLocation?: readonly Place[];
}

const page = 'kettro-location';

interface Search {
  readonly flow: FormFlow<'locationUtilities'>;
  found: Partial<Found>;
  leave: () => void;
  map?: ShownMap | undefined;
}

const road = new Road([page], (scope): Search => {
  const search: Search = { flow: new FormFlow('locationUtilities', scope), found: {}, leave: leaveRoad };
  scope.onEnd(() => search.map?.destroy());
  return search;
});

const field = 'locationSearchTextbox';

/** Another page that wants the nearest places at once says so. */
export function loadLocationPage(isNearby = false, leave = leaveRoad): void {
  road.end();
  road.state.leave = leave;
  const start = {
    viewmode: 'page',
    screenName: leave === leaveRoad ? 'ktro_location_loadLocation' : 'ktro_common_noForm',
  } as const;
  void begin(road.state.flow.ask(start), () => {
    browserFunc.setHashValue('location');
    const { phrases } = KT.getlocationBranchContentForT58();
    const place = { id: field, label: phrases?.AddressCityZipSearch, input: { maxlength: 50 } };
    showSteps(page, renderSearch({ phrases, place, types: placeTypes() }));
    if (isNearby) void searchNearby();
  });
}

const chosenTypes = () =>
  [...document.querySelectorAll<HTMLInputElement>('#locationListTypeElement :checked')].map(
    ({ value }) => value,
  );

/** Without a position there is nothing near: the customer can still name a place. */
async function searchNearby(): Promise<void> {
  const position = await findCustomer(road.scope);
  if (position)
    return find({
      CurrentLatitude: position.lat,
      CurrentLongitude: position.lng,
      SearchType: 'ProximitySearch',
    });
  const errorMsg = KT.getlocationBranchContentForT58().phrases?.LocationDisabledMessage;
  showRefusal({ status: 'error', errorCode: '', errorMsg });
}

function find(where: Readonly<Record<string, string | number>>): void {
  const LocationType = chosenTypes().join(',');
  SiteCatalystAPI.locationType = LocationType;
  const step = {
    ...inPlace,
    event: 'search',
    fields: { ...where, LocationType },
    screenName: 'ktro_location_proximitySearch',
  };
  void follow(road.state.flow.ask(step), show);
}

const [mapView, listView] = ['locationMapHolder', 'locationListContainerWrapper'] as const;

function show(found: Found): void {
  const { centre, objZorvLocation: places = [] } = found;
  const { state } = road;
  state.map?.destroy();
  Object.assign(state, { found, map: undefined });
  const title = centre?.name ? fillIn(texts.near, { place: centre.name }) : texts.nearYou;
  const rows = places.map((place) => ({
    name: place.locationName,
    address: place.address,
    distance: distanceOf(place),
  }));
  const hasMap = hasMaps(mapSource());
  showSteps(page, renderResults({ title, rows, hasMap }));
  if (rows.length > 0 && hasMap) changeView(mapView);
}

/** Who turns to a map that has failed has it tried again. */
function changeView(view: string): void {
  turnTo(view);
  if (view === mapView && !road.state.map) drawMap();
}

/** Where the map fails, the list tells the same. */
function drawMap(): void {
  const { state } = road;
  const { centre: middle, objZorvLocation: places = [] } = state.found;
  const holder = document.getElementById(mapView);
  const notice = document.getElementById('locationNoMap');
  if (!holder || !middle) return;
  notice?.setAttribute('hidden', '');
  const centre = { lat: Number(middle.latitude), lng: Number(middle.longitude) };
  const markers = places.map((place) => ({
    lat: Number(place.latitude),
    lng: Number(place.longitude),
    label: place.locationName,
    iconUrl: getImageNameType(place),
    place,
  }));
  const plan = { centre, markers, own: middle.name ? undefined : centre };
  state.map = showMap(holder, { ...plan, onPick: ({ place }) => showDetail(place) }, mapSource());
  state.map.drawn.catch(() => {
    state.map = undefined;
    turnTo(listView);
    notice?.removeAttribute('hidden');
  });
}

function showDetail(place: Place): void {
  showSteps(page, renderDetail({ title: place.locationName, kind: kindOf(place), facts: factsOf(place) }));
}

/** Leaves only what an address can have. */
function checkValidChar(box: HTMLInputElement): void {
  const { validCharacters } = KT.getLocSearchValidation() ?? {};
  if (!validCharacters) return;
  const kept = box.value.replace(new RegExp(`[^${validCharacters}]`, 'gu'), '');
  if (kept === box.value) return;
  const caret = box.selectionStart;
  box.value = kept;
  box.setSelectionRange(caret, caret);
}

bind(document, {
  'tap .location-leave': () => road.state.leave(),
  [`input #${field}`]: (box) => box instanceof HTMLInputElement && checkValidChar(box),
  'tap #useCurrentLocationSearch': () => void searchNearby(),
  'tap #locationSearchOuterBtn': () => find({ address: textIn(field), SearchType: 'AddressSearch' }),
  'tap .location-back': () => goToStep('kettro-locationSearch', 'reverse'),
  'tap #kettro-location [data-view]': ({ dataset }) => changeView(dataset['view'] ?? ''),
  'tap [data-location]': ({ dataset }) => {
    const place = road.state.found.objZorvLocation?.[Number(dataset['location'])];
    if (place) showDetail(place);
  },
  'tap .location-fromDetail': () => goToStep('locationMapViewInner', 'reverse'),
});
