/*
 * Finds cash machines and branches near the customer and feeds both locator pages. findLocations
 * has to run first: it stores the places and begins the search, from which map and list derive
 * their live content, narrowed to the kind that chooseKind sets. A tap on a row or a marker is
 * turned into location details, which show hands on to the second page.
 */
import { inject } from '@angular/core';
import { catchError, map, of, switchMap, timeout } from 'rxjs';
import { hasMaps, type Marker } from '#base/maps/map';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  distanceTag,
  type LocationDetail,
  markerOf,
  markersOf,
  type Place,
  placesAt,
  placesIn,
} from './places';
import { text } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    LOCATION_RESPONSE: readonly Place[];
    /** Locations show without a map. */
    HIDE_MAP: boolean;
    /**
     * Several entries where more than one place stands at the tapped marker.
     */
    SELECTED_LOCATION_DETAIL: readonly LocationDetail[];
  }
}

/**
 * Travels as the payload of a row and comes back with the tap, so the handler needs no lookup
 * among the stored places.
 */
interface ListItem {
  readonly title: string;
  readonly titleTag: string;
  readonly textList: readonly [address: string];
  /** As the bank wrote them, if it did. */
  readonly lat?: string;
  readonly lng?: string;
}

/** Milliseconds. Without a position the list is just as good, only in another order. */
const waitForPosition = 4000;

export class AtmLocatorFdm extends LumoraProviderBase {
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(text);
  private readonly search = this.pageRoad((): { kind?: string } => ({}));

  /** Asks the bank for what is near, if the phone says where the customer is. */
  findLocations() {
    // An error, or four seconds without a value, becomes undefined. The search then goes on, and
    // the bank is asked with both coordinates undefined.
    const position$ = this.bridge.getGeoLocationService().pipe(
      timeout(waitForPosition),
      catchError(() => of(undefined)),
    );
    return this.withLoader(position$).pipe(
      switchMap((position) =>
        this.load(
          this.bankService
            .call('atmLocator/getLocations', {
              body: { latitude: position?.latitude, longitude: position?.longitude },
            })
            .pipe(map(placesIn)),
          {
            ok: (places) => {
              this.setValue('LOCATION_RESPONSE', places);
              this.setValue('HIDE_MAP', !hasMaps());
              // Whoever comes back from a location finds his choice again.
              this.setValue('atmChipsSelectedSubject', '');
              // Comes after the places are stored: map and list read them with getValue when
              // criteria arrive, and don't watch the stored value itself.
              this.search.begin();
              return 'found' as const;
            },
          },
        ),
      ),
    );
  }

  getHeaderText = () => this.text.ATMlocator_Page100.Hdr_ATMLocator_ATM_Branch_Locations;

  /**
   * A chip that is switched off clears the kind. An empty text, the value of the chip for all, has
   * the same effect, because placesOf filters only by a kind that isn't empty.
   */
  chooseKind({ payload: { clickedItem, selected } }: Tap<Selection>): void {
    this.search.set({ kind: selected ? clickedItem : undefined });
  }

  /**
   * Two cases of emptiness differ here. No places at all give the title and text for nothing
   * found; places without coordinates give no markers, but no such title either. every() holds for
   * an empty list, so the chips also show when the bank returns no place.
   */
  map() {
    return this.search.live(({ kind }) => {
      const places = this.placesOf(kind);
      const found = places.length > 0;
      const markers = markersOf(places);
      return {
        // Where the bank doesn't say which is which, or has other words for it, nobody can look for one kind.
        options: this.placesOf(undefined).every((place) => place.kind === 'ATM' || place.kind === 'BRANCH')
          ? [
              { name: this.text.Lbl_All, value: '', checked: !kind },
              { name: this.text.Lbl_ATM, value: 'ATM', checked: kind === 'ATM' },
              { name: this.text.Lbl_Branch, value: 'BRANCH', checked: kind === 'BRANCH' },
            ]
          : undefined,
        markers: markers.length > 0 ? markers : undefined,
        title: found ? undefined : this.text.Hdr_Nothing,
        desc: found ? undefined : this.text.Txt_Nothing,
      };
    });
  }

  list() {
    return this.search.live(({ kind }) =>
      this.placesOf(kind).map(
        (place): { title: string; desc: string; titleTag: string; payload: ListItem } => {
          const { title, address, pos } = place;
          // A distance of 1.234 gives '1.23' followed by the unit, an unknown distance an empty
          // text.
          const titleTag = distanceTag(place, this.text.Lbl_KM);
          const payload = {
            title,
            titleTag,
            textList: [address],
            lat: pos.latitude,
            lng: pos.longitude,
          } as const;
          return { title, titleTag, desc: address, payload };
        },
      ),
    );
  }

  onClickLocationList({ payload: { title, titleTag, textList, lat, lng } }: Tap<ListItem>): void {
    // Each line break in the markup becomes a comma and a space. A comma just before the break is
    // taken in with it, so 'High Street 5,' then a break and 'Town' reads 'High Street 5, Town'
    // and not with two commas.
    const address = textList[0].replace(/,?\s*<br\s*\/?>\s*/gi, ', ');
    // No marker where the map is hidden or one of the coordinates is missing. The detail then has
    // no `markers` key at all, and locationMap returns undefined.
    const marker = this.getValue('HIDE_MAP') ? undefined : markerOf(title, { latitude: lat, longitude: lng });
    this.show([{ title, titleTag, address, ...(marker && { markers: [marker] }) }]);
  }

  /**
   * Looks among all stored places, whatever kind is chosen: with only branches showing, a tap on
   * one also brings up the cash machine at the same coordinates. Each detail carries the tapped
   * marker, so locationMap can take it from the first.
   */
  onClickIconLocation({ payload: marker }: Tap<Marker>): void {
    const places = placesAt(marker, this.getValue('LOCATION_RESPONSE') ?? []);
    this.show(
      places.map((place) => ({
        title: place.title,
        titleTag: distanceTag(place, this.text.Lbl_KM),
        address: place.address,
        markers: [marker],
      })),
    );
  }

  /**
   * An empty choice counts as none, just like one that was never made.
   */
  hasLocation = () =>
    this.getSubject('SELECTED_LOCATION_DETAIL').pipe(map((details) => Boolean(details?.length)));

  /** Places at one marker share its map. */
  locationMap() {
    const markers = this.getValue('SELECTED_LOCATION_DETAIL')?.[0]?.markers;
    return markers && { markers };
  }

  /**
   * Writes the choice twice because its readers differ: hasLocation and locationMap use the shared
   * value, the list of details on the page uses the slice. Both have to change together.
   */
  private show(details: readonly LocationDetail[]): void {
    this.setValue('SELECTED_LOCATION_DETAIL', details);
    this.fdmService.dispatch('atmlocator', 'getATMLocationList', details);
  }

  /**
   * Before findLocations has stored anything this is an empty list, not undefined.
   */
  private placesOf(kind: string | undefined): readonly Place[] {
    const places = this.getValue('LOCATION_RESPONSE') ?? [];
    return kind ? places.filter((place) => place.kind === kind) : places;
  }
}
