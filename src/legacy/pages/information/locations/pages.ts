/** Branches and cash machines, near the customer or near a place that he names. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { type Position, type ShownMap, hasMaps, showMap } from '#base/maps/map';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { mapSource } from '#legacy/runtime/device/maps';
import { getCurrLatLng } from '#legacy/runtime/device/position';
import { textIn } from '#legacy/runtime/fields/field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, inPlace, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderDetail from './detail.hbs';
import './locations.css';
import { distanceOf, factsOf, getImageNameType, type Place, placeTypes } from './places';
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
  readonly flow: FormFlow;
  places: readonly Place[];
  leave: () => void;
  map?: ShownMap;
}

const road = new Road([page], (scope): Search => {
  const search: Search = { flow: new FormFlow('locationUtilities', scope), places: [], leave: leaveRoad };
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
    screenName: 'ktro_location_loadLocation',
    expects: 'locationUtilities',
  } as const;
  void begin(road.state.flow.ask(start), () => {
    browserFunc.setHashValue('location');
    const { phrases } = KT.getlocationBranchContentForT58();
    const place = { id: field, label: phrases?.AddressCityZipSearch, input: { maxlength: 50 } };
    showSteps(page, renderSearch({ phrases, place, types: placeTypes() }));
    if (isNearby) searchNearby();
  });
}

const chosenTypes = () =>
  [...document.querySelectorAll<HTMLInputElement>('#locationListTypeElement :checked')].map(
    ({ value }) => value,
  );

/** Without a position there is nothing near: the customer can still name a place. */
function searchNearby(): void {
  let position: readonly [string, string] = ['', ''];
  const asking = getCurrLatLng((...answer) => (position = answer));
  void holdPageFor(road.scope.during(asking)).then(() => {
    const [CurrentLatitude, CurrentLongitude] = position;
    if (CurrentLatitude && CurrentLongitude)
      return find({ CurrentLatitude, CurrentLongitude, SearchType: 'ProximitySearch' });
    const errorMsg = KT.getlocationBranchContentForT58().phrases?.LocationDisabledMessage;
    showRefusal({ status: 'error', errorCode: '', errorMsg });
  });
}

function find(where: Readonly<Record<string, string>>): void {
  const LocationType = chosenTypes().join(',');
  SiteCatalystAPI.locationType = LocationType;
  const step = {
    ...inPlace,
    event: 'search',
    fields: { ...where, LocationType },
    screenName: 'ktro_location_proximitySearch',
    expects: 'locationsFound',
  };
  void follow(road.state.flow.ask(step), show);
}

function show({ centre, objZorvLocation = [] }: Found): void {
  road.state.places = objZorvLocation;
  const title = centre?.name ? fillIn(texts.near, { place: centre.name }) : texts.nearYou;
  const rows = objZorvLocation.map((place) => ({
    name: place.locationName,
    address: place.address,
    distance: distanceOf(place),
  }));
  showSteps(page, renderResults({ title, rows }));
  if (centre) drawMap({ lat: Number(centre.latitude), lng: Number(centre.longitude) }, !centre.name);
}

/** Where there is no map, the list tells the same. */
function drawMap(centre: Position, isOwn: boolean): void {
  const source = mapSource();
  const holder = document.getElementById('locationMapHolder');
  if (!holder || !hasMaps(source)) return showList();
  const markers = road.state.places.map((place) => ({
    lat: Number(place.latitude),
    lng: Number(place.longitude),
    label: place.locationName,
    iconUrl: getImageNameType(place),
    place,
  }));
  road.state.map?.destroy();
  const plan = { centre, markers, own: isOwn ? centre : undefined };
  const map = showMap(holder, { ...plan, onPick: ({ place }) => showDetail(place) }, source);
  road.state.map = map;
  map.drawn.catch(showList);
}

function showList(): void {
  turnTo('locationListContainerWrapper');
  document.getElementById('locationNoMap')?.removeAttribute('hidden');
}

function turnTo(view: string): void {
  for (const button of document.querySelectorAll<HTMLElement>('[data-location-view]')) {
    const { locationView = '' } = button.dataset;
    button.ariaPressed = String(locationView === view);
    document.getElementById(locationView)?.toggleAttribute('hidden', locationView !== view);
  }
}

function showDetail(place: Place): void {
  showSteps(page, renderDetail({ title: place.locationName, facts: factsOf(place) }));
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
  'tap #useCurrentLocationSearch': searchNearby,
  'tap #locationSearchOuterBtn': () => find({ address: textIn(field), SearchType: 'AddressSearch' }),
  'tap .location-back': () => goToStep('kettro-locationSearch', 'reverse'),
  'tap [data-location-view]': ({ dataset }) => turnTo(dataset['locationView'] ?? ''),
  'tap [data-location]': ({ dataset }) => {
    const place = road.state.places[Number(dataset['location'])];
    if (place) showDetail(place);
  },
  'tap .location-fromDetail': () => goToStep('locationMapViewInner', 'reverse'),
});
